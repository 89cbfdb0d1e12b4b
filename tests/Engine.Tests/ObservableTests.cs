namespace Amberlyn.Tests;

public sealed class ObservableTests
{
    [Fact]
    public void SubscribersGetThePresentValueAndNoOutdatedOnes()
    {
        var value = new Observable<int>(1);
        var (first, second) = (new List<int>(), new List<int>());
        value.Subscribe(now =>
        {
            first.Add(now);
            if (now == 2) value.Value = 3;
        });
        var other = value.Subscribe(second.Add);
        value.Value = 1;
        value.Value = 2;
        other.Dispose();
        value.Value = 4;
        Assert.Equal([1, 2, 3, 4], first);
        Assert.Equal([1, 3], second);
    }

    [Fact]
    public void ChangesAllocateNothing()
    {
        var value = new Observable<int>();
        var heard = 0;
        value.Subscribe(now => heard = now);
        Assert.Equal(0, Garbage.Of(100, () => value.Value++));
        Assert.Equal(value.Value, heard);
    }

    [Fact]
    public void HandlersMayUnsubscribeDuringTheirFirstCall()
    {
        var (list, subscriptions, told) = (new ObservableList<string>(), new Subscriptions(), new List<int>());
        list.Add("a");
        subscriptions.Add(list.SubscribeCount(count =>
        {
            told.Add(count);
            subscriptions.Dispose();
        }));
        list.Add("b");
        list.Remove("a");
        Assert.Equal([1], told);
    }
}
