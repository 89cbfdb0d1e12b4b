namespace Amberlyn.Meta.Upgrades;

/// <summary>Row of sewing buttons that shows the upgrade level of a station or mannequin, one button for each level.</summary>
public sealed class UIShopUpgradesItemLevel(float size) : View
{
    /// <param name="showNew">Whether to animate the button of the current level.</param>
    public void Init(int level, int maxLevel, bool showNew = false)
    {
        Node.DestroyChildren();
        if (level >= maxLevel)
            Node.Add(Image("Art/Ui/card", 0, 0, "#FFE7A0").Add(Image("Art/Ui/card-edge", 0, 0, "#F5A823").Stretch()).Stretch(-12, -5, -12, -5));
        for (var i = 1; i <= maxLevel; i++)
        {
            if (i != level || !showNew)
            {
                Node.Add(Piece(i <= level ? "pip-on" : "pip-off", size));
                continue;
            }
            var mark = new Figure("LevelMark") { Real = true };
            Node.Add(Group(size, size).With(mark));
            mark.Play("animation", blend: 0);
        }
    }

    public static UIShopUpgradesItemLevel Create(float size) => Row(size / 6).As(new UIShopUpgradesItemLevel(size));
}
