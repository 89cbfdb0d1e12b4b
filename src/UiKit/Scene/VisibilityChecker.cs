namespace Amberlyn.UiKit;

/// <summary>Deactivates nodes while they are outside the view. Nothing uses it yet.</summary>
public sealed class VisibilityChecker : Component
{
    private Job? _check;

    public IReadOnlyList<Node?> Targets { get; set; } = [];

    /// <summary>Margin around the view, in units, in which nodes stay active.</summary>
    public float Offset { get; init; } = 1;

    /// <summary>Seconds of game time between two checks.</summary>
    public float CheckFrequency { get; init; } = 0.01f;

    public bool AutoEnable { get; init; } = true;

    public void EnableChecker()
    {
        Enabled = true;
        if (_check is null or { IsDone: true }) _check = Node.Run(StartCheck);
    }

    /// <summary>Stops the checks and activates all nodes again.</summary>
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
            // Measure the view each time: the size of the window may have changed.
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
