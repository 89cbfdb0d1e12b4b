namespace Amberlyn.PhotoSession;

public sealed class FormPhotosessionEstimateMediator : FormMediator<FormPhotosessionEstimate>
{
    /// <summary>Seconds between the end of the race and the panel with the result, in which the heroine celebrates.</summary>
    private const float WinnerSeconds = 3;

    [StaticInject] private static PhotosessionSystem _photosessionSystem = null!;

    protected override void OnRegistered() => View.NextButton.Clicked(() =>
    {
        _photosessionSystem.BigConfetti.Stop();
        MessageRouter.Publish(new PhotosessionGameOverMessage());
    });

    protected override void OnFormOpen()
    {
        Hear<EstimationOverMessage>(_ => View.Node.After(WinnerSeconds, ShowResult, key: this));
        MessageRouter.Publish(new ClosePhotosessionHUDMessage());
        // Let the heroine win: her score is 1, and the other model's is always lower.
        View.Init(1, World.Chance.Range(0.7f, 0.95f), World.Chance.Range(1.1f, 1.2f));
        _photosessionSystem.Hearts.Play();
    }

    protected override void OnFormClose() => Tweens.Kill(this);

    private void ShowResult()
    {
        _photosessionSystem.Confetti.Stop();
        _photosessionSystem.BigConfetti.Play();
        // Pay the rewards before the player sees them: from here, the pause window also leads back to the map.
        View.ShowResultPanel(_photosessionSystem.PayRewards());
    }
}
