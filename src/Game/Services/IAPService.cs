namespace Amberlyn.Services;

/// <summary>There is no store yet: nothing can be bought.</summary>
[RegisterSingleton(typeof(IIAPService))]
public sealed class IAPService : IIAPService
{
    public bool Initialized => false;

    public void Init() { }
}
