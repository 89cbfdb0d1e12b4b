using System.Collections;

namespace Amberlyn.Engine;

/// <summary>Children of a node. Adding a node removes it from its former parent and puts it last.</summary>
public sealed class NodeList(Node owner) : IReadOnlyList<Node>
{
    public int Count => owner.ChildrenNow.Count;

    public Node this[int index] => owner.ChildrenNow[index];

    public void Add(Node node) => Life.Attach(node, owner);

    public void AddRange(IEnumerable<Node> nodes)
    {
        foreach (var node in nodes) Add(node);
    }

    public List<Node>.Enumerator GetEnumerator() => owner.ChildrenNow.GetEnumerator();

    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Components of a node, in the order in which they were added.</summary>
public sealed class ComponentList(Node owner) : IReadOnlyList<Component>
{
    public int Count => owner.ComponentsNow.Count;

    public Component this[int index] => owner.ComponentsNow[index];

    public void Add(Component component)
    {
        if (component.Node is not null) throw new InvalidOperationException($"{component.GetType().Name} already belongs to {component.Node.Path}");
        component.Node = owner;
        owner.ComponentsNow.Add(component);
        Life.Attach(component);
    }

    public List<Component>.Enumerator GetEnumerator() => owner.ComponentsNow.GetEnumerator();

    IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
