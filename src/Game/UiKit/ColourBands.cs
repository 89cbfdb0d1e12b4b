namespace Amberlyn.UiKit;

/// <summary>Maps values to colours: a value gets the colour of the first band that reaches up to it, or else of the last band.</summary>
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
