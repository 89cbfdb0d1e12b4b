namespace Amberlyn.Level.Ui;

/// <summary>Animated check mark that appears after a delay.</summary>
public sealed class UICheckmark : View
{
    private Figure? _cashedSkeleton;
    private Job? _waiting;

    public Figure CashedSkeleton => _cashedSkeleton ??= Get<Figure>()!;

    /// <param name="enableDelay">Delay before the check mark appears, in seconds of game time.</param>
    public void SetActiveCheckmark(bool isActive, float enableDelay)
    {
        _waiting?.Stop();
        CashedSkeleton.Enabled = false;
        if (!isActive || !Node.IsActive) return;
        _waiting = Node.Run(async () =>
        {
            await Wait.Seconds(enableDelay);
            CashedSkeleton.Enabled = true;
            CashedSkeleton.Clear();
            CashedSkeleton.Play("animation", blend: 0);
        });
    }

    protected override void OnWake() => CashedSkeleton.Enabled = false;

    public static UICheckmark Create(float size) => Group(size, size).With(new Figure("Checkmark")).As(new UICheckmark());
}
