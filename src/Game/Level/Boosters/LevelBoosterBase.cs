using Amberlyn.Data.Balance;
using Amberlyn.Level.Customers;

namespace Amberlyn.Level.Boosters;

/// <summary>Applies a booster to the running level, and removes its effects when the level ends.</summary>
public abstract class LevelBoosterBase(string id, BoosterData config)
{
    [StaticInject] private protected static GameSystem _gameSystem = null!;
    [StaticInject] private protected static CharactersSystem _charactersSystem = null!;

    private readonly List<Node> _effects = [];

    public string Id { get; } = id;

    public BoosterData Config { get; } = config;

    private protected Subscriptions Subscriptions { get; } = new();

    public void Apply()
    {
        OnApply();
        World.Sound.Play(Id == Consts.Boosters.Macaron ? "macaron" : "booster");
        MessageRouter.Publish(new BoosterStateChangedMessage(this, LevelBoosterStates.Applied));
    }

    public void Dispose()
    {
        foreach (var effect in _effects) effect.Destroy();
        _effects.Clear();
        Subscriptions.Dispose();
        MessageRouter.Publish(new BoosterStateChangedMessage(this, LevelBoosterStates.Disposed));
    }

    protected abstract void OnApply();

    /// <summary>Adds the booster's animation to all nodes of the shop whose <see cref="Identity"/> has this group and id.</summary>
    private protected void CreateLevelFxes(string group, string id)
    {
        if (IdentityManager.GetIdentities(group, id) is not { } places)
        {
            Log.Error($"The shop has no place for the effect of '{Id}'");
            return;
        }
        foreach (var place in places)
        {
            if (World.Content.Create(string.Format(Consts.Resources.Game.BoosterFxFormat, Id)) is not { } effect) continue;
            place.Node.Add(effect);
            _effects.Add(effect);
        }
    }
}
