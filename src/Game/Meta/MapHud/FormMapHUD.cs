namespace Amberlyn.Meta.MapHud;

/// <summary>Lies below all windows and holds what <see cref="FormMapTopMostHUD"/> moves there.</summary>
public sealed class FormMapHUD : Form
{
    public const string Tag = "MapHUD";

    [Template(UIManager.Folder + FormNames.MapHUD)]
    private static Node Create() => new UiNode { Tag = Tag }.With(new FormMapHUD()).Stretch();
}
