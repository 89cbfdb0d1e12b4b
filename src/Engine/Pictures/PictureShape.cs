using System.Numerics;
using SkiaSharp;

namespace Amberlyn.Engine;

/// <summary>Measures of a picture, in design pixels from its lower left corner, without the picture itself.</summary>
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

    /// <summary>The point that a scene places: "data-ground", else the middle.</summary>
    public Vector2 Ground { get; }

    /// <summary>"data-slice": widths of the edges that keep their size when the picture is stretched; left, bottom, right, top.</summary>
    public Vector4 Slice { get; }

    /// <summary>"data-body": how far shadow and ornaments reach beyond the filled rectangle; left, bottom, right, top.</summary>
    public Vector4 Body { get; }

    /// <summary>"data-repeat": what lies between the edges is set side by side instead of stretched, as stitches are.</summary>
    public bool RepeatsEdges { get; }

    /// <summary>
    /// How much larger the fixed edges are drawn for a rectangle of this size: a button with edges at its sides only grows with its height.
    /// </summary>
    public float EdgeScale(Vector2 size)
    {
        var body = Size - new Vector2(Body.X + Body.Z, Body.Y + Body.W);
        return Slice is { Y: 0, W: 0 } ? size.Y / body.Y : Slice is { X: 0, Z: 0 } ? size.X / body.X : 1;
    }

    /// <summary>In the file's coordinates.</summary>
    internal SKRect Area { get; }

    /// <summary>Design pixels in one unit of the file.</summary>
    internal float Scale { get; }

    /// <summary>Both areas, on the same ground.</summary>
    internal PictureShape With(PictureShape other) => new(
        SKRect.Union(Area, other.Area), Scale, [Area.Left + Ground.X / Scale, Area.Bottom - Ground.Y / Scale],
        [0, 0, 0, 0], [0, 0, 0, 0], repeats: false);

    /// <summary>
    /// How to draw this picture into a place for it: as large as fits, and at the place's ground. That is the middle, unless the place
    /// names a point of its own: on its lower edge things stand, from its upper edge they hang.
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
    /// A part with a "data-box" is a picture of its own; any other keeps the place that it has in the whole, and what measures it
    /// does not name itself.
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
