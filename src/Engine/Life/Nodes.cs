namespace Amberlyn.Engine;

/// <summary>Extension methods to put a tree of nodes together. All but <see cref="As"/> return the node, so that calls can be chained.</summary>
public static class Nodes
{
    /// <summary>Adds children to a node, above those that it has. Null entries are skipped.</summary>
    public static T Add<T>(this T node, params ReadOnlySpan<Node?> children) where T : Node
    {
        foreach (var child in children)
            if (child is not null) node.Children.Add(child);
        return node;
    }

    /// <summary>Adds components to a node.</summary>
    public static T With<T>(this T node, params ReadOnlySpan<Component> components) where T : Node
    {
        foreach (var component in components) node.Components.Add(component);
        return node;
    }

    /// <summary>Adds a component to a node and returns the component, not the node.</summary>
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

    /// <summary>Switches a node off. Used in templates for parts that are not visible at first.</summary>
    public static T Hidden<T>(this T node) where T : Node
    {
        node.Active = false;
        return node;
    }
}
