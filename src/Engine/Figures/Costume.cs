using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>One drawn part as it is worn.</summary>
/// <param name="Bone">Carries it; -1: it stands still in the picture.</param>
/// <param name="Look">Shown only while this picture of its slot is chosen.</param>
/// <param name="Choice">Where a pose says which picture is chosen, and what counts when it does not.</param>
/// <param name="Loose">How much it lags behind its bone.</param>
/// <param name="Plumb">Hangs straight down.</param>
/// <param name="Hem">A skirt, stretched over the legs: where it ends, and its half width there.</param>
/// <param name="Tint">Multiplied into it.</param>
internal sealed record Piece(PartPainting Painting, int Bone, string? Look, int Choice, string Default, float Loose,
    bool Plumb, Vector2? Hem, Colour Tint);

/// <summary>What a figure wears: all parts by slot, on the skeleton of its body.</summary>
internal sealed class Costume
{
    private readonly FigureKind _kind;
    private readonly bool _back;
    private readonly Person? _person;
    private readonly List<Piece>[] _slots;

    public Costume(FigureKind kind, bool back, ReadOnlySpan<string> skins,
        IReadOnlyDictionary<string, (string? Picture, Colour Tint)>? pictures = null)
    {
        (_kind, _back) = (kind, back);
        var parts = new List<string>();
        foreach (var skin in skins) Collect(skin, parts, ref _person);
        var body = _person?.Body ?? kind.Body;
        Picture = kind.Picture(body, back)
            ?? throw new ContentException($"{kind.Folder}{body}.svg", 0, back ? "has no view from behind" : "is missing");
        Skeleton = kind.Skeleton(Picture);
        Build = new Build(Skeleton, _person?.Shape, _person?.Size ?? 1);
        _slots = [.. Skeleton.Slots.Select(_ => new List<Piece>())];
        Wear(body);
        foreach (var part in parts) Wear(part);
        foreach (var (slot, (picture, tint)) in pictures ?? new Dictionary<string, (string?, Colour)>())
            if (Skeleton.FindSlot(slot) is >= 0 and var place) Put(place, picture, tint);
        Slots = [.. _slots.Select(pieces => pieces.ToArray())];
    }

    /// <summary>The one with the bones.</summary>
    public SvgFile Picture { get; }

    public Skeleton Skeleton { get; }

    public Build Build { get; }

    /// <summary>By slot, in the order in which they are drawn.</summary>
    public Piece[][] Slots { get; }

    /// <summary>Writes out people, their clothes ("mia/0") and names that stand for several parts; what nobody knows is skipped.</summary>
    private void Collect(string skin, List<string> parts, ref Person? person)
    {
        if (_kind.Skins.TryGetValue(skin, out var several))
        {
            foreach (var name in several) Collect(name, parts, ref person);
        }
        else if (_kind.People.TryGetValue(skin, out var somebody))
        {
            person = somebody;
            parts.AddRange(somebody.Parts);
        }
        else if (skin.Split('/') is [var name, var number] && int.TryParse(number, out var outfit) && _kind.People.TryGetValue(name, out var owner))
        {
            if (outfit < owner.Outfits.Length) parts.AddRange(owner.Outfits[outfit]);
        }
        else if (skin.StartsWith('+'))
        {
            Collect(person?.Takes ?? skin[1..], parts, ref person);
        }
        else if (_kind.Picture(skin.Split(':')[0]) is not null)
        {
            parts.Add(skin);
        }
    }

    /// <summary>A part takes the slots that it fills, and empties those that it names.</summary>
    private void Wear(string part)
    {
        var words = part.Split(':');
        // The front speaks for both views.
        if (_kind.Picture(words[0]) is not { } front)
        {
            // Says what is missing.
            World.Content.Measure(_kind.Folder + words[0]);
            return;
        }
        if (_kind.Picture(words[0], _back) is not { } file) return;
        var colours = new Colouring(_person, words.ElementAtOrDefault(1));
        var exchange = colours.Exchange(file);
        var clears = front.Parts.Select(static group => group.Data).Append(front.Data)
            .SelectMany(static data => data.GetValueOrDefault("clears", "").Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        var groups = file.Parts.Select(group => (Slot: group.Data.GetValueOrDefault("slot", group.Id), Group: group)).ToArray();
        for (var i = 0; i < _slots.Length; i++)
        {
            var name = Skeleton.Slots[i];
            if (groups.Any(group => group.Slot == name) || clears.Any(start => name.StartsWith(start, StringComparison.Ordinal))) _slots[i].Clear();
        }
        foreach (var (name, group) in groups)
        {
            var slot = Skeleton.FindSlot(name);
            if (slot < 0) throw new ContentException(file.Name, 0, $"'{name}' is no place on the body");
            if (!group.IsEmpty) _slots[slot].Add(Cut(file, group, slot, colours, exchange));
        }
    }

    private void Put(int slot, string? picture, Colour tint)
    {
        var before = _slots[slot].FirstOrDefault();
        _slots[slot].Clear();
        if (picture is null || World.Content.Measure(picture) is null) return;
        var painting = PartPainting.Get(World.Content.FindPicture(picture)!);
        _slots[slot].Add(before is null
            ? new Piece(painting, Skeleton.BoneOfSlot[slot], null, 0, "", 0, false, null, tint)
            : before with { Painting = painting, Look = null, Tint = tint });
    }

    private Piece Cut(SvgFile file, SvgPart group, int slot, Colouring colours, Dictionary<string, string> exchange)
    {
        var bone = group.Data.TryGetValue("bone", out var named) ? Skeleton.FindBone(named) : Skeleton.BoneOfSlot[slot];
        var name = Skeleton.Slots[slot];
        var onFoot = bone >= 0 && Skeleton.Bones[bone].Name.StartsWith("foot", StringComparison.Ordinal);
        return new Piece(
            PartPainting.Get(file, group, colours, exchange), bone, group.Data.GetValueOrDefault("look"),
            Skeleton.LookOf(onFoot ? "feet" : name),
            onFoot ? _back ? "back" : "front" : name switch { "mouth" => "smile", "lids" => "open", _ => "rest" },
            SvgFile.Numbers(group.Data.GetValueOrDefault("loose"), 1)?[0] ?? 0,
            group.Data.ContainsKey("plumb"),
            SvgFile.Numbers(group.Data.GetValueOrDefault("hem"), 2) is [var y, var half] ? new Vector2(y, half) : null,
            Colour.White);
    }
}
