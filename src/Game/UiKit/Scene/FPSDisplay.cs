namespace Amberlyn.UiKit;

/// <summary>For developers: frames per second in the lower right corner.</summary>
public sealed class FPSDisplay : Component
{
    private float _deltaTime;

    public required Label Label { get; init; }

    /// <summary>For any canvas.</summary>
    public static UiNode Create()
    {
        var text = Text("", Styles.Small with { Size = 16, Colour = Colour.White }, room: 196).At(0.5f, 0.5f);
        return Image("Art/Ui/card", 200, 21, Styles.Shade).Add(text).With(new FPSDisplay { Label = text }).At(1, 1, -2, -2);
    }

    protected override void OnUpdate()
    {
        _deltaTime += (World.Clock.RealDelta - _deltaTime) * 0.1f;
        Label.Text = $"FPS: {1 / _deltaTime:0.}, {_deltaTime * 1000:0.0}ms, Scale: {World.Clock.Scale:0.0}";
    }
}
