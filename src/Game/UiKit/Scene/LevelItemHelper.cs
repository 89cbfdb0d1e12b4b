namespace Amberlyn.UiKit;

/// <summary>Marks an item of a level for those who look for it. Nothing uses it yet.</summary>
public sealed class LevelItemHelper : Component;
