using Amberlyn.Data.Balance;

namespace Amberlyn.Tutorials.Overlay;

/// <summary>Follows something in the scene or in a window, and calculates the rectangle around it.</summary>
internal sealed class Target
{
    /// <summary>Width of the frame's stitches, in design pixels. The rectangle ends so far inside the screen that the whole frame stays visible.</summary>
    private const float Stitches = 16;

    private TutorialPointerData _data = new();

    public Identity? Identity { get; private set; }

    /// <summary>Rectangle in coordinates of the overlay; empty if there is nothing to frame.</summary>
    public Box Box { get; private set; }

    /// <summary>Size of the hole or frame while it grows, from 0 to 1, which is the full size.</summary>
    public float Growth { get; set; }

    public Box Grown => new(Box.Centre - Box.Size * Growth / 2, Box.Size * Growth);

    public bool IsSet { get; private set; }

    /// <summary>Returns null if the data name a thing that does not exist.</summary>
    public static Target? Find(TutorialPointerData data, Identity? autoIdentity)
    {
        var target = new Target();
        return target.Set(data, autoIdentity) ? target : null;
    }

    /// <summary>Returns null if there is nothing with this name.</summary>
    public static Identity? Find(TutorialPointerIdentityData name) => IdentityManager.GetIdentity(name.Group, name.Id, name.Index, name.UseRegex);

    public bool Set(TutorialPointerData data, Identity? autoIdentity)
    {
        Clear();
        var identity = data.AutoIdentity ? autoIdentity : data.Identity is { } name ? Find(name) : null;
        if (identity is null && !data.AutoIdentity)
        {
            Log.Error($"Identity not found, Id=\"{data.Identity?.Id}\", Group=\"{data.Identity?.Group}\", Index=\"{data.Identity?.Index}\"");
            return false;
        }
        (_data, Identity, IsSet) = (data, identity, true);
        return true;
    }

    public void Clear() => (Box, Growth, IsSet, Identity) = (default, 0, false, null);

    /// <summary>Updates <see cref="Box"/>. If the thing has been destroyed, the rectangle stays where it was.</summary>
    public void Follow(UiNode overlay)
    {
        if (!IsSet || Identity is { IsAlive: false }) return;
        var (centre, size) = (Vector2.Zero, _data.Size);
        if (Identity is not null)
        {
            var place = Identity.WorldRect;
            centre = overlay.ToLocal(place.Centre);
            if (_data.SizeByIdentity) size = overlay.ToLocal(place.Max) - overlay.ToLocal(place.Min);
        }
        size += _data.Padding;
        var box = new Box(centre + _data.Position - size / 2, size);
        var seen = box.Intersect(new Box(overlay.Box.Min + new Vector2(Stitches), overlay.Box.Size - new Vector2(2 * Stitches)));
        Box = seen.Size is { X: > 0, Y: > 0 } ? seen : box;
    }
}
