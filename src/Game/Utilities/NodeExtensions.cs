namespace Amberlyn.Utilities;

public static class NodeExtensions
{
    /// <summary>Draws the node and everything below it above the windows, where it stands.</summary>
    public static void SetAsUIObject(this Node node) => node.ChangeSortingLayerInChildren(Consts.SortingLayers.UI);

    public static void ChangeSortingLayerInChildren(this Node node, string sortingLayerName)
    {
        foreach (var graphic in node.GetAll<Graphic>(withInactive: true)) graphic.Layer = sortingLayerName;
        foreach (var group in node.GetAll<SortingGroup>(withInactive: true)) group.Layer = sortingLayerName;
    }

    /// <summary>The first component of this kind on each of the nodes that has one.</summary>
    public static IEnumerable<T> EnumerateComponentAs<T>(this IEnumerable<Node?> nodes) where T : class =>
        nodes.Select(node => node?.Get<T>()).OfType<T>();

    /// <summary>Every component of this kind on the nodes themselves.</summary>
    public static IEnumerable<T> EnumerateComponentsAs<T>(this IEnumerable<Node?> nodes, bool includeInactive = true) where T : class =>
        nodes.OfType<Node>().Where(node => includeInactive || node.Active).SelectMany(node => node.Components).OfType<T>();

    /// <summary>Around all that is seen of the node and of what stands below it, in the world.</summary>
    public static Box? SeenBox(this Node node)
    {
        if (!node.Active) return null;
        Box? all = node.Get<Graphic>() is null ? null : node.WorldBox;
        foreach (var child in node.Children)
            if (child.SeenBox() is { } box) all = all?.Around(box) ?? box;
        return all;
    }

    /// <summary>A frame's step towards a place beside its parent; true once it stands there.</summary>
    /// <param name="speed">A second.</param>
    public static bool MoveTowards(this Node node, Vector2 target, float speed)
    {
        var (way, step) = (target - node.Position, World.Clock.Delta * speed);
        node.Position = way.Length() <= step ? target : node.Position + Vector2.Normalize(way) * step;
        return node.Position == target;
    }

    /// <summary>Hands all present children back to the pool.</summary>
    public static void DespawnChildren(this Node node, float delay = 0)
    {
        foreach (var child in node.Children.ToArray()) Pool.Despawn(child, delay);
    }

    /// <summary>Switches the widgets below on or off and shows it on their texts.</summary>
    public static void SetDeepInteractable(this CanvasGroup group, bool interactable)
    {
        group.Interactable = interactable;
        foreach (var label in group.Node.GetAll<Label>()) label.Alpha = interactable ? 1 : Consts.Colors.TextDisabledAlpha;
    }

    /// <summary>Types a text letter by letter behind a fixed beginning.</summary>
    public static Tween TypeText(this Label label, string text, float duration, string beginning = "")
    {
        label.Text = beginning;
        var start = label.Length;
        label.Text = beginning + text;
        label.Visible = start;
        return label.Node.Animate(() => start, value => label.Visible = (int)value, label.Length, duration)
            .Ease(Eases.Linear).OnComplete(() => label.Visible = null);
    }
}
