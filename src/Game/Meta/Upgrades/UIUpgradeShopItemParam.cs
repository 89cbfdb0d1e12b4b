namespace Amberlyn.Meta.Upgrades;

/// <summary>Creates the display of a value that an upgrade changes: its current and next number, and a bar that compares them.</summary>
public static class UIUpgradeShopItemParam
{
    private const float Width = 520, BarWidth = 428, Edge = 6;

    /// <param name="picture">For example "Art/Icons/Time".</param>
    /// <param name="unit">Unit behind each number, for example "s"; may be empty.</param>
    /// <param name="isLast">Whether there is no next level. The bar is then full.</param>
    public static UiNode Create(string picture, string caption, float current, float next, float max, string unit, bool isLast)
    {
        var (less, more) = isLast ? (1, 1) : (Math.Min(current, next) / max, Math.Max(current, next) / max);
        var (now, then) = (Bar(BarWidth, 44, bare: true), Bar(BarWidth, 44, Look.Honey));
        (now.Part.Share, then.Part.Share) = (less, more);
        var numbers = isLast
            ? Text(Write(current), Styles.Number)
            : (UiNode)Row(8, Text(Write(current), Styles.Number), Symbol("right", 26, "#F29A22"),
                Text(Write(next), Styles.Number with { Colour = Look.Green.Deep }));
        return Group(Width, 88,
            Image(picture, 76, 76).At(0, 0.5f), Text(caption, Styles.Body, room: 250).At(0, 0, 92, 0), numbers.At(1, 0, 0, -4),
            then.At(1, 1), isLast ? null : Arrows(less, more, next > current).At(1, 1), now.At(1, 1));

        string Write(float number) => $"{Term.Number((decimal)number, "0.##")} {unit}".TrimEnd();
    }

    /// <summary>
    /// Creates arrows that move over the changed part of the bar, in the direction of the change. The shorter bar must be drawn in front of them, to
    /// cover their left end.
    /// </summary>
    private static UiNode Arrows(float from, float to, bool isRising)
    {
        var stripes = new Picture("Art/Ui/bar-stripes") { Repeats = true };
        var (left, right) = (Edge + from * (BarWidth - 2 * Edge) - 18, Edge + to * (BarWidth - 2 * Edge) - 9);
        var node = new UiNode("arrows") { Size = new Vector2(Math.Max(0, right - left), 26), Scale = new Vector2(isRising ? 1 : -1, 1) }
            .With(stripes, new RawImageUVScroller { Image = stripes, Speed = new Vector2(-2, 0) });
        return Group(BarWidth, 44, node.At(0, 0.5f, left, 0));
    }
}
