namespace Amberlyn.Meta.Deliveries;

/// <summary>Finds the picture of the courier who delivers an upgrade: a plane for two hours or more, otherwise a bike.</summary>
internal static class Courier
{
    private const float PlaneFrom = 7200;

    public static string PictureOf(double seconds) => "Art/Icons/" + (seconds >= PlaneFrom ? "plane" : "bike");
}
