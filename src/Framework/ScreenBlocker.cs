namespace Amberlyn.Framework;

/// <summary>
/// Takes every press on the screen while the player must wait, for example until a lesson begins. Calls are not counted: one
/// <see cref="Disable"/> is enough after several <see cref="Enable"/>.
/// </summary>
public sealed class ScreenBlocker : Component, IClickHandler
{
    private static readonly PerGame<ScreenBlocker?> Present = new(() => null);

    private bool _passClick;
    private Action? _clickCallback;

    public static bool IsInstantiated => Present.Value is { IsAlive: true };

    public static bool IsUp => IsInstantiated && Present.Value!.Node.Active;

    /// <summary>With <paramref name="passClick"/>, each click also reaches what lies below the blocker.</summary>
    public static void Enable(bool passClick = false, Action? clickCallback = null)
    {
        if (IsInstantiated) Present.Value!.Set(true, passClick, clickCallback);
        else Log.Error("ScreenBlocker not instantiated");
    }

    public static void Disable() => Present.Value?.Set(false, false, null);

    public void OnClick(PointerEvent pointer)
    {
        var callback = _clickCallback;
        // The player clicks on until what lies below answers. The first click that can reach it must count.
        World.Input.ForgetClick();
        if (_passClick) pointer.PassOn(Node);
        callback?.Invoke();
    }

    protected override void OnWake() => Present.Value = this;

    private void Set(bool active, bool passClick, Action? clickCallback)
    {
        _passClick = passClick;
        _clickCallback = clickCallback;
        Node.Active = active;
    }
}
