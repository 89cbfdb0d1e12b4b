using System.Numerics;
using System.Runtime.InteropServices;

namespace Amberlyn.Engine;

/// <summary>A corner as the graphics card takes it, in window pixels; the colour is premultiplied.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector3 Position, uint Colour, Vector2 Texture);

/// <summary>Triangles of one texture page.</summary>
public readonly record struct DrawCall(TexturePage Page, int FirstIndex, int IndexCount);

/// <summary>Collects a frame as one flat list of triangles; a new call only where the texture page changes.</summary>
public sealed class Brush
{
    private static readonly int[] QuadIndices = [0, 1, 2, 2, 1, 3];

    private Vertex[] _vertices = new Vertex[8192];
    private int[] _indices = new int[16384];
    private int _vertexCount, _indexCount, _callStart;
    private TexturePage? _page;
    private readonly List<DrawCall> _calls = [];

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    public ReadOnlySpan<int> Indices => _indices.AsSpan(0, _indexCount);

    public Vertex[] VertexArray => _vertices;

    public int[] IndexArray => _indices;

    public IReadOnlyList<DrawCall> Calls => _calls;

    /// <summary>From the coordinates of what is drawn to window pixels.</summary>
    public Matrix3x2 Matrix { get; set; }

    /// <summary>Multiplied into every colour.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>In window pixels; nothing is drawn outside.</summary>
    public Box? Clip { get; set; }

    public void Begin()
    {
        _vertexCount = _indexCount = _callStart = 0;
        _page = null;
        _calls.Clear();
        Tint = Colour.White;
        Clip = null;
    }

    public void End()
    {
        if (_page is not null && _indexCount > _callStart) _calls.Add(new DrawCall(_page, _callStart, _indexCount - _callStart));
        _callStart = _indexCount;
        _page = null;
    }

    /// <summary>A part of a texture, stretched over a rectangle whose y grows upwards.</summary>
    public void Quad(TexturePage page, Box target, Box texture, Colour tint)
    {
        Vector2 min = target.Min, max = target.Max, from = texture.Min, to = texture.Max;
        Mesh(page,
            [new Vector2(min.X, max.Y), max, min, new Vector2(max.X, min.Y)],
            [from, new Vector2(to.X, from.Y), new Vector2(from.X, to.Y), to], QuadIndices, tint);
    }

    public void Mesh(TexturePage page, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> textures, ReadOnlySpan<int> triangles, Colour tint)
    {
        var colour = (tint * Tint).Packed;
        if (colour == 0) return;
        if (page != _page)
        {
            End();
            _page = page;
        }
        Reserve(points.Length, triangles.Length);
        for (var i = 0; i < points.Length; i++)
            _vertices[_vertexCount + i] = new Vertex(new Vector3(Vector2.Transform(points[i], Matrix), 0), colour, textures[i]);
        foreach (var index in triangles) _indices[_indexCount++] = _vertexCount + index;
        _vertexCount += points.Length;
    }

    private void Reserve(int vertices, int indices)
    {
        while (_vertexCount + vertices > _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        while (_indexCount + indices > _indices.Length) Array.Resize(ref _indices, _indices.Length * 2);
    }
}
