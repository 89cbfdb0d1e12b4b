namespace Amberlyn.Meta.Settings;

public sealed class FormRateUs : BackForm
{
    private const float StarSize = 124;

    private readonly UiNode[] _stars = [.. Enumerable.Range(0, 5).Select(_ => Star(StarSize).At(0.5f, 0.5f))];

    public event Action<int>? OnStarClick;

    public Ui<Button> RateButton { get; } = GreenButton(ScriptTerms.RATE_GAME, 380, 108);

    /// <summary>Fills all stars up to this index, which counts from 0.</summary>
    public void ShowStars(int index)
    {
        for (var i = 0; i < _stars.Length; i++) _stars[i].Active = i <= index;
    }

    [Template(UIManager.Folder + FormNames.RateUs)]
    internal static Node Create()
    {
        var form = new FormRateUs { ShowFader = true, HidesFormBelow = true };
        var slots = form._stars.Select((star, i) =>
            Pressable(StarSize, StarSize, Star(StarSize, on: false).At(0.5f, 0.5f), star).Clicked(() => form.OnStarClick?.Invoke(i)));
        return new Window(900, 560, ScriptTerms.CAPTIONS.RATE_TITLE, Text(ScriptTerms.CAPTIONS.RATE_TEXT, room: 780),
            Row(12, [.. slots]), form.RateButton)
            .AsForm(form, new FormRateUsMediator());
    }
}
