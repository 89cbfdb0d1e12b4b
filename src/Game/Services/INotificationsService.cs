namespace Amberlyn.Services;

/// <summary>Reminds the player of the game while it is closed.</summary>
public interface INotificationsService : IService
{
    void Init();

    /// <summary>For developers: all kinds within half a minute.</summary>
    void ForceNotifications();
}

/// <summary>Sends none yet.</summary>
[RegisterSingleton(typeof(INotificationsService))]
public sealed class NotificationsService : INotificationsService
{
    public void Init() { }

    public void ForceNotifications() { }
}
