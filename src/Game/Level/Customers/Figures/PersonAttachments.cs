namespace Amberlyn.Level.Customers;

/// <summary>Group of skins in a person's look, such as "Outfit", with the changes that it makes to other groups.</summary>
public sealed record PersonAttachments(string Group, params IReadOnlyList<string> Attachments)
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    /// <summary>Skins of other groups that are exchanged for different ones when this group is put on.</summary>
    public IReadOnlyList<ReplaceParams> Replaces { get; init; } = [];

    /// <summary>Other groups that the person takes off when this one is put on.</summary>
    public IReadOnlyList<string> Clears { get; init; } = [];

    /// <summary>Returns a garment of the current shop; null if there is no such garment. Men carry it in a bag instead of wearing it.</summary>
    public static PersonAttachments? Get(string name)
    {
        var skin = $"{_gameInstance.CurrentCity}/{_gameInstance.CurrentSegment}/{name}";
        if (Figure.PartsOf(PersonFigure.Kind).ContainsKey(skin)) return new PersonAttachments(name, "+" + skin);
        Log.Error($"Nobody can wear '{skin}'");
        return null;
    }
}

public sealed record ReplaceParams(string Group, string From, string To);

/// <summary>Looks of a group of people. A customer gets one entry of each list that is not empty.</summary>
public sealed record PersonAttachmentsSet
{
    /// <summary>Skins that all people of the group wear; null: none.</summary>
    public PersonAttachments? Skin { get; init; }

    public IReadOnlyList<PersonAttachments> Dresses { get; init; } = [];

    /// <summary>The people themselves, each with face and hair.</summary>
    public IReadOnlyList<PersonAttachments> Hairs { get; init; } = [];

    public IReadOnlyList<PersonAttachments> Shoes { get; init; } = [];
}
