namespace Amberlyn.Flows;

/// <summary>Finds the behaviour of each state type. Some behaviours exist for the whole run; the running scene adds the others.</summary>
public static class StateBuilderData
{
    private static readonly PerGame<Registry> Now = new(() => new Registry());

    public static string GetStateName(StateTypes type) =>
        Enum.GetName(type) ?? throw new KeyNotFoundException($"State '{type}' not found!");

    public static BuilderState GetStateConcrete(StateTypes type) =>
        Now.Value.Concretes.GetValueOrDefault(type) ?? throw new KeyNotFoundException($"State concrete for '{type}' not found!");

    /// <summary>Returns the behaviour of a state type; null if it is not a <typeparamref name="T"/>. Throws if the type has no behaviour.</summary>
    public static T? GetStateConcrete<T>(StateTypes type) where T : BuilderState => GetStateConcrete(type) as T;

    public static void AddContextConcretes(SceneContext context, IReadOnlyDictionary<StateTypes, BuilderState> concretes)
    {
        foreach (var (type, concrete) in concretes) AddContextConcrete(context, type, concrete);
    }

    /// <summary>Sets the behaviour that a state type has in this scene. Throws if the type already has one.</summary>
    public static void AddContextConcrete(SceneContext context, StateTypes type, BuilderState concrete)
    {
        Now.Value.Concretes.Add(type, concrete);
        if (!Now.Value.Owners.TryGetValue(context, out var types)) Now.Value.Owners[context] = types = [];
        types.Add(type);
    }

    public static void RemoveAllContextConcretes(SceneContext context)
    {
        if (!Now.Value.Owners.Remove(context, out var types)) return;
        foreach (var type in types) Now.Value.Concretes.Remove(type);
    }

    public static void RemoveContextConcrete(SceneContext context, StateTypes type)
    {
        if (!Now.Value.Owners.TryGetValue(context, out var types) || !types.Remove(type)) return;
        Now.Value.Concretes.Remove(type);
        if (types.Count == 0) Now.Value.Owners.Remove(context);
    }

    public static StateBuilder<StateBuilder<TParent>> State<TParent>(this StateBuilder<TParent> builder, StateTypes type) =>
        builder.State(GetStateName(type));

    public static StateBuilder<TParent> Concrete<TParent>(this StateBuilder<TParent> builder, StateTypes type) =>
        builder.Concrete(GetStateConcrete(type));

    /// <summary>Enters a child of the state.</summary>
    public static void PushState(this State state, StateTypes type) => state.PushState(GetStateName(type));

    /// <summary>Leaves this state and enters a sibling.</summary>
    public static void ChangeState(this State state, StateTypes type) => state.ChangeState(GetStateName(type));

    /// <summary>Base class for the behaviours of states.</summary>
    public abstract class BuilderState : IConcreteState
    {
        public virtual void Awake() { }

        public virtual void Start() { }

        public virtual void Update() { }

        public virtual void OnEnter() { }

        public virtual void OnExit() { }

        public virtual void OnDestroy() { }
    }

    private sealed class Registry
    {
        public readonly Dictionary<SceneContext, HashSet<StateTypes>> Owners = [];

        public readonly Dictionary<StateTypes, BuilderState> Concretes = new()
        {
            [StateTypes.ShopUpgrades] = new MapShopUpgradesState(),
            [StateTypes.CoinsExchange] = new CoinsExchangeState(),
            [StateTypes.Bank] = new BankState(),
            [StateTypes.Settings] = new SettingsState(),
            [StateTypes.LivesStatus] = new MapLivesStatusState(),
            [StateTypes.DeliveryComplete] = new DeliveryCompleteState(),
            [StateTypes.ShopBoosters] = new ShopBoostersState(),
            [StateTypes.CompleteLevels] = new CompleteLevelsState(),
            [StateTypes.NotEnoughGems] = new NotEnoughGemsState(),
            [StateTypes.SavesConsole] = new SavesConsoleState(),
        };
    }
}
