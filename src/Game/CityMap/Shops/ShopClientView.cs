namespace Amberlyn.CityMap.Shops;

/// <summary>Point on the way of a visitor, in units from the shop's ground point, y upwards.</summary>
/// <param name="StopPause">Seconds for which the visitor stops here to look at the shop.</param>
public readonly record struct ShopClientWaypoint(Vector2 Place, float StopPause = 0);

/// <summary>Shows a small figure that walks to a shop or away from it.</summary>
public sealed class ShopClientView : Component
{
    /// <summary>Tag by which the sensors of doors find visitors.</summary>
    public const string Tag = "MapShopClient";

    /// <summary>Scale that makes a visitor as high as a door.</summary>
    private const float Size = 0.26f;

    /// <summary>
    /// <see cref="Whole"/> is the size of a customer's picture in a level, in pixels. <see cref="Feet"/> is its ground point as a share of that size,
    /// from the lower left.
    /// </summary>
    private static readonly Vector2 Whole = new(265, 477), Feet = new(0.5f, 0.031f);

    /// <summary>
    /// <see cref="Speed"/> is the speed of visitors on the map. <see cref="WalkSpeed"/> is the speed at which a full-size figure must move to fit the
    /// walking clip. In units per second.
    /// </summary>
    private const float Speed = 0.95f, WalkSpeed = 5.46f;

    private const float FadeTime = 0.35f;

    private readonly Figure _front, _back;
    private readonly CanvasGroup _look = new() { Alpha = 0 };

    private ShopClientView(string name, int outfit) => (_front, _back) = (Look(name, outfit, back: false), Look(name, outfit, back: true));

    public bool IsWalking { get; private set; }

    public static ShopClientView Create(string name, int outfit)
    {
        var client = new ShopClientView(name, outfit);
        var feet = new BoxCollider { Offset = new Vector2(0, 0.1f), Size = new Vector2(0.1f, 0.2f) };
        var looks = new Node("Looks") { Scale = new Vector2(1 / Screen.PixelsPerUnit) }.Add(client._front, client._back);
        return new Node(name) { Tag = Tag }.With(client._look, feet).Add(looks).As(client);
    }

    public void SetTrajectory(IReadOnlyList<ShopClientWaypoint> trajectory)
    {
        IsWalking = Node.Active = true;
        Node.Position = trajectory[0].Place;
        Node.Run(() => Walk(trajectory));
    }

    protected override void OnUpdate()
    {
        // Draw visitors in front of the shop, but behind the pins on the path.
        var order = Math.Min(CityView.OrderAt(Node.WorldPosition.Y), CityView.OrderAt(Node.Parent!.WorldPosition.Y));
        _front.Order = _back.Order = order;
    }

    private async Task Walk(IReadOnlyList<ShopClientWaypoint> trajectory)
    {
        _look.FadeTo(1, FadeTime);
        for (var next = 1; next < trajectory.Count; next++)
        {
            if (trajectory[next - 1].StopPause is > 0 and var pause)
            {
                Show(_front, "Idle_1", 1);
                await Wait.Seconds(pause);
            }
            var way = trajectory[next].Place - Node.Position;
            var time = way.Length() / Speed;
            // The front view is drawn walking to the right, the back view walking to the left.
            var figure = way.Y > 0 ? _back : _front;
            Node.Flipped = way.X < 0 == (figure == _front);
            Show(figure, "Walk", Speed / (WalkSpeed * Size));
            if (next == trajectory.Count - 1) _look.FadeTo(0, FadeTime).Delay(Math.Max(0, time - FadeTime));
            await Node.MoveTo(trajectory[next].Place, time).Ease(Eases.Linear).WhenDone();
        }
        IsWalking = Node.Active = false;
    }

    /// <summary>Creates a figure on a node of a visitor's size, so that it is not painted as large as a customer in a level.</summary>
    private static Figure Look(string name, int outfit, bool back)
    {
        var figure = new Figure("Customer") { Back = back };
        figure.SetSkins(name, $"{name}/{outfit}");
        return new UiNode { Pivot = Feet, Size = Whole * Size }.As(figure);
    }

    private void Show(Figure figure, string clip, float speed)
    {
        _front.Node.Active = figure == _front;
        _back.Node.Active = figure == _back;
        figure.TimeScale = speed;
        figure.Play(clip, loop: true);
    }
}
