namespace Amberlyn.Engine;

/// <summary>All numbers and chosen pictures of a figure at one moment. <see cref="Skeleton.ChannelOf"/> returns the index of a number.</summary>
internal sealed class Pose
{
    private readonly float[] _rest;

    public Pose(Skeleton skeleton)
    {
        _rest = skeleton.Rest;
        Numbers = [.. _rest];
        Looks = new string?[skeleton.LookCount];
    }

    public float[] Numbers { get; }

    /// <summary>Names of the chosen pictures, by the index that <see cref="Skeleton.LookOf"/> returns; null where the clip chooses none.</summary>
    public string?[] Looks { get; }

    public void Clear()
    {
        _rest.CopyTo(Numbers, 0);
        Array.Clear(Looks);
    }

    public void CopyFrom(Pose other)
    {
        other.Numbers.CopyTo(Numbers, 0);
        other.Looks.CopyTo(Looks, 0);
    }

    /// <summary>Mixes this pose with another one, from a share of 0 (the other) to 1 (this one). Numbers change gradually, pictures at 0.5.</summary>
    public void ComeFrom(Pose other, float share)
    {
        if (share < 0.5f) other.Looks.CopyTo(Looks, 0);
        share = share * share * (3 - 2 * share);
        for (var i = 0; i < Numbers.Length; i++) Numbers[i] = other.Numbers[i] + (Numbers[i] - other.Numbers[i]) * share;
    }
}
