namespace Amberlyn.Engine;

/// <content>Searches for components and other nodes, starting from this node.</content>
public partial class Node
{
    /// <summary>Returns the first component of this class or interface on this node; null if there is none.</summary>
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

    /// <summary>Returns the nearest component of this class or interface on this node or those above it; null if there is none.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Returns true if <paramref name="above"/> is this node or one of those above it.</summary>
    public bool IsWithin(Node above)
    {
        var node = this;
        while (node is not null && node != above) node = node.Parent;
        return node is not null;
    }

    /// <summary>
    /// Returns all components of this class or interface on this node and all below it, in tree order. Nodes that are switched off are
    /// skipped unless <paramref name="withInactive"/> is true.
    /// </summary>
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

    /// <summary>Returns a child by its name, or a node further down by a path such as "Panel/Title"; null if there is none.</summary>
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

    /// <summary>Returns the child with this name, or else the first node with this name further down; null if there is none.</summary>
    public Node? FindDeep(string name)
    {
        if (_children.Find(child => child.Name == name) is { } own) return own;
        foreach (var child in _children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }
}
