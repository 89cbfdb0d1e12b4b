using Amberlyn.Progress;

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

/// <summary>Pays the rewards of a won photo session and marks it as completed, so that they are paid only once.</summary>
public sealed class PhotosessionGameOverWinState : StateBuilderData.BuilderState
{
    [StaticInject] private static IPhotosessionsDataProvider _photosessionsDataProvider = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    public override void OnEnter()
    {
        var id = _photosessionsDataProvider.GetCurrentPhotosessionId();
        if (_photosessionsDataProvider.GetPhotosessionData(id) is not { } session) return;
        _photosessionsDataProvider.CompletePhotosession(id);
        foreach (var reward in session.WinRewards) Rewards.Pay(reward, _gameInstance.CurrentCity);
        _playerSaves.SaveCommon();
    }
}
