using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <summary>Icon of a level's target, of the condition that ends the level, or of the mistake that loses it.</summary>
public sealed class UILevelTargetIcon : View
{
    private UiNode? _orderIcon;

    public Picture Icon { get; } = Icon("Stars", 0).Stretch();

    /// <param name="useMiniIcon">Whether an order is shown as a single small picture, not as separate products. Other targets ignore this.</param>
    public void Init(LevelTargetData target, bool useMiniIcon = false)
    {
        if (target.Type == LevelTargetType.OrderUsed) Init(target.Id, useMiniIcon);
        else Show(UiUtility.GetLevelParameterIcon(target.Type));
    }

    public void Init(LevelConditionType type) => Show(UiUtility.GetLevelParameterIcon(type));

    public void Init(LevelLoseConditionType type) => Show(UiUtility.GetLevelParameterIcon(type));

    private void Init(string orderId, bool useMiniIcon)
    {
        Show(useMiniIcon ? UiUtility.GetLevelTargetOrderMiniIcon(orderId) : null);
        if (useMiniIcon) return;
        _orderIcon = UiUtility.GetLevelTargetOrderIcon(orderId, ((UiNode)Node).Size);
        if (_orderIcon is not null) Node.Add(_orderIcon);
    }

    public static UILevelTargetIcon Create(float size)
    {
        var icon = new UILevelTargetIcon();
        return Group(size, size, icon.Icon).As(icon);
    }

    private void Show(string? picture)
    {
        _orderIcon?.Destroy();
        _orderIcon = null;
        Icon.Key = picture;
        // Switch the picture off if it has no key: it would be drawn as a filled rectangle.
        Icon.Enabled = picture is not null;
    }
}
