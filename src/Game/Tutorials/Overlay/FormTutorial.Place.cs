namespace Amberlyn.Tutorials.Overlay;

/// <content>Where the bubble hangs.</content>
public sealed partial class FormTutorial
{
    /// <summary>Above the middle it covers neither orders nor mannequins.</summary>
    private const float Raised = 60, Beside = 560, Gap = 40, Margin = 16;

    /// <summary>Above it people have their faces and orders.</summary>
    private const float Neck = 300;

    /// <summary>Around somebody who stands at 0,0, with her order.</summary>
    private static readonly Box Somebody = new(-100, 0, 290, 580);

    /// <summary>How far the bubble has made way for customers, and for which picture that holds.</summary>
    private (Vector2 Way, Vector2 Screen, bool IsPointed) _aside;

    /// <summary>Who shall not be hidden.</summary>
    public IReadOnlyList<Node> People { get; set; } = [];

    /// <summary>Beside what it speaks of, where there is more room, and never over it.</summary>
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
            // Outside levels there is room over things and below them too.
            if (Covers(Inside(place), hole) || !IsInLevel && !IsFree(Inside(place), hole))
            {
                var isAbove = screen.Max.Y - hole.Max.Y >= hole.Min.Y - screen.Min.Y;
                place = new Vector2(hole.Centre.X, isAbove ? hole.Max.Y + Gap + half.Y : hole.Min.Y - Gap - half.Y) + bubble.Position;
            }
        }
        place = Inside(place);
        // Only once: nobody reads a bubble that runs away from those who walk.
        if ((_aside.Screen, _aside.IsPointed) != (screen.Size, _pointer.IsSet))
            _aside = (FindWayAside(place, hole, low.X, high.X), screen.Size, _pointer.IsSet);
        _bubblePivot.Position = place + _aside.Way;
    }

    /// <summary>To the nearest place where nobody is hidden; in a crowd, down to where everybody still has a face.</summary>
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
            if (person.IsAlive && Covers(place, new Box(Somebody.Min + _overlay.ToLocal(person.WorldPosition), Somebody.Size))) return false;
        return true;
    }

    private static bool Covers(Vector2 place, Box thing)
    {
        var common = new Box(place - BubbleSize / 2, BubbleSize).Intersect(thing);
        return common.Size is { X: > 0, Y: > 0 };
    }
}
