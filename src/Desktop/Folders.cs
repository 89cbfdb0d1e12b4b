namespace Amberlyn.Desktop;

internal static class Folders
{
    /// <summary>Beside the program in a release, else in the project around it.</summary>
    public static string Content()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content"))) return Path.Combine(folder.FullName, "content");
        throw new DirectoryNotFoundException($"The folder 'content' is missing beside {AppContext.BaseDirectory}");
    }

    /// <summary>Where this system's programs keep their user's data.</summary>
    public static string Data() =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Amberlyn");
}
