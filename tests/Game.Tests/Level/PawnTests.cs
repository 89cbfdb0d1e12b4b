using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Customers.Pawns;

namespace Amberlyn.Tests.Level;

/// <summary>Tests the ways to dress and animate customers that the game does not use yet.</summary>
public sealed class PawnTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly Scene _scene = Scenes.Create("Game");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ClothesSuitThePersonAndDressesReplaceTrousers()
    {
        var level = TestGame.Replace(new GameSystem());
        var view = new PawnView2();
        _scene.Add(new Node { Components = { view } });
        level.PawnSkinList = [.. _game.Data.PawnData.Defaults["Skin"].Where(person => person.Id == "mia")];
        view.Init();
        Assert.Equal(["mia", "hair-long"], view.ActiveFigure!.Skins.Take(2));
        var trousers = view.ActiveFigure.Skins[2];
        Assert.Contains(_game.Data.PawnData.Defaults["Pants"], piece => piece.Skin == "mia" && piece.Id == trousers);
        view.EquipView("Dress_1");
        Assert.Contains("+City_1/0/Dress_1", view.ActiveFigure.Skins);
        Assert.DoesNotContain(trousers, view.ActiveFigure.Skins);
    }

    [Theory]
    [InlineData(0.52f, 0.495f, "Idle")]
    [InlineData(0.52f, 0.44f, "Sad")]
    [InlineData(0.49f, 0.505f, "Sad")]
    public void SmallChangesOfPatienceDoNotChangeTheMood(float first, float then, string expected)
    {
        var character = new Character { Progress = first };
        var mood = new CharacterGameAnimation(new Figure("Customer"), new Node(), new Node());
        _scene.Add(new Node { Components = { mood } });
        mood.Init(character);
        MessageRouter.Publish(new CharacterStateChangedMessage(character, CharacterState.DelayOrder));
        character.Progress = then;
        _game.World.Run(0.5);
        Assert.StartsWith(expected, mood.FSM!.CurrentState.Name);
    }
}
