namespace Amberlyn.UiKit;

/// <summary>Starts a figure at a random point of its clip, so that several figures do not move in step. Nothing uses it yet.</summary>
public sealed class SkeletonRandomizer : Component
{
    public required Figure Skeleton { get; init; }

    protected override void OnStart() => SkeletonUtility.SetRandomFrame(Skeleton);
}
