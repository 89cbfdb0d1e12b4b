namespace Amberlyn.UiKit;

/// <summary>Starts a figure somewhere in its clip, so that many of a kind do not move in step. Nothing uses it yet.</summary>
public sealed class SkeletonRandomizer : Component
{
    public required Figure Skeleton { get; init; }

    protected override void OnStart() => SkeletonUtility.SetRandomFrame(Skeleton);
}
