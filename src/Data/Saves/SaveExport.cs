using System.Text;
using Amberlyn.Data.Progress;

namespace Amberlyn.Data.Saves;

/// <summary>
/// Copy of the whole progress in a folder of the player's exports. The files are plain text. If the folder's name begins with
/// "~", they are encrypted like the saves and can only be read on this computer. If a record is missing in the folder, the player
/// keeps the present one.
/// </summary>
public sealed record SaveExport(CommonData? Common, SettingsData? Settings, IReadOnlyDictionary<string, CityData> Cities)
{
    public const string CryptSavesKey = "~";

    private const string Folder = "Amberlyn-Saves", Extension = ".sav", CommonName = "Common.sav", SettingsName = "Settings.sav";

    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    public static IReadOnlyList<string> Names => World.Exports.ListFolders(Folder);

    /// <summary>Writes the present progress to a folder. Returns false if the name is not allowed or the disk refuses.</summary>
    public static bool Write(string name)
    {
        var data = _playerSaves.Data;
        return IsName(name) && data.City.All(city => Write(name, city.Key + Extension, city.Value))
            && Write(name, CommonName, data.Common) && Write(name, SettingsName, data.Settings);
    }

    public static void Delete(string name)
    {
        if (IsName(name)) World.Exports.DeleteFolder($"{Folder}/{name}");
    }

    /// <summary>Reads a copy of the progress. If one of its files cannot be used, throws an exception that gives the reason.</summary>
    public static SaveExport Read(string name)
    {
        if (!IsName(name)) throw new InvalidDataException($"\"{name}\" is no name of a folder");
        var cities = new Dictionary<string, CityData>();
        foreach (var city in Consts.Map.Cities.Ordered)
            if (Read<CityData>(name, city + Extension) is { Segments.Count: > 0 } record) cities[city] = record;
        return new SaveExport(Read<CommonData>(name, CommonName), Read<SettingsData>(name, SettingsName), cities);
    }

    /// <summary>Replaces the present progress by this copy, and moves the player to the newest level of the most advanced city in it.</summary>
    public void Apply()
    {
        if (Common is not null)
        {
            _playerSaves.Data.Common = Common;
            _playerSaves.SaveCommon();
        }
        foreach (var (name, city) in Cities)
        {
            _playerSaves.Data.City[name] = city;
            _mapDataProvider.SetCurrentPasses(name, -1);
            _playerSaves.SaveCity(name, city);
        }
        if (Cities.Count > 0) PlayerSaves.GoTo(Consts.Map.Cities.Ordered.Last(Cities.ContainsKey));
        if (Settings is not null)
        {
            _playerSaves.Data.Settings = Settings;
            _playerSaves.SaveSettings();
        }
        _commonDataProvider.OnDataLoad();
    }

    private static bool IsName(string name) =>
        name.Trim('.', ' ').Length > 0 && name.All(static letter => letter >= ' ' && !"/\\:*?\"<>|".Contains(letter));

    private static bool IsCrypt(string name) => name.StartsWith(CryptSavesKey, StringComparison.Ordinal);

    private static bool Write<T>(string name, string file, T record)
    {
        var text = Json.Write(record);
        var content = IsCrypt(name) ? SaveCipher.Encrypt(text)?.Invoke() : Encoding.UTF8.GetBytes(text);
        return content is not null && World.Exports.Write($"{Folder}/{name}/{file}", content);
    }

    private static T? Read<T>(string name, string file) where T : class
    {
        var path = $"{Folder}/{name}/{file}";
        if (!World.Exports.Exists(path)) return null;
        var content = World.Exports.Read(path) ?? [];
        var text = IsCrypt(name) ? SaveCipher.Decrypt(content) : Encoding.UTF8.GetString(content);
        if (text is null || Migration.GetVersion(text) != Consts.App.SavesVersion)
            throw new InvalidDataException($"{file} is damaged or of another version");
        return RecordText.Parse<T>(text) ?? throw new InvalidDataException($"{file} cannot be read");
    }
}
