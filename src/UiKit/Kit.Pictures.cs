namespace Amberlyn.UiKit;

public static partial class Kit
{
    private const string Art = "Art/Ui/";

    /// <summary>Creates a picture that fills the given width and height.</summary>
    /// <param name="key">For example "Art/Ui/card", see <see cref="Picture"/>.</param>
    public static Ui<Picture> Image(string key, float width, float height, Colour? tint = null) =>
        Make(new Picture(key) { Tint = tint ?? Colour.White }, width, height);

    /// <summary>Creates an icon that keeps its proportions, for example "Gems" or "lock".</summary>
    public static Ui<Picture> Icon(string name, float size) => Shape("Art/Icons/" + name, size, size);

    /// <summary>Creates a picture of the UI kit that keeps its proportions, for example "burst" or "check-badge".</summary>
    public static Ui<Picture> Piece(string name, float width, float height = 0) => Shape(Art + name, width, height > 0 ? height : width);

    /// <summary>Creates one of the symbols for buttons; white if no tint is given.</summary>
    public static Ui<Picture> Symbol(string name, float size, Colour? tint = null) => Image($"{Art}symbols#{name}", size, size, tint);

    /// <summary>Creates a white symbol with a shadow that suits the colour of the button below.</summary>
    public static UiNode Symbol(string name, float size, Look on) =>
        Group(size, size, Symbol(name, size, on.Deep).At(0.5f, 0.5f, 0, size * 0.07f), Symbol(name, size).At(0.5f, 0.5f));

    /// <summary>Fills a node with the template or picture that has this path. Returns null if there is neither.</summary>
    public static Node? Show(string path, UiNode into)
    {
        if (World.Content.Create(path) is not { } node) return null;
        // A picture made for a scene is sized in units, not in design pixels, and would be tiny in a window. Show the same picture in a new UI node.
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
