namespace Amberlyn.Meta;

/// <summary>What the player reads for shops and their stations. A shop's index counts from 0.</summary>
public static class Names
{
    public static string Shop(string city, int index) => Term.Text($"MAP/{city.ToUpperInvariant()}_SHOP_NAME_{index + 1}");

    /// <summary>A station that only some shops call by another name has a common one.</summary>
    public static string Station(string city, int segment, string id)
    {
        id = id.ToUpperInvariant();
        return World.Terms.Translate($"SHOP_CONTEXT/{city.ToUpperInvariant()}/SEGMENT_{segment}/{id}") ?? Term.Text($"SHOP_CONTEXT/SHARED/{id}");
    }
}
