using System.Globalization;
using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Text in the node's rectangle, or around the place of a node without one. Knows the tags b, i, color=#RRGGBB, link=id and br.</summary>
public class Label(string text = "", TextStyle? style = null) : Graphic, IContentSize
{
    private static readonly NumberFormatInfo Blanks = new() { NumberGroupSeparator = " " };

    private Paragraph _paragraph = new();
    private LabelPieces _pieces = new();
    private string? _text = text;
    private long _number;
    private string? _term, _language;
    private TextStyle _style = style ?? new TextStyle();
    private TextAlign _align = TextAlign.Centre;
    private bool _wrap, _fit;
    private bool _read, _arranged, _fits;
    private Vector2 _room;
    private (float Width, Vector2 Size) _measured = (float.NaN, default);

    /// <summary>Setting it ends the binding to a term.</summary>
    public string Text
    {
        get
        {
            Follow();
            return _text ??= Grouped(_number);
        }
        set
        {
            _term = null;
            Show(value);
        }
    }

    /// <summary>Shows the translation of this term and follows a change of language; a missing one shows the term itself.</summary>
    public string? Term
    {
        get => _term;
        set
        {
            (_term, _language) = (value, null);
            Follow();
        }
    }

    public TextStyle Style { get => _style; set => Change(ref _style, value, text: true); }

    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    /// <summary>Breaks the text into lines of about equal length that fit the rectangle's width.</summary>
    public bool Wrap { get => _wrap; set => Change(ref _wrap, value); }

    /// <summary>The node takes the size of its text; with <see cref="Wrap"/> only its height.</summary>
    public bool Fit { get => _fit; set => Change(ref _fit, value); }

    /// <summary>Where a node that fits its text stops growing; a longer text shrinks.</summary>
    public float MaxWidth { get; init; } = float.PositiveInfinity;

    public Vector2? ContentSize
    {
        get
        {
            if (!_fit) return null;
            if (_wrap && Node is UiNode ui) return new Vector2(ui.Size.X, Measure(ui.Size.X).Y);
            var size = Measure();
            return size.X <= MaxWidth ? size : size with { X = Shrink() };
        }
    }

    /// <summary>How many characters are shown, tags not counted; none = all.</summary>
    public int? Visible { get; set; }

    /// <summary>How many characters there are to show, tags not counted.</summary>
    public int Length
    {
        get
        {
            Read();
            return _paragraph.Letters.Count;
        }
    }

    /// <summary>False when the text is larger than its rectangle although it was shrunk.</summary>
    public bool Fits
    {
        get
        {
            Arrange();
            return _fits;
        }
    }

    public override Box Bounds
    {
        get
        {
            if (Node is UiNode ui) return ui.Box;
            Arrange();
            var size = _paragraph.Extent * Unit;
            return new Box(-size / 2, size);
        }
    }

    /// <summary>A whole number as "12 480", for values that change every frame: it leaves nothing to clean up.</summary>
    public void SetNumber(long value)
    {
        if (_text is null && _number == value) return;
        (_term, _text, _number) = (null, null, value);
        Changed(text: true);
    }

    /// <summary>The same, for numbers within words.</summary>
    public static string Grouped(long value) => value.ToString("N0", Blanks);

    /// <summary>"340/1 200"</summary>
    public static string Grouped(long reached, long whole) => $"{Grouped(reached)}/{Grouped(whole)}";

    /// <summary>The room that the text takes at full size, in lines no longer than the width.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Read();
        if (_measured.Width == width) return _measured.Size;
        _arranged = false;
        _measured = (width, _paragraph.Measure(_style, width));
        return _measured.Size;
    }

    /// <summary>The link under a point of the world.</summary>
    public string? LinkAt(Vector2 world)
    {
        Arrange();
        var point = Node.ToLocal(world) / Unit;
        foreach (var letter in _paragraph.Letters)
        {
            if (letter.Link is null) continue;
            var size = _paragraph.Size;
            if (new Box(letter.X, letter.Y - 0.24f * size, letter.Advance * size, Paragraph.LineHeight * size).Contains(point)) return letter.Link;
        }
        return null;
    }

    protected internal override Component Copy()
    {
        var copy = (Label)Twin();
        (copy._paragraph, copy._pieces) = (new Paragraph(), new LabelPieces());
        copy._read = copy._arranged = false;
        return copy;
    }

    protected internal override void Draw(Brush brush)
    {
        Arrange();
        var matrix = brush.Matrix;
        brush.Matrix = Matrix3x2.CreateScale(Unit) * matrix;
        _pieces.Draw(brush, _paragraph, _style, Tint, Visible ?? int.MaxValue);
        brush.Matrix = matrix;
    }

    // Design pixels in the node's own coordinates.
    private float Unit => Node is UiNode ? 1 : 1 / Screen.PixelsPerUnit;

    internal void Follow()
    {
        if (_term is null || _language == World.Terms.Language) return;
        _language = World.Terms.Language;
        Show(World.Terms.Translate(_term) ?? _term);
    }

    private void Show(string text)
    {
        if (_text == text) return;
        _text = text;
        Changed(text: true);
    }

    private void Change<T>(ref T field, T value, bool text = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed(text);
    }

    private void Changed(bool text)
    {
        _read &= !text;
        _arranged = false;
        _measured.Width = float.NaN;
        if (Node is UiNode ui) Layout.Touch(ui);
    }

    private void Read()
    {
        Follow();
        if (_read) return;
        _read = true;
        Span<char> digits = stackalloc char[32];
        if (_text is null && _number.TryFormat(digits, out var count, "N0", Blanks)) Markup.Read(digits[..count], _style.Font, _paragraph.Letters);
        else Markup.Read(_text, _style.Font, _paragraph.Letters);
    }

    /// <summary>Answers how wide a text that is too long will be, so that no gap stays beside it.</summary>
    private float Shrink()
    {
        _arranged = false;
        _paragraph.Fit(_style, new Vector2(MaxWidth, float.PositiveInfinity), wrap: false);
        return Math.Min(_paragraph.Extent.X, MaxWidth);
    }

    private void Arrange()
    {
        Read();
        var box = Node is UiNode ui ? ui.Box : default;
        if (_arranged && _room == box.Size) return;
        (_arranged, _room) = (true, box.Size);
        // A rectangle without a size is a point that the text stands around.
        var room = new Vector2(box.Size.X > 0 ? box.Size.X : float.PositiveInfinity, box.Size.Y > 0 ? box.Size.Y : float.PositiveInfinity);
        _fits = _paragraph.Fit(_style, room, _wrap && box.Size.X > 0);
        _paragraph.Arrange(_style, box, _align);
        _pieces.Clear();
    }
}
