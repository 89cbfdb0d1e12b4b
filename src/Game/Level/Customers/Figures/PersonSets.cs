namespace Amberlyn.Level.Customers;

/// <summary>Who comes into the shops, in five groups that take turns: four of women, who put on what they get, and one of men.</summary>
internal static class PersonSets
{
    /// <summary>The place of those who buy for others.</summary>
    public const int Men = 4;

    public static IReadOnlyList<PersonAttachmentsSet> All { get; } =
    [
        Of("mia", "amira", "vera"),
        Of("zola", "isla", "hana"),
        Of("nora", "greta", "tess"),
        Of("ella", "ruth", "priya"),
        Of("leo", "omar", "walter", "finn", "kai", "emil"),
    ];

    /// <summary>First the one outfit of each, then the other: people and clothes take turns alike, so everybody wears her own.</summary>
    private static PersonAttachmentsSet Of(params string[] people) => new()
    {
        Hairs = [.. people.Select(static name => new PersonAttachments("Person", name))],
        Dresses = [.. from outfit in new[] { 0, 1 } from name in people select new PersonAttachments("Outfit", $"{name}/{outfit}")],
    };
}
