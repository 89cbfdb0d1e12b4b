namespace Amberlyn.CityMap.Pins;

/// <summary>Shows rays behind the furthest pin.</summary>
public sealed class MapLevelLight : Component
{
    public Picture SpriteRenderer { get; } = new("Art/Ui/burst");
}
