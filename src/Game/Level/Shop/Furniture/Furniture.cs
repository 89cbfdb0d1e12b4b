namespace Amberlyn.Level.Shop;

/// <summary>How a product sounds when it is put on a mannequin, and when it is handed over.</summary>
public sealed class SoundVariation(string consumeSound, string useSound) : Component
{
    public string ConsumeSound => consumeSound;

    public string UseSound => useSound;

    public void PlayConsumeSound() => World.Sound.Play(consumeSound);

    public void PlayUseSound() => World.Sound.Play(useSound);
}

/// <summary>Where an entity stands, and takes its taps, when there are at least so many of it.</summary>
public sealed record EntityCountDependentData(int Count, Node ReplaceObject, Vector2 PivotOffset = default);

/// <summary>What passes by outside. It stays away until somebody shows it and lets it run. Nothing uses it yet.</summary>
public sealed class CityTraffic : Component
{
    public required Figure Animation { get; init; }

    /// <summary>One after the other, with pauses, without end.</summary>
    public async Task Run()
    {
        while (true)
        {
            var playing = Animation.Play(World.Chance.Pick(Animation.Clips.ToArray()));
            await Wait.Until(() => playing is null or { IsComplete: true });
            await Wait.Seconds(World.Chance.Range(0f, 3f));
        }
    }

    protected override void OnStart() => Node.Active = false;
}

/// <summary>Marks a door. Nothing uses it yet.</summary>
public sealed class DoorTrigger : Component;

/// <summary>Marks the shop of a level.</summary>
public sealed class GameScene : Component;
