using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Level.Shop;
using Amberlyn.Services;
using static Amberlyn.Tests.Content.GameContent;

namespace Amberlyn.Tests.Content;

/// <summary>
/// Checks that the game's content refers only to things that exist: boosters, stations, products, orders, lessons, garments, store products, texts.
/// </summary>
internal sealed class References
{
    private readonly GameContent _content;
    private readonly List<string> _problems = [];

    private References(GameContent content) => _content = content;

    private DataSet Set => _content.Set;

    private IEnumerable<string> Boosters => Set.Boosters.Boosters.Keys;

    public static IReadOnlyList<string> Check(GameContent content)
    {
        var references = new References(content);
        foreach (var shop in content.Shops)
        {
            references.CheckStations(shop);
            references.CheckTips(shop);
            references.CheckLevels(shop);
        }
        references.CheckBoosters();
        references.CheckTutorials();
        references.CheckStore();
        references.CheckTasks();
        references.CheckWardrobe();
        return references._problems;
    }

    private void Need(IEnumerable<string> known, string id, string file, params ReadOnlySpan<Step> way)
    {
        if (!known.Contains(id)) _problems.Add(_content.Problem(file, $"\"{id}\" does not exist", [.. way, id]));
    }

    private void NeedTerm(string term, string file, params ReadOnlySpan<Step> way) => Need(_content.Terms.Keys, term, file, way);

    private void NeedRewards(IEnumerable<RewardData> rewards, IEnumerable<string> stations, string file, params ReadOnlySpan<Step> way)
    {
        foreach (var reward in rewards)
        {
            if (reward.Type == RewardTypes.Booster) Need(Boosters, reward.ItemId, file, way);
            else if (reward.Type == RewardTypes.Production) Need(stations, reward.ItemId, file, way);
        }
    }

    private void NeedPayouts(IEnumerable<IAPPayoutData> payouts, string file, params ReadOnlySpan<Step> way)
    {
        foreach (var payout in payouts)
        {
            if (payout.Reward is { Type: RewardTypes.Booster } booster) Need(Boosters, booster.ItemId, file, way);
            else if (payout.Reward is null)
                _problems.Add(_content.Problem(file, $"Nobody pays {payout.PayoutType} \"{payout.SubType}\"", [.. way, payout.SubType]));
        }
    }

    private void CheckStations(Shop shop)
    {
        var stations = shop.Data.Entities;
        var products = stations.Values.SelectMany(station => station.Upgrades).SelectMany(upgrade => upgrade.Production)
            .Select(product => product.Id).ToHashSet();
        var name = $"{shop.City}/{shop.Index}";
        var kinds = _content.Stations[name];
        foreach (var (id, kind) in kinds)
        {
            Need(stations.Keys, id, StationData.Table, name);
            if (kind.Target != "") Need(kinds.Keys, kind.Target, StationData.Table, name, id);
            foreach (var product in kind.AvailableFirstProducts) Need(products, product, StationData.Table, name, id);
        }
        // An entity that is no station raises the price of the product with the same id.
        foreach (var id in stations.Keys.Except(kinds.Keys)) Need(products, id, shop.File, "EntitiesList");
        foreach (var (id, station) in stations)
        {
            if (station.CountDependsOn != "") Need(stations.Keys, station.CountDependsOn, shop.File, "EntitiesList", id);
            if (station.UpgradeViewIdDependsOn != "") Need(stations.Keys, station.UpgradeViewIdDependsOn, shop.File, "EntitiesList", id);
            foreach (var booster in station.BoosterViews.Keys) Need(Boosters, booster, shop.File, "EntitiesList", id);
            foreach (var raised in station.Upgrades.SelectMany(upgrade => upgrade.UpgradeEntities))
            {
                Need(stations.Keys, raised.Id, shop.File, "EntitiesList", id);
                if (stations.TryGetValue(raised.Id, out var other) && (raised.Level < 1 || raised.Level > other.Upgrades.Count))
                    _problems.Add(_content.Problem(shop.File, $"{raised.Id} has no upgrade {raised.Level}", "EntitiesList", id, raised.Id));
            }
            foreach (var product in station.Upgrades.SelectMany(upgrade => upgrade.Production).Where(product => product.ViewIdDependsOn != ""))
                Need(products, product.ViewIdDependsOn, shop.File, "EntitiesList", id);
            if (station.Upgrades.Any(upgrade => !upgrade.Price.IsFree)) NeedName(shop, id);
        }
        foreach (var id in shop.Data.UpgradesOrder) Need(stations.Keys, id, shop.File, "UpgradesOrder");
        foreach (var (id, skins) in shop.Data.Skins)
            if (skins.DependsOn != "") Need(shop.Data.Skins.Keys, skins.DependsOn, shop.File, "SkinsList", id);
        NeedRewards(shop.Data.Rewards, stations.Keys, shop.File, "Rewards");
        NeedTerm($"MAP/{shop.City.ToUpperInvariant()}_SHOP_NAME_{shop.Index + 1}", Assets + "Common.asset", "CitiesList", shop.City);
    }

