namespace Amberlyn.CityMap.Shops;

/// <summary>Opens a shop's door while a visitor stands in it.</summary>
public sealed class MapShopDoorChecker(int shopIndex) : Component
{
    private int _queue;

    protected override void OnWake()
    {
        var door = Get<Sensor>()!;
        door.Entered += _ =>
        {
            if (_queue++ == 0) MessageRouter.Publish(new OpenShopsDoorMessage(shopIndex));
        };
        door.Left += _ =>
        {
            if (--_queue == 0) MessageRouter.Publish(new CloseShopsDoorMessage(shopIndex));
        };
    }
}
