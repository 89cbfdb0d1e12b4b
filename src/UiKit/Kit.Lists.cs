namespace Amberlyn.UiKit;

/// <summary>Scrolls rows vertically or cards horizontally, with a scroll bar.</summary>
public sealed class ScrollList : UiNode
{
    private const float BarWidth = 10, BarGap = 16;

    public ScrollList(float width, float height, float gap, params ReadOnlySpan<Node?> rows)
        : this(width, height, Column(gap, rows), isSideways: false) { }

    private ScrollList(float width, float height, Ui<Stack> content, bool isSideways) : base("list")
    {
        Size = new Vector2(width, height);
        Content = content;
        Content.Anchor = Content.Pivot = new Vector2(0.5f, isSideways ? 0.5f : 1);
        View = new ScrollView(Content) { Horizontal = isSideways, Vertical = !isSideways };
        var viewport = new UiNode("viewport").With(new HitArea(), new Clip(), View).Add(Content).Stretch();
        var mark = Image("Art/Ui/card", isSideways ? 0 : BarWidth, isSideways ? BarWidth : 0, Styles.CardLip);
        var bar = Image("Art/Ui/card", isSideways ? width - 2 * BarGap : BarWidth, isSideways ? BarWidth : height, "#EBD0C6")
            .With(new HitArea(), new ScrollGrip { View = View, Mark = mark }).Add(mark);
        // Put the bar behind the rows, because its hit area reaches over them.
        this.Add(isSideways ? bar.At(0.5f, 1, 0, BarGap) : bar.At(1, 0.5f, BarGap, 0), viewport)
            .With(new ScrollMark { View = View, Bar = bar, Mark = mark });
    }

    public ScrollView View { get; }

    /// <summary>Parent of the rows or cards.</summary>
    public Ui<Stack> Content { get; }

    /// <summary>Creates a list of cards that scrolls horizontally. If all cards fit in, they stand in the middle.</summary>
    public static ScrollList Sideways(float width, float height, float gap, params ReadOnlySpan<Node?> cards) =>
        new(width, height, Row(gap, cards), isSideways: true);
}

public static partial class Kit
{
    /// <summary>Creates a drop-down list, for developers' windows.</summary>
    public static Ui<DropDown> Choice(float width, params IReadOnlyList<string> options)
    {
        var text = Text("", Styles.Small, room: width - 80).At(0, 0.5f, 20, 0);
        var choice = new DropDown { Options = options };
        return Make(choice, width, 56)
            .With(new Picture(Art + "card") { Tint = Styles.Card }, new HitArea(), new ChoiceFace { Choice = choice, Chosen = text })
            .Add(text, Symbol("right", 26, Styles.Wine).At(1, 0.5f, -20, 0));
    }
}

/// <summary>Moves the mark of a scroll bar, and hides the bar while the whole list is visible.</summary>
internal sealed class ScrollMark : Component
{
    public required ScrollView View { get; init; }

    public required UiNode Bar { get; init; }

    public required UiNode Mark { get; init; }

    protected override void OnLateUpdate()
    {
        var share = ((UiNode)View.Node).Size / Vector2.Max(Vector2.One, View.Content.Size);
        var seen = View.Horizontal ? share.X : share.Y;
        Bar.Active = seen < 1;
        if (!Bar.Active) return;
        // The list can be pulled beyond its ends: the mark gets shorter then instead of leaving the bar.
        var from = (View.Horizontal ? View.HorizontalShare : View.VerticalShare) * (1 - seen);
        var (start, end) = (Math.Clamp(from, 0, 0.95f), Math.Clamp(from + seen, 0.05f, 1));
        Mark.AnchorMin = View.Horizontal ? new Vector2(start, 0.5f) : new Vector2(0.5f, start);
        Mark.AnchorMax = View.Horizontal ? new Vector2(end, 0.5f) : new Vector2(0.5f, end);
    }
}

/// <summary>Scrolls a list when the player drags the mark of its scroll bar or presses beside the mark.</summary>
internal sealed class ScrollGrip : Component, IPressHandler, IDragHandler, IWheelHandler
{
    public required ScrollView View { get; init; }

    public required UiNode Mark { get; init; }

    public void OnPress(PointerEvent pointer)
    {
        var way = pointer.WorldPosition - Mark.WorldBox.Centre;
        if (Math.Abs(Along(way)) > Along(Mark.WorldBox.Size) / 2) Move(way);
    }

    public void OnDragBegin(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Move(pointer.WorldPosition - World.Screen.ToWorld(pointer.Position - pointer.Moved));

    public void OnDragEnd(PointerEvent pointer) { }

    public void OnWheel(PointerEvent pointer) => View.OnWheel(pointer);

    /// <summary>Moves the mark by a way in world coordinates, and the content with it.</summary>
    private void Move(Vector2 way)
    {
        var room = Along(Node.WorldBox.Size - Mark.WorldBox.Size);
        if (room <= 0) return;
        if (View.Horizontal) View.HorizontalShare = Math.Clamp(View.HorizontalShare + way.X / room, 0, 1);
        else View.VerticalShare = Math.Clamp(View.VerticalShare + way.Y / room, 0, 1);
    }

    private float Along(Vector2 way) => View.Horizontal ? way.X : way.Y;
}

/// <summary>Shows the chosen option of a drop-down list. While the list is open, shows all options in front of the rest of the window.</summary>
internal sealed class ChoiceFace : Component
{
    private const float RowHeight = 52;
    private const int MaxRows = 8;

    private ScrollList? _list;

    public required DropDown Choice { get; init; }

    public required Label Chosen { get; init; }

    protected override void OnWake()
    {
        Choice.Shown += () => Chosen.Text = Choice.Text;
        Choice.Opened += Open;
        Chosen.Text = Choice.Text;
    }

    protected override void OnUpdate()
    {
        if (_list is null || !World.Input.WentDown) return;
        var pressed = World.Input.WorldPosition;
        if (!_list.Contains(pressed) && !((UiNode)Node).Contains(pressed)) Choice.IsOpen = false;
    }

    private void Open(bool open)
    {
        _list?.Destroy();
        _list = null;
        if (!open || Node.GetAbove<Canvas>()?.Node is not { } canvas) return;
        var width = ((UiNode)Node).Size.X;
        var rows = Choice.Options.Select((option, i) =>
            Pressable(width, RowHeight, Text(option, Styles.Small, room: width - 40).At(0, 0.5f, 20, 0)).Clicked(() =>
        {
            Choice.Index = i;
            Choice.IsOpen = false;
        })).ToArray();
        _list = new ScrollList(width, RowHeight * Math.Clamp(rows.Length, 1, MaxRows), 0, rows);
        var back = Image("Art/Ui/card", 0, 0, Styles.CardChosen).Stretch(-8, -8, -36, -8);
        _list.Add(back);
        back.PlaceFirst();
        canvas.Add(_list);
        _list.WorldPosition = Node.WorldPosition - new Vector2(0, (_list.Size.Y / 2 + 40) / Screen.PixelsPerUnit);
    }
}
