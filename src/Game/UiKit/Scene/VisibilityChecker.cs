namespace Amberlyn.UiKit;

/// <summary>Switches nodes off while they are out of view. Nothing uses it yet.</summary>
public sealed class VisibilityChecker : Component
{
    private Job? _check;

    public IReadOnlyList<Node?> Targets { get; set; } = [];

    /// <summary>Units around the view that still count as seen.</summary>
    public float Offset { get; init; } = 1;

    /// <summary>Seconds of game time between two looks.</summary>
    public float CheckFrequency { get; init; } = 0.01f;

    public bool AutoEnable { get; init; } = true;

    public void EnableChecker()
    {
        Enabled = true;
        if (_check is null or { IsDone: true }) _check = Node.Run(StartCheck);
    }

    /// <summary>Everything is on again.</summary>
    public void DisableChecker()
    {
        _check?.Stop();
        _check = null;
        foreach (var target in Targets) target?.Active = true;
        Enabled = false;
    }

    protected override void OnStart()
    {
        if (AutoEnable) EnableChecker();
    }

    private async Task StartCheck()
    {
        while (Targets.Count == 0) await Wait.Frame();
        while (true)
        {
            // Measured anew each time: the window may have changed.
            var view = World.Screen.WorldBox;
            var (min, max) = (view.Min - new Vector2(Offset), view.Max + new Vector2(Offset));
            foreach (var target in Targets)
            {
                if (target is not { IsAlive: true }) continue;
                var place = target.WorldPosition;
                target.Active = place.X > min.X && place.X < max.X && place.Y > min.Y && place.Y < max.Y;
            }
            await Wait.Seconds(CheckFrequency);
        }
    }
}
