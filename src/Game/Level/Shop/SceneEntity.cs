using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Shop;

/// <summary>
/// A thing of the shop that makes, holds or hands on products. It sleeps until the level finds out that the player has it
/// (<see cref="IsRegistered"/>), and gets its look from the upgrade level.
/// </summary>
public abstract partial class SceneEntity : SceneObjectFsm, IReleaseHandler
{
    public const string Group = "Entity";

    /// <summary>Not every hand is quick enough for a double click: where nothing else leads on, so many single ones do.</summary>
    public const int SlowClicks = 4;

    /// <summary>Products that exclude one another on a pile.</summary>
    public sealed record BlockerProductSet(IReadOnlyList<string> Products);

    /// <summary>The states of all stations, for their looks.</summary>
    public static readonly IReadOnlyList<string> StateNames = [Idle, Work, Danger, Broken, "Complete", "Failed", Handing];

    internal const string Idle = "Idle", Work = "Work", Danger = "Danger", Broken = "Broken", Handing = "ConsumeProduct";

    [StaticInject] private protected static GameSceneSystem _sceneSystem = null!;
    [StaticInject] private protected static GameSystem _gameSystem = null!;

    private readonly Subscriptions _subscriptions = new();
    private bool _isRegistered, _isTriggerEnabled;

    /// <summary>Carries the look, and above it what lies on the entity.</summary>
    public required Node Pivot { get; init; }

    /// <summary>Where its clock appears.</summary>
    public Node? ProgressPivot { get; init; }

    /// <summary>For what the level does not look after: it takes part at once and is its own view.</summary>
    public bool AutoRegister { get; init; }

    /// <summary>Other places for more copies, the fewest first.</summary>
    public IReadOnlyList<EntityCountDependentData> CountDependentSettings { get; init; } = [];

    /// <summary>The name of those who get its products.</summary>
    public string TargetGroup { get; init; } = Group;

    public string TargetId { get; init; } = "";

    /// <summary>When nobody can take its product, whoever could help hops.</summary>
    public bool PingTargetsOnFailed { get; init; } = true;

    public string WorkSound { get; init; } = "";

    public string UnableSound { get; init; } = "unable";

    public Identity Identity { get; private set; } = null!;

    /// <summary>Takes the taps; things to look at have none.</summary>
    public BoxCollider? Trigger { get; private set; }

    /// <summary>Set as soon as the entity is registered.</summary>
    public EntityData Data { get; set; } = null!;

    public int UpgradeLevel { get; set; }

    public EntityUpgradeData? UpgradeData { get; set; }

    public Node? View { get; private set; }

    public EntityAnimation? Animation { get; private set; }

    /// <summary>What it holds.</summary>
    public virtual List<string> Products { get; set; } = [];

    /// <summary>What it offers to others.</summary>
    public virtual IReadOnlyList<string> AvailableProducts => [];

    /// <summary>The order that <see cref="Products"/> are, or nothing.</summary>
    public string OrderId { get; set; } = "";

    /// <summary>Whether orders can ever be piled up here, and whether they can now.</summary>
    public virtual bool CanBeDummy => false;

    public virtual bool IsDummy => false;

    public virtual bool IsEmpty => true;

    public virtual bool IsAlwaysFull => false;

    public string? CurrentStateName => FSM is { IsRun: true } ? FSM.CurrentState.Name : null;

    /// <summary>Whether taps are wanted.</summary>
    public bool IsTriggerEnabled
    {
        get => _isTriggerEnabled && Trigger is not null;
        set
        {
            _isTriggerEnabled = value;
            Trigger?.Enabled = value;
        }
    }

    /// <summary>It belongs to the player and takes part in the level.</summary>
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

    /// <summary>Seconds for one product. Read in every frame, so that boosters act at once; 0 or less: no work at all.</summary>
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

    /// <summary>The first thing that it makes.</summary>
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

    /// <summary>Wherever the pointer is by then: there is nothing to drag in a shop, and a hurried hand must lose nothing.</summary>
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
        // A view follows the machine from the beginning.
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

    /// <summary>Ends when the entity is switched off.</summary>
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
