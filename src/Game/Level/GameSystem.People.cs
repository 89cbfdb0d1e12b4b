using Amberlyn.Data.Balance;
using Amberlyn.Level.Customers.Pawns;

namespace Amberlyn.Level;

/// <content>
/// Holds the counters that choose people and clothes in turn. They grow without limit: divide by the length of the list and use the remainder.
/// </content>
public sealed partial class GameSystem
{
    /// <summary>Indices of <see cref="Customers.PersonSets.All"/>, in the order in which these groups take turns.</summary>
    public List<int> PersonRandomedSets { get; set; } = [0, 1, 2, 3, 4];

    public int PersonSetIndex { get; set; }

    public int PersonDressIndex { get; set; }

    public int PersonHairIndex { get; set; }

    public int PersonShoesIndex { get; set; }

    /// <summary>People for <see cref="PawnView2"/>, in the order in which they take turns; null until the first one is needed.</summary>
    public List<PawnDefaultData>? PawnSkinList { get; set; }

    public int PawnSkinIndex { get; set; }

    public int PawnEquipIndex { get; set; }
}
