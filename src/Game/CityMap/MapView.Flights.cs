namespace Amberlyn.CityMap;

/// <content>Animations after a won level: passes fly to their counter, new pins jump to their places.</content>
public sealed partial class MapView
{
    private const float JumpHeight = 4, JumpTime = 0.66f;

    /// <summary>Lets the passes that were just won fly to their counter. Calls onComplete when they arrive, or at once if there are none.</summary>
    public void PassAnimation(Action onComplete)
    {
        var count = _gameInstance.PassReceivedCount;
        if (count == 0)
        {
            onComplete();
            return;
        }
        var counter = IdentityManager.GetIdentity("UI_PassesPanel", "PassImage");
        var pin = FindLevel(_gameInstance.PassReceivedSegment, _gameInstance.PassReceivedLevel);
        (_gameInstance.PassReceivedCount, _gameInstance.PassReceivedSegment, _gameInstance.PassReceivedLevel) = (0, -1, -1);
        if (counter is null || pin is null)
        {
            Log.Warning(counter is null ? "Missed target identity for pass animation!" : "Missed level for pass animation!");
            Arrive();
            return;
        }
        World.Sound.Play(Consts.Sounds.Ticket);
        MapAnimations.MoveLevelPass(pin.PassObj.Node, counter.Node, Arrive);

        void Arrive()
        {
            _mapSceneSystem.PassCount += count;
            foreach (var gate in Levels) gate.ShowPasses(_mapSceneSystem.PassCount);
            onComplete();
        }
    }

    /// <summary>Lets the pins behind an opened gate jump out of it, then publishes <see cref="NewPackAnimationCompletedMessage"/>.</summary>
    public void NewPackAnimation()
    {
        var flight = Node.Sequence();
        if (Levels.Find(pin => pin.StartPack) is { } gate)
        {
            gate.StartPack = false;
            foreach (var pin in Levels.Where(pin => pin.State == LevelStates.Hidden))
            {
                pin.Node.WorldPosition = gate.Node.WorldPosition;
                pin.State = LevelStates.FlyingBegin;
                flight.Insert(0, pin.Node.JumpTo(Vector2.Zero, JumpHeight, 1, JumpTime).Ease(Eases.Linear)
                    .OnComplete(() => pin.State = LevelStates.FlyingEnd));
            }
        }
        flight.OnComplete(() => MessageRouter.Publish(new NewPackAnimationCompletedMessage()));
    }
}

/// <summary>Lets a pass fly from its pin to the counter.</summary>
public static class MapAnimations
{
    private const float AppearTime = 1, FlightTime = 0.5f;

    public static void MoveLevelPass(Node passView, Node targetView, Action? onComplete = null)
    {
        var pass = passView.Copy().Named("~Animated");
        pass.Active = true;
        pass.SetAsUIObject();
        var place = passView.WorldPosition;
        pass.Position = place - Vector2.UnitY;
        Scenes.Active.Add(pass);
        pass.Get<Figure>()?.Play("emergence");
        pass.WorldMoveTo(place, AppearTime);
        pass.After(AppearTime, () => pass.WorldMoveTo(targetView.WorldPosition, FlightTime).Ease(Eases.BackIn).OnComplete(() =>
        {
            pass.Destroy();
            onComplete?.Invoke();
        }));
    }
}
