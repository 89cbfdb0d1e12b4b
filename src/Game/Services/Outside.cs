namespace Amberlyn.Services;

/// <summary>
/// Connections to services outside of the game: store, adverts, accounts, events, reminders and publisher. Built-in ones are the default.
/// Set real ones after <see cref="World.Begin"/>, before the game starts.
/// </summary>
public static class Outside
{
    private static readonly PerGame<Services> Now = new(() => new());

    public static IStore Store { get => Now.Value.Store; set => Now.Value.Store = value; }

    public static IAdNetwork Ads { get => Now.Value.Ads; set => Now.Value.Ads = value; }

    public static ISocialNetwork Social { get => Now.Value.Social; set => Now.Value.Social = value; }

    public static IEventOutlet Events { get => Now.Value.Events; set => Now.Value.Events = value; }

    public static IReminders Reminders { get => Now.Value.Reminders; set => Now.Value.Reminders = value; }

    /// <summary>Services of the game's publisher; null if there are none.</summary>
    public static IPublisherSdk? Publisher { get => Now.Value.Publisher; set => Now.Value.Publisher = value; }

    private sealed class Services
    {
        public IStore Store { get; set; } = new PlayMoneyStore();

        public IAdNetwork Ads { get; set; } = new BuiltInAds();

        public ISocialNetwork Social { get; set; } = new NoSocialNetwork();

        public IEventOutlet Events { get; set; } = new LogOutlet();

        public IReminders Reminders { get; set; } = World.Host.Reminders;

        public IPublisherSdk? Publisher { get; set; }
    }
}
