namespace Amberlyn.Framework;

/// <summary>Keeps a root node of a game scene inactive until the scene's context starts. Must be the node's first component.</summary>
public sealed class SceneRoot : Component
{
    protected override void OnWake()
    {
        if (!SceneContext.HasStarted) Node.Active = false;
    }
}

/// <summary>Controls one game scene, from the scene's first root node. Only one context exists at a time.</summary>
public abstract class SceneContext : Component
{
    private static readonly PerGame<SceneContext?> Present = new(() => null);

    private bool _hasStarted;

    protected static SceneContext? Instance => Present.Value;

    internal static bool HasStarted => Instance?._hasStarted == true;

    // Each step in a scene's life has two methods: the one with "Internal" is for the base class of all contexts, the other for each context.

    protected virtual void OnInitializedInternal() { }

    protected virtual void OnInitialized() { }

    /// <summary>Called while the nodes with a <see cref="SceneRoot"/> are still inactive.</summary>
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
