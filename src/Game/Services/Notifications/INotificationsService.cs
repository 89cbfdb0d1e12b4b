namespace Amberlyn.Services;

/// <summary>Reminds the player of the game while it is minimised.</summary>
public interface INotificationsService : IService
{
    /// <summary>The desktop can show reminders.</summary>
    bool IsAvailable { get; }

    void Init();

    /// <summary>For developers: all kinds within half a minute.</summary>
    void ForceNotifications();
}
