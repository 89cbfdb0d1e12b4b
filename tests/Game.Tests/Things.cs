namespace Amberlyn.Tests;

/// <summary>Finds things that a player can tap, by their names.</summary>
internal static class Things
{
    /// <summary>Returns the thing with this name; null if there is none or something covers it.</summary>
    public static Node? Find(string name) => Scenes.All.SelectMany(Below).Where(node => IsCalled(node, name)).Select(Nearest).FirstOrDefault(IsOpen);

    private static IEnumerable<Node> Below(Node node) => node.Active ? node.Children.SelectMany(Below).Prepend(node) : [];

    private static bool IsCalled(Node node, string name) =>
        node.Name == name || node.Get<Identity>()?.Id == name || node.Get<Label>()?.Text == name
            || node.Get<Picture>()?.Key?.Split('#', '/').Contains(name) == true;

    /// <summary>
    /// Returns the node that takes the taps for a name: the named node, one above it, or one beside it, like the switch beside a symbol.
    /// </summary>
    private static Node? Nearest(Node named)
    {
        for (var node = named; node is not null; node = node.Parent)
            if (TakesTaps(node)) return node;
        return named.Parent?.Children.FirstOrDefault(TakesTaps);
    }

    private static bool TakesTaps(Node node) => node.Components.Any(component => component.IsOn && component is IPressHandler or IClickHandler);

    private static bool IsOpen(Node? thing) =>
        thing is not null && Painter.Under(thing.WorldBox.Centre) is [var first, ..] && first.Node.IsWithin(thing);
}
