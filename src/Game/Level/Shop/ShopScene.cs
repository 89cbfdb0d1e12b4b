using Amberlyn.Looks;

namespace Amberlyn.Level.Shop;

/// <summary>
/// The shop of any level as it stands before the level finds out what the player has: the room, the ways through it, and a place for
/// everything that there will ever be. From back to front: room, doors, customers, bench, stations.
/// </summary>
internal sealed class ShopScene
{
    /// <summary>Drawing orders. Customers have those between the doors and the bench.</summary>
    private const int Room = -100, Doors = -90, Bench = 0, OnBench = 1;

    private const float Ground = 745, ClockOverDoors = 64 / 90f;

    /// <summary>Of what one taps, in units.</summary>
    private const float LeastWidth = 0.92f, LeastHeight = 1.5f;

    private static readonly int[] WaitingPlaces = [400, 785, 1165, 1545];

    private readonly string _city;
    private readonly int _segment;
    private readonly IReadOnlyDictionary<string, StationData> _stations;

    private ShopScene(string city, int segment)
    {
        (_city, _segment) = (city, segment);
        _stations = World.Content.Require<Dictionary<string, Dictionary<string, StationData>>>("Assets/Bundles/Data/Stations.json")[$"{city}/{segment}"];
    }

    public static void Register() => World.Content.AddPattern(Consts.Resources.Game.SceneTemplateFormat,
        static places => new ShopScene(places[0], int.Parse(places[1])).Create());

