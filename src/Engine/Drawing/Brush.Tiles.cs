using System.Numerics;

namespace Amberlyn.Engine;

/// <content>
/// Saves time when a sheet, a half-transparent rectangle in one colour, dims a large part of the view. Drawing the sheet would cost as much as
/// drawing the room behind it. Large pictures behind the sheet are therefore drawn in tiles. Where nothing lies between a tile and the sheet, the
/// sheet is left out. Instead, the tile itself becomes half-transparent, on a background in the sheet's colour, which looks the same.
/// </content>
public sealed partial class Brush
{
    private const int Columns = 16, Rows = 9;

    // Values in _tiles for tiles that cannot be dimmed. For other tiles it holds the index of their first vertex.
    private const int Empty = -1, Taken = -2, Dimmed = -3;

    private readonly int[] _tiles = new int[Columns * Rows];
    private Box _window;
    private Vector2 _tileSize;
    private bool _hasTiles, _hasGround;

    /// <summary>Background colour. The renderer clears the window with it before it draws the triangles.</summary>
    public Colour Ground { get; private set; } = Painter.Dark;

    /// <summary>Opaque part of the graphic that is being drawn, in window pixels.</summary>
    internal Box Opaque { get; set; }

    /// <summary>Lets this frame be drawn in tiles. Call it if a half-transparent rectangle in one colour will dim a large part of the view.</summary>
    internal void ExpectSheet()
    {
        _hasTiles = true;
        _window = Clip;
        // Let tiles end at whole pixels: otherwise their edges would be blended with what lies behind.
        _tileSize = new Vector2(MathF.Ceiling(Clip.Max.X / Columns), MathF.Ceiling(Clip.Max.Y / Rows));
        _tiles.AsSpan().Fill(Empty);
    }

    private void QuadInTiles(TexturePage page, Box target, Box texture, Colour tint)
    {
        var whole = target.Transform(Matrix);
        for (var i = 0; i < _tiles.Length; i++)
        {
            var tile = Tile(i, 1);
            var part = target.Intersect(ToLocal(tile));
            if (part.Size.X <= 0 || part.Size.Y <= 0) continue;
            var (vertex, canBeDimmed) = (_vertexCount, _tiles[i] == Empty && Holds(Opaque, tile) && Holds(whole, tile));
            QuadAround(Covered, page, part, Cut(texture, target, part), tint);
            if (canBeDimmed && _vertexCount == vertex + 4) _tiles[i] = vertex;
        }
    }

    /// <summary>
    /// Dims tiles that are already drawn, and draws the half-transparent sheet only over the others, which is faster. Returns false if no tile can be
    /// dimmed: the caller must then draw the whole sheet.
    /// </summary>
    private bool TryDim(Box sheet, Colour colour)
    {
        var seen = colour * Tint;
        var ground = seen with { A = 1 };
        if (Matrix is not { M12: 0, M21: 0 } || seen.A is <= 0 or >= 1 || (_hasGround && ground != Ground)) return false;
        var (area, left, some) = (sheet.Transform(Matrix).Intersect(Clip), 255 - (seen.Packed >> 24), false);
        for (var i = 0; i < _tiles.Length; i++)
        {
            if (_tiles[i] < 0 || !Holds(area, Tile(i, 1))) continue;
            foreach (ref var corner in _vertices.AsSpan(_tiles[i], 4)) corner = corner with { Colour = Scale(corner.Colour, left) };
            (_tiles[i], some) = (Dimmed, true);
        }
        if (!some) return false;
        (Ground, _hasGround) = (ground, true);
        for (var i = 0; i < _tiles.Length; i++)
        {
            // Draw the half-transparent rectangle over all tiles that were not dimmed: over neighbours in a row at once, to save triangles.
            var count = 0;
            while (i + count < _tiles.Length && _tiles[i + count] != Dimmed && (i + count) / Columns == i / Columns) count++;
            if (count == 0)
            {
                _tiles[i] = Taken;
                continue;
            }
            var part = sheet.Intersect(ToLocal(Tile(i, count)));
            if (part.Size is { X: > 0, Y: > 0 }) Quad(_page ?? Pages.First, part, TexturePage.White, colour);
            i += count - 1;
        }
        return true;
    }

    /// <summary>
    /// Marks all tiles that a drawn rectangle touches as taken: something lies over them now, so they can no longer be dimmed. The corners are in
    /// window pixels.
    /// </summary>
    private void Take(Vector2 min, Vector2 max)
    {
        const float rounding = 0.01f;
        var (from, to) = ((min + new Vector2(rounding)) / _tileSize, (max - new Vector2(rounding)) / _tileSize);
        for (var row = Math.Max(0, (int)from.Y); row <= to.Y && row < Rows; row++)
            for (var column = Math.Max(0, (int)from.X); column <= to.X && column < Columns; column++) _tiles[row * Columns + column] = Taken;
    }

    /// <summary>
    /// Returns the rectangle of <paramref name="count"/> tiles of one row, in window pixels. The first is tile <paramref name="i"/>.
    /// </summary>
    private Box Tile(int i, int count) =>
        _window.Intersect(new Box(new Vector2(i % Columns, i / Columns) * _tileSize, _tileSize * new Vector2(count, 1)));

    private Box ToLocal(Box pixels)
    {
        var stretch = new Vector2(Matrix.M11, Matrix.M22);
        Vector2 a = (pixels.Min - Matrix.Translation) / stretch, b = (pixels.Max - Matrix.Translation) / stretch;
        return Box.Between(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private static bool Holds(Box all, Box part)
    {
        const float rounding = 0.01f;
        return all.Min.X <= part.Min.X + rounding && all.Min.Y <= part.Min.Y + rounding
            && all.Max.X >= part.Max.X - rounding && all.Max.Y >= part.Max.Y - rounding;
    }

    private static uint Scale(uint colour, uint share)
    {
        uint Channel(int shift) => ((colour >> shift & 255) * share + 127) / 255 << shift;
        return Channel(0) | Channel(8) | Channel(16) | Channel(24);
    }
}
