namespace Amberlyn.UiKit;

/// <summary>A column of rows that scrolls, with its bar at the right.</summary>
public sealed class ScrollList : UiNode
{
    public ScrollList(float width, float height, float gap, params ReadOnlySpan<Node?> rows) : base("list")
    {
        Size = new Vector2(width, height);
        Content = Column(gap, rows);
        Content.Anchor = Content.Pivot = new Vector2(0.5f, 1);
        View = new ScrollView(Content);
        var viewport = new UiNode("viewport").With(new HitArea(), new Clip(), View).Add(Content).Stretch();
        var mark = Image("Art/Ui/card", 10, 0, Styles.CardLip);
        var bar = Image("Art/Ui/card", 10, height, "#EBD0C6").Add(mark).At(1, 0.5f, 16, 0);
        this.Add(viewport, bar).With(new ScrollMark { View = View, Bar = bar, Mark = mark });
    }

    public ScrollView View { get; }

    /// <summary>Where rows are added.</summary>
    public Ui<Stack> Content { get; }
}

public static partial class Kit
{
    /// <summary>For developers' windows: one of several options.</summary>
    public static Ui<DropDown> Choice(float width, params IReadOnlyList<string> options)
    {
        var text = Text("", Styles.Small, room: width - 80).At(0, 0.5f, 20, 0);
        var choice = new DropDown { Options = options };
        return Make(choice, width, 56)
            .With(new Picture(Art + "card") { Tint = Styles.Card }, new HitArea(), new ChoiceFace { Choice = choice, Chosen = text })
            .Add(text, Symbol("right", 26, Styles.Wine).At(1, 0.5f, -20, 0));
    }
}

/// <summary>Shows which part of a list is seen.</summary>
internal sealed class ScrollMark : Component
{
    public required ScrollView View { get; init; }

    public required UiNode Bar { get; init; }

    public required UiNode Mark { get; init; }

    protected override void OnLateUpdate()
    {
        var seen = ((UiNode)View.Node).Size.Y / Math.Max(1, View.Content.Size.Y);
        Bar.Active = seen < 1;
        if (!Bar.Active) return;
        // At an end that gives way the mark gets shorter.
        var bottom = View.VerticalShare * (1 - seen);
        Mark.AnchorMin = new Vector2(0.5f, Math.Clamp(bottom, 0, 0.95f));
        Mark.AnchorMax = new Vector2(0.5f, Math.Clamp(bottom + seen, 0.05f, 1));
    }
}

/// <summary>Shows what is chosen, and the list of options over everything else while it is open.</summary>
internal sealed class ChoiceFace : Component
{
    private const float RowHeight = 52;
    private const int MostRows = 8;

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
        _list = new ScrollList(width, RowHeight * Math.Clamp(rows.Length, 1, MostRows), 0, rows);
        var back = Image("Art/Ui/card", 0, 0, Styles.CardChosen).Stretch(-8, -8, -36, -8);
        _list.Add(back);
        back.PlaceFirst();
        canvas.Add(_list);
        _list.WorldPosition = Node.WorldPosition - new Vector2(0, (_list.Size.Y / 2 + 40) / Screen.PixelsPerUnit);
    }
}
