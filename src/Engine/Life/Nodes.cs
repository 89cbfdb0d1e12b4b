namespace Amberlyn.Engine;

/// <summary>Short ways to put a tree together. Each answers the node it was called on.</summary>
public static class Nodes
{
    /// <summary>Hangs children on a node, above those that it has. What is none is left out.</summary>
    public static T Add<T>(this T node, params ReadOnlySpan<Node?> children) where T : Node
    {
        foreach (var child in children)
            if (child is not null) node.Children.Add(child);
        return node;
    }

    /// <summary>Gives a node behaviour and looks.</summary>
    public static T With<T>(this T node, params ReadOnlySpan<Component> components) where T : Node
    {
        foreach (var component in components) node.Components.Add(component);
        return node;
    }

    /// <summary>Gives a node the component that it is to be known as, and answers that one.</summary>
    public static T As<T>(this Node node, T component) where T : Component
    {
        node.Components.Add(component);
        return component;
    }

    public static T Named<T>(this T node, string name) where T : Node
    {
        node.Name = name;
        return node;
    }

    /// <summary>The template begins without it.</summary>
    public static T Hidden<T>(this T node) where T : Node
    {
        node.Active = false;
        return node;
    }
}
