using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;
using Amberlyn.Looks;

namespace Amberlyn.Lobby;

/// <summary>Shows the heroine in her present clothes, with their score. Nothing uses it yet.</summary>
public sealed class UIAvatarPanel : View
{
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
        var outfit = new Outfit();
        foreach (var (id, garment) in equipedDresses) outfit.Equip(garment.Type, _wardrobeDataProvider.GetGarmentSkinName(id, garment));
        outfit.PutOn(SkeletonAnimation);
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
