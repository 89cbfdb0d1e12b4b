namespace Amberlyn.Meta;

/// <summary>Finds the names of shops, stations and mannequins in the player's language.</summary>
public static class Names
{
    public static string Shop(string city, int index) => Term.Text($"MAP/{city.ToUpperInvariant()}_SHOP_NAME_{index + 1}");

    /// <summary>Returns the name of the station or mannequin in this shop, or else the name that it has in all shops.</summary>
    public static string Station(string city, int segment, string id)
    {
        id = id.ToUpperInvariant();
        return World.Terms.Translate($"SHOP_CONTEXT/{city.ToUpperInvariant()}/SEGMENT_{segment}/{id}") ?? Term.Text($"SHOP_CONTEXT/SHARED/{id}");
    }
}
