namespace Amberlyn.CityMap;

/// <summary>The pin of one level on the city map.</summary>
public class MapLevel : Component;
