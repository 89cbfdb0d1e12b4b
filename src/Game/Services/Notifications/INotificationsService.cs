namespace Amberlyn.Services;

/// <summary>Reminds the player of the game while it is minimised.</summary>
public interface INotificationsService : IService
{
    /// <summary>Whether this desktop can show reminders.</summary>
    bool IsAvailable { get; }

    void Init();

    /// <summary>Minimises the game and shows a reminder of each kind within half a minute, if reminders are switched on. For developers.</summary>
    void ForceNotifications();
}
