namespace Amberlyn.Engine;

/// <summary>One layer of a picture's key: "Art/Ui/button#green:off" is a file, a part of it, and its colours.</summary>
public readonly record struct PictureKey(string File, string? Part = null, string? Colours = null)
{
    public static PictureKey Parse(string layer)
    {
        var colon = layer.IndexOf(':');
        var colours = colon < 0 ? null : layer[(colon + 1)..];
        if (colon >= 0) layer = layer[..colon];
        return layer.IndexOf('#') is >= 0 and var hash ? new(layer[..hash], layer[(hash + 1)..], colours) : new(layer, null, colours);
    }

    /// <summary>Returns the keys of the layers that make up a picture, the lowest first.</summary>
    public static List<string> Layers(string key) => Cut(key, '|');

    /// <summary>Returns a picture's key with each of its layers changed.</summary>
    public static string Change(string key, Func<PictureKey, PictureKey> change) =>
        string.Join('|', Layers(key).Select(layer => change(Parse(layer))));

    public override string ToString() => File + (Part is null ? "" : "#" + Part) + (Colours is null ? "" : ":" + Colours);

    /// <summary>Splits a key at a character, but not inside brackets. Brackets around the whole key are removed.</summary>
    internal static List<string> Cut(string key, char letter)
    {
        var (parts, depth, start) = (new List<string>(), 0, 0);
        for (var i = 0; i < key.Length; i++)
        {
            if (key[i] == '(') depth++;
            else if (key[i] == ')') depth--;
            else if (key[i] == letter && depth == 0)
            {
                parts.Add(key[start..i]);
                start = i + 1;
            }
        }
        parts.Add(key[start..]);
        return parts is [['(', .., ')'] all] ? Cut(all[1..^1], letter) : parts;
    }
}
