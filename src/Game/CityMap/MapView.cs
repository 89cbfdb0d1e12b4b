namespace Amberlyn.CityMap;

/// <summary>The city as one sees it: its pins, shops and roads.</summary>
public sealed class MapView : Component;
