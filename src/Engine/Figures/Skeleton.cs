using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Bone with the point about which it turns, in the picture's coordinates, and the index of the bone that carries it, or -1.</summary>
internal readonly record struct Bone(string Name, Vector2 Pivot, int Parent);

/// <summary>Bones and drawing order of a figure, read from the "data-…" attributes of its picture.</summary>
internal sealed class Skeleton
{
    /// <summary>Number of values that a pose has for each bone; <see cref="Rest"/> lists them.</summary>
    public const int PerBone = 5;

    private static readonly string[] ArmParts = ["arm-up", "arm-low", "hand", "hold", "wear-sleeve", "wear-cuff", "watch"];
    private static readonly string[] Measures = ["", ".x", ".y", ".sx", ".sy"];

    private readonly Dictionary<string, int> _bones = [], _slots = [], _channels = [], _looks = [];
    private readonly Dictionary<(string?, string?), int[]> _orders = [];

    public Skeleton(SvgFile picture)
    {
        var hangs = new List<string?>();
        var joints = new Dictionary<string, SvgPart>();
        foreach (var part in picture.Parts)
        {
            var slot = part.Data.GetValueOrDefault("slot", part.Id);
            if (part.Data.ContainsKey("pivot")) joints.TryAdd(slot, part);
            if (_slots.TryAdd(slot, _slots.Count)) hangs.Add(part.Data.ContainsKey("pivot") ? slot : part.Data.GetValueOrDefault("bone"));
        }
        var bones = new List<Bone>();
        foreach (var joint in joints.Keys) AddBone(joint);
        Bones = [.. bones];
        Slots = [.. _slots.Keys];
        BoneOfSlot = [.. hangs.Select(hang => hang is null ? -1 : _bones.GetValueOrDefault(hang, -1))];
        foreach (var bone in Bones)
            foreach (var measure in Measures) _channels.Add(bone.Name + measure, _channels.Count);
        Legs = [.. new[] { "l", "r" }.Where(side => _bones.ContainsKey("foot-" + side) && _bones.ContainsKey("leg-up-" + side))
            .Select(side => new Leg(this, side))];
        foreach (var leg in Legs) _channels.Add("knee-" + leg.Side, leg.Knee);
        Rest = new float[_channels.Count];
        for (var i = 0; i < Bones.Length; i++) Rest[PerBone * i + 3] = Rest[PerBone * i + 4] = 1;
        foreach (var look in Slots.Concat(["feet", "arm-l", "arm-r"])) _looks.Add(look, _looks.Count);

        int AddBone(string name)
        {
            if (_bones.TryGetValue(name, out var known)) return known;
            if (!joints.TryGetValue(name, out var part))
                throw new ContentException(picture.Name, 0, $"no part '{name}' with a pivot, though others hang on it");
            var pivot = SvgFile.Numbers(part.Data["pivot"], 2)
                ?? throw new ContentException(picture.Name, 0, $"{name}: pivot '{part.Data["pivot"]}'");
            var parent = part.Data.TryGetValue("parent", out var above) ? AddBone(above) : -1;
            bones.Add(new Bone(name, new Vector2(pivot[0], pivot[1]), parent));
            return _bones[name] = bones.Count - 1;
        }
    }

    /// <summary>Bones of the figure; each one comes after the bone that carries it.</summary>
    public Bone[] Bones { get; }

    /// <summary>Names of the slots, which are the places for parts, back to front.</summary>
    public string[] Slots { get; }

    public int[] BoneOfSlot { get; }

    public Leg[] Legs { get; }

    /// <summary>Numbers of a pose without movement: for each bone its angle, x, y, width and height (1: as drawn), then one for each knee.</summary>
    public float[] Rest { get; }

    public int LookCount => _looks.Count;

    public int FindBone(string? name) => name is null ? -1 : _bones.GetValueOrDefault(name, -1);

    public int FindSlot(string name) => _slots.GetValueOrDefault(name, -1);

    /// <summary>
    /// Returns the index of a number in a pose, by names such as "head" (its angle), "head.x", "head.sy" and "knee-l"; -1 if this figure
    /// does not have it.
    /// </summary>
    public int ChannelOf(string name) => _channels.GetValueOrDefault(name.EndsWith(".rot", StringComparison.Ordinal) ? name[..^4] : name, -1);

    /// <summary>
    /// Returns an index in <see cref="Pose.Looks"/>. The entry for a slot or "feet" names the picture to show; the one for "arm-l" or "arm-r" says
    /// where the arm is drawn, for example "behind" the body.
    /// </summary>
    public int LookOf(string name) => _looks.GetValueOrDefault(name, -1);

    /// <summary>Returns the indices of all slots, back to front. A pose can put each arm in front of the body or face, or behind the body.</summary>
    public int[] Order(string?[] looks)
    {
        var (left, right) = (looks[^2], looks[^1]);
        if (_orders.TryGetValue((left, right), out var known)) return known;
        var order = Enumerable.Range(0, Slots.Length).ToList();
        foreach (var (side, place) in new[] { ('l', left), ('r', right) })
        {
            if (place is null or "side" || !_slots.TryGetValue("at-" + place, out var marker)) continue;
            var arm = order.FindAll(slot => ArmParts.Any(part => Slots[slot].StartsWith(part, StringComparison.Ordinal))
                && BoneOfSlot[slot] >= 0 && Bones[BoneOfSlot[slot]].Name[^1] == side);
            order.RemoveAll(arm.Contains);
            order.InsertRange(order.IndexOf(marker), arm);
        }
        return _orders[(left, right)] = [.. order];
    }
}

/// <summary>Bones of a leg. The pose places the foot, and the leg is turned and bent to reach it.</summary>
internal sealed class Leg(Skeleton skeleton, string side)
{
    public string Side { get; } = side;

    public int Up { get; } = skeleton.FindBone("leg-up-" + side);

    public int Low { get; } = skeleton.FindBone("leg-low-" + side);

    public int Foot { get; } = skeleton.FindBone("foot-" + side);

    /// <summary>
    /// Index of the number in a pose that bends the knee. If that number is 0, a bent leg only looks shorter; 1 or -1 bends it to the right or left.
    /// </summary>
    public int Knee { get; } = Skeleton.PerBone * skeleton.Bones.Length + (side == "l" ? 0 : 1);
}