    private Node Create()
    {
        var scene = new Node("Shop") { Components = { new GameScene() } };
        scene.Children.AddRange(
        [
            Stage.Prop($"Art/Level/room-own#outside-{_city}-{_segment}", 108, 594, order: Room - 1),
            Stage.Prop($"{Painted("room-atelier#back")}|Art/Level/room-own#{_city}-{_segment}", 960, 540, order: Room),
            CreateDoor(), CreateWays(),
            new Node("Characters") { Components = { new Identity { Group = "Layer", Id = "Characters" } } },
            Stage.Prop(Painted("room-atelier#bench"), 960, 540, order: Bench),
        ]);
        foreach (var (i, x) in WaitingPlaces.Index()) scene.Children.Add(Anchor("BoosterFxMacaron", "Macaron", x, Ground - 5, i));
        var places = Stations.PlacesOf(_city, _segment);
        foreach (var (id, place) in places)
            if (place.Door is not null) scene.Children.Add(CreateShelf(id, place.Points.First()));
        foreach (var (id, place) in places)
            foreach (var (copy, point) in place.Points.Index()) scene.Children.Add(CreateStation(id, place, copy, point));
        scene.Children.Add(Stage.Prop("Art/Level/bin", 1850, 860, order: OnBench).With(new Identity { Group = "Table", Id = "Trash_1" }));
        return scene;
    }

    private Node CreateDoor()
    {
        var (left, right) = (Stage.Prop(Painted("room-atelier#door-left"), 0, 0, order: Doors), Stage.Prop(Painted("room-atelier#door-right"), 0, 0, order: Doors));
        // There is no room for sliding leaves: they swing.
        const float half = 1.13f;
        (left.Position, right.Position) = (Vector2.Zero, Vector2.Zero);
        var door = new Door { DoorLeft = left, DoorRight = right, OpenOffset = half, CloseOffset = half, OpenWidth = 0.2f, OpenDuration = 0.3f, CloseDuration = 0.3f };
        return new Node("Door") { Position = Stage.Point(225, 590), Components = { door }, Children = { left, right } };
    }

    private static Node CreateWays()
    {
        var ways = new Node("Path") { Components = { new Identity { Group = "Navigation", Id = "Path" } } };
        ways.Children.AddRange([Point("SceneStart", 225, 604), Point("SceneGoal", 225, 604), Point("ScenePointCenter", 975, Ground)]);
        foreach (var x in WaitingPlaces) ways.Children.Add(Point("ScenePoint", x, Ground));
        return ways;

        static Node Point(string id, float x, float y) => new(id) { Position = Stage.Point(x, y), Components = { new Waypoint { Id = id } } };
    }

    private Node CreateShelf(string id, Vector2 point) => Stage.Prop(Painted("shelf"), point.X, point.Y, order: Bench)
        .With(new Identity { Group = "TableOpen", Id = id, Index = _stations[id].FirstIndex });

    private Node CreateStation(string id, Place place, int copy, Vector2 point)
    {
        var (data, index) = (_stations[id], _stations[id].FirstIndex + copy);
        var box = Measure(id, place);
        var (pivot, progress) = (new Node("Pivot"), new Node("Progress") { Position = new Vector2(0, box.Max.Y) });
        if (place.Door is not null) progress.Scale = new Vector2(ClockOverDoors);
        if (data.Class is StationClass.ReworkEntity or StationClass.ReworkDummyEntity)
            pivot.Components.Add(new Identity { Group = "EntityPivot", Id = id, Index = index });
        var station = new Node(id)
        {
            Position = Stage.Point(point.X, point.Y),
            Scale = new Vector2(place.Scale),
            Components = { new Identity { Group = SceneEntity.Group, Id = id, Index = index }, new SortingGroup { Order = OnBench } },
            Children = { pivot, progress },
        };
        // What only decorates stands where others want to be tapped.
        if (data.Class != StationClass.ToolEntity && !IsDecor(id, data)) station.Components.Add(new BoxCollider { Size = box.Size, Offset = box.Centre });
        station.Components.Add(CreateEntity(id, data, pivot, progress));
        return station;
    }

    private SceneEntity CreateEntity(string id, StationData data, Node pivot, Node progress)
    {
        var sound = Stations.SoundOf(_city, _segment, id);
        return data.Class switch
        {
            StationClass.UsableEntity => new UsableEntity
            {
                Pivot = pivot, ProgressPivot = progress, TargetId = data.Target, PingTargetsOnFailed = true, FillTargetsOnStart = data.FillTargetsOnStart, WorkSound = sound,
            },
            StationClass.AutoworkEntity => new AutoworkEntity { Pivot = pivot, ProgressPivot = progress, TargetId = data.Target },
            StationClass.DummyEntity => new DummyEntity { Pivot = pivot, TargetId = data.Target, PingTargetsOnFailed = true },
            StationClass.ReworkEntity => new ReworkEntity
            {
                Pivot = pivot, ProgressPivot = progress, TargetId = data.Target, PingTargetsOnFailed = true, WorkSound = sound,
            },
            StationClass.ReworkDummyEntity => new ReworkDummyEntity
            {
                Pivot = pivot, ProgressPivot = progress, AvailableFirstProducts = data.AvailableFirstProducts, WorkSound = sound,
            },
            StationClass.InteractableEntity => new InteractableEntity
            {
                Pivot = pivot, ProgressPivot = progress, InteractState = CharacterInteractState.Makeup, WorkSound = sound,
            },
            _ => new ToolEntity { Pivot = pivot, TargetId = data.Target, WorkSound = sound },
        };
    }

    private bool IsDecor(string id, StationData data) => data.Class == StationClass.DummyEntity && !_stations.Values.Any(other => other.Target == id);

    /// <summary>
    /// Where a station is seen and takes taps, in its own coordinates. Stands are lower than what they carry, and no copy reaches
    /// into the next one.
    /// </summary>
    private Box Measure(string id, Place place)
    {
        if (place.Door is not null) return Union(World.Content.Create("Art/Level/shelf"));
        var seen = Union(World.Content.Create(string.Format(Consts.Resources.Game.SceneItemFormat, _city, _segment, id + "-1")));
        var room = place.X.Length > 1 ? (place.X[1] - place.X[0]) / Screen.PixelsPerUnit / place.Scale : float.PositiveInfinity;
        var size = new Vector2(Math.Min(Math.Max(seen.Size.X, LeastWidth / place.Scale), room), Math.Max(seen.Size.Y, LeastHeight / place.Scale));
        return new Box(seen.Centre.X - size.X / 2, seen.Min.Y, size.X, size.Y);
    }

    private static Box Union(Node? view) =>
        view?.GetAll<Picture>().Select(static picture => picture.Bounds.Transform(picture.Node.WorldMatrix)).Aggregate(static (all, next) => all.Around(next)) ?? default;

    private string Painted(string picture) => $"Art/Level/{picture}:{_city}/{_segment}";

    private static Node Anchor(string group, string id, float x, float y, int index) =>
        new(id) { Position = Stage.Point(x, y), Components = { new Identity { Group = group, Id = id, Index = index } } };
}
