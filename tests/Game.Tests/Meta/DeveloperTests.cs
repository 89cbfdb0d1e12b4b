using Amberlyn.Meta.Developers;
using Amberlyn.Tests.Level.Ui;

namespace Amberlyn.Tests.Meta;

public sealed class DeveloperTests : IDisposable
{
    private readonly LevelWindows _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheConsolePausesTheGameAndSetsGems()
    {
        _game.Hear<GemsSpendMessage>();
        var console = _game.Open<FormCheats>(FormNames.Cheats, FormLayerNames.CheatsPanel);
        _game.World.Run(0.5);
        Assert.Equal(1, _game.Instance.SmartPause);
        var (had, set) = (_game.Wallet.Gems, console.Node.GetAll<Label>().Single(label => label.Text == "Set"));
        foreach (var typed in new[] { "", "4", "-" })
        {
            console.Node.GetAll<TextField>().Single().Text = typed;
            _game.World.Tap(set.Node);
        }
        Assert.Equal(4, _game.Wallet.Gems);
        Assert.Equal([new GemsSpendMessage(had - 4, "Cheat", "Cheat")], _game.Told);
        console.Close();
        Assert.Equal(0, _game.Instance.SmartPause);
    }
}
