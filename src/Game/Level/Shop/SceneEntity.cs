using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Shop;

/// <summary>
/// Base of everything in a shop that makes, holds or passes on products. Only entities that the player has are enabled (<see cref="IsRegistered"/>).
/// Their views depend on their upgrade levels.
/// </summary>
public abstract partial class SceneEntity : SceneObjectFsm, IReleaseHandler
{
    public const string Group = "Entity";

    /// <summary>
    /// Number of single clicks that throw away a burnt product or, if the level can't go on otherwise, a pile. This helps players who can't
    /// double-click quickly enough.
    /// </summary>
    public const int SlowClicks = 4;

    /// <summary>Products of which a pile can only have one.</summary>
    public sealed record BlockerProductSet(IReadOnlyList<string> Products);

    /// <summary>Names of all states of stations, for the animations of their views.</summary>
    public static readonly IReadOnlyList<string> StateNames = [Idle, Work, Danger, Broken, "Complete", "Failed", Handing];

    internal const string Idle = "Idle", Work = "Work", Danger = "Danger", Broken = "Broken", Handing = "ConsumeProduct";

    [StaticInject] private protected static GameSceneSystem _sceneSystem = null!;
    [StaticInject] private protected static GameSystem _gameSystem = null!;

    private readonly Subscriptions _subscriptions = new();
    private bool _isRegistered, _isTriggerEnabled;

    /// <summary>Parent of the entity's view and of the products on it.</summary>
    public required Node Pivot { get; init; }

    /// <summary>Place where the clock of the entity's work appears; null: at <see cref="Pivot"/>.</summary>
    public Node? ProgressPivot { get; init; }

    /// <summary>Whether the entity is registered from the beginning and is its own view. No shop uses it yet.</summary>
    public bool AutoRegister { get; init; }

    /// <summary>
    /// Places that the entity can take, with the lowest <c>Count</c> first. The entity stands at the last one for which the player has enough copies.
    /// No shop uses it yet.
    /// </summary>
    public IReadOnlyList<EntityCountDependentData> CountDependentSettings { get; init; } = [];

    /// <summary>Group of the entities that get this one's products.</summary>
    public string TargetGroup { get; init; } = Group;

    public string TargetId { get; init; } = "";

    /// <summary>Whether other entities pulse when no target can take this entity's product. They show what the player must use first.</summary>
    public bool PingTargetsOnFailed { get; init; } = true;

    public string WorkSound { get; init; } = "";

    public string UnableSound { get; init; } = "unable";

    public Identity Identity { get; private set; } = null!;

    /// <summary>Area that takes taps; null if the entity is only decoration.</summary>
    public BoxCollider? Trigger { get; private set; }

    /// <summary>Null until the entity is registered.</summary>
    public EntityData Data { get; set; } = null!;

    public int UpgradeLevel { get; set; }

    public EntityUpgradeData? UpgradeData { get; set; }

    public Node? View { get; private set; }

    public EntityAnimation? Animation { get; private set; }

    /// <summary>Products that lie on the entity, in the order in which they were added.</summary>
    public virtual List<string> Products { get; set; } = [];

    /// <summary>Products that the entity makes, works on or holds, except burnt ones.</summary>
    public virtual IReadOnlyList<string> AvailableProducts => [];

    /// <summary>Id of the order that the <see cref="Products"/> form; empty if they form none.</summary>
    public string OrderId { get; set; } = "";

    /// <summary>Whether the entity is a mannequin now, or can become one.</summary>
    public virtual bool CanBeDummy => false;

    /// <summary>Whether the entity is a mannequin now.</summary>
    public virtual bool IsDummy => false;

    public virtual bool IsEmpty => true;

    public virtual bool IsAlwaysFull => false;

    public string? CurrentStateName => FSM is { IsRun: true } ? FSM.CurrentState.Name : null;

