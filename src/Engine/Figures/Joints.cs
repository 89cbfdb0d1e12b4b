using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Present angle, position and size of a bone. Bones that hang on it follow its angle and position, but keep their size.</summary>
internal struct Joint
{
    public float Angle;
    public Vector2 Place, Pivot, Size;

    public readonly Vector2 ToPicture(Vector2 point) => Place + Turn((point - Pivot) * Size, Angle);

    public readonly Vector2 ToOwn(Vector2 point) => Pivot + Turn(point - Place, -Angle) / Size;

    /// <summary>
    /// Returns the transformation that moves a part from its place in the picture to its present one. <paramref name="turned"/> is added to its
    /// angle, in degrees.
    /// </summary>
    public readonly Matrix3x2 Matrix(float turned = 0)
    {
        Vector2 x = Turn(new Vector2(Size.X, 0), Angle + turned), y = Turn(new Vector2(0, Size.Y), Angle + turned);
        var start = Place - x * Pivot.X - y * Pivot.Y;
        return new Matrix3x2(x.X, x.Y, y.X, y.Y, start.X, start.Y);
    }

    public static Vector2 Turn(Vector2 vector, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos * vector.X - sin * vector.Y, sin * vector.X + cos * vector.Y);
    }
}

/// <summary>Calculates where all bones are in a pose. Coordinates are the picture's: y points down, angles are in degrees clockwise.</summary>
internal static class Joints
{
    private const float LegLength = 348;

    public static void Solve(Skeleton skeleton, Build build, float[] pose, Joint[] joints)
    {
        var bones = skeleton.Bones;
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = bones[i];
            ref var joint = ref joints[i];
            var first = Skeleton.PerBone * i;
            joint.Pivot = bone.Pivot;
            joint.Angle = Number(first);
            joint.Place = Place(bone.Pivot, first);
            joint.Size = new Vector2(pose[first + 3] * build.Shape[first + 3], pose[first + 4] * build.Shape[first + 4]);
            if (bone.Parent < 0)
            {
                joint.Place.Y -= (build.Legs - 1) * LegLength;
                continue;
            }
            joint.Angle += joints[bone.Parent].Angle;
            joint.Place = joints[bone.Parent].ToPicture(joint.Place);
        }
        foreach (var leg in skeleton.Legs) Reach(leg);

        float Number(int channel) => pose[channel] + build.Shape[channel];

        Vector2 Place(Vector2 pivot, int first) => pivot + new Vector2(Number(first + 1), Number(first + 2));

        // The pose places the foot; turn thigh and shin so that they reach it. If the pose does not bend the knee, shorten them instead.
        void Reach(Leg leg)
        {
            ref Joint up = ref joints[leg.Up], low = ref joints[leg.Low], foot = ref joints[leg.Foot];
            var first = Skeleton.PerBone * leg.Foot;
            Vector2 hip = up.Place, ankle = Place(foot.Pivot, first);
            ankle.X += leg.Side == "r" ? build.Hips : -build.Hips;
            // Use double: in an almost straight leg, the rounding errors of float would visibly bend the knee.
            double thigh = Vector2.Distance(up.Pivot, low.Pivot) * build.Legs, shin = Vector2.Distance(low.Pivot, foot.Pivot) * build.Legs;
            double distance = Vector2.Distance(hip, ankle), share = distance / (thigh + shin), knee = Number(leg.Knee);
            var length = share >= 1 ? share : Math.Sqrt(share * share + Math.Min(knee * knee, 1) * (1 - share * share));
            (thigh, shin) = (thigh * length, shin * length);
            var cosine = (thigh * thigh + distance * distance - shin * shin) / (2 * thigh * distance);
            var bend = (float)(Math.Acos(Math.Clamp(cosine, -1, 1)) * 180 / Math.PI);
            var place = hip + Joint.Turn(new Vector2((float)thigh, 0), Heading(hip, ankle) + (knee > 0 ? -bend : bend));
            up.Angle = Heading(hip, place) - Heading(up.Pivot, low.Pivot);
            low.Angle = Heading(place, ankle) - Heading(low.Pivot, foot.Pivot);
            foot.Angle = Number(first);
            (low.Place, foot.Place) = (place, ankle);
            up.Size = new Vector2(up.Size.X * build.Limbs, (float)length * build.Legs);
            low.Size = new Vector2(low.Size.X * build.Limbs, (float)length * build.Legs);
        }
    }

    private static float Heading(Vector2 from, Vector2 to) => MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
}

/// <summary>Differences between a person's body and the drawn one.</summary>
internal sealed class Build
{
    public Build(Skeleton skeleton, IReadOnlyDictionary<string, float>? shape = null, float size = 1)
    {
        Shape = [.. skeleton.Rest];
        Size = size;
        foreach (var (name, value) in shape ?? new Dictionary<string, float>())
        {
            if (name == "legs") Legs = value;
            else if (name == "limbs") Limbs = value;
            else if (name == "hips") Hips = value;
            else if (skeleton.ChannelOf(name) is >= 0 and var channel) Shape[channel] = value;
        }
    }

    /// <summary>Changes that apply to every pose: its angles and positions are increased by these values, its sizes multiplied by them.</summary>
    public float[] Shape { get; }

    public float Size { get; }

    public float Legs { get; } = 1;

    public float Limbs { get; } = 1;

    /// <summary>Distance by which each foot is moved outwards, in units of the picture.</summary>
    public float Hips { get; }
}
