namespace Amberlyn.PhotoSession;

internal static class PhotosessionTemplate
{
    private const float PlayerX = 509, RivalX = 1421, Floor = 905;

    [Template(Scenes.Folder + "Photosession")]
    internal static Node Create()
    {
        var studio = Stage.Prop("Art/Rooms/studio", 960, 540, order: -1);
        var canvas = new UiNode("Canvas").With(new Canvas());
        return new Node().Add(
            new Node("Context").With(new PhotosessionContext { Studio = studio.Get<Picture>()!, Canvas = canvas }),
            new Node("World").With(new SceneRoot()).Add(studio,
                Model("PlayerAvatar", PlayerX), Model("AIAvatar", RivalX, isMirrored: true),
                Effect("Hearts", 960, 860), Effect("Confetti", PlayerX, 700), Effect("BigConfetti", 960, -220), canvas));
    }

    /// <param name="isMirrored">Whether the model points to the left, so that her hand stays in front of the paper.</param>
    private static Node Model(string id, float x, bool isMirrored = false) =>
        new Node(id) { Position = Stage.Point(x, Floor), Scale = new Vector2(isMirrored ? -1.5f : 1.5f, 1.5f) }.With(new Figure("Avatar"), Named(id));

    private static Node Effect(string id, float x, float y) =>
        new Node(id) { Position = Stage.Point(x, y) }.With(new Particles(id) { PlayOnEnable = false, Order = 1 }, Named(id));

    private static Identity Named(string id) => new("Photosession", id);
}
