using Amberlyn.Data.Balance;
using Amberlyn.Level.Customers.Pawns;

namespace Amberlyn.Level;

/// <content>Whose turn it is to come in, and in which clothes. All counters only grow.</content>
public sealed partial class GameSystem
{
    /// <summary>The groups of people, in the order in which they take turns.</summary>
    public List<int> PersonRandomedSets { get; set; } = [0, 1, 2, 3, 4];

    public int PersonSetIndex { get; set; }

    public int PersonDressIndex { get; set; }

    public int PersonHairIndex { get; set; }

    public int PersonShoesIndex { get; set; }

    /// <summary>The people of <see cref="PawnView2"/>, in the order in which they take turns.</summary>
    public List<PawnDefaultData>? PawnSkinList { get; set; }

    public int PawnSkinIndex { get; set; }

    public int PawnEquipIndex { get; set; }
}
