namespace Amberlyn.Tutorials.Overlay;

/// <content>Finds a place for the bubble.</content>
public sealed partial class FormTutorial
{
    /// <summary>
    /// Distances in design pixels. Raised: from the middle of the screen up to the bubble's usual place. Beside: from the middle to the right, only
    /// in levels. Gap: between the bubble and the thing that it explains. Margin: between the bubble and the edge of the screen.
    /// </summary>
    private const float Raised = 60, Beside = 560, Gap = 40, Margin = 16;

    /// <summary>Height of a person's neck above her feet, in design pixels. Her face and her order are above that.</summary>
    private const float Neck = 300;

    /// <summary>Rectangle around a person and her order, if her feet are at 0,0.</summary>
    private static readonly Box PersonBox = new(-100, 0, 290, 580);

    /// <summary>
    /// Distance that the bubble has moved to keep people visible. It is calculated for each new bubble, and again when the screen's size
    /// changes or when the bubble begins or stops pointing at something.
    /// </summary>
    private (Vector2 Way, Vector2 Screen, bool IsPointed) _aside;

    /// <summary>People whom the bubble should not cover.</summary>
    public IReadOnlyList<Node> People { get; set; } = [];

    /// <summary>Places the bubble beside the thing that it explains, or at its usual place if it points at nothing.</summary>
    private void PlaceBubble()
    {
        if (!_bubblePivot.Active || _data?.Bubble is not { } bubble) return;
        var (hole, screen, half) = (_pointed, _overlay.Box, BubbleSize / 2);
        var (low, high) = (screen.Min + half + new Vector2(Margin), screen.Max - half - new Vector2(Margin));
        Vector2 Inside(Vector2 place) => Vector2.Clamp(place, low, Vector2.Max(low, high));
        var place = new Vector2(IsInLevel ? Beside : 0, Raised) + bubble.Position;
        if (_pointer.IsSet)
        {
            var isRight = screen.Max.X - hole.Max.X >= hole.Min.X - screen.Min.X;
            place.X = (isRight ? hole.Max.X + Gap + half.X : hole.Min.X - Gap - half.X) + bubble.Position.X;
            // If there is no room beside the thing, place the bubble above or below the thing. Outside of levels, do this also if the bubble would
            // cover a person.
            if (Covers(Inside(place), hole) || !IsInLevel && !IsFree(Inside(place), hole))
            {
                var isAbove = screen.Max.Y - hole.Max.Y >= hole.Min.Y - screen.Min.Y;
                place = new Vector2(hole.Centre.X, isAbove ? hole.Max.Y + Gap + half.Y : hole.Min.Y - Gap - half.Y) + bubble.Position;
            }
        }
        place = Inside(place);
        // Calculate this only once: a bubble that always made way for walking customers could not be read.
        if ((_aside.Screen, _aside.IsPointed) != (screen.Size, _pointer.IsSet))
            _aside = (FindWayAside(place, hole, low.X, high.X), screen.Size, _pointer.IsSet);
        _bubblePivot.Position = place + _aside.Way;
    }

    /// <summary>
    /// Returns how far the bubble must move so that it covers nobody. If there is no such place, it moves down until it covers no faces.
    /// </summary>
    private Vector2 FindWayAside(Vector2 place, Box hole, float left, float right)
    {
        for (var way = 0f; way < right - left; way += 20)
        {
            var (one, other) = (place with { X = Math.Min(place.X + way, right) }, place with { X = Math.Max(place.X - way, left) });
            if (IsFree(one, hole)) return one - place;
            if (IsFree(other, hole)) return other - place;
        }
        var low = place;
        foreach (var person in People)
            if (person.IsAlive) low.Y = Math.Min(low.Y, _overlay.ToLocal(person.WorldPosition).Y + Neck - BubbleSize.Y / 2);
        return Covers(low, hole) ? default : low - place;
    }

    private bool IsFree(Vector2 place, Box hole)
    {
        if (Covers(place, hole)) return false;
        foreach (var person in People)
            if (person.IsAlive && Covers(place, new Box(PersonBox.Min + _overlay.ToLocal(person.WorldPosition), PersonBox.Size))) return false;
        return true;
    }

    private static bool Covers(Vector2 place, Box thing)
    {
        var common = new Box(place - BubbleSize / 2, BubbleSize).Intersect(thing);
        return common.Size is { X: > 0, Y: > 0 };
    }
}
