using Amberlyn.Data.Progress;
using Paths = Amberlyn.Utilities.Consts.Resources.Shop;

namespace Amberlyn.Meta;

/// <summary>Shows a station or mannequin of the current shop at its current upgrade level. Nothing uses it yet.</summary>
public sealed class AddShopEntityView : Component
{
    public enum IconType { SmallIcon, BigIcon, SceneIcon }

    [StaticInject] private static IEntitiesDataProvider _entitiesDataProvider = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private IDisposable? _subscription;
    private string _path = "";

    public required string EntityId { get; init; }

    public IconType Icon { get; init; } = IconType.BigIcon;

    protected override void OnStart()
    {
        // Load the picture again after a delivery: the upgrade may have changed it.
        _subscription = MessageRouter.Subscribe<DeliveryCompleteClosedMessage>(_ => Load());
        Load();
    }

    protected override void OnDestroy() => _subscription?.Dispose();

    private void Load()
    {
        var city = _gameInstance.CurrentCity;
        var level = Math.Max(1, _entitiesDataProvider.GetEntityUpgradeLevel(city, EntityId));
        if (_entitiesDataProvider.GetEntityUpgradeData(city, EntityId, level) is not { } data)
        {
            Log.Error($"Upgrade data wasn't found! {EntityId}");
            return;
        }
        var path = Icon switch
        {
            IconType.SmallIcon => string.Format(Paths.UpgradeListIconFormat, city, _gameInstance.CurrentSegment, EntityId, level),
            IconType.BigIcon => string.Format(Paths.UpgradeIconFormat, city, _gameInstance.CurrentSegment, EntityId, level),
            _ => string.Format(Paths.SceneItemFormat, city, _gameInstance.CurrentSegment, data.ViewId),
        };
        if (path == _path) return;
        _path = path;
        Node.DestroyChildren();
        if (World.Content.Create(path) is { } view) Node.Add(view);
        else Log.Error($"View wasn't found! {path}");
    }
}
