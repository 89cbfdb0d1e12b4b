namespace Amberlyn.Desktop;

internal static class Folders
{
    /// <summary>Returns the folder "content": beside the program in a release, in the project during development.</summary>
    public static string Content()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content"))) return Path.Combine(folder.FullName, "content");
        throw new DirectoryNotFoundException($"The folder 'content' is missing beside {AppContext.BaseDirectory}");
    }

    /// <summary>Returns the folder for the player's data, where programs of this system keep such data.</summary>
    public static string Data() =>
        Path.Combine(Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Amberlyn");
}
