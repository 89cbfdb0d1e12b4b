using Amberlyn.Startup;

namespace Amberlyn.Meta.Developers;

/// <summary>Lists the parts of the content that can be downloaded, with the size of those that are missing.</summary>
public sealed class FormBundlesConsole : Form
{
    private readonly ScrollList _bundlesContainer = new(960, 544, 16);

    public void AddBundle(string bundleId, string postfix, bool downloaded, Action<string> downloadCallback, Action<string> deleteCallback)
    {
        var line = UIBundleItem.Create();
        line.SetBundleId(bundleId);
        line.SetBundleName(postfix);
        line.SetDownloadButtonVisible(!downloaded);
        line.SetDeleteButtonVisible(downloaded);
        (line.OnDownloadClicked, line.OnDeleteClicked) = (downloadCallback, deleteCallback);
        _bundlesContainer.Content.Add(line.Node);
    }

    public void Clear() => _bundlesContainer.Content.DestroyChildren();

    [Template(UIManager.Folder + FormNames.BundlesConsole)]
    private static Node Create()
    {
        var form = new FormBundlesConsole { ShowFader = true };
        return new Window(1120, 740, "Content", form._bundlesContainer).AsForm(form, new FormBundlesConsoleMediator());
    }
}

public sealed class FormBundlesConsoleMediator : FormMediator<FormBundlesConsole>
{
    private Job? _job;

    protected override void OnFormOpen() => Run(Init);

    /// <summary>Starts a task and stops the previous one, which would otherwise add its lines to the new list.</summary>
    private void Run(Func<Task> task)
    {
        _job?.Stop();
        _job = View.Node.Run(task);
    }

    private async Task Init()
    {
        View.Clear();
        foreach (var label in ResourcesUtility.RemoteAssets)
        {
            var size = await ResourcesUtility.Store.GetBundleSize(label);
            View.AddBundle(label, size > 0 ? $" ({size / 1024f / 1024f:0.0} MB)" : "", size == 0, Download, Delete);
        }
    }

    private void Download(string label) => Run(async () =>
    {
        await ResourcesUtility.Store.DownloadBundle(label);
        await Init();
    });

    private void Delete(string label)
    {
        ResourcesUtility.Store.RemoveBundle(label);
        Run(Init);
    }
}
