namespace Amberlyn.Engine;

/// <summary>Keeps the picture files that figures are made of: people come and go all the time.</summary>
internal static class FigureContent
{
    private static readonly PerGame<Dictionary<string, SvgFile?>> Pictures = new(() => []);

    public static T Read<T>(string file) where T : class => World.Content.Read<T>(file) ?? throw new ContentException(file, 0, "is missing");

    public static SvgFile? Picture(string key)
    {
        if (Pictures.Value.TryGetValue(key, out var known)) return known;
        return Pictures.Value[key] = World.Content.ReadPicture(key);
    }
}
