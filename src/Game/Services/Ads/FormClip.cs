namespace Amberlyn.Services;

/// <summary>
/// Plays a clip of ten seconds: the heroine poses in five dresses, each before another backdrop. The player can close it at any time.
/// </summary>
public sealed class FormClip : OutsideForm
{
    private const int Length = 10;

    private static readonly (string Pose, string Backdrop)[] Shots =
        [("Affair_1", "opening"), ("Affair_3", "lake"), ("Joy_1", "market"), ("Affair_2", "regatta"), ("Joy_2", "gala")];

    private readonly Ui<Picture> _studio = Image("Art/Rooms/studio", 2580, 1440).Stretch();
    private readonly Figure _model = new("Avatar") { Real = true };
    private readonly Ui<Picture> _flash = Image("Art/Ui/glow", 0, 0).Stretch(-400, -400, -400, -400);
    private readonly CounterPill _left = Counter("Time", 190, height: 70);
    private readonly Ui<Button> _continue = GreenButton("CONTINUE", 420, 120, "play");
    private string[] _dresses = [];
    private double _time;
    private int _shown;

    /// <summary>Raised when the clip has been watched to its end.</summary>
    public event Action? Watched;

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        base.OnOpen(args);
        _dresses = [.. _model.Skins.Where(skin => skin.StartsWith("Dress/dress", StringComparison.Ordinal) && char.IsDigit(skin[^1]))
            .ToList().GetRandoms(Shots.Length)!];
        _time = 0;
        _shown = -1;
        _left.Active = true;
        _continue.Active = false;
        Show();
    }

    protected override void OnUpdate()
    {
        if (!IsOpen || _time >= Length) return;
        _time += World.Clock.RealDelta;
        Show();
        if (_time < Length) return;
        _left.Active = false;
        _continue.Active = true;
        Watched?.Invoke();
    }

    [Template(UIManager.Folder + nameof(FormClip))]
    internal static Node Create()
    {
        var form = new FormClip();
        var stage = Group(2580, 1440, form._studio, Group(534, 820).With(form._model).At(0.5f, 0.5f, 0, -25), form._flash);
        var wall = new UiNode("wall").With(new Picture { Tint = "#D3C8E0" }).Stretch();
        var film = new UiNode("film").Add(wall, stage.At(0.5f, 0.5f), form._left.Place(80, 40, 190, 70, Pin.TopLeft),
            CloseButton().Clicked(form.Close).Place(1790, 30, 88, 94, Pin.TopRight),
            form._continue.Clicked(form.Close).Place(750, 935, 420, 120, Pin.Bottom));
        return Cover(film.Stretch(), form);
    }

    [Sample(nameof(FormClip))]
    internal static void Play() => Create<FormClip>()?.Open();

    private void Show()
    {
        _left.Count.Part.SetNumber((int)Math.Ceiling(Length - _time));
        var number = Math.Min((int)(_time * Shots.Length / Length), Shots.Length - 1);
        if (number == _shown) return;
        _shown = number;
        _model.SetSkins("Body/body_01", "Hair/hair_body_01", _dresses[number],
            _dresses[number].Replace("Dress/dress", "Shoes/shoes", StringComparison.Ordinal));
        _model.Play(Shots[number].Pose, loop: true);
        _studio.Part.Key = "Photosession/Backgrounds/" + Shots[number].Backdrop;
        _flash.Part.Tint = Colour.White;
        _flash.Part.FadeTo(0, 0.5f).Real();
        World.Sound.Play("shutter");
    }
}
