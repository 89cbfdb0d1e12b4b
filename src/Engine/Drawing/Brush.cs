using System.Numerics;
using System.Runtime.InteropServices;

namespace Amberlyn.Engine;

/// <summary>Corner of a triangle in the format of the graphics card. The position is in window pixels, the colour premultiplied.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector3 Position, uint Colour, Vector2 Texture);

/// <summary>Run of triangles that all use one texture page.</summary>
public readonly record struct DrawCall(TexturePage Page, int FirstIndex, int IndexCount);

/// <summary>
/// Collects the triangles of a frame in one list. A new draw call begins only where the texture page changes. Clipping needs no draw call of its own,
/// because the triangles themselves are cut.
/// </summary>
public sealed partial class Brush
{
    private static readonly int[] QuadIndices = [0, 1, 2, 2, 1, 3];

    private Vertex[] _vertices = new Vertex[8192];
    private int[] _indices = new int[16384];
    private int _vertexCount, _indexCount, _callStart;
    private TexturePage? _page;
    private float _largeArea;
    private readonly List<DrawCall> _calls = [];

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    public ReadOnlySpan<int> Indices => _indices.AsSpan(0, _indexCount);

    public Vertex[] VertexArray => _vertices;

    public int[] IndexArray => _indices;

    public IReadOnlyList<DrawCall> Calls => _calls;

    /// <summary>Transform from the coordinates of the graphic that is being drawn to window pixels.</summary>
    public Matrix3x2 Matrix { get; set; } = Matrix3x2.Identity;

    /// <summary>Colour that is multiplied into every drawn colour.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Whether this frame waits for all pictures that other threads are still painting. If false, some may appear later.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>Rectangle outside of which nothing is drawn, in window pixels.</summary>
    public Box Clip { get; set; }

    /// <summary>
    /// Areas that opaque graphics in front hide, in window pixels. Large pictures are not drawn there: filling pixels is most of a frame's cost.
    /// </summary>
    internal ArraySegment<Box> Covered { get; set; } = ArraySegment<Box>.Empty;

    public void Begin(Box clip, bool isComplete = true)
    {
        _largeArea = clip.Area / 100;
        Covered = ArraySegment<Box>.Empty;
        (Ground, Opaque, _hasTiles, _hasGround) = (Painter.Dark, default, false, false);
        IsComplete = isComplete;
        _vertexCount = _indexCount = _callStart = 0;
        _page = null;
        _calls.Clear();
        Tint = Colour.White;
        Clip = clip;
    }

    public void End()
    {
        if (_page is not null && _indexCount > _callStart) _calls.Add(new DrawCall(_page, _callStart, _indexCount - _callStart));
        _callStart = _indexCount;
        _page = null;
    }

    /// <summary>Draws a rectangle in one colour.</summary>
    public void Fill(Box target, Colour tint)
    {
        // Use the white spot of the present page: changing the page would cost a draw call.
        if (!_hasTiles || !TryDim(target, tint)) Quad(_page ?? Pages.First, target, TexturePage.White, tint);
    }

    /// <summary>Stretches a part of a texture page over a rectangle. In the rectangle's coordinates y points up, in those of the page down.</summary>
    public void Quad(TexturePage page, Box target, Box texture, Colour tint)
    {
        if (Matrix is { M12: 0, M21: 0, M11: not 0, M22: not 0 } && target.Size is { X: > 0, Y: > 0 })
        {
            // Clip rectangles here if they are not rotated: they stay rectangles, which need only two triangles.
            var stretch = new Vector2(Matrix.M11, Matrix.M22);
            Vector2 a = (Clip.Min - Matrix.Translation) / stretch, b = (Clip.Max - Matrix.Translation) / stretch;
            var shown = target.Intersect(new Box(Vector2.Min(a, b), Vector2.Abs(b - a)));
            if (shown.Size.X <= 0 || shown.Size.Y <= 0) return;
            texture = Cut(texture, target, shown);
            target = shown;
            if (target.Area * Math.Abs(stretch.X * stretch.Y) > _largeArea)
            {
                if (_hasTiles && Opaque.Area > 0) QuadInTiles(page, target, texture, tint);
                else QuadAround(Covered, page, target, texture, tint);
                return;
            }
        }
        Quad(page, target, texture, [tint]);
    }

    /// <summary>Draws a rectangle except for its covered areas. Up to four smaller rectangles are drawn around each of them.</summary>
    private void QuadAround(ReadOnlySpan<Box> covered, TexturePage page, Box target, Box texture, Colour tint)
    {
        for (var i = 0; i < covered.Length; i++)
        {
            var stretch = new Vector2(Matrix.M11, Matrix.M22);
            Vector2 a = (covered[i].Min - Matrix.Translation) / stretch, b = (covered[i].Max - Matrix.Translation) / stretch;
            Vector2 low = Vector2.Max(Vector2.Min(a, b), target.Min), high = Vector2.Min(Vector2.Max(a, b), target.Max);
            if (low.X >= high.X || low.Y >= high.Y) continue;
            var (min, max) = (target.Min, target.Max);
            ReadOnlySpan<Box> left =
            [
                Box.Between(min, max with { Y = low.Y }), Box.Between(min with { Y = high.Y }, max),
                Box.Between(min with { Y = low.Y }, new Vector2(low.X, high.Y)), Box.Between(new Vector2(high.X, low.Y), max with { Y = high.Y }),
            ];
            foreach (var part in left)
                if (part.Size is { X: > 0, Y: > 0 }) QuadAround(covered[(i + 1)..], page, part, Cut(texture, target, part), tint);
            return;
        }
        Quad(page, target, texture, [tint]);
    }

