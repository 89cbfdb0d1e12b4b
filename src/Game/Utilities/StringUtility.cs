using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Utilities;

public static class StringUtility
{
    /// <summary>Puts one value into a text that translators wrote: a broken placeholder gives the fallback, or the text as it stands.</summary>
    public static string SafeFormat(string? format, object? argument, string? fallbackValue = null)
    {
        try
        {
            return string.Format(format!, argument);
        }
        catch (Exception error) when (error is FormatException or ArgumentNullException)
        {
            return string.IsNullOrEmpty(fallbackValue) ? format ?? "" : fallbackValue;
        }
    }

#pragma warning disable CA5351 // A fingerprint, not a secret: the backend asks for this one.
    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string GetMD5Hash(this string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));
#pragma warning restore CA5351
}
