namespace Amberlyn.UiKit;

/// <summary>The things of a row appear one after the other, in real time.</summary>
public static class Pops
{
    private const float Duration = 0.5f;

    /// <summary>They cannot be seen until <see cref="PopIn"/>.</summary>
    public static void PopAway(this Node parent)
    {
        foreach (var child in parent.Children)
        {
            Tweens.Kill(child);
            child.Scale = Vector2.Zero;
        }
    }

    /// <param name="interval">Seconds from one to the next.</param>
    public static void PopIn(this Node parent, float interval = 0.1f)
    {
        parent.PopAway();
        foreach (var (i, child) in parent.Children.Index())
            child.ScaleTo(1, Duration).Delay(i * interval).Ease(Eases.BackOut).Real().Key(child);
    }
}
