namespace Amberlyn.UiKit;

/// <summary>Marks a node as an item of a level, so that it can be found. Nothing uses it yet.</summary>
public sealed class LevelItemHelper : Component;
