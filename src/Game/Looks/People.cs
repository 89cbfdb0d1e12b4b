namespace Amberlyn.Looks;

/// <summary>Makes figures of people. content/Figures/People.json lists who there is.</summary>
public static class People
{
    public static IReadOnlyList<string> Names => [.. Figure.PeopleOf("Customer")];

    /// <param name="name">For example "mia".</param>
    /// <param name="outfit">Index of one of the person's own outfits.</param>
    /// <param name="back">Whether the person is seen from behind, as on the way out.</param>
    /// <param name="served">Products that the person got in the shop, for example "dress-rosa".</param>
    public static Node Create(string name, int outfit = 0, bool back = false, params IEnumerable<string> served)
    {
        var figure = new Figure("Customer") { Back = back };
        figure.SetSkins([name, $"{name}/{outfit}", .. served.Select(part => "+" + part)]);
        return new Node(name).With(figure);
    }
}
