namespace Amberlyn.Engine;

/// <summary>Moves by itself, after the tweens of a frame.</summary>
internal interface IAnimated
{
    void Step();
}

/// <summary>Advances figures and particles after the tweens.</summary>
internal static class Animation
{
    private static readonly PerGame<List<Component?>> Moving = new(() => []);

    public static void Add(Component component)
    {
        if (component is IAnimated) Moving.Value.Add(component);
    }

    public static void Remove(Component component)
    {
        if (component is not IAnimated) return;
        var index = Moving.Value.LastIndexOf(component);
        if (index >= 0) Moving.Value[index] = null;
    }

    /// <summary>What is switched on by a handler waits for the next frame.</summary>
    public static void Step()
    {
        var moving = Moving.Value;
        var count = moving.Count;
        for (var i = 0; i < count; i++)
            if (moving[i] is { } component) Life.Guard(component, static c => ((IAnimated)c).Step());
        moving.RemoveAll(static component => component is null);
    }
}
