using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Utilities;

/// <summary>Encrypts and decrypts save files. With a wrong key or damaged data, decrypting throws an exception or returns a wrong text.</summary>
public static class CryptoUtility
{
    public static byte[] Encrypt(string input, string key) => Encrypt(Encoding.UTF8.GetBytes(input), key);

    public static byte[] Encrypt(byte[] input, string key)
    {
        using var cipher = MakeCipher(key);
        return cipher.EncryptEcb(input, PaddingMode.PKCS7);
    }

    public static string Decrypt(byte[] input, string key)
    {
        using var cipher = MakeCipher(key);
        return Encoding.UTF8.GetString(cipher.DecryptEcb(input, PaddingMode.PKCS7));
    }

    /// <summary>Encodes a text for transport. This is no protection: anybody can decode it.</summary>
    public static string EncryptToBase64String(string input) => Convert.ToBase64String(Encoding.UTF8.GetBytes(input));

    public static string DecryptFromBase64String(string input) => Encoding.UTF8.GetString(Convert.FromBase64String(input));

#pragma warning disable CA5350 // Existing save files use this cipher.
    private static TripleDES MakeCipher(string key)
    {
        var cipher = TripleDES.Create();
        cipher.Key = Encoding.UTF8.GetBytes(key);
        return cipher;
    }
#pragma warning restore CA5350
}
