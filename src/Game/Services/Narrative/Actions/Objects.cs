namespace Amberlyn.Services.Narrative.Actions;

/// <summary>Creates a node from its template. It stays hidden until another action shows it.</summary>
public sealed class LoadObject : InstantAction
{
    public string Path { get; init; } = "";

    public FsmGameObject Store { get; init; } = new();

    protected override void Do()
    {
        if (World.Content.Create("Narrative/Objects/" + Path) is not { } loaded)
        {
            Fail($"Cant load object: {Path}");
            return;
        }
        loaded.Active = false;
        MessageRouter.Publish(new NarrativeLoadObjectStateMessage(loaded));
        Store.Value = loaded;
    }
}

/// <summary>Base of the actions that change a node which <see cref="LoadObject"/> has created.</summary>
public abstract class ObjectAction : FsmStateAction
{
    public FsmGameObject Object { get; init; } = new();

    protected sealed override void OnEnter()
    {
        if (Object.Value is { IsAlive: true } thing) Do(thing);
        else Fail("Object not exists");
    }

    protected abstract void Do(Node thing);
}

public sealed class EnableObject : ObjectAction
{
    public bool Value { get; init; } = true;

    protected override void Do(Node thing)
    {
        thing.Active = Value;
        Finish();
    }
}

public abstract class TweenAction : ObjectAction
{
    public float Duration { get; init; } = 0.5f;

    public bool Wait { get; init; } = true;

    protected void Play(Tween tween, Action? ended = null)
    {
        if (!Wait)
        {
            Finish();
            return;
        }
        tween.OnComplete(() =>
        {
            ended?.Invoke();
            Finish();
        });
    }
}

/// <summary>Fades a node in or out. If it is already half faded, this takes only half of the duration.</summary>
public sealed class FadeTween : TweenAction
{
    public bool Show { get; init; } = true;

    protected override void Do(Node thing)
    {
        if (thing.Get<CanvasGroup>() is not { } group)
        {
            Fail("CanvasGroup not exit.");
            return;
        }
        if (!thing.Active)
        {
            if (!Show)
            {
                Finish();
                return;
            }
            thing.Active = true;
            group.Alpha = 0;
        }
        if (Show) Play(group.FadeTo(1, Duration * (1 - group.Alpha)));
        else Play(group.FadeTo(0, Duration * group.Alpha), () => thing.Active = false);
    }
}

public sealed class RotateTween : TweenAction
{
    /// <summary>Rotation at the start, in degrees; null: the current one.</summary>
    public float? StartValue { get; init; } = 0;

    public float EndValue { get; init; }

    protected override void Do(Node thing)
    {
        thing.Active = true;
        thing.Rotation = StartValue ?? thing.Rotation;
        Play(thing.TurnTo(EndValue, Duration, beyond: true));
    }
}

public sealed class ScaleTween : TweenAction
{
    /// <summary>Scale at the start; null: the current one.</summary>
    public Vector2? StartValue { get; init; } = Vector2.Zero;

    public Vector2 EndValue { get; init; } = Vector2.One;

    protected override void Do(Node thing)
    {
        thing.Active = true;
        thing.Scale = StartValue ?? thing.Scale;
        Play(thing.ScaleTo(EndValue, Duration));
    }
}
