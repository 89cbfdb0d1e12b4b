using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Customers;

/// <summary>Shows a customer from the front or from behind.</summary>
public sealed class PersonFigure : Component
{
    /// <summary>Name of the figure that all customers share.</summary>
    public const string Kind = "Customer";

    private const float MaxHaste = 1.6f, HazeByDistance = 0.27f;

    private static readonly Colour Haze = "#F6E3D4";

    [StaticInject] private static IDataService _dataService = null!;

    private readonly Figure _figure;
    private readonly PersonSkeleton _skeleton;
    private readonly Dictionary<PawnAnimationTypes, Queue<PawnAnimationData>> _animations = [];

    /// <param name="mode">"Front" or "Back".</param>
    public PersonFigure(string mode)
    {
        Mode = mode;
        _figure = new Figure(Kind) { Back = mode == PersonView.Back };
        _skeleton = new PersonSkeleton(_figure);
        _ = new Node(mode) { Active = false }.With(this, _figure);
    }

    public string Mode { get; }

    public IReadOnlyList<string> Skins => _skeleton.Skins;

    public void Cleanup() => _skeleton.Cleanup();

    /// <summary>Puts on the hair style, the dress and the shoes with these indices in the lists of the set; -1: none.</summary>
    public void EquipSet(PersonAttachmentsSet set, int hairIndex, int dressIndex, int shoesIndex) => _skeleton.Attach(
        set.Skin, set.Hairs.ElementAtOrDefault(hairIndex), set.Dresses.ElementAtOrDefault(dressIndex), set.Shoes.ElementAtOrDefault(shoesIndex));

    public void Equip(IEnumerable<PersonAttachments> garments) => _skeleton.Attach([.. garments]);

    /// <summary>Plays a random clip of this type. None is repeated before all have been played. Returns null if there is none.</summary>
    public Playing? SetAnimation(PawnAnimationTypes type)
    {
        if (!_animations.TryGetValue(type, out var queue)) _animations[type] = queue = [];
        if (queue.Count == 0)
        {
            var clips = _dataService.PawnData.Animations.Where(clip => clip.Type == type && !clip.Packet);
            foreach (var clip in clips.OrderBy(static _ => World.Chance.Value)) queue.Enqueue(clip);
        }
        if (!queue.TryDequeue(out var next)) return null;
        (_figure.TimeScale, _figure.Overlay) = (next.TimeScale, Colour.Clear);
        return _figure.Play(next.Name, next.Loop);
    }

    /// <summary>
    /// Adapts a walking customer to her distance. Far away she is smaller, and needs quicker steps for her feet not to slide. A little of
    /// the wall's colour makes her stand out from the customers in front of her.
    /// </summary>
    public void Walk()
    {
        var size = Node.WorldScale.Y;
        _figure.TimeScale = Math.Min(MaxHaste, 1 / size);
        _figure.Overlay = Haze.Fade((1 - size) * HazeByDistance);
    }
}
