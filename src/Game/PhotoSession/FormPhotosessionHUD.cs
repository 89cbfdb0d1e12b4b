namespace Amberlyn.PhotoSession;

/// <summary>Stands in the scene, behind the scores: the flash of the camera and the way into the pause.</summary>
public sealed class FormPhotosessionHUD : Form
{
    private const float Duration = 0.4f;

    public Ui<Button> PauseButton { get; } = RoundButton("pause");

    public Picture BlinkImage { get; } = new();

    public void Blink()
    {
        Tweens.Kill(BlinkImage);
        BlinkImage.Node.Active = true;
        BlinkImage.Alpha = 0;
        BlinkImage.Node.Sequence().Append(BlinkImage.FadeTo(1, Duration * 0.25f)).Append(BlinkImage.FadeTo(0, Duration * 0.5f))
            .Real().Key(BlinkImage).OnComplete(() => BlinkImage.Node.Active = false);
    }

    [Template(UIManager.Folder + FormNames.PhotosessionHUD)]
    internal static Node Create()
    {
        var form = new FormPhotosessionHUD();
        return new UiNode().With(form, new FormPhotosessionHUDMediator()).Stretch().Add(new UiNode("Flash").With(form.BlinkImage).Stretch().Hidden(), form.PauseButton.Place(1792, 14, 104, 110, Pin.TopRight));
    }
}

public sealed class FormPhotosessionHUDMediator : FormMediator<FormPhotosessionHUD>
{
    protected override void OnRegistered() => View.PauseButton.Clicked(static () => MessageRouter.Publish(new OpenPhotosessionPauseMessage()));
}
