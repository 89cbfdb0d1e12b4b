using Amberlyn.Progress;

namespace Amberlyn.PhotoSession;

public sealed class FormPhotosessionEstimateMediator : FormMediator<FormPhotosessionEstimate>
{
    /// <summary>For the winner alone, before the sheet comes.</summary>
    private const float Joy = 3;

    [StaticInject] private static IPhotosessionsDataProvider _photosessionsDataProvider = null!;
    [StaticInject] private static PhotosessionSystem _photosessionSystem = null!;

    protected override void OnRegistered() => View.NextButton.Clicked(() =>
    {
        _photosessionSystem.BigConfetti.Stop();
        View.ResultPanel.Active = false;
        MessageRouter.Publish(new PhotosessionGameOverMessage());
    });

    protected override void OnFormOpen()
    {
        Hear<EstimationOverMessage>(_ => View.Node.After(Joy, ShowResult, real: true, key: this));
        MessageRouter.Publish(new ClosePhotosessionHUDMessage());
        // Even the best score of the model stays below the heroine's.
        View.Init(1, World.Chance.Range(0.7f, 0.95f), World.Chance.Range(1.1f, 1.2f));
        _photosessionSystem.Hearts.Play();
    }

    protected override void OnFormClose() => Tweens.Kill(this);

    private void ShowResult()
    {
        _photosessionSystem.Confetti.Stop();
        _photosessionSystem.BigConfetti.Play();
        View.ShowResultPanel(_photosessionsDataProvider.GetCurrentPhotosessionData()?.WinRewards ?? []);
    }
}
