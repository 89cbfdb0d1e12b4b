using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

/// <summary>Explains boosters: each with its picture, its name and what it does.</summary>
public sealed class UIBoostersInfoPanel : View
{
    private const float Width = 640, IconSize = 100;

    private readonly Ui<Stack> _items = Column(28);

    public void Init(IReadOnlyDictionary<string, BoosterData> boosters)
    {
        _items.DestroyChildren();
        foreach (var (id, data) in boosters)
        {
            var words = Column(2, Text(data.Title, Styles.RowHead, room: Width - IconSize - 26),
                Text(Describe(data), Styles.Small, wrap: Width - IconSize - 26, align: TextAlign.Left));
            _items.Add(Row(26, RewardIcon(IconSize, RewardTypes.Booster, id), words.Aligned(0, 0.5f)).Aligned(0, 0.5f));
        }
    }

    /// <summary>Returns the description of a booster; empty if it has none.</summary>
    public static string Describe(BoosterData data) =>
        World.Terms.Translate(data.Description) is { } words ? string.Format(words, data.Efficiency) : "";

    /// <summary>Creates the panel as a speech bubble with its tail at the lower left.</summary>
    public static UIBoostersInfoPanel Create()
    {
        var panel = new UIBoostersInfoPanel();
        return Behind("Art/Ui/speech", Row(0, panel._items.Aligned(0, 0)).Padded(44, 32, 44, 40)).As(panel);
    }
}
