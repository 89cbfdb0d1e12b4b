namespace Amberlyn.Engine;

internal readonly record struct ClipEvent(float Time, string Name, string Text);

/// <summary>Clip whose values are assigned to the bones of one skeleton.</summary>
internal sealed class Motion(ClipFile file, Skeleton skeleton)
{
    private readonly Curve[] _curves = [.. file.ReadCurves(skeleton)];
    private readonly Choice[] _choices = [.. file.ReadChoices(skeleton)];

    public float Length { get; } = file.Length;

    /// <summary>Whether the clip is made to be repeated: its end then leads smoothly into its beginning.</summary>
    public bool Loop { get; } = file.Loop;

    public float? Blend { get; } = file.Blend;

    public ClipEvent[] Events { get; } = [.. file.ReadEvents()];

    public void Sample(float time, Pose pose)
    {
        time = Loop && Length > 0 ? time - MathF.Floor(time / Length) * Length : Math.Clamp(time, 0, Length);
        pose.Clear();
        foreach (var curve in _curves) pose.Numbers[curve.Channel] = curve.At(time);
        foreach (var choice in _choices) pose.Looks[choice.Channel] = choice.At(time);
    }
}

/// <summary>Pictures that a clip chooses for one slot, with the times from which they are shown.</summary>
internal sealed record Choice(int Channel, (float Time, string Look)[] Keys)
{
    public string At(float time)
    {
        var i = 0;
        while (i + 1 < Keys.Length && Keys[i + 1].Time <= time + 1e-6f) i++;
        return Keys[i].Look;
    }
}
