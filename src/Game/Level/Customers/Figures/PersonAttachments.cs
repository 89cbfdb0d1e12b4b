namespace Amberlyn.Level.Customers;

/// <summary>What fills one group of a person's look: skins, and what they change about other groups.</summary>
public sealed record PersonAttachments(string Group, params IReadOnlyList<string> Attachments)
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    /// <summary>Skins of other groups that give way to another one.</summary>
    public IReadOnlyList<ReplaceParams> Replaces { get; init; } = [];

    /// <summary>Groups that are taken off.</summary>
    public IReadOnlyList<string> Clears { get; init; } = [];

    /// <summary>A garment of the present shop. Who buys for others carries it home instead of wearing it.</summary>
    public static PersonAttachments? Get(string name)
    {
        var skin = $"{_gameInstance.CurrentCity}/{_gameInstance.CurrentSegment}/{name}";
        if (Figure.PartsOf(PersonFigure.Kind).ContainsKey(skin)) return new PersonAttachments(name, "+" + skin);
        Log.Error($"Nobody can wear '{skin}'");
        return null;
    }
}

public sealed record ReplaceParams(string Group, string From, string To);

/// <summary>People who share one turn in the stream of customers: one of each kind is chosen for a look.</summary>
public sealed record PersonAttachmentsSet
{
    /// <summary>What all of them have.</summary>
    public PersonAttachments? Skin { get; init; }

    public IReadOnlyList<PersonAttachments> Dresses { get; init; } = [];

    public IReadOnlyList<PersonAttachments> Hairs { get; init; } = [];

    public IReadOnlyList<PersonAttachments> Shoes { get; init; } = [];
}
