namespace Amberlyn.Level.Customers;

/// <summary>Customers of all shops are made alike: their looks are chosen when they come.</summary>
internal static class CharacterTemplate
{
    public static void Register() => World.Content.AddPattern(Consts.Resources.Game.CharacterFormat, static _ => Create());

    private static Node Create()
    {
        var character = new Character();
        return new Node
        {
            // The stream tells her number when she comes.
            Components = { new Identity { Group = "Character", Id = "Customer", ManualRegister = true }, character, new CharacterNavigation() },
            Children = { new Node("Figure") { Components = { character.Container, character.Person, character.PersonAnimator } } },
        };
    }
}
