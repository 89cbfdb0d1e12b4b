namespace Amberlyn.CityMap.Shops;

/// <summary>Shows how many of the required passes the player has for a closed shop.</summary>
public sealed class MapShopClose : Component
{
    public CounterPill Counter { get; } = Counter("Pass", 180);

    public int PassCount { get; set => Show(field = value, RequiredPassCount); }

    public int RequiredPassCount { get; set => Show(PassCount, field = value); }

    private void Show(int passes, int required) => Counter.Count.Part.Text = $"{passes}/{required}";
}
