namespace Amberlyn.UiKit;

/// <summary>Frame and ribbon of a window, by the level's difficulty.</summary>
public enum Frame { Plain, Hard, VeryHard }

/// <summary>A standard window: frame, ribbon with the title, close button, content in a column.</summary>
public sealed class Window : UiNode
{
    /// <summary>For the close button in the right corner, and as much at the left.</summary>
    private const float BesideRibbon = 152;

    private readonly UiNode _panel;
    private readonly Ui<Stack> _ribbon;

    /// <summary>In the middle of the screen, equal gaps between the blocks of its content.</summary>
    public Window(float width, float height, string title, params ReadOnlySpan<Node?> content) : base("window")
    {
        Size = new Vector2(width, height);
        _panel = Panel(width, height);
        _ribbon = Ribbon(title, atMost: Math.Max(420, width - BesideRibbon)).At(0.5f, 0, 0, -74);
        Body = Column(0, content).Padded(56, 92, 56, 56).Spread(width, height);
        Close = CloseButton();
        this.With(new HitArea()).Add(_panel, Body, _ribbon, Close).At(0.5f, 0.5f, 0, 26);
    }

    public Ui<Stack> Body { get; }

    public Ui<Button> Close { get; }

    public Label Title => _ribbon.Caption();

    /// <summary>A sign in the upper left corner tells at a glance what the window is about.</summary>
    public Window Marked(string symbol, Look? look = null)
    {
        var disc = Image("Art/Ui/disc", 92, 92, (look ?? Look.Teal).Deep).Add(Symbol(symbol, 56).At(0.5f, 0.5f));
        return this.Add(Image("Art/Ui/disc", 106, 106, "#FFF9F0").Add(disc.At(0.5f, 0.5f)).At(0, 0, -30, -30));
    }

    /// <summary>Colours the ribbon too.</summary>
    public Frame Frame
    {
        get;
        set
        {
            field = value;
            _panel.Get<Picture>()!.Key = $"Art/Ui/panel#{value}";
            _ribbon.GetAll<Picture>(withInactive: true).First().Key = $"Art/Ui/ribbon#{value}";
            Title.Style = Title.Style with { Outline = DeepColour(value) };
        }
    }

    internal static Colour DeepColour(Frame frame) => frame switch { Frame.Hard => "#A5540F", Frame.VeryHard => "#4A2386", _ => Styles.Ruby };
}
