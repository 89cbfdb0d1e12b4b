namespace Amberlyn.Framework;

/// <summary>One step of the start. All of them run side by side.</summary>
public interface IKernelConfiguration
{
    Task Configure();
}

/// <summary>Is told what happens to the kernel.</summary>
public interface IKernelHandler
{
    void KernelInitialized() { }

    /// <summary>Every step of the start is done.</summary>
    void KernelLoaded() { }

    /// <summary>One game scene is gone, the next not there yet.</summary>
    void KernelReset() { }

    void KernelDestroy() { }

    /// <summary>The next scene could not be loaded or started: nothing is left to play in.</summary>
    void SceneFailed(Exception error) { }
}
