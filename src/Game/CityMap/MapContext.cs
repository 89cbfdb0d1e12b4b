namespace Amberlyn.CityMap;

public sealed class MapContext
{
    public static bool JustLaunched { get; private set; }
}
