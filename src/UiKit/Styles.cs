namespace Amberlyn.UiKit;

/// <summary>Holds the game's text styles and the colours of its windows.</summary>
public static class Styles
{
    public static readonly Colour Plum = "#6B3A63";
    public static readonly Colour Wine = "#8C3157";
    public static readonly Colour Dim = "#8F6A86";

    /// <summary>Outline colour of titles, for example on ribbons.</summary>
    public static readonly Colour Ruby = "#9C2452";

    /// <summary>Colour that draws attention, for example to a discount or to an impatient customer.</summary>
    public static readonly Colour Signal = "#E8436A";

    /// <summary>Dark purple that covers the screen between two scenes. Outlines and dark backgrounds have it too.</summary>
    public static readonly Colour Cover = "#5C2A58";

    /// <summary>Colour of ordinary cards in a window.</summary>
    public static readonly Colour Card = "#FADCCB";
    /// <summary>Colour of highlighted cards, for example a special offer.</summary>
    public static readonly Colour CardLit = "#FFF0C4";
    public static readonly Colour CardLocked = "#EADBD8";
    public static readonly Colour CardChosen = "#FFF6EA";
    public static readonly Colour CardDone = "#F3F8DC";

    /// <summary>Colour of the lower edge of a raised card.</summary>
    public static readonly Colour CardLip = "#C97A8A";

    /// <summary>Colour that darkens the game behind a window.</summary>
    public static readonly Colour Shade = "#3B1640";

    public static readonly TextStyle Title = Outlined(54, Ruby);
    public static readonly TextStyle Sub = Outlined(34, Ruby);
    public static readonly TextStyle Counter = Outlined(34, Cover);

    /// <summary>Style of a window's most important number.</summary>
    public static readonly TextStyle Big = new() { Size = 54, Colour = Wine };
    public static readonly TextStyle Head = new() { Size = 40, Colour = Wine };
    public static readonly TextStyle RowHead = new() { Size = 34, Colour = Wine };
    public static readonly TextStyle Number = new() { Size = 36, Colour = Plum };
    public static readonly TextStyle Body = new() { Size = 30, Colour = Plum };
    public static readonly TextStyle Small = new() { Size = 25, Colour = Plum };
    public static readonly TextStyle Faint = new() { Size = 25, Colour = Dim };

    /// <summary>Style of text on the darkened game behind a window.</summary>
    public static readonly TextStyle Light = Outlined(34, Shade);

    /// <summary>Returns a white style with an outline, which is usually the dark colour of the background.</summary>
    public static TextStyle Outlined(float size, Colour outline) =>
        new() { Size = size, Colour = Colour.White, Outline = outline, OutlineWidth = 0.2f };
}

/// <summary>
/// Colour of buttons and bars. Name selects the part of their SVG files that has this colour. Deep is a darker shade for outlines and shadows.
/// </summary>
public sealed record Look(string Name, Colour Deep)
{
    /// <summary>Colour of the button with which the player continues. A window has only one such button.</summary>
    public static readonly Look Green = new("green", "#3F8A32");

    /// <summary>Colour of buttons with which the player pays or starts an advert, and of other important buttons beside the green one.</summary>
    public static readonly Look Honey = new("honey", "#B4601A");

    /// <summary>Colour of buttons that give up or lose something.</summary>
    public static readonly Look Rose = new("rose", "#A52450");

    /// <summary>Colour of tool buttons, for example pause.</summary>
    public static readonly Look Teal = new("teal", "#13737B");
    public static readonly Look Violet = new("violet", "#5B2A9E");
    public static readonly Look Disabled = new("disabled", "#8A7587");
}
