using System.Numerics;
using Amberlyn.Engine;
using Amberlyn.Startup;

namespace Amberlyn.Desktop;

/// <summary>Stands in until the game can boot: the shop with some people, for looking and measuring.</summary>
internal static class Trial
{
    public static void Start()
    {
        try
        {
            Boot.Start();
            return;
        }
        catch (NotImplementedException)
        {
        }
        var scene = Scenes.Create("Trial");
        scene.Children.Add(new Node("Room") { Components = { new Picture("Art/Level/room-atelier") } });
        var dressed = new Figure("Customer").Skins.ToArray();
        for (var i = 0; i < 8; i++)
        {
            var figure = new Figure("Customer") { Order = 10 + i };
            scene.Children.Add(new Node { Position = new Vector2(i * 2.1f - 7.5f, -3 - i % 2), Components = { figure } });
            var person = dressed[^(1 + i * 3 % dressed.Length)];
            figure.SetSkins(person, person + "/0");
            figure.Play(figure.Clips.ElementAt(i % figure.Clips.Count()), loop: true);
        }
        scene.Children.Add(new UiNode("Canvas") { Components = { new Canvas() }, Children = { new UiNode { Size = new(900, 300), AnchoredPosition = new(0, 400), Components = { new Label("Amberlyn", new TextStyle { Size = 120 }) } } } });
    }
}
