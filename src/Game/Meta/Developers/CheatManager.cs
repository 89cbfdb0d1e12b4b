namespace Amberlyn.Meta.Developers;

/// <summary>Command for developers. Their console shows it under the name of its class.</summary>
public interface ICheat
{
    void Execute();

    /// <summary>Returns false if the command makes no sense at the moment, for example in another scene.</summary>
    bool IsAvailable();
}

/// <summary>Adds a command to the developers' console.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CheatAttribute : Attribute;

public sealed class CheatManager
{
    public IReadOnlyList<ICheat> Cheats { get; private set; } = [];

    /// <summary>Creates one object of each class that is marked with <see cref="CheatAttribute"/>, sorted by name.</summary>
    public static IReadOnlyList<ICheat> GetCheats() =>
    [
        .. from mark in AttributeScanner.Find<CheatAttribute>(typeof(CheatManager).Assembly)
           let type = typeof(CheatManager).Module.ResolveType(mark.Token)
           where !type.IsAbstract
           orderby type.Name
           select (ICheat)Activator.CreateInstance(type)!,
    ];

    public void Init() => Cheats = GetCheats();
}
