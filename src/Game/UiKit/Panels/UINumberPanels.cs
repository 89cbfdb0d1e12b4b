namespace Amberlyn.UiKit;

/// <summary>A panel that counts one thing.</summary>
public abstract class UINumberPanel : UIResourcePanel
{
    private int _number;

    protected int Number
    {
        get => _number;
        set
        {
            _number = value;
            CountText.SetNumber(value);
        }
    }
}

public sealed class UIGemsPanel : UINumberPanel
{
    public int Gems { get => Number; set => Number = value; }
}

public sealed class UIFabricsPanel : UINumberPanel
{
    public int Fabrics { get => Number; set => Number = value; }
}

public sealed class UICoinsPanel : UINumberPanel
{
    private readonly PanelHint _hint = new("COINS_PANEL_HINT", new Vector2(0, -30));

    public int Coins { get => Number; set => Number = value; }

    public void HintButtonClickedExecute() => _hint.Show(Node);
}

public sealed class UIPassesPanel : UINumberPanel
{
    private readonly PanelHint _hint = new("PASSES_PANEL_HINT", new Vector2(0, -50));

    public int Passes { get => Number; set => Number = value; }

    /// <summary>Shines when a pass has come in.</summary>
    public required Node PassRecieveFx { get; init; }

    public void HintButtonClickedExecute() => _hint.Show(Icon?.Node ?? Node);

    public void ShopPassRecieveFx() => PassRecieveFx.Active = true;

    protected override void OnWake()
    {
        base.OnWake();
        PassRecieveFx.Active = false;
    }
}
