namespace Amberlyn.Startup;

/// <summary>Resets the services between two scenes and ends them with the game.</summary>
public sealed class KernelHandler : Component, IKernelHandler
{
    public void KernelReset()
    {
        var city = Locator.Resolve<IGameInstance>()?.CurrentCity;
        Locator.Reset();
        World.Content.KeepPictures(picture => Consts.Map.Cities.Ordered.All(other => other == city || !picture.Contains(other, StringComparison.Ordinal)));
    }

    public void KernelDestroy() => Locator.Destroy();

    public void SceneFailed(Exception error) => Boot.Restart(error);
}
