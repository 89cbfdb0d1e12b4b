using Amberlyn.CityMap.Shops;

namespace Amberlyn.Meta.MapWindows;

/// <summary>Counter above a closed shop on the map: how many of the needed passes the player has. Nothing uses it yet.</summary>
public sealed class UIMapShopClose : UIBehaviourElement
{
    private readonly Identity _identity = new() { Id = "ShopButton" };
    private readonly MapShopClose _passes = new();

    public int PassCount { get => _passes.PassCount; set => _passes.PassCount = value; }

    public int RequiredPassCount { get => _passes.RequiredPassCount; set => _passes.RequiredPassCount = value; }

    public void Init(int index) => _identity.Group = $"ShopButton_{index + 1}";

    [Template(UIElementsBehaviour.Folder + nameof(UIMapShopClose))]
    private static Node Create()
    {
        var element = new UIMapShopClose { TweenContainer = new CanvasGroup() };
        return Group(180, 58, element._passes.Counter.With(element.TweenContainer, element._identity).At(0.5f, 0.5f)).With(element, element._passes);
    }
}
