namespace Amberlyn.Startup;

/// <summary>The game scenes as long as they are only places to look at. Whoever builds one takes its template away from here.</summary>
internal static class PlainScenes
{
    [Template(Scenes.Folder + "Photosession")]
    public static Node Photosession() => Away(ContextId.Photosession, Consts.Playlists.Photosession, ScriptTerms.CAPTIONS.PHOTO_SHOOT,
        "studio", Model("avatar", 730, 950, "Affair_1"), Model("rival", 1240, 950, "Affair_2"));

    private static Node Away(ContextId id, string playlist, string title, string room, params Node[] things)
    {
        var place = Stage.Prop("Art/Rooms/" + room, 960, 540, 1);
        place.Children.AddRange(things);
        var sign = Ribbon(title).Place(660, 60, 600, 118, Pin.Top);
        return Make(new PlainContext(id, playlist) { Back = PlainContext.GoToMap }, place, sign, Leave());
    }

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
        var root = new Node("World") { Components = { new SceneRoot() }, Children = { place, canvas } };
        return new Node { Children = { new Node("Context") { Components = { context } }, root } };
    }
}
