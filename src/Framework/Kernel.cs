namespace Amberlyn.Framework;

/// <summary>One step of the game's start. All steps run at the same time.</summary>
public interface IKernelConfiguration
{
    Task Configure();
}

/// <summary>Has methods that are called when the kernel starts, changes the scene or ends.</summary>
public interface IKernelHandler
{
    void KernelInitialized() { }

    /// <summary>Called when every step of the start is done.</summary>
    void KernelLoaded() { }

    /// <summary>Called between two game scenes: the old one is unloaded, the next one not loaded yet.</summary>
    void KernelReset() { }

    void KernelDestroy() { }

    /// <summary>Called when a game scene cannot be loaded or started, so that there is nothing left to play.</summary>
    void SceneFailed(Exception error) { }
}
