using System.Numerics;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>Measures of a picture, in design pixels from its lower left corner.</summary>
public sealed class PictureShape
{
    private PictureShape(SKRect area, float scale, float[] ground, float[] slice, float[] body, bool repeats)
    {
        RepeatsEdges = repeats;
        (Area, Scale) = (area, scale);
        Size = new Vector2(area.Width, area.Height) * scale;
        Ground = new Vector2(ground[0] - area.Left, area.Bottom - ground[1]) * scale;
        Slice = new Vector4(slice[0], slice[3], slice[2], slice[1]) * scale;
        Body = new Vector4(body[0], body[3], body[2], body[1]) * scale;
    }

    public Vector2 Size { get; }

    /// <summary>Point that lies at the node's position in a scene: "data-ground" of the file, or else the middle.</summary>
    public Vector2 Ground { get; }

    /// <summary>
    /// Widths of the nine-slice borders, which stay the same when the picture is stretched: left, bottom, right, top. "data-slice" of the file.
    /// </summary>
    public Vector4 Slice { get; }

    /// <summary>
    /// How far shadow and ornaments reach beyond the node's rectangle, which the rest of the picture fills: left, bottom, right, top. "data-body" of
    /// the file.
    /// </summary>
    public Vector4 Body { get; }

    /// <summary>
    /// Whether the borders between the corners are repeated instead of stretched, as for stitches. True if the file has "data-repeat".
    /// </summary>
    public bool RepeatsEdges { get; }

    /// <summary>
    /// Returns the scale of the nine-slice borders in a rectangle of this size. If only left and right have borders, as in a button, they grow with
    /// the height. If only top and bottom have borders, they grow with the width. In all other cases the scale is 1.
    /// </summary>
    public float EdgeScale(Vector2 size)
    {
        var body = Size - new Vector2(Body.X + Body.Z, Body.Y + Body.W);
        return Slice is { Y: 0, W: 0 } ? size.Y / body.Y : Slice is { X: 0, Z: 0 } ? size.X / body.X : 1;
    }

    /// <summary>Rectangle of the picture in the file's coordinates.</summary>
    internal SKRect Area { get; }

    /// <summary>Design pixels in one unit of the file.</summary>
    internal float Scale { get; }

    /// <summary>
    /// Returns the measures of this picture and another one drawn together: the smallest area that holds both, and the ground point of this one.
    /// </summary>
    internal PictureShape With(PictureShape other) => new(
        SKRect.Union(Area, other.Area), Scale, [Area.Left + Ground.X / Scale, Area.Bottom - Ground.Y / Scale],
        [0, 0, 0, 0], [0, 0, 0, 0], repeats: false);

    /// <summary>
    /// Returns the transform that draws this picture inside the area of <paramref name="place"/>, as large as fits. The ground point of
    /// <paramref name="place"/> sets the position: in the middle it centres this picture, on the lower edge it lets it stand there, and on the
    /// upper edge it lets it hang from there.
    /// </summary>
    internal SKMatrix FitInto(PictureShape place)
    {
        var (room, share) = (place.Area, place.Ground / place.Size);
        var scale = Math.Min(room.Width / Area.Width, room.Height / Area.Height);
        var x = room.Left + (room.Width - Area.Width * scale) * share.X - Area.Left * scale;
        var y = room.Top + (room.Height - Area.Height * scale) * (1 - share.Y) - Area.Top * scale;
        return SKMatrix.CreateScaleTranslation(scale, scale, x, y);
    }

    /// <summary>
    /// Reads the measures of a file, or of one of its parts. A part with "data-box" is measured like a file of its own. Any other part has the area
    /// of the whole file, and takes over all measures that it does not state itself.
    /// </summary>
    internal static PictureShape Of(SvgFile file, string? partId)
    {
        var part = partId is null ? null : file.Find(partId);
        var isWhole = part is not null && part.Data.ContainsKey("box");
        var view = file.ViewBox;
        var box = Read("box", view.Left, view.Top, view.Width, view.Height);
        var area = SKRect.Create(box[0], box[1], box[2], box[3]);
        var scale = file.Size.Width / view.Width * Read("scale", 1)[0];
        var (ground, slice, body) = (Read("ground", area.MidX, area.MidY), Read("slice", 0, 0, 0, 0), Read("body", 0, 0, 0, 0));
        return new PictureShape(area, scale, ground, slice, body, Find("repeat") is not null);

        string? Find(string name) => part?.Data.GetValueOrDefault(name) ?? (isWhole ? null : file.Data.GetValueOrDefault(name));

        float[] Read(string name, params float[] missing)
        {
            var text = Find(name);
            if (text is null) return missing;
            return SvgFile.Numbers(text, missing.Length)
                ?? throw file.Broken(part, $"data-{name}='{text}' is not {missing.Length} numbers");
        }
    }
}
