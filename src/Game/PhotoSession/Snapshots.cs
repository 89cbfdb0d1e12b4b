namespace Amberlyn.PhotoSession;

/// <summary>Shows the photographs taken so far, from top to bottom.</summary>
public sealed class SnapshotsContainer : View
{
    private readonly SnapshotView[] _snapshots = [SnapshotView.Create(2), SnapshotView.Create(-3), SnapshotView.Create(1)];

    /// <summary>Adds a photograph. Does nothing if it is null or if there is no space for another one.</summary>
    public void AddSnapshot(string? picture) => Array.Find(_snapshots, static view => !view.IsBusy)?.SetSnapshot(picture);

    public void ClearAllSnapshot()
    {
        foreach (var view in _snapshots) view.ClearSnapshot();
    }

    public static SnapshotsContainer Create()
    {
        var container = new SnapshotsContainer();
        return Column(30, [.. container._snapshots.Select(static view => view.Node)]).Aligned(0.5f, 0).Sized(150, 588).As(container);
    }
}

public sealed class SnapshotView : View
{
    private readonly Picture _image = Image("", 126, 126).At(0.5f, 0, 0, 12);

    public bool IsBusy => Node.Active;

    public void SetSnapshot(string? picture)
    {
        if (picture is null) return;
        _image.Key = picture;
        Node.Active = true;
    }

    public void ClearSnapshot() => Node.Active = false;

    public static SnapshotView Create(float tilt)
    {
        var view = new SnapshotView();
        var sheet = Card(150, 176, Styles.CardChosen, view._image).Hidden();
        sheet.Rotation = tilt;
        return sheet.As(view);
    }
}
