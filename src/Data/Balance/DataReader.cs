using System.Diagnostics;
using System.Text;

namespace Amberlyn.Data.Balance;

/// <summary>Reads the data files of one balance and notes how long each took.</summary>
internal sealed class DataReader(Catalogue content, string folder, string title)
{
    private const string Tables = "Assets/Bundles/Data";

    private readonly StringBuilder _report = new(title);
    private readonly Stopwatch _total = Stopwatch.StartNew();

    public static GameData ReadGameData(Catalogue content)
    {
        const string file = $"{Tables}/DataAssets/GameData.asset";
        var data = content.Require<GameData>(file);
        return data.Balances.Count > 0 && data.Balances.All(balance => balance.Path != "")
            ? data
            : throw new ContentException($"content/{file}", 0, "It must name a balance, and each needs a path");
    }

    /// <summary>Reads a table. All balances share the same tables.</summary>
    public static T ReadTable<T>(Catalogue content, string name) where T : class => content.Require<T>($"{Tables}/{name}.json");

    public T Table<T>(string name) where T : class => Timed(name, () => ReadTable<T>(content, name));

    public T Asset<T>(string name, string? title = null) where T : class =>
        Timed(title ?? name, () => content.Require<T>($"{folder}/{name}.asset"));

    public SegmentData Segment(string name) => Timed(name, () => content.Require<SegmentData>($"{folder}/Segments/{name}.asset"));

    public string FinishReport() => $"{_report}\nAll data loaded in: {Format(_total.Elapsed)}";

    private static string Format(TimeSpan time) => $"{time.Minutes:00}:{time.Seconds:00}.{time.Milliseconds:0000}";

    private T Timed<T>(string name, Func<T> read)
    {
        var watch = Stopwatch.StartNew();
        var result = read();
        _report.Append($"\n[{name}] loaded in: {Format(watch.Elapsed)}");
        return result;
    }
}
