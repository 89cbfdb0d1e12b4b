namespace Amberlyn.Level.States;

/// <summary>The card that says what the level asks for. It comes a moment after the shop has been seen.</summary>
public sealed class GamePreStartState() : WindowState(FormNames.GamePreStart, FormLayerNames.TopMost)
{
    private const float Delay = 0.33f;

    private float _timer;

    public override void OnEnter()
    {
        ScreenBlocker.Enable();
        _timer = Delay;
        base.OnEnter();
    }

    public override void Update()
    {
        base.Update();
        if (_timer <= 0) return;
        _timer -= World.Clock.RealDelta;
        if (_timer <= 0) Form?.Open();
    }

    public override void OnExit()
    {
        ScreenBlocker.Disable();
        base.OnExit();
    }

    protected override Form? Show() => Form;

    protected override void Skip() => MessageRouter.Publish(new GamePreStartCompleteMessage());
}
