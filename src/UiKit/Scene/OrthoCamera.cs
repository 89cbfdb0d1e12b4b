namespace Amberlyn.UiKit;

public enum Tags { Respawn, Finish, EditorOnly, MainCamera, UICamera, Player, GameController, PhotosessionCamera }

/// <summary>
/// Calculates the height of the view that a scene wants, but does not change the real view, see <see cref="Engine.Screen"/>. Nothing uses it yet.
/// </summary>
public sealed class OrthoCamera : Component
{
    private static readonly PerGame<(OrthoCamera? Main, OrthoCamera? UI)> Found = new(() => default);

    /// <summary>Width of the reference screen in pixels.</summary>
    public float Width { get; init; } = 1920;

    public float Height { get; init; } = 1080;

    public float ReferencePixelPerUnit { get; init; } = Screen.PixelsPerUnit;

    public float ScaleFactor { get; set; } = 1;

    /// <summary>0 fits the reference screen's width into the view, 1 its height; null shows the whole reference screen.</summary>
    public float? Match { get; init; }

    /// <summary>Camera on the scene's node with the tag "MainCamera".</summary>
    public static OrthoCamera Main =>
        Find(Found.Value.Main, Tags.MainCamera, static found => Found.Value = Found.Value with { Main = found });

    public static OrthoCamera UI => Find(Found.Value.UI, Tags.UICamera, static found => Found.Value = Found.Value with { UI = found });

    public float Ratio => World.Screen.Size.X / World.Screen.Size.Y;

    /// <summary>Half the height of the view, in units.</summary>
    public float OrthographicSize { get; private set; }

    public void UpdateOrthoSize()
    {
        var byWidth = Width * 0.5f / ReferencePixelPerUnit / ScaleFactor / Ratio;
        var byHeight = Height * 0.5f / ReferencePixelPerUnit / ScaleFactor;
        var match = Match ?? (Ratio < Width / Height ? 0 : 1);
        OrthographicSize = byWidth + (byHeight - byWidth) * Math.Clamp(match, 0, 1);
    }

    protected override void OnWake()
    {
        UpdateOrthoSize();
        if (Node.Tag == nameof(Tags.MainCamera)) Found.Value = Found.Value with { Main = this };
    }

    protected override void OnUpdate() => UpdateOrthoSize();

    private static OrthoCamera Find(OrthoCamera? known, Tags tag, Action<OrthoCamera> keep)
    {
        if (known is { IsAlive: true }) return known;
        var found = Scenes.FindTag(tag.ToString())?.Get<OrthoCamera>()
            ?? throw new InvalidOperationException($"The scene has no camera with the tag '{tag}'");
        keep(found);
        return found;
    }
}
