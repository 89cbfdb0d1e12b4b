using Amberlyn.Data.Progress;

namespace Amberlyn.Meta.Promotions;

public sealed partial class FormPromoPopUp
{
    [StaticInject] private static IPromotionsDataProvider _promotionsDataProvider = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    [Sample(FormNames.PromoPopUpStarter)]
    internal static void ShowStarter() => Show(PromotionGroupID.StarterPack, FormNames.PromoPopUpStarter);

    [Sample(FormNames.PromoPopUpCouturier)]
    internal static void ShowCouturier() => Show(PromotionGroupID.CouturierBonus, FormNames.PromoPopUpCouturier);

    [Sample(FormNames.PromoPopUpFashionIcon)]
    internal static void ShowFashionIcon() => Show(PromotionGroupID.FashionIconDiscount, FormNames.PromoPopUpFashionIcon);

    [Sample(FormNames.PromoPopUpRubiesDiscountPack)]
    internal static void ShowRubies() => Show(PromotionGroupID.RubiesDiscountPack, FormNames.PromoPopUpRubiesDiscountPack);

    [Sample(FormNames.PromoPopUpRubyFund)]
    internal static void ShowRubyFund() => Show(PromotionGroupID.RubyFundBonus, FormNames.PromoPopUpRubyFund);

    [Sample(FormNames.PromoPopUpChoice)]
    internal static void ShowChoice() => Show(PromotionGroupID.Choice_1, FormNames.PromoPopUpChoice);

    private static void Show(string group, string window)
    {
        var save = _playerSaves.Data.Common;
        (save.PromotionGroupID, save.PromotionState, save.PromotionStateEndTime) =
            (group, PromotionState.Shown, DateTimeUtility.GetUnixTimestamp() + 43082);
        _promotionsDataProvider.Initialize();
        UIManager.CreateForm(window, FormLayerNames.TopMost)!.Open();
    }
}
