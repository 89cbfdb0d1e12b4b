using System.Security.Cryptography;
using System.Text;

namespace Amberlyn.Utilities;

public static class StringUtility
{
    /// <summary>
    /// Fills the placeholder of a translated text. If the placeholder is broken, returns the fallback value or, without one, the unchanged text.
    /// </summary>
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

#pragma warning disable CA5351 // The backend requires this hash. It protects nothing.
    /// <summary>Returns 32 lower-case hexadecimal digits.</summary>
    public static string GetMD5Hash(this string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));
#pragma warning restore CA5351
}
