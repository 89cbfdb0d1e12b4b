using Amberlyn.Engine;
using Amberlyn.Startup;

namespace Amberlyn.Desktop;

/// <summary>Stands in until the game can boot: a bare scene for looking at single pictures, figures and labels.</summary>
internal static class Trial
{
    public static void Start()
    {
        try
        {
            Boot.Start();
        }
        catch (NotImplementedException)
        {
            var canvas = new UiNode("Canvas") { Components = { new Canvas() }, Children = { new UiNode { Components = { new Label("Amberlyn", new TextStyle { Size = 120 }) }, Size = new(900, 300) } } };
            Scenes.Create("Trial").Children.Add(canvas);
        }
    }
}
