namespace Amberlyn.UiKit;

/// <summary>Changes how a button looks: it sinks while it is pressed and turns grey while it cannot be pressed.</summary>
public sealed class ButtonFace : Component
{
    private const float MinPress = 0.1f;

    private static readonly Colour PressedTint = "#F0E4E8";
    private static readonly Colour OffText = "#F4ECEA";

    private readonly List<(Label Label, TextStyle Style)> _labels = [];
    private PictureKey _key;
    private Button? _button;
    private bool _isHeld, _isDown;
    private double _pressedAt;

    public required Picture Picture { get; init; }

    /// <summary>Text or symbol on the button, which sinks with it.</summary>
    public UiNode? Content { get; init; }

    /// <summary>Distance in design pixels that the content sinks.</summary>
    public float Depth { get; init; }

    /// <summary>Changes the colour. A settings button that is off turns grey this way and can still be pressed.</summary>
    public void SetLook(Look look)
    {
        _key = PictureKey.Parse(Picture.Key!) with { Part = look.Name };
        Show();
    }

    protected override void OnWake()
    {
        if (_key == default) _key = PictureKey.Parse(Picture.Key!);
        _button = Get<Button>()!;
        if (Content is not null) _labels.AddRange(Content.GetAll<Label>(withInactive: true).Select(static label => (label, label.Style)));
        _button.Pressed += Press;
        _button.InteractableChanged += _ => Show();
        Show();
    }

    protected override void OnDisable()
    {
        _isHeld = false;
        Sink(false);
    }

    // Raise the button while the pointer is outside of it, because releasing the pointer there does not count as a click.
    protected override void OnUpdate()
    {
        if (_isHeld) Sink(((UiNode)Node).Contains(World.Input.WorldPosition));
    }

    private void Press(bool pressed)
    {
        _isHeld = pressed;
        var shown = (float)(World.Clock.RealTime - _pressedAt);
        if (pressed) _pressedAt = World.Clock.RealTime;
        // Show the button pressed for a moment even after a quick click.
        if (pressed || shown >= MinPress) Sink(pressed);
        else Node.After(MinPress - shown, () => Sink(false), real: true);
    }

    private void Sink(bool down)
    {
        if (_isDown == down) return;
        _isDown = down;
        if (Content is not null) Content.AnchoredPosition += new Vector2(0, down ? -Depth : Depth);
        Show();
    }

    private void Show()
    {
        if (_button is null) return;
        var off = !_button.Interactable;
        var canBeOff = off && World.Content.ReadPicture(_key.File)?.Find("disabled") is not null;
        Picture.Key = $"{_key with { Part = canBeOff ? "disabled" : _isDown ? _key.Part + "-down" : _key.Part }}";
        Picture.Tint = _isDown ? PressedTint : Colour.White;
        foreach (var (label, style) in _labels) label.Style = off ? style with { Colour = OffText, Outline = Look.Disabled.Deep } : style;
    }
}
