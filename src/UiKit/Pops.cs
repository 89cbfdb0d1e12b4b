namespace Amberlyn.UiKit;

/// <summary>Lets the children of a node pop up one after the other, also while the game is paused.</summary>
public static class Pops
{
    private const float Duration = 0.5f;

    /// <summary>Hides all children until <see cref="PopIn"/> is called.</summary>
    public static void PopAway(this Node parent)
    {
        foreach (var child in parent.Children)
        {
            Tweens.Kill(child);
            child.Scale = Vector2.Zero;
        }
    }

    /// <param name="interval">Seconds between the starts of two children.</param>
    public static void PopIn(this Node parent, float interval = 0.1f)
    {
        parent.PopAway();
        foreach (var (i, child) in parent.Children.Index())
            child.ScaleTo(1, Duration).Delay(i * interval).Ease(Eases.BackOut).Real().Key(child);
    }
}
