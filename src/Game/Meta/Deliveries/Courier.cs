namespace Amberlyn.Meta.Deliveries;

/// <summary>What brings an upgrade: far things fly.</summary>
internal static class Courier
{
    private const float PlaneFrom = 7200;

    public static string PictureOf(double seconds) => "Art/Icons/" + (seconds >= PlaneFrom ? "plane" : "bike");
}
