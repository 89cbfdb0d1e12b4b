namespace Amberlyn.Tests.Framework;

public sealed class MessageRouterTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<string> _heard = [];

    private sealed record News;

    [Fact]
    public void HandlersCanSubscribeAndUnsubscribeDuringAMessage()
    {
        IDisposable? first = null, third = null;
        first = Listen("first");
        Listen("second");
        third = Listen("third", () => third!.Dispose());
        Listen("fourth", () =>
        {
            first.Dispose();
            Listen("late");
        });

        MessageRouter.Publish(new News());
        Assert.Equal(["fourth", "third", "second"], _heard);

        _heard.Clear();
        MessageRouter.Publish(new News());
        Assert.Equal(["late", "fourth", "second"], _heard);
    }

    [Fact]
    public void ErrorsInOneHandlerDoNotStopTheOthers()
    {
        Listen("first");
        Listen("second", () => throw new InvalidOperationException("broken"));
        MessageRouter.Publish(new News());
        Assert.Equal(["second", "first"], _heard);
        Assert.Contains("broken", Assert.Single(_world.Errors));
    }

    [Fact]
    public void HandlersThatSubscribeTwiceAreCalledOnce()
    {
        Action<News> handler = _ => _heard.Add("x");
        var old = MessageRouter.Subscribe(handler);
        MessageRouter.Subscribe(handler);
        MessageRouter.Publish(new News());
        Assert.Single(_heard);

        old.Dispose();
        MessageRouter.Subscribe(handler);
        old.Dispose();
        MessageRouter.Publish(new News());
        Assert.Equal(2, _heard.Count);
        Assert.Equal(1, MessageRouter.Count);
    }

    public void Dispose() => _world.Dispose();

    private IDisposable Listen(string name, Action? then = null) => MessageRouter.Subscribe<News>(_ =>
    {
        _heard.Add(name);
        then?.Invoke();
    });
}
