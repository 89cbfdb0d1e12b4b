using Amberlyn.Data.Balance;
using Amberlyn.Progress;

namespace Amberlyn.UiKit;

/// <summary>The player's avatar in what she wears now.</summary>
public sealed class UIAvatarPanel : View
{
    /// <summary>What covers her where she wears nothing of her own.</summary>
    public static readonly IReadOnlyDictionary<GarmentType, string> DefaultAttachments = new Dictionary<GarmentType, string>
    {
        [GarmentType.Top] = "Blouse/blouse_default",
        [GarmentType.Bottom] = "Shorts/short_default",
        [GarmentType.Shoes] = "Shoes/Shoes_default",
    };

    [StaticInject] private static IWardrobeDataProvider _wardrobeDataProvider = null!;

    private IReadOnlyDictionary<string, Garment> _avatarDresses = new Dictionary<string, Garment>();

    public event Action<int>? TypeButtonClicked;

    public string StartingAnimation { get; init; } = "Affair_1";

    public Label AvatarScoresText { get; } = Text("", Styles.Head);

    public Figure SkeletonAnimation { get; } = new("Avatar");

    public string AvatarScores { set => AvatarScoresText.Text = value; }

    public void SetScoresVisible(bool isVisible) => AvatarScoresText.Node.Parent?.Active = isVisible;

    public void ShowEquipedDresses(IReadOnlyDictionary<string, Garment> equipedDresses)
    {
        _avatarDresses = equipedDresses.ToDictionary();
        SkeletonAnimation.SetSkins([.. SkinsFor(equipedDresses)]);
    }

    /// <summary>Body, hair, what covers bare places, and what is worn.</summary>
    public static List<string> SkinsFor(IReadOnlyDictionary<string, Garment> garments)
    {
        var skins = new List<string> { "Body/body_01", "Hair/hair_body_01" };
        if (!Wears(GarmentType.Dress) && !Wears(GarmentType.Top)) skins.Add(DefaultAttachments[GarmentType.Top]);
        if (!Wears(GarmentType.Dress) && !Wears(GarmentType.Bottom)) skins.Add(DefaultAttachments[GarmentType.Bottom]);
        if (!Wears(GarmentType.Shoes)) skins.Add(DefaultAttachments[GarmentType.Shoes]);
        foreach (var (id, garment) in garments)
            if (_wardrobeDataProvider.GetGarmentSkinName(id, garment) is { } skin) skins.Add(skin);
        return skins;

        bool Wears(GarmentType type) => garments.Values.Any(garment => garment.Type == type);
    }

    public bool IsDressItemEquiped(string id) => _avatarDresses.ContainsKey(id);

    public IEnumerable<string> GetEquipedDresses() => _avatarDresses.Keys;

    public void TypeButtonClickExecute(int type) => TypeButtonClicked?.Invoke(type);

    protected override void OnStart() => SkeletonAnimation.Play(StartingAnimation, loop: true);

    protected override void OnDestroy() => Tweens.Kill(this);

    public static UIAvatarPanel Create()
    {
        var panel = new UIAvatarPanel();
        panel.ShowEquipedDresses(new Dictionary<string, Garment>());
        return Column(12, Group(400, 760).With(panel.SkeletonAnimation), Row(6, Star(52), panel.AvatarScoresText)).As(panel);
    }
}
