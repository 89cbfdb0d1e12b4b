using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Data;

/// <summary>Identifies this installation of the game.</summary>
public static class Device
{
    private static readonly PerGame<string> StoredId = new(ReadOrMakeId);

    /// <summary>Random id of this installation, 32 hexadecimal digits. It reveals nothing about the computer or the player.</summary>
    public static string Id => StoredId.Value;

    /// <summary>For example "1.0.0".</summary>
    public static string Version { get; } = Assembly.GetExecutingAssembly().GetName().Version!.ToString(3);

    private static string ReadOrMakeId()
    {
        if (World.Files.Read("device") is { Length: 32 } stored) return Encoding.ASCII.GetString(stored);
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        World.Files.Write("device", Encoding.ASCII.GetBytes(id));
        return id;
    }
}
