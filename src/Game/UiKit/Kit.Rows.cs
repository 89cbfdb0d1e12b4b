namespace Amberlyn.UiKit;

/// <summary>
/// The pieces that windows are made of, each one short call. Children that are none are left out. Places are measured as in the
/// design, see <see cref="Places"/>.
/// </summary>
public static partial class Kit
{
    /// <summary>Side by side, as large as its content.</summary>
    public static Ui<Stack> Row(float gap, params ReadOnlySpan<Node?> children) => Stacked(StackKind.Row, gap, children);

    /// <summary>One below the other, as large as its content.</summary>
    public static Ui<Stack> Column(float gap, params ReadOnlySpan<Node?> children) => Stacked(StackKind.Column, gap, children);

    /// <summary>Children that stand freely.</summary>
    public static UiNode Group(float width, float height, params ReadOnlySpan<Node?> children) =>
        new UiNode { Size = new Vector2(width, height) }.Add(children);

    /// <summary>Where smaller children stand across the stack, or all of them when there is room: 0,0 = upper left, 1,1 = lower right.</summary>
    public static Ui<Stack> Aligned(this Ui<Stack> stack, float x, float y)
    {
        stack.Part.Align = new Vector2(x, 1 - y);
        return stack;
    }

    /// <summary>Gives the stack a size; room that is left goes between its children.</summary>
    public static Ui<Stack> Spread(this Ui<Stack> stack, float width, float height)
    {
        stack.Part.Spread = true;
        return stack.Sized(width, height);
    }

    public static Ui<Stack> Padded(this Ui<Stack> stack, float left, float top, float right, float bottom)
    {
        stack.Part.Padding = new Vector4(left, bottom, right, top);
        return stack;
    }

    private static Ui<Stack> Stacked(StackKind kind, float gap, ReadOnlySpan<Node?> children) =>
        Make(new Stack(kind) { Spacing = gap, Fit = true }, 0, 0).Add(children);

    private static Ui<T> Make<T>(T part, float width, float height) where T : Component
    {
        var node = new Ui<T>(part) { Name = typeof(T).Name, Size = new Vector2(width, height) };
        node.With(part);
        return node;
    }
}
