namespace Amberlyn.Meta;

/// <summary>One row in the list of shop upgrades.</summary>
public class UIShopUpgradesItem : Component;
