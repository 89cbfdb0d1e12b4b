namespace Amberlyn.Level.Ui;

/// <summary>Smileys around the head of a customer who leaves. They show how satisfied she is. Nothing but a sample uses it yet.</summary>
public sealed class UICharacterEmotion : UIBehaviourElement
{
    private const float Delay = 0.75f;

    private static readonly string[] GoodSmiles = ["smile", "laugh", "love"], BadSmiles = ["cross"];

    private readonly UiNode _leftContainer = new("left") { AnchoredPosition = new Vector2(-110, 470) },
        _topContainer = new("top") { AnchoredPosition = new Vector2(0, 590) },
        _rightContainer = new("right") { AnchoredPosition = new Vector2(110, 470) };

    public void ShowEmotion(float progress)
    {
        var mood = GameUtility.GetCharacterEmotion(progress);
        if (mood == Emotion.Happy)
        {
            var first = World.Chance.Range(0, GoodSmiles.Length);
            string Next(int i) => GoodSmiles[(first + i) % GoodSmiles.Length];
            Smile(_leftContainer, Next(0), Delay);
            Smile(_topContainer, Next(1), Delay);
            Smile(_rightContainer, Next(2), Delay);
        }
        else if (mood == Emotion.Angry) Smile(_rightContainer, World.Chance.Pick(BadSmiles), 0);
        else Smile(_rightContainer, World.Chance.Pick(GoodSmiles), Delay);
    }

    protected override void OnDisable()
    {
        foreach (var place in new[] { _leftContainer, _topContainer, _rightContainer }) place.DestroyChildren();
    }

    private static void Smile(UiNode place, string kind, float delay)
    {
        var smile = Image("Art/Ui/smiley#" + kind, 84, 88);
        place.Add(smile);
        smile.Scale = Vector2.Zero;
        smile.Sequence().Interval(delay).Append(smile.ScaleTo(1, 0.2f)).Append(smile.ScaleTo(1.2f, 0.5f))
            .Append(smile.ScaleTo(1, 0.5f)).OnComplete(smile.Destroy);
    }

    [Template(UIElementsBehaviour.Folder + nameof(UICharacterEmotion))]
    private static UiNode Create()
    {
        var emotion = new UICharacterEmotion();
        return new UiNode().With(emotion).Add(emotion._leftContainer, emotion._topContainer, emotion._rightContainer);
    }
}
