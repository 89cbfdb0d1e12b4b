namespace Amberlyn.UiKit;

/// <summary>Chooses a colour for a number. Each colour applies up to its limit; the last one applies to all higher numbers, too.</summary>
public sealed class ColourBands(IEnumerable<(float Upto, Colour Colour)> bands)
{
    private readonly (float Upto, Colour Colour)[] _bands = [.. bands];

    public Colour At(float value)
    {
        foreach (var (upto, colour) in _bands)
            if (value <= upto) return colour;
        return _bands.Length > 0 ? _bands[^1].Colour : Colour.White;
    }
}
