namespace Amberlyn.Engine;

/// <summary>Every number and every choice of picture of a figure at one moment; see <see cref="Skeleton.ChannelOf"/> for the places.</summary>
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

    /// <summary>None where the clip says nothing.</summary>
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

    /// <summary>Comes from another pose: numbers melt, pictures change half way.</summary>
    public void ComeFrom(Pose other, float share)
    {
        if (share < 0.5f) other.Looks.CopyTo(Looks, 0);
        share = share * share * (3 - 2 * share);
        for (var i = 0; i < Numbers.Length; i++) Numbers[i] = other.Numbers[i] + (Numbers[i] - other.Numbers[i]) * share;
    }
}
