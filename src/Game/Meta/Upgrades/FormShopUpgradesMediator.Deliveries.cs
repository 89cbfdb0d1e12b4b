namespace Amberlyn.Meta.Upgrades;

/// <content>Follows upgrades that take time to arrive, delivers them sooner for gems or adverts, and puts them into the shop.</content>
public sealed partial class FormShopUpgradesMediator
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    private AdWatch? _clip;

    private void HearDeliveries()
    {
        Hear(_clip = new AdWatch(ClipEnded));
        Hear(_entitiesDataProvider, nameof(_entitiesDataProvider.CompletedDeliveriesDone), (string id) => Refresh(id, showNew: false));
        Hear<DeliveryCompleteClosedMessage>(_ => RefreshRows());
        Hear<DeliveryForceMessage>(message =>
        {
            if (message.IsCompleted) Refresh(message.ItemId, showNew: true);
        });
        Hear<DeliveryCompleteMessage>(message =>
        {
            // Only do this on the map: during a level, GameSystem puts the upgrade into the shop.
            if (_gameInstance.CurrentContext == ContextId.Map && message.City == _city && message.Segment == _segment)
                Take(message.ItemId, message.UpgradeLevel);
        });
        Hear<DeliveryCompleteUpdatedMessage>(message =>
        {
            if (message.Segment == _segment) Refresh(message.ItemId, showNew: false);
        });
    }

    private void TakeArrived()
    {
        if (_entitiesDataProvider.CompletedDeliveries.ElementAtOrDefault(_segment) is not { } arrived) return;
        foreach (var (id, level) in arrived.ToArray()) Take(id, level);
    }

    /// <summary>Puts an arrived upgrade into the shop. It stays in CompletedDeliveries, so that the map still tells the player about it.</summary>
    private void Take(string id, int level)
    {
        if (!View.Items.TryGetValue(id, out var row) || row.CurrentLevel >= level) return;
        _entitiesDataProvider.SetEntityUpgradeLevel(_city, id, level, _segment);
        _entitiesDataProvider.CompletedDeliveries[_segment][id] = level;
        Refresh(id, showNew: true);
    }

    private void LookAtDeliveries()
    {
        foreach (var row in View.Items.Values)
            if (row.UpdateDelivery() is { } info && row == SelectedItem) View.Details.UpdateDelivery(info);
        if (SelectedItem is not { State: ShopUpgradesItemState.Delivery }) return;
        _commonDataProvider.GetDeliveryAdInfo(out var wait, out _, out var minutes);
        View.Details.UpdateAd(wait, minutes, _clip?.IsReady == true);
    }

    private void DeliverNow()
    {
        if (SelectedItem is not { } row
            || _entitiesDataProvider.GetEntityDeliveryInfo(_city, row.Id, _segment) is not { ForceCompletePrice: var price }) return;
        if (_commonDataProvider.Gems < price)
        {
            AskForGems("delivery", price);
            return;
        }
        _commonDataProvider.GemsSpend(price, "ForceDelivery", row.UniqueID);
        World.Sound.Play(Consts.Sounds.UpgradeTrans);
        _entitiesDataProvider.ForceEntityDelivery(_city, row.Id, _segment);
    }

    private void WatchClip()
    {
        if (SelectedItem is { State: ShopUpgradesItemState.Delivery }) _clip?.Show();
    }

    private void ClipEnded(bool isRewarded)
    {
        if (!isRewarded) return;
        _commonDataProvider.UpdateDeliveryAdTimer();
        _commonDataProvider.GetDeliveryAdInfo(out _, out _, out var minutes);
        if (SelectedItem is { } row) _entitiesDataProvider.SpeedUpEntityDelivery(row.Id, minutes * Consts.Common.SecondsInAMinute, _segment);
        _playerSaves.SaveCommon();
    }
}
