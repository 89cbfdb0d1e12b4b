namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets trees and the like sway on their ground; each gust runs through the whole town.</summary>
public sealed class Wind(Node[] things) : Component
{
    /// <summary>Degrees; and how fast a tree swings, and gusts come.</summary>
    private const float Strength = 1.1f, Pace = 1.7f, GustPace = 0.45f;

    /// <summary>Units around the view in which something may still reach into it.</summary>
    private const float Margin = 2;

    protected override void OnUpdate()
    {
        var (view, time) = (World.Screen.WorldBox, World.Clock.Time);
        foreach (var thing in things)
        {
            if (Math.Abs(thing.WorldPosition.X - view.Centre.X) > view.Size.X / 2 + Margin) continue;
            var x = thing.Position.X;
            var gust = 0.6 + 0.4 * Math.Sin(time * GustPace - x * 0.15);
            thing.Rotation = (float)(Strength * gust * Math.Sin(time * Pace - x * 0.8));
        }
    }
}
