using Amberlyn.Level.Ui;

namespace Amberlyn.Level.Customers;

/// <summary>Shows a face over a customer that tells how content she is. Nothing uses it yet.</summary>
public sealed class CharacterEmotions(Character character)
{
    private UICharacterEmotion? _emotion;

    private static UIElementsBehaviour? Layer => UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI);

    public void BeginOrder() => _emotion = Layer?.Spawn<UICharacterEmotion>(character.Node.WorldPosition);

    public void CompleteOrder(float progress) => _emotion?.ShowEmotion(progress);

    public void Cleanup()
    {
        Layer?.Despawn(_emotion);
        _emotion = null;
    }
}
