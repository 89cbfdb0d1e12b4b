namespace Amberlyn.Utilities;

/// <summary>What is done with figures again and again.</summary>
public static class SkeletonUtility
{
    /// <summary>Replaces what plays. The handler can be taken off <see cref="Playing.Completed"/>; there is none without a call.</summary>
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
