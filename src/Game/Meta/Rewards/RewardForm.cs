namespace Amberlyn.Meta.Rewards;

/// <summary>Base of the windows that show rewards: a title, and a card for each reward in front of a bright glow.</summary>
public abstract class RewardForm : Form
{
    private const float GlowTurn = 12;

    private readonly UiNode _glow = Piece("burst", 1000).At(0.5f, 0.5f, 0, -30);
    private readonly Ui<Stack> _ribbon = Ribbon("", atLeast: 640).At(0.5f, 0.5f, 0, -300);
    private readonly Ui<Stack> _cells = Row(28).At(0.5f, 0.5f, 0, 30);

    protected Label Title => _ribbon.Caption();

    /// <summary>Replaces the reward cards. The new ones stay hidden until the window has opened.</summary>
    public void SetCells(params IReadOnlyList<UiNode?> cells)
    {
        _cells.DestroyChildren();
        _cells.Add([.. cells]);
        _cells.PopAway();
    }

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        Tweens.Kill(this);
        _glow.Rotation = 0;
        _glow.TurnTo(360, GlowTurn, beyond: true).Loops(-1).Real().Key(this);
    }

    protected override void OnOpened() => _cells.PopIn();

    protected override void OnClosed() => Tweens.Kill(this);

    /// <param name="more">Further parts of the window. Place them relative to the middle of the screen, where the cards are; the title is above
    /// them.</param>
    private protected UiNode Arrange(string title, params ReadOnlySpan<Node?> more)
    {
        Write(Title, title);
        return new UiNode("rewards").Add(_glow, _ribbon, _cells).Add(more).Stretch();
    }
}
