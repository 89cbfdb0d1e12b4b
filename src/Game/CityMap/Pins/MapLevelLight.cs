namespace Amberlyn.CityMap.Pins;

/// <summary>Shines behind the pin that leads on.</summary>
public sealed class MapLevelLight : Component
{
    public Picture SpriteRenderer { get; } = new("Art/Ui/burst");
}
