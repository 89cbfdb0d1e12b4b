namespace Amberlyn.Meta.MapWindows;

/// <summary>Button for a shop on a simple map. It is smaller if the shop can't be chosen. Nothing uses it yet.</summary>
public sealed class UIPlainMapSegment : View
{
    private const float EnabledScale = 1, DisabledScale = 0.9f, Duration = 0.33f;

    private readonly CanvasGroup _container = new();
    private readonly Ui<Picture> _iconImage = Image("", 220, 220);

    public event Action<UIPlainMapSegment>? Clicked;

    public int SegmentIndex { get; set; }

    public string Icon { set => _iconImage.Part.Key = value; }

    public bool Interactable
    {
        get => _container.Interactable;
        set
        {
            _container.Interactable = value;
            Tweens.Kill(this);
            Node.ScaleTo(value ? EnabledScale : DisabledScale, Duration).Ease(value ? Eases.BackOut : Eases.QuadOut).Key(this);
        }
    }

    public void ClickedExecute() => Clicked?.Invoke(this);

    public static UIPlainMapSegment Create(int index, string icon)
    {
        var segment = new UIPlainMapSegment { SegmentIndex = index, Icon = icon };
        segment._iconImage.Part.KeepShape = true;
        return Pressable(260, 260, Slot(256).Stretch(), segment._iconImage.At(0.5f, 0.5f)).Clicked(segment.ClickedExecute)
            .With(segment._container).As(segment);
    }
}