    /// <summary>Checks that a station has a name if the player can buy it or its upgrades.</summary>
    private void NeedName(Shop shop, string id)
    {
        var own = $"SHOP_CONTEXT/{shop.City}/SEGMENT_{shop.Index}/{id}".ToUpperInvariant();
        if (!_content.Terms.ContainsKey(own) && !_content.Terms.ContainsKey($"SHOP_CONTEXT/SHARED/{id}".ToUpperInvariant()))
            _problems.Add(_content.Problem(shop.File, $"The files in content/Texts have no \"{own}\"", "EntitiesList", id));
    }

    private void CheckTips(Shop shop)
    {
        var stations = shop.Data.Entities.Keys;
        var tips = shop.Data.GameTips;
        foreach (var order in tips.OrdersTips.Keys) Need(shop.Data.Orders.Keys, order, shop.File, "OrdersTipsList");
        foreach (var station in tips.EntitiesTips.Keys.Concat(tips.WorkingTips.Keys))
            Need(stations, station, shop.File, "EntitiesTipsList");
        foreach (var (id, tip) in tips.OrdersTips.Concat(tips.EntitiesTips).Concat(tips.WorkingTips.Values.SelectMany(map => map)))
        {
            foreach (var station in tip.EntitiesChain.Keys.Append(tip.FinalTarget)) Need(stations, station, shop.File, "GameTips", id);
        }
    }

    private void CheckLevels(Shop shop)
    {
        var (stations, orders) = (shop.Data.Entities, shop.Data.Orders.Keys);
        foreach (var (level, data) in shop.Data.Levels.Index())
        {
            foreach (var (tier, it) in data.Tiers.Index())
            {
                var way = Shop.Way(level, tier);
                foreach (var order in it.OrdersWeights.Keys.Concat(Levels.ScriptedIn(it)))
                    Need(orders, order, shop.File, way);
                if (it.Parameters.Target.Type == LevelTargetType.OrderUsed) Need(orders, it.Parameters.Target.Id, shop.File, way);
                foreach (var booster in it.RecommendedBooster.Concat(it.BoostersLoseCondition.Boosters.Select(booster => booster.Id)))
                    Need(Boosters, booster, shop.File, way);
                foreach (var unlock in it.Unlocks.Where(unlock => unlock.Type == UnlockTypes.Entity))
                    Need(stations.Keys, unlock.ItemId, shop.File, way);
                foreach (var advice in it.RecommendationEntites) Need(stations.Keys, advice.Id, shop.File, way);
                foreach (var advice in it.RecommendationEntites)
                    if (stations.TryGetValue(advice.Id, out var station) && (advice.Level < 1 || advice.Level > station.Upgrades.Count))
                        _problems.Add(_content.Problem(shop.File, $"{advice.Id} has no upgrade {advice.Level}", [.. way, advice.Id]));
                NeedRewards(it.Rewards, stations.Keys, shop.File, way);
            }
        }
    }

    private void CheckBoosters()
    {
        const string file = Assets + "Boosters.asset";
        var lessons = _content.Tutorials.Values.SelectMany(city => city.MapStates.Cast<TutorialBaseStateData>().Concat(city.GameStates))
            .Select(lesson => lesson.Id).ToHashSet();
        foreach (var (id, booster) in Set.Boosters.Boosters)
        {
            if (booster.Alias != "") Need(Boosters, booster.Alias, file, id);
            foreach (var lesson in booster.Tutorials) Need(lessons, lesson, file, id);
            foreach (var term in new[] { booster.Title, booster.Description, booster.LastChanceTitle, booster.LastChanceDescription })
                if (term != "") NeedTerm(term, file, id);
        }
        NeedRewards(Set.Common.OvercompleteLevelRewards.Concat(Set.Common.BonusLevelRewards), [], Assets + "Common.asset");
    }

    private void CheckTutorials()
    {
        foreach (var (city, tutorials) in _content.Tutorials)
        {
            var file = $"{Tables}Tutorials/{city}.json";
            var levels = _content.Shops.Where(shop => shop.City == city).SelectMany(shop => shop.Data.Levels).ToArray();
            var lessons = tutorials.MapStates.Select(lesson => (lesson.Id, lesson.LevelData))
                .Concat(tutorials.GameStates.Select(lesson => (lesson.Id, lesson.LevelData)));
            foreach (var (id, place) in lessons)
                if (place.TierIndex >= (levels.ElementAtOrDefault(place.LevelNumber - 1)?.Tiers.Count ?? 0))
                    _problems.Add(_content.Problem(file, $"There is no tier {place.TierIndex} of a level {place.LevelNumber}", id));
            CheckSteps(tutorials, file);
        }
        CheckSteps(Set.Tutorials, Tables + "Tutorials/Common.json");
    }

