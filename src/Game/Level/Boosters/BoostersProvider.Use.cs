namespace Amberlyn.Level.Boosters;

/// <content>Manages the stock and the prices of boosters, and uses them in the running level.</content>
public sealed partial class BoostersProvider
{
    private const string ProductType = "Booster";

    private static OrderedDictionary<string, int> Stock => _playerSaves.Data.Common.AvailableBoosters;

    public int GetBoosterAvailableCount(string id) => Stock.GetValueOrDefault(GetBoosterAliasId(id));

    /// <summary>Returns the id under which the booster's stock is kept. Some boosters use the stock of another one.</summary>
    public string GetBoosterAliasId(string id) => GetBoosterData(id) is { Alias: not "" } data ? data.Alias : id;

    public void AddAvailableBooster(string id, int count)
    {
        Stock[id] = Stock.GetValueOrDefault(id) + count;
        _playerSaves.SaveCommon();
    }

    public void GivePresent(string id)
    {
        if (GetBoosterAvailableCount(id) == 0 && GetBoosterData(id) is { } data) AddAvailableBooster(id, data.Present);
    }

    public void SetFreeBooster(string id, bool isFree)
    {
        if (isFree) Include(FreeBoosters, id);
        else FreeBoosters.Remove(id);
    }

    public bool GetFreeBooster(string id) => FreeBoosters.Contains(id);

    public int GetBoosterPrice(string id) => GetFreeBooster(id) ? 0 : GetBoosterData(id)?.Price ?? 0;

    public bool IsBoosterCanBeBought(string id) => _commonDataProvider.Gems >= GetBoosterPrice(id);

    public bool TryBuyBooster(string id)
    {
        if (GetBoosterData(id) is not { } data || !IsBoosterCanBeBought(id)) return false;
        AddAvailableBooster(id, data.Count);
        Pay(id, GetBoosterPrice(id));
        return true;
    }

    public bool TryUseBooster(string id)
    {
        if (GetBoosterData(id) is not { } data || GetBoosterAvailableCount(id) < 1 || IsBoosterOnCooldown(id)) return false;
        if (!data.Reusable && UsedBoosters.Contains(id)) return false;
        return Try(id, () =>
        {
            _gameSystem.ApplyBooster(id);
            AddAvailableBooster(GetBoosterAliasId(id), -1);
            if (data.Cooldown > 0) _boostersOnCooldown[id] = World.Clock.Time + data.Cooldown;
            Include(UsedBoosters, id);
        });
    }

    public bool TryBuyAndApplyBooster(string id, bool isFree, int discountPercent)
    {
        if (GetBoosterData(id) is not { } data) return false;
        var count = GetBoosterAvailableCount(id);
        // Even for a single one at a discount, the player must own enough gems for a pack.
        if (!isFree && count < 1 && !IsBoosterCanBeBought(id)) return false;
        return Try(id, () =>
        {
            if (!isFree && count > 0) AddAvailableBooster(GetBoosterAliasId(id), -1);
            else if (!isFree) Pay(id, Discounts.Apply(GetFreeBooster(id) ? 0 : data.SinglePrice, discountPercent));
            _gameSystem.ApplyBooster(id);
        });
    }

    private static void Pay(string id, int price)
    {
        _commonDataProvider.GemsSpend(price, ProductType, id);
        _playerSaves.SaveCurrentCity();
    }

    private static bool Try(string id, Action use)
    {
        try
        {
            use();
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, $"Booster '{id}'");
            return false;
        }
    }
}
