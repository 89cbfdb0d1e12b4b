namespace Amberlyn.Services;

/// <summary>
/// Who sells and shows clips outside of the game. These play without any of them; whoever runs real ones sets them here after
/// <see cref="World.Begin"/>, before the game starts.
/// </summary>
public static class Outside
{
    private static readonly PerGame<IStore> Sells = new(() => new PlayMoneyStore());
    private static readonly PerGame<IAdNetwork> Shows = new(() => new BuiltInAds());

    public static IStore Store { get => Sells.Value; set => Sells.Value = value; }

    public static IAdNetwork Ads { get => Shows.Value; set => Shows.Value = value; }
}
