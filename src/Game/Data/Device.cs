using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Data;

/// <summary>What tells this installation of the game from others.</summary>
public static class Device
{
    private static readonly PerGame<string> StoredId = new(ReadOrMakeId);

    /// <summary>Made once; it says nothing about the computer or its user.</summary>
    public static string Id => StoredId.Value;

    /// <summary>The game's version.</summary>
    public static string Version { get; } = Assembly.GetExecutingAssembly().GetName().Version!.ToString(3);

    private static string ReadOrMakeId()
    {
        if (World.Files.Read("device") is { Length: 32 } stored) return Encoding.ASCII.GetString(stored);
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        World.Files.Write("device", Encoding.ASCII.GetBytes(id));
        return id;
    }
}
