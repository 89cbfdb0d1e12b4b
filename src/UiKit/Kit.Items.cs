namespace Amberlyn.UiKit;

public static partial class Kit
{
    /// <summary>Creates a disc with a number, for the lower right corner of a tile.</summary>
    public static UiNode CountDisc(string count) =>
        Image(Art + "disc", 44, 44, "#FFF9F0")
            .Add(Image(Art + "disc", 36, 36, Styles.Signal).At(0.5f, 0.5f),
                Text(count, new TextStyle { Size = 27, Colour = Colour.White }, room: 36).At(0.5f, 0.5f));

    /// <summary>Creates the red badge that marks something new. It stands out 12 pixels beyond the upper right corner of its parent.</summary>
    public static UiNode Badge(float size = 56) => Piece("badge", size).At(1, 0, 12, -12).Named("badge");

    /// <summary>Creates a tile for a booster or garment. Looks: "plain", "chosen" and "locked".</summary>
    public static UiNode Slot(float size, string look = "plain") => Image($"{Art}slot#{look}", size, size * 1.016f);

    /// <summary>Creates a star, or the empty place of one.</summary>
    public static Ui<Picture> Star(float size, bool on = true) => on ? Icon("Stars", size) : Piece("medal-empty", size);

    /// <summary>Creates the icon of a reward. Without a type the caller chooses the icon later, with <see cref="IconBehaviour.LoadIcon"/>.</summary>
    public static Ui<IconBehaviour> RewardIcon(float size, RewardTypes? type = null, string subType = "") =>
        Make(new IconBehaviour { InitOnStart = type is not null, Type = type ?? RewardTypes.Coins, SubType = subType }, size, size)
            .With(new Picture("Art/Icons/Gems") { KeepShape = true });

    /// <summary>Creates a small orange pill with a price.</summary>
    public static UiNode PricePill(string icon, string amount, float width = 120, float height = 48) =>
        Image(Art + "price-pill", width, height)
            .Add(Row(6, Icon(icon, height * 0.825f), Text(amount, Styles.Outlined(height * 0.66f, Look.Honey.Deep))).At(0.5f, 0.5f, 0, -2));
}
