using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Component whose content sets the size of its node. If <see cref="ContentSize"/> is null, the node keeps its size.</summary>
public interface IContentSize
{
    Vector2? ContentSize { get; }
}

/// <summary>Sets sizes and positions in rows and columns. Changes are collected and laid out once, at the end of the frame.</summary>
public static class Layout
{
    private static readonly PerGame<List<UiNode>> Due = new(() => []);
    private static bool _isArranging;

    /// <summary>Lays out everything around and below this node at once, for code that needs the new positions immediately.</summary>
    public static void Rebuild(UiNode node) => Arrange(Top(node));

    /// <summary>Requests a layout at the end of the frame. Called when the size, content or children of a node have changed.</summary>
    public static void Touch(UiNode node)
    {
        if (_isArranging) return;
        var top = Top(node);
        // Inactive nodes are laid out when they become active.
        if (top.IsInLayoutList || !top.IsActive) return;
        Due.Value.Add(top);
        top.IsInLayoutList = true;
    }

    internal static void Run()
    {
        var due = Due.Value;
        for (var i = 0; i < due.Count; i++)
        {
            due[i].IsInLayoutList = false;
            if (due[i].IsActive) Arrange(due[i]);
        }
        due.Clear();
    }

    /// <summary>Returns the outermost node whose layout can depend on this one.</summary>
    private static UiNode Top(UiNode node)
    {
        while (node.Parent is UiNode parent && parent.Get<IContentSize>() is not null) node = parent;
        return node;
    }

    private static void Arrange(UiNode top)
    {
        _isArranging = true;
        try
        {
            Measure(top);
            Place(top);
        }
        finally
        {
            _isArranging = false;
        }
    }

    private static void Measure(UiNode node)
    {
        if (!node.Active) return;
        foreach (var child in node.ChildrenNow)
            if (child is UiNode ui) Measure(ui);
        foreach (var component in node.ComponentsNow)
            if (component.Enabled && component is IContentSize { ContentSize: { } size }) node.Size = size;
    }

    private static void Place(UiNode node)
    {
        if (!node.Active) return;
        node.Get<Stack>()?.Place();
        foreach (var child in node.ChildrenNow)
            if (child is UiNode ui) Place(ui);
    }
}
