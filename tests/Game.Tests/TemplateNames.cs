using Amberlyn.Startup;

namespace Amberlyn.Tests;

internal static class TemplateNames
{
    /// <summary>All that the game can make below a path of its catalogue: its scenes, or its windows.</summary>
    public static IEnumerable<string> In(string folder) => AttributeScanner.Find<TemplateAttribute>(typeof(Boot).Assembly)
        .Select(static template => template.Text).Where(path => path.StartsWith(folder, StringComparison.Ordinal)).Select(path => path[folder.Length..]);
}
