using System.Runtime.Loader;
using Amberlyn.Engine;
using Amberlyn.Framework;
using Amberlyn.Startup;

namespace Amberlyn.Desktop;

/// <summary>
/// Notes what the runtime had to compile from a scene's first moment to the next one's. In later runs another thread compiles it as soon
/// as that scene is there: neither its windows nor the next scene have to wait for it.
/// </summary>
internal sealed class JitProfile : IDisposable
{
    private const string Running = ".now";

    private readonly string _folder, _mark;
    private readonly HashSet<string> _known = [];
    private readonly FileStream? _claim;
    private string? _scene;

    /// <param name="folder">
    /// Holds nothing else. Notes of another version of the game are worth nothing and go. So do those of a run that was cut off: damaged
    /// ones end the game at every start. While one game takes notes, a second one takes none.
    /// </param>
    public JitProfile(string folder)
    {
        var version = typeof(World).Module.ModuleVersionId.GetHashCode() ^ typeof(Boot).Module.ModuleVersionId.GetHashCode();
        _folder = Path.Combine(folder, $"{version:x8}");
        _mark = Path.Combine(_folder, "InUse");
        try
        {
            var isCutOff = File.Exists(_mark);
            if (isCutOff) Claim().Dispose();
            if ((!Directory.Exists(_folder) || isCutOff) && Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(_folder);
            _claim = Claim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The game is only a little slower without.
            return;
        }
        AssemblyLoadContext.Default.SetProfileOptimizationRoot(_folder);
        Begin(Boot.LoadingScene);
    }

    /// <summary>In each frame.</summary>
    public void Follow()
    {
        if (_claim is null || ScreenFader.IsClosed || Scenes.All.Count == 0) return;
        var scene = Scenes.Active.Name;
        if (scene != _scene && scene != KernelApplication.SceneName) Begin(scene);
    }

    /// <summary>The game ends as it should.</summary>
    public void Dispose()
    {
        if (_claim is null) return;
        AssemblyLoadContext.Default.StartProfileOptimization(null);
        _claim.Dispose();
        try
        {
            if (File.Exists(_mark)) File.Delete(_mark);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next start begins its notes anew.
        }
    }

    /// <summary>Fails while another game has it.</summary>
    private FileStream Claim() => new(_mark, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    private void Begin(string scene)
    {
        _scene = scene;
        // The second time nothing is left to compile, and nothing to note.
        AssemblyLoadContext.Default.StartProfileOptimization(_known.Add(scene) && TryTakeNotes(scene) ? scene + Running : null);
    }

    /// <summary>Who left early last time has seen little: the longest notes count.</summary>
    private bool TryTakeNotes(string scene)
    {
        FileInfo longest = new(Path.Combine(_folder, scene)), last = new(longest.FullName + Running);
        try
        {
            if (last.Exists && (!longest.Exists || last.Length > longest.Length)) last.CopyTo(longest.FullName, overwrite: true);
            else if (longest.Exists) longest.CopyTo(last.FullName, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
