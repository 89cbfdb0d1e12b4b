using Amberlyn.Meta;
using Amberlyn.Startup;

namespace Amberlyn.Tests;

internal static class FilledWindows
{
    /// <summary>Windows for developers, which players never see.</summary>
    private static readonly string[] Plain =
    [
        nameof(Gallery), nameof(GalleryItems), FormNames.Cheats, FormNames.SavesConsole, FormNames.RemoteConfig, FormNames.BundlesConsole,
        FormNames.CompleteLevels, FormNames.ForceDailyTask,
    ];

    /// <summary>Opens all windows that players see, one after the other and with sample content.</summary>
    public static IEnumerable<(string Name, Form Form)> OpenAll(TestWorld world)
    {
        Boot.Start("Game");
        world.RunUntil(() => Boot.IsShown);
        foreach (var name in TemplateNames.In(UIManager.Folder).Except(Plain))
        {
            Templates.OpenSample(typeof(Boot).Assembly, name);
            world.Run(0.5);
            var open = Scenes.FindAll<Form>().Where(form => form.IsOpen).ToArray();
            Assert.True(open.Length > 0, $"{name} does not open");
            foreach (var form in open)
            {
                yield return (name, form);
                form.Close(force: true);
            }
        }
    }
}
