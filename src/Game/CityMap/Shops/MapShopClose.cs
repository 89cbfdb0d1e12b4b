namespace Amberlyn.CityMap.Shops;

/// <summary>How many of its passes a closed shop has.</summary>
public sealed class MapShopClose : Component
{
    public CounterPill Counter { get; } = Counter("Pass", 180);

    public int PassCount { get; set => Show(field = value, RequiredPassCount); }

    public int RequiredPassCount { get; set => Show(PassCount, field = value); }

    private void Show(int passes, int required) => Counter.Count.Part.Text = $"{passes}/{required}";
}
