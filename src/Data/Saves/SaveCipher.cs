using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Data.Saves;

/// <summary>Encrypts the text of a record for its file, and decrypts it again.</summary>
public static class SaveCipher
{
    private const string KeyFile = "SaveKey";
    private const int KeyLength = 24;

    private static readonly PerGame<Keys> Ring = new(() => new Keys());

    /// <summary>
    /// Returns a function that encrypts the text and can run on any thread. Returns null if no key is stored, because nothing could decrypt the text
    /// after the next start of the game.
    /// </summary>
    public static Func<byte[]>? Encrypt(string text) =>
        Ring.Value.ForWriting() is { } key ? () => CryptoUtility.Encrypt(text + Seal(text), key) : null;

    /// <summary>Returns null if the file is damaged or encrypted with an unknown key.</summary>
    public static string? Decrypt(byte[] file)
    {
        foreach (var key in Ring.Value.All)
            if (TryDecrypt(file, key) is { } text) return text;
        return null;
    }

    private static string? TryDecrypt(byte[] file, string key)
    {
        try
        {
            var text = CryptoUtility.Decrypt(file, key);
            var record = text.TrimEnd(' ', '\t');
            if (!record.StartsWith('{')) return null;
            // Accept texts without a checksum: other programs may have written them.
            return text.Length == record.Length || text == record + Seal(record) ? record : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    // The cipher works on blocks of 8 bytes: a damaged file can still be valid JSON in which, for example, the coins are
    // missing. Therefore the text ends with its checksum. Each bit is a space or a tab, which JSON ignores.
    private static string Seal(string text)
    {
        var sum = BinaryPrimitives.ReadUInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
        return string.Create(32, sum, static (blanks, sum) =>
        {
            for (var i = 0; i < blanks.Length; i++) blanks[i] = (sum >> i & 1) == 0 ? ' ' : '\t';
        });
    }

    /// <summary>Holds the key from the private settings and the one that the game has made for this player. The first one has priority.</summary>
    private sealed class Keys
    {
        private readonly string _given = Check(PrivateSettings.Now.SaveFileKey);
        private string _own = ReadOwn();

        public IEnumerable<string> All => new[] { _given, _own }.Where(key => key != "");

        public string? ForWriting()
        {
            if (_given != "") return _given;
            // Never replace an existing file, even if it cannot be read now: without the old key, all saves would be lost.
            if (World.Files.Exists(KeyFile)) return _own != "" ? _own : null;
            // There is no key file: this is the first start, or the file was deleted while the game runs.
            var key = _own != "" ? _own : RandomNumberGenerator.GetHexString(KeyLength, lowercase: true);
            // The file contains the key twice, which reveals damage. It is written twice, so that it has a backup.
            var bytes = Encoding.ASCII.GetBytes(key + key);
            if (!World.Files.Write(KeyFile, bytes)) return null;
            World.Files.Write(KeyFile, bytes);
            return _own = key;
        }

        private static string ReadOwn()
        {
            while (World.Files.Exists(KeyFile))
            {
                if (World.Files.Read(KeyFile, mustOpen: true) is { Length: 2 * KeyLength } keys && Encoding.ASCII.GetString(keys) is var text
                    && text[..KeyLength] == text[KeyLength..] && IsUsable(text[..KeyLength])) return text[..KeyLength];
                Log.Error("The key of the saves cannot be read");
                if (World.Files.SetAside(KeyFile) is null) break;
            }
            return "";
        }

        private static string Check(string key)
        {
            if (IsUsable(key)) return key;
            if (key != "") Log.Error("SaveFileKey cannot be used: it needs 24 characters, and no two neighbouring thirds may be equal");
            return "";
        }

#pragma warning disable CA5350 // See CryptoUtility.
        private static bool IsUsable(string key) =>
            Encoding.UTF8.GetBytes(key) is { Length: KeyLength } bytes && !TripleDES.IsWeakKey(bytes);
#pragma warning restore CA5350
    }
}
