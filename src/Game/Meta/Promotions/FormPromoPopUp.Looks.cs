namespace Amberlyn.Meta.Promotions;

public sealed partial class FormPromoPopUp
{
    /// <summary>Minimum length of a swipe, in units. Shorter movements belong to a click: the pointer rarely stands still.</summary>
    private const float SwipeDistance = 0.3f;

    [Template(UIManager.Folder + FormNames.PromoPopUpStarter)]
    private static Node CreateStarter() => CreateOne(ScriptTerms.EASY_START, hasGift: true);

    [Template(UIManager.Folder + FormNames.PromoPopUpCouturier)]
    private static Node CreateCouturier() => CreateOne(ScriptTerms.IAP.BENEFICIAL_OFFER, hasGift: true);

    [Template(UIManager.Folder + FormNames.PromoPopUpFashionIcon)]
    private static Node CreateFashionIcon() => CreateOne(ScriptTerms.IAP.WORTHY_OFFER);

    [Template(UIManager.Folder + FormNames.PromoPopUpRubiesDiscountPack)]
    private static Node CreateRubies() => CreateOne(ScriptTerms.IAP.HOT_OFFER);

    [Template(UIManager.Folder + FormNames.PromoPopUpRubyFund)]
    private static Node CreateRubyFund() => CreateOne(ScriptTerms.IAP.GRAND_OFFER, hasGift: true);

    private static Node CreateOne(string title, bool hasGift = false)
    {
        var idlePlace = new UiNode { Scale = new Vector2(0.6f) }.At(0, 1, -10, -40);
        var form = new FormPromoPopUp { ShowFader = true, GiftBox = hasGift ? UIRewardBox.Create(idlePlace) : null };
        form._panelsContainer.Sized(848, 212);
        var window = new Window(960, 640, title, form._panelsContainer, Row(12, Icon("Time", 48), form.Timer),
            form.BuyButton.Add(form.Sticker.At(1, 0.5f, 110, 0)))
            .At(0.5f, 0.5f, 260, 40).Add(idlePlace);
        window.Close.Clicked(form.OnCloseButtonClick);
        form._rootPanel.Add(form.Emblem.At(0.5f, 0.5f, -500, 10), window);
        return form.Finish();
    }

    [Template(UIManager.Folder + FormNames.PromoPopUpChoice)]
    private static Node CreateChoice()
    {
        var question = new Form { ShowFader = true };
        var form = new FormPromoPopUp
        {
            ShowFader = true, IsChoice = true, ConfirmationForm = question, Timer = UITimer.Create(Styles.Light),
            OffersCountText = Text("", Styles.Light),
            LeftButton = RoundButton("left", 110).At(0.5f, 0.5f, -715, -14), RightButton = RoundButton("right", 110).At(0.5f, 0.5f, 715, -14),
        };
        form.LeftButton.Clicked(() => form.OnScrollButtonClick(-1));
        form.RightButton.Clicked(() => form.OnScrollButtonClick(1));
        form._rootPanel.With(new SwipeManager()).Add(
            Ribbon(ScriptTerms.CHOOSEOFFER, 640).At(0.5f, 0.5f, 0, -381), Row(10, Icon("Time", 46), form.Timer).At(0.5f, 0.5f, 0, -288),
            form._panelsContainer.At(0.5f, 0.5f, 0, -20), form.Sticker.At(0.5f, 0.5f, 250, -222), form.LeftButton, form.RightButton,
            form.BuyButton.At(0.5f, 0.5f, 0, 310), form.OffersCountText.At(0.5f, 0.5f, 0, 404),
            form.Emblem.Sized(300, 300).At(0.5f, 0.5f, -660, 340), CloseButton().Clicked(form.OnCloseButtonClick).At(0.5f, 0.5f, 715, -373));
        form._rootPanel.Get<SwipeManager>()!.OnSwipeCompleted += form.Swipe;
        var node = form.Finish();
        node.Add(form.CreateQuestion(question).Hidden());
        return node;
    }

    private UiNode Finish() => _rootPanel.AsForm(this, "ui_popup", new FormPromoPopUpMediator()).Add(GiftBox);

    /// <summary>Creates the window that asks whether the player really does not want any of the offers.</summary>
    private UiNode CreateQuestion(Form question)
    {
        var window = new Window(820, 450, ScriptTerms.ARE_YOU_SURE, Text(ScriptTerms.SURE_REFUSE_OFFER, Styles.Number, wrap: 640), Row(30,
            RoseButton(ScriptTerms.YES, 240, 96).Clicked(() => CloseButtonClickedEvent?.Invoke()),
            GreenButton(ScriptTerms.NO, 320, 108).Clicked(question.Close)));
        return window.AsForm(question, "ui_popup");
    }

    /// <summary>Scrolls to the offer on the left or right if the player has swiped over the offers, not over an arrow or the question.</summary>
    private void Swipe(SwipeManager.SwipeDirection direction, Vector2 start, Vector2 end)
    {
        var (from, to) = (World.Screen.ToWorld(start), World.Screen.ToWorld(end));
        if (Vector2.Distance(from, to) < SwipeDistance || ConfirmationForm is { Node.Active: true }) return;
        if (!_panels.Exists(panel => ((UiNode)panel.Node).Contains(from))) return;
        if (direction == SwipeManager.SwipeDirection.Right) OnScrollButtonClick(-1);
        else if (direction == SwipeManager.SwipeDirection.Left) OnScrollButtonClick(1);
    }
}