    private void CheckSteps(TutorialData tutorials, string file)
    {
        foreach (var (id, step) in tutorials.Steps)
        {
            if (step.Bubble is not { } bubble) continue;
            NeedTerm(bubble.Term, file, id);
            foreach (var place in Enumerable.Range(0, bubble.TermParams.Count).Select(number => $"{{{number}}}"))
                if (_content.Terms.TryGetValue(bubble.Term, out var text) && !text.Contains(place))
                    _problems.Add(_content.Problem(file, $"The text has no place {place}", id, bubble.Term));
        }
    }

    private void CheckStore()
    {
        var products = Set.IAPs.IAPs.Select(product => product.Id).ToHashSet();
        var groups = Set.Promotions.PromotionGroups.Select(group => group.GroupID).ToHashSet();
        foreach (var product in Set.IAPs.IAPs) NeedPayouts(product.Payouts, Tables + "IAPs.json", product.Id);
        foreach (var (id, product) in _content.Store.Products)
        {
            Need(products, id, StoreSettings.File);
            NeedTerm(product.Name, StoreSettings.File, id);
        }
        const string file = Tables + "Promotions.json";
        foreach (var group in Set.Promotions.PromotionGroups)
        {
            Need(groups, group.SpenderNextGroupID, file, group.GroupID);
            Need(groups, group.ScroogeNextGroupID, file, group.GroupID);
            foreach (var offer in group.Promotions)
            {
                Need(products, offer.IAPID, file, group.GroupID, offer.PromotionID);
                NeedPayouts(offer.Gift ?? [], file, group.GroupID, offer.PromotionID);
            }
        }
    }

    private void CheckTasks()
    {
        const string file = Tables + "DailyTasks.json";
        Need(Set.DailyTasks.Tasks.Keys, Set.DailyTasks.FirstTaskId, file);
        foreach (var (id, task) in Set.DailyTasks.Tasks)
        {
            NeedPayouts(task.Rewards, file, id);
            NeedTerm("DAILY_TASKS/" + id, file, id);
            foreach (var city in task.Condition.InCities)
            {
                Need(Set.Common.Shops.Keys, city, file, id);
                foreach (var segment in task.Condition.InSegments)
                {
                    var shop = _content.Shops.FirstOrDefault(shop => (shop.City, shop.Index) == (city, segment));
                    if (shop is null) _problems.Add(_content.Problem(file, $"{city} has no shop {segment}", id, "InSegments"));
                    else if (task.Target.Type == DailyTaskTargetType.OrdersComplete)
                        Need(shop.Data.Orders.Keys, task.Target.SubType, file, id);
                }
            }
        }
        foreach (var (id, achievement) in Set.Achievements.Achievements)
        {
            NeedTerm("ACHIEVEMENTS/" + id, Tables + "Achievements.json", id);
            NeedTerm("ACHIEVEMENTS/DESC_" + id, Tables + "Achievements.json", id);
            NeedPayouts(achievement.Grades.SelectMany(grade => grade.Rewards), Tables + "Achievements.json", id);
        }
    }

    private void CheckWardrobe()
    {
        var garments = Set.Wardrobe.Wardrobe;
        foreach (var (id, garment) in garments.Where(garment => garment.Value.Kind == GarmentKind.Shop))
        {
            var shop = _content.Shops.FirstOrDefault(shop => (shop.City, shop.Index) == (garment.City, garment.Segment));
            Need(shop?.Data.Entities.Keys ?? [], garment.EntityID, Tables + "Wardrobe.json", id);
        }
        const string file = Tables + "Photosessions.json";
        foreach (var (id, session) in Set.Photosessions.Photosessions)
        {
            foreach (var term in new[] { session.Title, session.Description, "PHOTOSESSION/" + session.ThemeData.NameKey })
                NeedTerm(term, file, id);
            var worn = session.Clothes.SelectMany(slot => slot.Value.Select(garment => (slot.Key, garment)))
                .Concat(session.Model.Equipments.Select(slot => (slot.Key, slot.Value)));
            foreach (var (slot, garment) in worn)
                Need(garments.Where(other => other.Value.Type == slot).Select(other => other.Key), garment, file, id);
            NeedRewards(session.WinRewards.Concat(session.LoseRewards), [], file, id);
        }
        foreach (var dialog in Set.Narrative.Episodes.SelectMany(episode => episode.Dialogs))
            if (dialog.RequiredConditionType == NarrativeConditionEnum.Photosession)
                Need(Set.Photosessions.Photosessions.Keys, dialog.RequiredId, Tables + "Narrative.json");
    }
}
