using Amberlyn.Data;
using Amberlyn.Startup;

namespace Amberlyn.Tests;

/// <summary>A new player's game with all its services and data; no scene runs.</summary>
public sealed class LoadedGame : IDisposable
{
    private readonly string _dataFolder = TestWorld.MakeFolder();

    public LoadedGame(string? contentFolder = null) => World = Begin(contentFolder);

    public TestWorld World { get; private set; }

    public IDataService Data => Locator.Resolve<IDataService>()!;

    public IPlayerSaves Saves => Locator.Resolve<IPlayerSaves>()!;

    public IGameInstance Instance => Locator.Resolve<IGameInstance>()!;

    public ICommonDataProvider Player => Locator.Resolve<ICommonDataProvider>()!;

    /// <summary>Puts a stand-in before everyone who uses the service; it answers nothing and writes down what it is told.</summary>
    public List<string> Record<T>() where T : class => ((StandIn)(object)Put(StandIn.For<T>())).Calls;

    /// <summary>Gives everyone who uses such a service this one.</summary>
    public T Put<T>(T service) where T : class
    {
        SavedGame.Replace(service);
        return service;
    }

    /// <summary>Ends the game; after some time it goes on with what it has saved, perhaps with other data.</summary>
    public void Restart(TimeSpan away = default, string? contentFolder = null)
    {
        var now = World.Wall.Now + away;
        End();
        World = Begin(contentFolder, now);
    }

    public void Dispose()
    {
        End();
        Directory.Delete(_dataFolder, recursive: true);
    }

    private TestWorld Begin(string? contentFolder, DateTimeOffset? now = null)
    {
        var world = new TestWorld(_dataFolder, contentFolder: contentFolder);
        world.Wall.Now = now ?? world.Wall.Now;
        Locator.RegisterSingletons(typeof(IDataService).Assembly);
        Locator.InjectStaticFields(KernelConfiguration.AssemblyFields);
        Data.PreloadGameDataAsync().GetAwaiter().GetResult();
        Data.LoadDataAsync("Default").GetAwaiter().GetResult();
        Saves.PreLoadCities();
        Saves.LoadCommon();
        Saves.LoadSettings();
        world.Lines.Clear();
        return world;
    }

    private void End()
    {
        Locator.Destroy();
        foreach (var field in KernelConfiguration.AssemblyFields) field.SetValue(null, null);
        World.Dispose();
    }
}
