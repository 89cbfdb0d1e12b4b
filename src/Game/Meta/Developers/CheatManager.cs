namespace Amberlyn.Meta.Developers;

/// <summary>A command for developers, offered on their panel under its class name.</summary>
public interface ICheat
{
    void Execute();

    /// <summary>Whether it makes sense where the player is now.</summary>
    bool IsAvailable();
}

/// <summary>Puts a command on the panel.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CheatAttribute : Attribute;

public sealed class CheatManager
{
    public IReadOnlyList<ICheat> Cheats { get; private set; } = [];

    /// <summary>A new object of every marked class, by name.</summary>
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
