namespace Amberlyn.Framework;

/// <summary>Marks a root of a game scene that sleeps until the scene's context starts. It stands before the root's other components.</summary>
public sealed class SceneRoot : Component
{
    protected override void OnWake()
    {
        if (!SceneContext.HasStarted) Node.Active = false;
    }
}

/// <summary>The controller of one game scene; it stands on the scene's first root. One lives at a time.</summary>
public abstract class SceneContext : Component
{
    private static readonly PerGame<SceneContext?> Present = new(() => null);

    private bool _hasStarted;

    protected static SceneContext? Instance => Present.Value;

    internal static bool HasStarted => Instance?._hasStarted == true;

    // Each moment has two hooks: the first for the base that all contexts share, the second for each context itself.

    protected virtual void OnInitializedInternal() { }

    protected virtual void OnInitialized() { }

    /// <summary>Everything below a <see cref="SceneRoot"/> still sleeps.</summary>
    protected virtual void StartContextInternal() { }

    protected virtual void StartContext() { }

    protected virtual void StopContextInternal() { }

    protected virtual void StopContext() { }

    protected override void OnWake()
    {
        if (!KernelApplication.IsInitialized) Log.Error("Load <b>Kernel</b> scene and set it as <b>Active</b>");
        if (Instance is not null)
        {
            Log.Error($"SceneContext with type\"{Instance.GetType().Name}\" already exists");
            return;
        }
        Present.Value = this;
        OnInitializedInternal();
        OnInitialized();
    }

    protected override void OnStart()
    {
        if (!KernelApplication.IsLoaded) Log.Error("<b>Kernel</b> not loaded");
        StartContextInternal();
        _hasStarted = true;
        foreach (var root in Node.Parent!.Children.ToArray())
            if (root.Get<SceneRoot>() is not null) root.Active = true;
        StartContext();
    }

    protected override void OnDestroy()
    {
        StopContextInternal();
        StopContext();
        if (Instance == this) Present.Value = null;
    }
}
