namespace Amberlyn.PhotoSession;

/// <summary>
/// Shows the camera's flash and the pause button, behind the scores. Its camera frame, finger, clock and photographs have no use yet: they are meant
/// for sessions in which the player takes the pictures.
/// </summary>
public sealed class FormPhotosessionHUD : Form
{
    private const float Flash = 0.4f, CameraFade = 0.3f;

    public Ui<Button> PauseButton { get; } = RoundButton("pause");

    public Picture BlinkImage { get; } = new();

    public CanvasGroup CameraGroup { get; } = new();

    public UiNode Finger { get; } = Piece("finger", 150, 178);

    public Label Timer { get; } = Text("", Styles.Counter);

    public SnapshotsContainer SnapshotsContainer { get; } = SnapshotsContainer.Create();

    public void Blink()
    {
        Tweens.Kill(BlinkImage);
        BlinkImage.Node.Active = true;
        BlinkImage.Alpha = 0;
        BlinkImage.Node.Sequence().Append(BlinkImage.FadeTo(1, Flash * 0.25f)).Append(BlinkImage.FadeTo(0, Flash * 0.5f))
            .Real().Key(BlinkImage).OnComplete(() => BlinkImage.Node.Active = false);
    }

    public void ShowFinger(float delay = 0)
    {
        if (Finger.Active) return;
        Finger.Active = true;
        Finger.Scale = Vector2.Zero;
        Finger.ScaleTo(1, 0.33f).Delay(delay).Real().OnComplete(() => Finger.ScaleTo(1.2f, 1).Real().Loops(-1, LoopKind.BackAndForth));
    }

    public void HideFinger()
    {
        Tweens.Kill(Finger);
        Finger.Active = false;
    }

    public void EnableCamera(float delay = 0, bool force = false) => FadeCamera(1, delay, force);

    public void DisableCamera(float delay = 0, bool force = false) => FadeCamera(0, delay, force);

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        SnapshotsContainer.ClearAllSnapshot();
        HideFinger();
        Timer.Node.Active = false;
        DisableCamera(force: true);
    }

    private void FadeCamera(float alpha, float delay, bool force)
    {
        Tweens.Kill(CameraGroup);
        if (force) CameraGroup.Alpha = alpha;
        else CameraGroup.FadeTo(alpha, CameraFade).Delay(delay).Real().Key(CameraGroup);
    }

    [Template(UIManager.Folder + FormNames.PhotosessionHUD)]
    internal static Node Create()
    {
        var form = new FormPhotosessionHUD();
        form.PauseButton.Clicked(static () => MessageRouter.Publish(new OpenPhotosessionPauseMessage()));
        var frame = new UiNode("Camera").With(form.CameraGroup).Add(Corner(0, 0, 0), Corner(1, 0, -90), Corner(1, 1, 180), Corner(0, 1, 90));
        return new UiNode().With(form).Stretch().Add(frame.Place(130, 130, 760, 840, Pin.Centre),
            new UiNode("Flash").With(form.BlinkImage).Stretch().Hidden(), form.Finger.At(0.5f, 0.5f), form.Timer.At(0.5f, 0, 0, 40),
            form.SnapshotsContainer.Place(1710, 306, 150, 588, Pin.Right), form.PauseButton.Place(1792, 14, 104, 110, Pin.TopRight));
    }

    private static UiNode Corner(float x, float y, float turn)
    {
        var corner = Piece("frame-corner", 90).At(x, y);
        corner.Rotation = turn;
        return corner;
    }
}
