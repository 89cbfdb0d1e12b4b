namespace Amberlyn.Engine;

/// <summary>Pixels of all pieces of a costume at one scale, painted on other threads.</summary>
internal sealed class CostumeBitmaps
{
    private bool _isPainted;

    /// <param name="scale">Pixels in one unit of the picture.</param>
    public CostumeBitmaps(Costume costume, Atlas atlas, float scale)
    {
        (Atlas, Scale) = (atlas, scale);
        Slots = [.. costume.Slots.Select(static pieces => new PartBitmap[pieces.Length])];
        // Begin with what a resting figure shows. Other faces and hands are needed later.
        foreach (var seen in new[] { true, false })
            for (var slot = 0; slot < Slots.Length; slot++)
                for (var i = 0; i < Slots[slot].Length; i++)
                    if (costume.Slots[slot][i] is var piece && (piece.Look is null || piece.Look == piece.Default) == seen)
                        Slots[slot][i] = piece.Painting.At(scale);
    }

    public Atlas Atlas { get; }

    public float Scale { get; }

    /// <summary>Bitmaps of the pieces, in the order of <see cref="Costume.Slots"/>.</summary>
    public PartBitmap[][] Slots { get; }

    public bool IsPainted => _isPainted
        || (_isPainted = Array.TrueForAll(Slots, static pieces => Array.TrueForAll(pieces, static bitmap => bitmap.IsPainted)));
}
