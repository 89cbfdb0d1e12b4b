using System.Globalization;

namespace Amberlyn.Utilities;

/// <summary>Reads and writes further types of values in the stored settings.</summary>
public static class StoredSettingsExtra
{
    public static bool GetBool(this Settings settings, string key, bool fallback = false) => settings.GetInt(key, fallback ? 1 : 0) == 1;

    public static void SetBool(this Settings settings, string key, bool value) => settings.SetInt(key, value ? 1 : 0);

    public static DateTime GetDateTime(this Settings settings, string key, DateTime fallback = default) =>
        settings.GetText(key) is { Length: > 0 } text ? DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind) : fallback;

    public static void SetDateTime(this Settings settings, string key, DateTime value) => settings.SetText(key, value.ToString("O"));

    public static IEnumerable<T>? GetIEnumerable<T>(this Settings settings, string key, IEnumerable<T>? fallback = null) =>
        settings.GetText(key) is { Length: > 0 } text ? Json.Read<List<T>>(text) : fallback;

    public static void SetIEnumerable<T>(this Settings settings, string key, IEnumerable<T> value) =>
        settings.SetText(key, Json.Write(value.ToList(), indented: false));
}
