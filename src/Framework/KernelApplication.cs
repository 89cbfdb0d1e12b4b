using System.Diagnostics;

namespace Amberlyn.Framework;

/// <summary>
/// Starts the game and changes its scenes. It belongs to the kernel scene, which stays for the whole run. Beside that scene, there is one game scene
/// at a time.
/// </summary>
public sealed class KernelApplication : Component
{
    public const string SceneName = "Kernel";

    private static readonly PerGame<KernelApplication?> Running = new(() => null);

    private bool _isLoaded, _isSwitching;
    private Exception? _failure;
    private IReadOnlyList<object> _args = [];

    public static bool IsInitialized => Running.Value is not null;

    /// <summary>Whether the steps of the start are running.</summary>
    public static bool IsLoading => IsInitialized && !IsLoaded && Failure is null;

    /// <summary>Whether the game scene is being changed.</summary>
    public static bool IsSwitching => Running.Value?._isSwitching == true;

    /// <summary>Whether every step of the start is done.</summary>
    public static bool IsLoaded => Running.Value?._isLoaded == true;

    /// <summary>Error that ended the start; null if there is none. After an error, <see cref="IsLoaded"/> stays false.</summary>
    public static Exception? Failure => Running.Value?._failure;

    /// <summary>Arguments of the last <see cref="LoadScene"/>, for the new scene.</summary>
    public static IReadOnlyList<object> Args => Running.Value?._args ?? [];

    /// <summary>The kernel scene; null before it is loaded.</summary>
    public static Node? Scene => Running.Value?.Node.Parent;

    private IKernelHandler? Handler => Node.GetAll<IKernelHandler>().FirstOrDefault();

    /// <summary>
    /// Changes the game scene; a second call waits for the first. If the caller belongs to the old scene, its task ends with that scene: code after
    /// an await of this method may never run.
    /// </summary>
    public static Task LoadScene(string scene, params IReadOnlyList<object> args)
    {
        var kernel = Running.Value ?? throw new InvalidOperationException("Load the kernel first");
        return kernel.Node.RunAwaitable(async () =>
        {
            while (kernel._isSwitching) await Wait.Frame();
            kernel._isSwitching = true;
            try
            {
                await kernel.Switch(scene, args);
            }
            catch (Exception error)
            {
                Fail(error);
            }
            kernel._isSwitching = false;
        });
    }

    /// <summary>Reports that the game scene cannot be used. The kernel's handler then shows the error to the player.</summary>
    public static void Fail(Exception error)
    {
        Log.Exception(error, "Scene");
        Running.Value?.Handler?.SceneFailed(error);
    }

    protected override void OnWake()
    {
        Running.Value = this;
        Handler?.KernelInitialized();
    }

    protected override void OnStart() => Node.Run(Configure);

    protected override void OnDestroy()
    {
        Handler?.KernelDestroy();
        Running.Value = null;
    }

    private async Task Configure()
    {
        try
        {
            await Task.WhenAll(Node.GetAll<IKernelConfiguration>().Select(step => step.Configure()));
        }
        catch (Exception error)
        {
            Log.Exception(error, "Start");
            _failure = error;
            return;
        }
        _isLoaded = true;
        Handler?.KernelLoaded();
    }

    private async Task Switch(string scene, IReadOnlyList<object> args)
    {
        foreach (var other in Scenes.All.Where(other => other != Scene).ToArray()) await Scenes.Unload(other);
        Handler?.KernelReset();
        _args = [.. args];
        var watch = Stopwatch.StartNew();
        if (!(await Scenes.Load(scene)).GetAll<SceneContext>().Any())
            throw new InvalidOperationException($"The scene '{scene}' has no context: the first child of its template carries it");
        Log.Info($"<color=red><b>[TIMER]</b></color>: {scene} LoadSceneAsync finished: {watch.ElapsedMilliseconds} ms total");
    }
}
