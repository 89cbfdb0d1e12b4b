namespace Amberlyn.Level.Shop;

/// <summary>Plays the sounds of a product: when it is put on a mannequin, and when a customer gets it.</summary>
public sealed class SoundVariation(string consumeSound, string useSound) : Component
{
    public string ConsumeSound => consumeSound;

    public string UseSound => useSound;

    public void PlayConsumeSound() => World.Sound.Play(consumeSound);

    public void PlayUseSound() => World.Sound.Play(useSound);
}

/// <summary>
/// Place to which an entity moves if the player has at least <paramref name="Count"/> copies of it. <paramref name="ReplaceObject"/> marks this
/// place and takes the taps there.
/// </summary>
public sealed record EntityCountDependentData(int Count, Node ReplaceObject, Vector2 PivotOffset = default);

/// <summary>
/// Shows what passes by outside the shop. It is hidden until its node is activated and <see cref="Run"/> is called. Nothing uses it yet.
/// </summary>
public sealed class CityTraffic : Component
{
    public required Figure Animation { get; init; }

    /// <summary>Plays random clips with pauses between them, forever.</summary>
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

/// <summary>Marks a node as a door. Nothing uses it yet.</summary>
public sealed class DoorTrigger : Component;

/// <summary>Marks the root node of a level's shop.</summary>
public sealed class GameScene : Component;
