using System.Globalization;
using System.Text.RegularExpressions;
using Amberlyn.Data.Balance;
using Amberlyn.Progress;
using Amberlyn.Services.Narrative;

namespace Amberlyn.Startup;

/// <summary>
/// For developers: "Game-City_1-77" is the scene "Game" with a player who has just come to level 77 of that city, and
/// "Game-City_1-77-1" and "-2" are its later tiers; likewise "Map-City_1-77". "Narrative_0_2" is the map where this dialogue comes,
/// "Lesson-Map_Gems" the scene where this lesson begins. Nothing of it is saved.
/// </summary>
internal static partial class AnyLevel
{
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;
    [StaticInject] private static IAchievementsDataProvider _achievementsDataProvider = null!;
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IEntitiesDataProvider _entitiesDataProvider = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    /// <summary>The scene that the name means; every other name means itself.</summary>
    public static string SceneOf(string name)
    {
        if (IsDialogue(name)) return "Map-City_1";
        name = PlaceOfLesson(name);
        if (Name().Match(name) is not { Success: true } match) return name;
        return match.Groups["scene"].Value is "Map" ? $"Map-{match.Groups["city"]}" : match.Groups["scene"].Value;
    }

    public static bool IsDialogue(string name) => World.Content.Has($"{Dialogs.Folder}City_1/{name}");

    /// <summary>Makes the player one who has come that far.</summary>
    public static async Task ComeTo(string name)
    {
        if (IsDialogue(name))
        {
            await ComeTo("Map-City_1-" + NarrativeService.Find(name)?.RequiredId);
            ClearTheStage();
            return;
        }
        var place = PlaceOfLesson(name);
        if (Name().Match(place) is not { Success: true } match) return;
        var city = match.Groups["city"].Value;
        if (!_mapDataProvider.GetMapAddressFromLevelNumber(city, Number(match.Groups["level"]), out var segment, out var level))
        {
            Log.Error($"There is no level {match.Groups["level"]} in {city}");
            return;
        }
        World.Files.IsSealed = true;
        Begin();
        foreach (var other in Consts.Map.Cities.Ordered.TakeWhile(other => other != city)) Win(other, int.MaxValue, 0, (int.MaxValue, 0));
        // What a lesson wants to be bought must still be for sale, and the map must not have shown yet what it speaks of.
        var isLesson = place != name;
        Win(city, segment, level, !isLesson ? (segment, level + 1) : match.Groups["scene"].Value is "Map" ? (segment, 0) : (segment, level));
        var tier = Number(match.Groups["tier"]);
        // Prizes for levels that are played again wait in shops where nothing is left to win.
        if (isLesson && tier > 1) WinAllTiers(city, segment);
        if (isLesson) SeeAll(city);
        if (tier > 0) _mapDataProvider.CompleteLevelTier(city, overcomplete: false, segment, level, tier - 1);
        foreach (var other in Consts.Map.Cities.Ordered)
            if (!isLesson || other != city) SeeAll(other);
        _achievementsDataProvider.InitializeData();
        foreach (var (award, grade) in _achievementsDataProvider.GetNeededNotifications()) _achievementsDataProvider.NotificationShown(award, grade);
        _gameInstance.Current = new PlayerPlace(city, segment, level, tier);
        await Learn(city, Number(match.Groups["level"]));
        if (isLesson) ComeToLesson(name, Number(match.Groups["level"]));
        await _dataService.LoadCityConfig(city);
        await ResourcesUtility.PreloadCity(city);
    }

    /// <summary>The name of the level or map that gives this lesson; every other name means itself.</summary>
    private static string PlaceOfLesson(string name)
    {
        if (!name.StartsWith("Lesson-", StringComparison.Ordinal)) return name;
        foreach (var city in Consts.Map.Cities.Ordered)
        {
            if (World.Content.Read<TutorialData>($"Assets/Bundles/Data/Tutorials/{city}.json") is not { } data) continue;
            var lessons = data.MapStates.Select(static lesson => (Scene: "Map", lesson.Id, lesson.LevelData))
                .Concat(data.GameStates.Select(static lesson => (Scene: "Game", lesson.Id, lesson.LevelData)));
            foreach (var (scene, id, at) in lessons)
                if (name.EndsWith("-" + id, StringComparison.Ordinal)) return $"{scene}-{city}-{at.LevelNumber}-{at.TierIndex}";
        }
        return name;
    }

    /// <summary>Neither a lesson nor a new shop speaks into a dialogue.</summary>
    private static void ClearTheStage()
    {
        var lessons = _dataService.TutorialData.MapStates.Concat(_dataService.TutorialCommonData.MapStates);
        _playerSaves.Data.Common.Tutorial.CompletedTutorials.AddRange(lessons.Select(lesson => lesson.Id));
        _mapDataProvider.SetSegmentPresented(_gameInstance.CurrentCity, _gameInstance.CurrentSegment);
    }

    private static void Begin()
    {
        _playerSaves.Data.Common = new()
        {
            Gems = _dataService.WorldCommonData.StartGems,
            // No offer comes in between.
            PromotionGroupID = PromotionGroupID.StarterPack,
            PromotionState = PromotionState.PreparingNext,
            PromotionStateEndTime = DateTimeUtility.Eternity,
        };
        foreach (var city in Consts.Map.Cities.Ordered)
        {
            _playerSaves.Data.City[city] = new() { Coins = _dataService.WorldCommonData.StartCoins };
            _mapDataProvider.SetCurrentPasses(city, -1);
        }
        _commonDataProvider.OnDataLoad();
    }

