namespace Amberlyn.Looks;

/// <summary>Makes people to put into a scene; who there is stands in content/Figures/People.json.</summary>
public static class People
{
    public static IReadOnlyList<string> Names => [.. Figure.PeopleOf("Customer")];

    /// <param name="name">"mia", "omar", ...</param>
    /// <param name="outfit">Which of the person's own clothes.</param>
    /// <param name="back">Seen from behind: on the way out.</param>
    /// <param name="served">Parts that the shop handed over ("dress-rosa").</param>
    public static Node Create(string name, int outfit = 0, bool back = false, params IEnumerable<string> served)
    {
        var figure = new Figure("Customer") { Back = back };
        figure.SetSkins([name, $"{name}/{outfit}", .. served.Select(part => "+" + part)]);
        return new Node(name).With(figure);
    }
}
