namespace Amberlyn.PhotoSession;

public sealed class PhotosessionRootState(Node canvas) : StateBuilderData.BuilderState
{
    [StaticInject] private static PhotosessionSystem _photosessionSystem = null!;

    private FormPhotosessionHUD? _hud;

    public override void Awake() => _hud = UIManager.CreateForm<FormPhotosessionHUD>(FormNames.PhotosessionHUD, canvas);

    public override void Start() => _photosessionSystem.Posed += () => _hud?.Blink();

    public override void OnEnter()
    {
        MessageRouter.Publish(new StartPlaylistMessage(Consts.Playlists.Photosession));
        _hud?.Open();
    }
}

public sealed class PhotosessionEstimateState() : WindowState(FormNames.Estimate);

public sealed class PhotosessionPauseState() : WindowState(FormNames.PhotosessionPause, FormLayerNames.TopMost, timeless: true);

/// <summary>Pays the rewards of a won photo session, unless they were already paid when the window showed them.</summary>
public sealed class PhotosessionGameOverWinState : StateBuilderData.BuilderState
{
    [StaticInject] private static PhotosessionSystem _photosessionSystem = null!;

    public override void OnEnter() => _photosessionSystem.PayRewards();
}
