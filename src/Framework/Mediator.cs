namespace Amberlyn.Framework;

/// <summary>Shows values and takes taps, without knowing any service. Its <see cref="Mediator{TView}"/> connects it to them.</summary>
public abstract class View : Component;

/// <summary>Connects the view on the same node with services and messages.</summary>
public abstract class Mediator<TView> : Component where TView : View
{
    public TView View { get; private set; } = null!;

    public bool IsRegistered { get; private set; }

    protected virtual void OnInitialized() { }

    protected virtual void OnDeinitialized() { }

    /// <summary>Called once: when the mediator starts or its form first opens, whichever comes first.</summary>
    protected virtual void OnRegistered() { }

    protected virtual void OnUnRegistered() { }

    protected override void OnWake()
    {
        View = Get<TView>()!;
        OnInitialized();
    }

    protected override void OnStart() => Register();

    protected override void OnDestroy()
    {
        if (IsRegistered)
        {
            IsRegistered = false;
            OnUnRegistered();
        }
        OnDeinitialized();
    }

    private protected void Register()
    {
        if (IsRegistered) return;
        OnRegistered();
        IsRegistered = true;
    }
}
