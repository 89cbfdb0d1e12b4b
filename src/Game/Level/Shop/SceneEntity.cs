namespace Amberlyn.Level.Shop;

/// <summary>What in the shop makes, holds or hands on products.</summary>
public abstract class SceneEntity : SceneObjectFsm;
