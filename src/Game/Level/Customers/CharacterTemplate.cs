namespace Amberlyn.Level.Customers;

/// <summary>Customers of all shops are made alike: their looks are chosen when they come.</summary>
internal static class CharacterTemplate
{
    public static void Register() => World.Content.AddPattern(Consts.Resources.Game.CharacterFormat, static _ => Create());

    private static Node Create()
    {
        var character = new Character();
        return new Node()
            // The stream tells her number when she comes.
            .With(new Identity("Character", "Customer") { ManualRegister = true }, character, new CharacterNavigation())
            .Add(new Node("Figure").With(character.Container, character.Person, character.PersonAnimator));
    }
}
