namespace Amberlyn.Level.Boosters;

/// <summary>Colours the number of coins that pops up when a customer pays. A booster that increases the coins changes the colours.</summary>
public sealed class UIBoostersCoinViewSetting : Component
{
    public enum ViewState { Default, Booster }

    private static readonly (Colour Top, Colour Bottom, Colour Outline) Plain = ("#FFF6D0", "#FFC23D", "#94471A"),
        Boosted = ("#FFF0FB", "#F08BE0", "#7A2390");

    public void SetState(ViewState state)
    {
        if (Get<Label>() is not { } text) return;
        var (top, bottom, outline) = state == ViewState.Booster ? Boosted : Plain;
        text.Style = text.Style with { Colour = top, LowerColour = bottom, Outline = outline, OutlineWidth = 0.2f };
    }
}