    /// <summary>Whether the entity takes taps.</summary>
    public bool IsTriggerEnabled
    {
        get => _isTriggerEnabled && Trigger is not null;
        set
        {
            _isTriggerEnabled = value;
            Trigger?.Enabled = value;
        }
    }

    /// <summary>Whether the player has the entity, so that it takes part in the level.</summary>
    public bool IsRegistered
    {
        get => _isRegistered;
        set
        {
            Trigger?.Enabled = value && IsTriggerEnabled;
            Enabled = value;
            _isRegistered = value;
        }
    }

    /// <summary>
    /// Seconds that a product takes; 0 or less: it is finished at once. Read this in every frame, because boosters can change it during the
    /// work.
    /// </summary>
    public float GetWorkTime
    {
        get
        {
            if (UpgradeData is not { WorkTime: var time } || _gameSystem.SkipWorktime && !_sceneSystem.IsTeaching) return 0;
            return time > 1 ? time - _gameSystem.BoosterWorkTime : time;
        }
    }

    /// <summary>Seconds until a finished product burns; 0: never.</summary>
    private protected float DangerTime => UpgradeData switch
    {
        null => 0,
        { DangerTime: > 0 and var time } => time,
        _ => GetWorkTime > 0 ? GetWorkTime : UpgradeData.WorkTime,
    };

    /// <summary>First product that the entity makes at its upgrade level; null if it makes none.</summary>
    private protected ProductionData? Production => UpgradeData is { Production: [var first, ..] } ? first : null;

    public void LoadView(Node view)
    {
        View = view;
        Animation = view.Get<EntityAnimation>();
        Animation?.Init(FSM!);
    }

    public void DestroyView()
    {
        Animation?.Terminate();
        View?.Destroy();
        (View, Animation) = (null, null);
    }

    /// <summary>
    /// Treats the release as a click even if the pointer has left the entity. Nothing can be dragged in a shop, and players in a hurry
    /// would lose taps.
    /// </summary>
    public void OnRelease(PointerEvent pointer) => base.OnClick(pointer);

    public sealed override void OnClick(PointerEvent pointer) { }

    public override string ToString() => Node.Name;

    protected override void OnInit()
    {
        Identity = Get<Identity>()!;
        Trigger = Get<BoxCollider>();
        IsTriggerEnabled = true;
        IsRegistered = AutoRegister;
        if (AutoRegister) LoadView(Node);
        foreach (var setting in CountDependentSettings) setting.ReplaceObject.Active = false;
    }

    protected override void OnWake()
    {
        // Create the state machine first: OnInit may load a view, which needs it.
        InitFsm();
        base.OnWake();
    }

    protected override void OnEnable() => _subscriptions.Hear<ApplyBoosterEntityMessage>(ShowBooster);

    protected override void OnStart() => ApplyCount();

    protected override void OnDisable()
    {
        base.OnDisable();
        _subscriptions.Clear();
    }

    /// <summary>Subscribes to a message until the entity is disabled.</summary>
    private protected void Hear<T>(Action<T> handler) where T : class => _subscriptions.Hear(handler);

    private void ShowBooster(ApplyBoosterEntityMessage message)
    {
        if (Data?.BoosterViews.GetValueOrDefault(message.BoosterID) is { } view) _sceneSystem.ChangeEntityView(this, view, shared: false);
    }

    private void ApplyCount()
    {
        if (CountDependentSettings.Count == 0) return;
        var count = GameUtility.GetEntityCount(Data, UpgradeData!, Identity.Id, -1);
        var chosen = CountDependentSettings.LastOrDefault(setting => setting.Count <= count);
        foreach (var setting in CountDependentSettings) setting.ReplaceObject.Active = setting == chosen;
        if (chosen is null) return;
        Node.WorldPosition += chosen.ReplaceObject.Position;
        chosen.ReplaceObject.Position = Vector2.Zero;
        Pivot.Position += chosen.PivotOffset;
        IsTriggerEnabled = false;
        Trigger = chosen.ReplaceObject.Get<BoxCollider>();
        IsTriggerEnabled = true;
    }
}
