using Amberlyn.Data;
using Amberlyn.Level.BusyShop;
using Amberlyn.Texts;
using Amberlyn.UiKit;
using static Amberlyn.UiKit.Kit;

namespace Amberlyn.Startup;

/// <summary>The game scenes as long as they are only places to look at. Whoever builds one takes its template away from here.</summary>
internal static class PlainScenes
{
    [Template(Scenes.Folder + "Game")]
    public static Node Game() => Make(new PlainContext(ContextId.Game, Consts.Playlists.Game) { Back = PlainContext.GoToMap },
        BusyShop.Create(), Leave());

    [Template(Scenes.Folder + "Map-City_1")]
    public static Node FirstCity() => Map(ScriptTerms.CITY_1);

    [Template(Scenes.Folder + "Map-City_2")]
    public static Node SecondCity() => Map(ScriptTerms.CITY_2);

    [Template(Scenes.Folder + "GlobalMap")]
    public static Node GlobalMap() => Away(ContextId.GlobalMap, Consts.Playlists.Map, ScriptTerms.CITY_3);

    [Template(Scenes.Folder + "Lobby")]
    public static Node Lobby() => Away(ContextId.Lobby, Consts.Playlists.Map, ScriptTerms.CAPTIONS.WARDROBE);

    [Template(Scenes.Folder + "Photosession")]
    public static Node Photosession() => Away(ContextId.Photosession, Consts.Playlists.Photosession, ScriptTerms.CAPTIONS.PHOTO_SHOOT);

    private static Node Map(string city) => Make(new PlainContext(ContextId.Map, Consts.Playlists.Map),
        new Node("Town") { Children = { Stage.Prop("Art/Map/map-tile", 231, 540, 1.35f), Stage.Prop("Art/Map/map-tile", 1689, 540, 1.35f), Stage.Prop("Art/Map/shop-rosa", 960, 720, 1) } },
        Ribbon(city).Place(660, 60, 600, 118, Pin.Top),
        GreenButton(ScriptTerms.PLAY, 360, 120).Clicked(() => PlainContext.GoTo("Game")).Place(780, 800, 360, 120, Pin.Centre));

    private static Node Away(ContextId id, string playlist, string title) => Make(new PlainContext(id, playlist) { Back = PlainContext.GoToMap },
        LoadingScene.Street(LoadingScene.Heroine()), Ribbon(title).Place(660, 60, 600, 118, Pin.Top), Leave());

    private static Ui<Button> Leave() => HoneyButton(ScriptTerms.BACK_TO_MAP, 420, 96).Clicked(PlainContext.GoToMap).Place(24, 960, 420, 96, Pin.BottomLeft);

    private static Node Make(PlainContext context, Node place, params UiNode[] controls)
    {
        var canvas = new UiNode("Canvas") { Components = { new Canvas() } };
        canvas.Children.AddRange(controls);
        var root = new Node("World") { Active = false, Components = { new SceneRoot() }, Children = { place, canvas } };
        return new Node { Children = { new Node("Context") { Components = { context } }, root } };
    }
}
