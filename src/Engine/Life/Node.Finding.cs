namespace Amberlyn.Engine;

/// <content>Components and nodes, on this one and around it.</content>
public partial class Node
{
    /// <summary>First component of this class or interface on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new()
    {
        if (Get<T>() is { } found) return found;
        var added = new T();
        Components.Add(added);
        return added;
    }

    /// <summary>Nearest component of this kind on this node or above.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>It is this node, or above it.</summary>
    public bool IsWithin(Node above)
    {
        var node = this;
        while (node is not null && node != above) node = node.Parent;
        return node is not null;
    }

    /// <summary>All components of this kind here and below, in tree order.</summary>
    public IEnumerable<T> GetAll<T>(bool withInactive = false, bool withOwn = true) where T : class
    {
        if (!withInactive && !_active) yield break;
        if (withOwn)
            foreach (var component in _components.ToArray())
                if (component is T found) yield return found;
        foreach (var child in _children.ToArray())
            foreach (var found in child.GetAll<T>(withInactive))
                yield return found;
    }

    /// <summary>A child by name, or a descendant by a path with slashes.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
        {
            node = node._children.Find(child => child.Name == name);
            if (node is null) return null;
        }
        return node;
    }

    /// <summary>A child of this name, or else the first one that a child finds below itself.</summary>
    public Node? FindDeep(string name)
    {
        if (_children.Find(child => child.Name == name) is { } own) return own;
        foreach (var child in _children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }
}
