namespace Amberlyn.Meta.MapHud;

/// <summary>Coins and gems in the upper right corner, where every window has them.</summary>
public abstract class FormWalletBar : Form
{
    public UICoinsPanel CoinsPanel { get; } = ResourcePanels.Coins();

    public UIGemsPanel GemsPanel { get; } = ResourcePanels.Gems();

    protected void Show(bool coins, bool gems, bool canBuy)
    {
        (CoinsPanel.Node.Active, GemsPanel.Node.Active) = (coins, gems);
        GemsPanel.ShowBuyButton = canBuy;
    }

    private protected UiNode Corner() => ResourcePanels.Corner(GemsPanel, CoinsPanel);
}

/// <summary>Keeps a <see cref="FormWalletBar"/> right.</summary>
public sealed class WalletBarMediator<T> : FormMediator<T> where T : FormWalletBar
{
    protected override void OnFormOpen() => Hear(new WalletPanels(View.CoinsPanel, View.GemsPanel));
}

/// <summary>Lies right above the window that asks for it. Opened with two flags: without a way to buy gems, without coins.</summary>
public sealed class FormAdditionalRecources : FormWalletBar
{
    public override void Open(params IReadOnlyList<object?> args)
    {
        base.Open(args);
        // Another window may ask for it while it is open.
        Show(coins: args is not [_, true, ..], gems: true, canBuy: args is not [true, ..]);
    }

    [Template(UIManager.Folder + FormNames.AdditionalResources)]
    private static Node Create()
    {
        var form = new FormAdditionalRecources();
        return new UiNode().With(form, new WalletBarMediator<FormAdditionalRecources>()).Stretch().Add(form.Corner());
    }
}

/// <summary>In a level, above all windows. Opened with three flags: gems, coins, a way to buy gems.</summary>
public sealed class FormGameTopMostHUD : FormWalletBar
{
    protected override void OnOpen(IReadOnlyList<object?> args) =>
        Show(coins: args is [_, true, ..], gems: args is [true, ..], canBuy: args is [_, _, true]);

    [Template(UIManager.Folder + FormNames.GameTopMostHUD)]
    private static Node Create()
    {
        var form = new FormGameTopMostHUD();
        return new UiNode().With(form, new WalletBarMediator<FormGameTopMostHUD>()).Stretch().Add(form.Corner());
    }

    [Sample(FormNames.GameTopMostHUD)]
    internal static void ShowSample() => UIManager.CreateForm(FormNames.GameTopMostHUD, FormLayerNames.TopMost)!.Open(true, true, true);
}
