using Amberlyn.CityMap;
using Amberlyn.CityMap.Scenery;
using Amberlyn.Level.BusyShop;

namespace Amberlyn.Startup;

/// <summary>The game scenes as long as they are only places to look at. Whoever builds one takes its template away from here.</summary>
internal static class PlainScenes
{
    [Template(Scenes.Folder + "Game")]
    public static Node Game() => Make(new PlainContext(ContextId.Game, Consts.Playlists.Game),
        BusyShop.Create(PlainContext.GoToMap, () => ScreenFader.GoTo("Game")));

    [Template(Scenes.Folder + "Map-City_1")]
    public static Node FirstCity() => Map(Consts.Map.Cities.City_1, ScriptTerms.CITY_1);

    [Template(Scenes.Folder + "Map-City_2")]
    public static Node SecondCity() => Map(Consts.Map.Cities.City_2, ScriptTerms.CITY_2);

    [Template(Scenes.Folder + "GlobalMap")]
    public static Node GlobalMap() => Away(ContextId.GlobalMap, Consts.Playlists.Map, ScriptTerms.CITY_3, "sea",
    [
        Tree("tree", 250, 640), Stage.Prop("Art/Map/shop-rosa:City_1/0", 410, 665, 0.8f), Tree("tree-pink", 590, 670),
        Tree("tree-pink", 975, 640), Stage.Prop("Art/Map/shop-rosa:City_2/0", 1130, 665, 0.8f), Tree("tree", 1300, 670),
    ]);

    [Template(Scenes.Folder + "Lobby")]
    public static Node Lobby() => Away(ContextId.Lobby, Consts.Playlists.Map, ScriptTerms.CAPTIONS.WARDROBE, "dressing-room",
        Model("avatar", 630, 912, "Affair_3"));

    [Template(Scenes.Folder + "Photosession")]
    public static Node Photosession() => Away(ContextId.Photosession, Consts.Playlists.Photosession, ScriptTerms.CAPTIONS.PHOTO_SHOOT,
        "studio", Model("avatar", 730, 950, "Affair_1"), Model("rival", 1240, 950, "Affair_2"));

    private static Node Map(string city, string title)
    {
        var town = Town.Create(city);
        var map = new MapView { Scroll = new ScrollMap { ScrollPivot = town }, Canvas = new UiNode("MapElements") { Components = { new Canvas() } } };
        town.Components.Add(map.Scroll);
        town.Components.Add(map);
        town.Children.Add(map.Canvas);
        var play = GreenButton(ScriptTerms.PLAY, 360, 120).Place(1530, 930, 360, 120, Pin.BottomRight)
            .Clicked(() => MessageRouter.Publish(new ChooseLevelMessage(map.LastPlayableLevel ?? map.Levels[0])));
        return Make(new MapContext { MapView = map }, town, Ribbon(title).Place(660, 60, 600, 118, Pin.Top), play);
    }

    private static Node Away(ContextId id, string playlist, string title, string room, params Node[] things)
    {
        var place = Stage.Prop("Art/Rooms/" + room, 960, 540, 1);
        place.Children.AddRange(things);
        var sign = Ribbon(title).Place(660, 60, 600, 118, Pin.Top);
        return Make(new PlainContext(id, playlist) { Back = PlainContext.GoToMap }, place, sign, Leave());
    }

    private static Node Tree(string kind, float x, float y) => Stage.Prop("Art/Map/map-props#" + kind, x, y, 0.75f);

    private static Node Model(string who, float x, float y, string clip)
    {
        var figure = new Figure("Avatar");
        figure.SetSkins(who, who + "/0");
        figure.Play(clip, loop: true);
        return new Node(who) { Position = Stage.Point(x, y), Scale = new Vector2(1.5f), Components = { figure } };
    }

    private static Ui<Button> Leave() =>
        HoneyButton(ScriptTerms.BACK_TO_MAP, 420, 96).Clicked(PlainContext.GoToMap).Place(24, 960, 420, 96, Pin.BottomLeft);

    private static Node Make(LocalSceneContext context, Node place, params UiNode[] controls)
    {
        var canvas = new UiNode("Canvas") { Components = { new Canvas() } };
        canvas.Children.AddRange(controls);
        var root = new Node("World") { Active = false, Components = { new SceneRoot() }, Children = { place, canvas } };
        return new Node { Children = { new Node("Context") { Components = { context } }, root } };
    }
}
