namespace Amberlyn.Engine;

/// <summary>Calls the hooks of components when nodes are added, moved, switched on or off, or destroyed.</summary>
internal static class Life
{
    public static void Attach(Node node, Node parent)
    {
        if (!node.IsAlive || !parent.IsAlive) throw new InvalidOperationException($"{(node.IsAlive ? parent : node).Path} is destroyed");
        if (parent.IsWithin(node)) throw new InvalidOperationException($"{node.Path} cannot stand below itself");
        var (before, wasActive) = (node.Parent, node.IsActive);
        before?.ChildrenNow.Remove(node);
        node.Parent = parent;
        parent.ChildrenNow.Add(node);
        node.Moved();
        if (before is UiNode left) Layout.Touch(left);
        if (node is UiNode ui) Layout.Touch(ui);
        Settle(node, wasActive);
    }

    public static void Destroy(Node node)
    {
        if (!node.IsAlive) return;
        node.Parent?.ChildrenNow.Remove(node);
        var tree = Snapshot(node);
        foreach (var below in tree)
        {
            below.IsAlive = false;
            Pool.Forget(below);
        }
        if (node is Scene scene) Scenes.Forget(scene);
        SwitchOff(tree);
        foreach (var below in tree)
            foreach (var component in below.ComponentsNow)
                if (component.Woken) World.Loop.Destroyed.Add(component);
        if (node.Parent is UiNode parent) Layout.Touch(parent);
    }

    /// <summary>
    /// Enables the components of a node and all below it if the node has just become active, or disables them if it has just become inactive.
    /// All of them wake before the first one is enabled.
    /// </summary>
    public static void Settle(Node node, bool wasActive)
    {
        if (node.IsActive == wasActive) return;
        var tree = Snapshot(node);
        if (wasActive)
        {
            SwitchOff(tree);
            return;
        }
        foreach (var below in tree)
        {
            // Check before each component: the one that woke last may have switched the node off.
            foreach (var component in below.ComponentsNow.ToArray())
                if (below.IsActive) Wake(component);
            if (!below.IsActive) continue;
            // Request a layout only for the outermost rectangle: it includes all rectangles below.
            if (below is UiNode { Parent: not UiNode } ui) Layout.Touch(ui);
        }
        foreach (var below in tree)
            foreach (var component in below.ComponentsNow.ToArray())
                Settle(component);
    }

    /// <summary>Wakes and enables a component that was just added to an active node. The node's other components are not touched.</summary>
    public static void Attach(Component component)
    {
        if (!component.Node.IsActive) return;
        Wake(component);
        Settle(component);
    }

    public static void Settle(Component component)
    {
        var on = component.Woken && component.Enabled && component.Node.IsActive;
        if (on == component.IsOn) return;
        component.IsOn = on;
        if (on)
        {
            World.Loop.Enabled(component);
            Guard(component, static c => c.OnEnable());
        }
        else
        {
            World.Loop.Disabled(component);
            Guard(component, static c => c.OnDisable());
        }
    }

    /// <summary>Calls one hook. An exception is logged, so that the hooks of other components still run.</summary>
    public static void Guard(Component component, Action<Component> hook)
    {
        using var outside = Job.Leave();
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Log.Exception(error, $"{component.Node.Path} ({component.GetType().Name})");
        }
    }

    private static void Wake(Component component)
    {
        if (component.Woken || !component.Node.IsAlive) return;
        component.Woken = true;
        Guard(component, static c => c.OnWake());
    }

    private static void SwitchOff(List<Node> tree)
    {
        foreach (var below in tree)
        {
            foreach (var component in below.ComponentsNow.ToArray())
                if (component.IsOn) Settle(component);
            if (below.HasJobs) below.StopAll();
        }
    }

    // Return a copy: hooks may add, move and destroy nodes while the caller goes through the tree.
    private static List<Node> Snapshot(Node node)
    {
        var tree = new List<Node> { node };
        for (var i = 0; i < tree.Count; i++) tree.InsertRange(i + 1, tree[i].ChildrenNow);
        return tree;
    }
}
