namespace Amberlyn.Services;

/// <summary>Sends none yet.</summary>
[RegisterSingleton(typeof(INotificationsService))]
public sealed class NotificationsService : INotificationsService
{
    public void Init() { }

    public void ForceNotifications() { }
}