    /// <summary>
    /// If a texture is stretched over <paramref name="target"/>, returns the part of the texture that lies over <paramref name="part"/>.
    /// </summary>
    private static Box Cut(Box texture, Box target, Box part)
    {
        if (part == target) return texture;
        var scale = texture.Size / target.Size;
        return new Box(texture.Min + new Vector2(part.Min.X - target.Min.X, target.Max.Y - part.Max.Y) * scale, part.Size * scale);
    }

    /// <param name="tints">One colour for the whole rectangle, or one for each corner: upper left, upper right, lower left, lower right.</param>
    public void Quad(TexturePage page, Box target, Box texture, ReadOnlySpan<Colour> tints)
    {
        Vector2 min = target.Min, max = target.Max, from = texture.Min, to = texture.Max;
        Mesh(page,
            [new Vector2(min.X, max.Y), max, min, new Vector2(max.X, min.Y)],
            [from, new Vector2(to.X, from.Y), new Vector2(from.X, to.Y), to], QuadIndices, tints);
    }

    public void Mesh(TexturePage page, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> textures, ReadOnlySpan<int> triangles,
        Colour tint) => Mesh(page, points, textures, triangles, [tint]);

    /// <param name="tints">One colour for the whole mesh, or one for each point.</param>
    public void Mesh(TexturePage page, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> textures, ReadOnlySpan<int> triangles,
        ReadOnlySpan<Colour> tints)
    {
        Reserve(points.Length, triangles.Length);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        uint seen = 0, colour = 0;
        for (var i = 0; i < points.Length; i++)
        {
            if (i < tints.Length) seen |= colour = (tints[i] * Tint).Packed;
            var point = Vector2.Transform(points[i], Matrix);
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
            _vertices[_vertexCount + i] = new Vertex(new Vector3(point, 0), colour, textures[i]);
        }
        var (low, high) = (Clip.Min, Clip.Max);
        if (seen == 0 || min.X >= high.X || min.Y >= high.Y || max.X <= low.X || max.Y <= low.Y) return;
        if (_hasTiles) Take(Vector2.Max(min, low), Vector2.Min(max, high));
        if (page != _page)
        {
            End();
            _page = page;
        }
        if (min.X >= low.X && min.Y >= low.Y && max.X <= high.X && max.Y <= high.Y)
        {
            foreach (var index in triangles) _indices[_indexCount++] = _vertexCount + index;
            _vertexCount += points.Length;
        }
        else if (triangles == QuadIndices && CutUpright(_vertices.AsSpan(_vertexCount, 4)))
        {
            foreach (var index in triangles) _indices[_indexCount++] = _vertexCount + index;
            _vertexCount += 4;
        }
        else
        {
            Cut(_vertexCount, points.Length, triangles);
        }
        // Keep the number of triangles even, so that the two triangles of the next rectangle form a pair. Software drivers look at pairs, and fill a
        // pair much faster if it is a rectangle that is not rotated.
        if ((_indexCount - _callStart) % 6 != 0)
        {
            _indices.AsSpan(_indexCount, 3).Fill(_vertexCount - 1);
            _indexCount += 3;
        }
    }

    /// <summary>
    /// Clips a rectangle of one colour that is not rotated. The result is a rectangle again, so two triangles are still enough. Returns false for any
    /// other shape.
    /// </summary>
    private bool CutUpright(Span<Vertex> corners)
    {
        Vertex first = corners[0], last = corners[3];
        if (first.Position.X != corners[2].Position.X || first.Position.Y != corners[1].Position.Y
            || last.Position.X != corners[1].Position.X || last.Position.Y != corners[2].Position.Y
            || first.Colour != corners[1].Colour || first.Colour != corners[2].Colour || first.Colour != last.Colour) return false;
        var (from, size) = (first.Position, last.Position - first.Position);
        if (size.X == 0 || size.Y == 0) return false;
        foreach (ref var corner in corners)
        {
            var place = Vector3.Clamp(corner.Position, new Vector3(Clip.Min, 0), new Vector3(Clip.Max, 0));
            var share = new Vector2((place.X - from.X) / size.X, (place.Y - from.Y) / size.Y);
            corner = corner with { Position = place, Texture = first.Texture + (last.Texture - first.Texture) * share };
        }
        return true;
    }

    /// <summary>Clips the mesh whose vertices begin at <paramref name="first"/> and adds the triangles that remain.</summary>
    private void Cut(int first, int count, ReadOnlySpan<int> triangles)
    {
        // A triangle cut at four edges has at most seven corners.
        Span<Vertex> corners = stackalloc Vertex[8], scratch = stackalloc Vertex[8];
        _vertexCount += count;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            for (var k = 0; k < 3; k++) corners[k] = _vertices[first + triangles[i + k]];
            var left = ClipShape.Cut(corners, 3, scratch, Clip);
            if (left < 3) continue;
            Reserve(left, (left - 2) * 3);
            corners[..left].CopyTo(_vertices.AsSpan(_vertexCount));
            for (var k = 2; k < left; k++)
            {
                _indices[_indexCount++] = _vertexCount;
                _indices[_indexCount++] = _vertexCount + k - 1;
                _indices[_indexCount++] = _vertexCount + k;
            }
            _vertexCount += left;
        }
    }

    private void Reserve(int vertices, int indices)
    {
        while (_vertexCount + vertices > _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        while (_indexCount + indices + 3 > _indices.Length) Array.Resize(ref _indices, _indices.Length * 2);
    }
}
