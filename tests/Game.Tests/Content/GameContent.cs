using System.Text.Json;
using Amberlyn.Data.Balance;
using Amberlyn.Level.Shop;
using Amberlyn.Services;

namespace Amberlyn.Tests.Content;

/// <summary>Reads the data of a "content" folder like the game, and finds the lines of problems.</summary>
internal sealed class GameContent
{
    public const string Tables = "Assets/Bundles/Data/";
    public const string Assets = Tables + "DataAssets/";

    private readonly Dictionary<string, string> _texts = [];

    public GameContent(string folder)
    {
        Folder = folder;
        var catalogue = new Catalogue(folder);
        var reader = new DataReader(catalogue, Assets.TrimEnd('/'), "");
        Set = new DataSet(reader);
        Shops =
        [
            .. from city in Set.Common.Shops
               from shop in city.Value.Index()
               select new Shop(city.Key, shop.Index, $"{Assets}Segments/{shop.Item}.asset", reader.Segment(shop.Item)),
        ];
        Tutorials = Set.Common.Shops.Keys
            .ToDictionary(city => city, city => DataReader.ReadTable<TutorialData>(catalogue, $"Tutorials/{city}"));
        Stations = catalogue.Require<Dictionary<string, Dictionary<string, StationData>>>(StationData.Table);
        Store = catalogue.Require<StoreSettings>(StoreSettings.File);
        Terms = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(Path.Combine(folder, "Texts/English.json")))!;
    }

    public string Folder { get; }

    public DataSet Set { get; }

    public IReadOnlyList<Shop> Shops { get; }

    /// <summary>Behaviour of the entities, by shop.</summary>
    public IReadOnlyDictionary<string, Dictionary<string, StationData>> Stations { get; }

    /// <summary>Lessons, by city.</summary>
    public IReadOnlyDictionary<string, TutorialData> Tutorials { get; }

    public StoreSettings Store { get; }

    public IReadOnlyDictionary<string, string> Terms { get; }

    /// <summary>
    /// Returns a message of the form "file:line: problem". Finds the line by searching the file for the texts in <paramref name="way"/>, each
    /// after the one before.
    /// </summary>
    public string Problem(string file, string problem, params ReadOnlySpan<Step> way)
    {
        if (!_texts.TryGetValue(file, out var text)) _texts[file] = text = File.ReadAllText(Path.Combine(Folder, file));
        var place = 0;
        foreach (var (name, skip) in way)
            for (var i = 0; i <= skip; i++)
                if (text.IndexOf($"\"{name}\"", place, StringComparison.Ordinal) is >= 0 and var found) place = found + 1;
        return $"content/{file}:{text.AsSpan(0, place).Count('\n') + 1}: {problem}";
    }

    internal sealed record Shop(string City, int Index, string File, SegmentData Data)
    {
        /// <summary>Returns the texts to search for in the shop's file, one after the other, to find a tier of a level.</summary>
        public static Step[] Way(int level, int tier) => ["Levels", new("Tiers", level), new("Parameters", tier)];
    }

    /// <summary>Text to search for, and the number of earlier matches to skip.</summary>
    internal readonly record struct Step(string Text, int Skip = 0)
    {
        public static implicit operator Step(string text) => new(text);
    }
}
