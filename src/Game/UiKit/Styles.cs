namespace Amberlyn.UiKit;

/// <summary>The game's text styles and the colours of its windows. Sizes: 25 is the smallest.</summary>
public static class Styles
{
    public static readonly Colour Plum = "#6B3A63";
    public static readonly Colour Wine = "#8C3157";
    public static readonly Colour Dim = "#8F6A86";

    /// <summary>Of ribbons and titles.</summary>
    public static readonly Colour Ruby = "#9C2452";

    /// <summary>What marks a number or a word at once.</summary>
    public static readonly Colour Signal = "#E8436A";

    /// <summary>Covers the screen between two scenes.</summary>
    public static readonly Colour Cover = "#5C2A58";

    /// <summary>Cards in a window: plain, with something to take, locked, chosen, done.</summary>
    public static readonly Colour Card = "#FADCCB";
    public static readonly Colour CardLit = "#FFF0C4";
    public static readonly Colour CardLocked = "#EADBD8";
    public static readonly Colour CardChosen = "#FFF6EA";
    public static readonly Colour CardDone = "#F3F8DC";

    /// <summary>The edge that a card stands on.</summary>
    public static readonly Colour CardLip = "#C97A8A";

    /// <summary>Over the game, behind a window.</summary>
    public static readonly Colour Shade = "#3B1640";

    public static readonly TextStyle Title = Outlined(54, Ruby);
    public static readonly TextStyle Sub = Outlined(34, Ruby);
    public static readonly TextStyle Counter = Outlined(34, Cover);

    /// <summary>The number that a window is about.</summary>
    public static readonly TextStyle Big = new() { Size = 54, Colour = Wine };
    public static readonly TextStyle Head = new() { Size = 40, Colour = Wine };
    public static readonly TextStyle RowHead = new() { Size = 34, Colour = Wine };
    public static readonly TextStyle Number = new() { Size = 36, Colour = Plum };
    public static readonly TextStyle Body = new() { Size = 30, Colour = Plum };
    public static readonly TextStyle Small = new() { Size = 25, Colour = Plum };
    public static readonly TextStyle Faint = new() { Size = 25, Colour = Dim };

    /// <summary>On the dimmed game.</summary>
    public static readonly TextStyle Light = Outlined(34, Shade);

    /// <summary>White with an outline in the deep colour of what lies below.</summary>
    public static TextStyle Outlined(float size, Colour outline) =>
        new() { Size = size, Colour = Colour.White, Outline = outline, OutlineWidth = 0.2f };
}

/// <summary>A colour of buttons and bars: the part of this name in their pictures, and the deep colour for letters on it.</summary>
public sealed record Look(string Name, Colour Deep)
{
    /// <summary>Go on: one in a window.</summary>
    public static readonly Look Green = new("green", "#3F8A32");

    /// <summary>Pay, watch, a side way.</summary>
    public static readonly Look Honey = new("honey", "#B4601A");

    /// <summary>Give up, danger.</summary>
    public static readonly Look Rose = new("rose", "#A52450");

    /// <summary>Tools.</summary>
    public static readonly Look Teal = new("teal", "#13737B");
    public static readonly Look Violet = new("violet", "#5B2A9E");
    public static readonly Look Disabled = new("disabled", "#8A7587");
}
