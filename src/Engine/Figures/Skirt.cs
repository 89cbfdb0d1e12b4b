using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Draws skirts. Their picture is stretched to cover the legs, and the hem swings after them.</summary>
internal static class Skirt
{
    /// <summary>Number of points in the mesh, downwards and across. With fewer of them the folds would look bent.</summary>
    public const int Rows = 11, Columns = 5;

    public static readonly int[] Triangles =
    [
        .. from row in Enumerable.Range(0, Rows - 1)
           from column in Enumerable.Range(0, Columns - 1)
           let corner = row * Columns + column
           from point in new[] { corner, corner + 1, corner + Columns, corner + Columns, corner + 1, corner + Columns + 1 }
           select point,
    ];

    private const float Waist = 374, HalfWaist = 38;

    /// <summary>Calculates the points of the mesh over <paramref name="box"/>, row by row, in the picture's coordinates.</summary>
    public static void Shape(Skeleton skeleton, Joint[] now, Joint[] was, in Joint pelvis, in Joint oldPelvis, Vector2 hem,
        Box box, Span<Vector2> points)
    {
        Span<Vector2> left = stackalloc Vector2[3], right = stackalloc Vector2[3], oldLeft = stackalloc Vector2[3], oldRight = stackalloc Vector2[3];
        Follow(skeleton.Legs[0], now, pelvis, left);
        Follow(skeleton.Legs[1], now, pelvis, right);
        Follow(skeleton.Legs[0], was, oldPelvis, oldLeft);
        Follow(skeleton.Legs[1], was, oldPelvis, oldRight);
        var middle = pelvis.Pivot.X;
        for (var row = 0; row < Rows; row++)
        {
            var y = box.Min.Y + box.Size.Y * row / (Rows - 1);
            var (from, to) = (box.Min.X, box.Max.X);
            if (y > Waist)
            {
                var down = Math.Min((y - Waist) / (hem.X - Waist), 1.05f);
                var half = HalfWaist + (hem.Y - HalfWaist) * down;
                float a = At(left, y), b = At(right, y), olds = At(oldLeft, y) + At(oldRight, y);
                var swing = down * down * ((olds / 2 - middle) * 0.5f + (olds - a - b) * 0.2f);
                float start = middle - half + swing, end = middle + half + swing, cover = Math.Clamp((y - 415) / 80, 0, 1);
                start += (Math.Min(start, Math.Min(a, b) - 25) - start) * cover;
                end += (Math.Max(end, Math.Max(a, b) + 25) - end) * cover;
                var stretch = (end - start) / (2 * half);
                (from, to) = (start + (from - middle + half) * stretch, start + (to - middle + half) * stretch);
            }
            for (var column = 0; column < Columns; column++)
                points[row * Columns + column] = new Vector2(from + (to - from) * column / (Columns - 1), y);
        }
    }

    public static void Draw(Brush brush, Sprite sprite, ReadOnlySpan<Vector2> points, Colour tint)
    {
        Span<Vector2> textures = stackalloc Vector2[Rows * Columns];
        var texture = sprite.Texture;
        for (var i = 0; i < textures.Length; i++)
            textures[i] = texture.Min + texture.Size * new Vector2(i % Columns / (Columns - 1f), i / Columns / (Rows - 1f));
        brush.Mesh(sprite.Page, points, textures, Triangles, tint);
    }

    /// <summary>Calculates the positions of hip, knee and ankle relative to the pelvis.</summary>
    private static void Follow(Leg leg, Joint[] joints, in Joint pelvis, Span<Vector2> points)
    {
        points[0] = pelvis.ToOwn(joints[leg.Up].Place);
        points[1] = pelvis.ToOwn(joints[leg.Low].Place);
        points[2] = pelvis.ToOwn(joints[leg.Foot].Place);
    }

    private static float At(ReadOnlySpan<Vector2> leg, float y)
    {
        for (var i = 0; i < 2; i++)
            if (y <= leg[i + 1].Y) return leg[i].X + (leg[i + 1].X - leg[i].X) * Math.Max(0, (y - leg[i].Y) / Math.Max(leg[i + 1].Y - leg[i].Y, 1));
        return leg[2].X;
    }
}
