namespace Amberlyn.UiKit;

/// <summary>Frame and ribbon of a window, by the level's difficulty.</summary>
public enum Frame { Plain, Hard, VeryHard }

/// <summary>A standard window: frame, ribbon with the title, close button, content in a column.</summary>
public sealed class Window : UiNode
{
    private readonly Ui<Stack> _ribbon;

    /// <summary>In the middle of the screen, equal gaps between the blocks of its content.</summary>
    public Window(float width, float height, string title, params ReadOnlySpan<Node?> content) : base("window")
    {
        Size = new Vector2(width, height);
        _ribbon = Ribbon(title, atMost: Math.Max(420, width * 0.72f)).At(0.5f, 0, 0, -74);
        Body = Column(0, content).Padded(56, 92, 56, 56).Spread(width, height);
        Close = CloseButton();
        this.With(new HitArea()).Add(Panel(width, height), Body, _ribbon, Close).At(0.5f, 0.5f, 0, 26);
    }

    public Ui<Stack> Body { get; }

    public Ui<Button> Close { get; }

    public Label Title => _ribbon.Caption();

    /// <summary>Another frame over the plain one. Switched on, it gives the ribbon its colour too.</summary>
    public UiNode AddFrame(Frame frame)
    {
        var panel = Panel(Size.X, Size.Y, frame).With(new FrameColour { Frame = frame, Ribbon = _ribbon });
        this.Add(panel);
        panel.Index = 1;
        return panel.Hidden();
    }
}

/// <summary>Colours a window's ribbon like the frame that is shown.</summary>
internal sealed class FrameColour : Component
{
    public required Frame Frame { get; init; }

    public required Node Ribbon { get; init; }

    public static Colour Deep(Frame frame) => frame switch { Frame.Hard => "#A5540F", Frame.VeryHard => "#4A2386", _ => Styles.Ruby };

    protected override void OnEnable() => Show(Frame);

    protected override void OnDisable() => Show(Frame.Plain);

    private void Show(Frame frame)
    {
        Ribbon.GetAll<Picture>(withInactive: true).First().Key = $"Art/Ui/ribbon#{frame}";
        var title = Ribbon.Caption();
        title.Style = title.Style with { Outline = Deep(frame) };
    }
}
