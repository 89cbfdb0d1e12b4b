namespace Amberlyn.UiKit;

/// <summary>Shows developers the frames per second, in the lower right corner. Nothing uses it yet.</summary>
public sealed class FPSDisplay : View
{
    private float _deltaTime;

    public Label Label { get; } = Text("", Styles.Small with { Size = 16, Colour = Colour.White }, room: 196).At(0.5f, 0.5f);

    public static FPSDisplay Create()
    {
        var display = new FPSDisplay();
        return Image("Art/Ui/card", 200, 21, Styles.Shade).Add(display.Label).At(1, 1, -2, -2).As(display);
    }

    protected override void OnUpdate()
    {
        _deltaTime += (World.Clock.RealDelta - _deltaTime) * 0.1f;
        Label.Text = $"FPS: {1 / _deltaTime:0.}, {_deltaTime * 1000:0.0}ms, Scale: {World.Clock.Scale:0.0}";
    }
}
