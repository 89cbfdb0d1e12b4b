namespace Amberlyn.Level.BusyShop;

/// <summary>One kind of booster: how many there are, and what one does.</summary>
internal sealed class Booster(string id, int count, string words, Action effect)
{
    private bool _isChosen;

    private event Action? Changed;

    /// <summary>What it is good for.</summary>
    public string Words => words;

    /// <summary>A tile that uses one at once.</summary>
    public Ui<Button> Tile() => Show(Use);

    /// <summary>A tile that chooses one for <see cref="UseChosen"/>.</summary>
    public Ui<Button> Choice() => Show(() =>
    {
        _isChosen = !_isChosen && count > 0;
        Changed?.Invoke();
    });

    public void UseChosen()
    {
        if (_isChosen) Use();
    }

    private void Use()
    {
        World.Sound.Play(count > 0 ? "booster" : "ui_locked");
        if (count == 0) return;
        (count, _isChosen) = (count - 1, false);
        effect();
        Changed?.Invoke();
    }

    private Ui<Button> Show(Action clicked)
    {
        var slot = Image("Art/Ui/slot#plain", 124, 126);
        var (disc, mark) = (CountDisc($"{count}").At(1, 1, 10, 10), Piece("check-badge", 50).At(1, 1, 10, 10).Hidden());
        Changed += () =>
        {
            disc.Caption().Text = $"{count}";
            (disc.Active, mark.Active) = (!_isChosen, _isChosen);
            slot.Part.Key = _isChosen ? "Art/Ui/slot#chosen" : "Art/Ui/slot#plain";
        };
        return Pressable(124, 126, slot, Image("Art/Boosters/" + id, 82, 76).At(0.5f, 0.5f, 0, -4), disc, mark).Clicked(clicked);
    }
}
