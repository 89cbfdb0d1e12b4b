namespace Amberlyn.Startup;

/// <summary>Resets the services between two scenes, ends them with the game, and restarts the game if a scene fails.</summary>
public sealed class KernelHandler : Component, IKernelHandler
{
    public void KernelReset()
    {
        Locator.Reset();
        World.Content.FreePictures();
    }

    public void KernelDestroy() => Locator.Destroy();

    public void SceneFailed(Exception error) => Boot.Restart(error);
}
