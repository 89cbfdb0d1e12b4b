namespace Amberlyn.Level.BusyShop;

/// <summary>Two leaves that swing open for everybody who comes near.</summary>
internal sealed class Door : Component
{
    public const string Watches = "Guest";

    private int _near;

    public static Node Create()
    {
        var (door, sensor) = (new Door(), new Sensor { Watches = Watches, Size = new Vector2(1.5f, 1) });
        sensor.Entered += _ => door.Pass(1);
        sensor.Left += _ => door.Pass(-1);
        return new Node("Door")
        {
            Components = { door },
            Children =
            {
                BusyShop.Prop("room-atelier#door-left", 112, 590, 1), BusyShop.Prop("room-atelier#door-right", 338, 590, 1),
                new Node("Mat") { Position = Stage.Point(225, 600), Components = { sensor } },
            },
        };
    }

    private void Pass(int more)
    {
        var wasOpen = _near > 0;
        _near += more;
        if (wasOpen == _near > 0) return;
        if (!wasOpen) World.Sound.Play("door");
        foreach (var leaf in Node.Children)
        {
            Tweens.Kill(leaf);
            leaf.ScaleTo(new Vector2(wasOpen ? 1 : 0.2f, 1), 0.3f);
        }
    }
}
