namespace Amberlyn.UiKit;

public static partial class Kit
{
    private const string Art = "Art/Ui/";

    /// <summary>A picture that fills the rectangle: "Art/…", or the path of an icon.</summary>
    public static Ui<Picture> Image(string key, float width, float height, Colour? tint = null) =>
        Make(new Picture(key) { Tint = tint ?? Colour.White }, width, height);

    /// <summary>An icon in its own proportions: "Gems", "Stars", "lock".</summary>
    public static Ui<Picture> Icon(string name, float size) => Shape("Art/Icons/" + name, size, size);

    /// <summary>A piece of the kit in its own proportions: "burst", "check-badge".</summary>
    public static Ui<Picture> Piece(string name, float width, float height = 0) => Shape(Art + name, width, height > 0 ? height : width);

    /// <summary>One of the white symbols for buttons, in any colour.</summary>
    public static Ui<Picture> Symbol(string name, float size, Colour? tint = null) => Image($"{Art}symbols#{name}", size, size, tint);

    /// <summary>A symbol on a coloured face: its shadow in the deep colour, then itself.</summary>
    public static UiNode Symbol(string name, float size, Look on) =>
        Group(size, size, Symbol(name, size, on.Deep).At(0.5f, 0.5f, 0, size * 0.07f), Symbol(name, size).At(0.5f, 0.5f));

    /// <summary>Puts what the catalogue has under a path into a rectangle and keeps its proportions; none when there is nothing.</summary>
    public static Node? Show(string path, UiNode into)
    {
        if (World.Content.Create(path) is not { } node) return null;
        // A picture in the size of the scene is too small for a canvas.
        if (node is not UiNode && node.Get<Picture>()?.Key is { } key) node = Shape(key, 0, 0).Named(node.Name);
        if (node is UiNode ui) ui.Stretch();
        into.Add(node);
        return node;
    }

    private static Ui<Picture> Shape(string key, float width, float height)
    {
        var image = Image(key, width, height);
        image.Part.KeepShape = true;
        return image;
    }
}
