namespace Amberlyn.UiKit;

/// <summary>Helps with common changes to figures.</summary>
public static class SkeletonUtility
{
    /// <summary>
    /// Plays an animation instead of the present one. Also returns <paramref name="onComplete"/>, so that the caller can remove it from
    /// <see cref="Playing.Completed"/>.
    /// </summary>
    public static (Playing? Entry, Action? Handler) StartAnimation(Figure skeleton, string animationName, bool loop, Action? onComplete = null)
    {
        var entry = skeleton.Play(animationName, loop);
        if (onComplete is not null) entry?.Completed += onComplete;
        return (entry, onComplete);
    }

    public static void StopAnimation(Figure skeleton) => skeleton.Node.Active = false;

    public static void SetAnimationActive(Figure skeleton) => skeleton.Node.Active = true;

    public static void SetSkin(Figure skeleton, string skin) => skeleton.SetSkins(skin);

    public static void SetRandomFrame(Figure skeleton)
    {
        if (skeleton.Current is { } playing) playing.Time = World.Chance.Range(0, playing.Duration);
    }

    public static Tween DOAnimationColor(Figure skeleton, Colour endValue, float duration) => skeleton.ColourTo(endValue, duration);
}
