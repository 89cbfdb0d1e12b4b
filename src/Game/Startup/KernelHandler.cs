namespace Amberlyn.Startup;

/// <summary>Resets the services between two scenes and ends them with the game.</summary>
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
