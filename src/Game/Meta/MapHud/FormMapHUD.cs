namespace Amberlyn.Meta.MapHud;

/// <summary>Form behind all windows. It contains the buttons that <see cref="FormMapTopMostHUD"/> moves there.</summary>
public sealed class FormMapHUD : Form
{
    public const string Tag = "MapHUD";

    public CanvasGroup Group { get; } = new();

    [Template(UIManager.Folder + FormNames.MapHUD)]
    private static Node Create()
    {
        var form = new FormMapHUD();
        return new UiNode { Tag = Tag }.With(form, form.Group, new FormMapHUDMediator()).Stretch();
    }
}

/// <summary>Hides the map's buttons during dialogues, which show dark bars at the edges of the screen.</summary>
public sealed class FormMapHUDMediator : FormMediator<FormMapHUD>
{
    private const float Duration = 0.2f;

    protected override void OnFormOpen() => Hear<NarrativeEnableLetterboxMessage>(message => View.Group.FadeTo(message.Enable ? 0 : 1, Duration));
}