    /// <summary>All levels before this one, and as many later tiers as passes are needed.</summary>
    /// <param name="upgraded">The upgrades are there that the levels before this one advise.</param>
    private static void Win(string city, int lastSegment, int lastLevel, (int Segment, int Level) upgraded)
    {
        foreach (var (segment, shop) in _mapDataProvider.GetCurrentSegments(city).Index())
        {
            foreach (var (level, data) in shop.Levels.Index())
            {
                while (See(city, segment, level, 0) != LevelStates.Available
                    && _mapDataProvider.GetFirstLevelWithPassIndex(city, out var s, out var l, out var t))
                    _mapDataProvider.CompleteLevelTier(city, overcomplete: false, s, l, t);
                // What the level itself brings is presented there.
                _entitiesDataProvider.UnlockLevelEntities(city, segment,
                    (segment, level) == (lastSegment, lastLevel) ? Math.Max(0, level - 1) : level);
                if ((segment, level).CompareTo(upgraded) < 0)
                    foreach (var advice in data.Tiers[0].RecommendationEntites)
                        _entitiesDataProvider.SetEntityUpgradeLevel(city, advice.Id, advice.Level, segment);
                if ((segment, level) == (lastSegment, lastLevel)) return;
                _mapDataProvider.CompleteLevelTier(city, overcomplete: false, segment, level, 0);
            }
            _mapDataProvider.SetTakeSegmentRewards(city, segment);
        }
        // Nobody leaves a city before all its passes are won.
        while (_mapDataProvider.GetFirstLevelWithPassIndex(city, out var s, out var l, out var t))
            _mapDataProvider.CompleteLevelTier(city, overcomplete: false, s, l, t);
    }

    private static void WinAllTiers(string city, int shops)
    {
        foreach (var (segment, shop) in _mapDataProvider.GetCurrentSegments(city).Take(shops).Index())
            foreach (var (level, data) in shop.Levels.Index())
                _mapDataProvider.CompleteLevelTier(city, overcomplete: false, segment, level, data.Tiers.Count - 1);
    }

    /// <summary>The map has nothing new to show.</summary>
    private static void SeeAll(string city)
    {
        foreach (var (segment, shop) in _mapDataProvider.GetCurrentSegments(city).Index())
            foreach (var (level, data) in shop.Levels.Index())
                if (See(city, segment, level, Math.Min(_mapDataProvider.GetLastLevelTierCompleted(city, segment, level) + 1, data.Tiers.Count - 1))
                    is not (LevelStates.Available or LevelStates.Completed)) return;
    }

    /// <summary>The map shows all that is new there; what the level is then.</summary>
    private static LevelStates See(string city, int segment, int level, int tier)
    {
        var state = _mapDataProvider.GetLevelState(city, segment, level, tier, out _);
        if (state == LevelStates.ShopStartPack)
        {
            _mapDataProvider.SetTakeSegmentRewards(city, segment - 1);
            _mapDataProvider.SetSegmentPresented(city, segment);
        }
        else if (state is LevelStates.New or LevelStates.PreAvailable) _mapDataProvider.PresentLevelTierCompleted(city, segment, level, tier);
        else if (state == LevelStates.PreCompleted) _mapDataProvider.PresentLevelCompleted(city, segment, level);
        else if (state == LevelStates.PreStartPack) _mapDataProvider.PresentStartPack(city, segment, level);
        else return state;
        return See(city, segment, level, tier);
    }

    /// <summary>The lessons of all levels before this one, and after the first shop also what one learns from mistakes.</summary>
    private static async Task Learn(string city, int levelNumber)
    {
        var learned = _playerSaves.Data.Common.Tutorial.CompletedTutorials;
        if (_gameInstance.CurrentSegment > 0 || city != Consts.Map.Cities.DefaultCity)
            learned.AddRange("Game_SteamerBroken", "Game_DropItem", "Game_LoseCondition_ProductDropped", "Game_LoseCondition_ProductBroken");
        foreach (var other in Consts.Map.Cities.Ordered.TakeWhile(other => other != city).Append(city))
        {
            await _dataService.LoadCityConfig(other);
            var lessons = _dataService.TutorialData.GameStates.Select(lesson => (lesson.Id, lesson.LevelData.LevelNumber))
                .Concat(_dataService.TutorialData.MapStates.Select(lesson => (lesson.Id, lesson.LevelData.LevelNumber)));
            learned.AddRange(from lesson in lessons where other != city || lesson.LevelNumber < levelNumber select lesson.Id);
        }
    }

    /// <summary>Learns the map's earlier lessons of the same level, and completes the photo sessions to which lessons have led.</summary>
    private static void ComeToLesson(string name, int levelNumber)
    {
        var common = _playerSaves.Data.Common;
        var learned = common.Tutorial.CompletedTutorials;
        learned.AddRange(_dataService.TutorialData.MapStates.TakeWhile(lesson => !name.EndsWith("-" + lesson.Id, StringComparison.Ordinal))
            .Where(lesson => lesson.LevelData.LevelNumber == levelNumber).Select(static lesson => lesson.Id));
        var sessions = learned.Count(static id => id is "Map_Lobby" or "Map_Lobby_2");
        common.CompletePhotosessions = [.. _dataService.PhotosessionsData.Photosessions.Keys.Take(sessions)];
    }

    private static int Number(Group digits) => digits.Success ? int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture) : 0;

    [GeneratedRegex(@"^(?<scene>\w+)-(?<city>City_\d+)-(?<level>\d+)(-(?<tier>\d))?$")]
    private static partial Regex Name();
}
