namespace Amberlyn.Level.Ui;

/// <content>Shows a sample of the HUD, as in the middle of a level.</content>
public sealed partial class FormGameHUD
{
    [Sample(FormNames.GameHUD)]
    internal static void Show()
    {
        var game = SampleLevel.Begin();
        (game.GameCoins, game.Stars, game.ComboPoints, game.ComboTimer) = (180, 14, 3, 0.7f);
        SampleLevel.OpenLayers();
        UIManager.CreateForm(FormNames.GameHUD, FormLayerNames.Bottom)!.Open();
    }
}
