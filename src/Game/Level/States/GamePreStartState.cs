namespace Amberlyn.Level.States;

/// <summary>Opens the window with the level's target, a moment after the shop has appeared.</summary>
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
