using System.Reflection;
using Amberlyn.Data;
using Amberlyn.Framework;

namespace Amberlyn.Tests;

/// <summary>A new player's game with all its services and data; no scene runs.</summary>
public sealed class LoadedGame : IDisposable
{
    private static readonly IReadOnlyList<FieldInfo> Fields = Locator.FindStaticFields(typeof(IDataService).Assembly);

    private readonly string _dataFolder = TestWorld.MakeFolder();

    public LoadedGame(string? contentFolder = null) => World = Begin(contentFolder);

    public TestWorld World { get; private set; }

    public IDataService Data => Locator.Resolve<IDataService>()!;

    public IPlayerSaves Saves => Locator.Resolve<IPlayerSaves>()!;

    public IGameInstance Instance => Locator.Resolve<IGameInstance>()!;

    public ICommonDataProvider Player => Locator.Resolve<ICommonDataProvider>()!;

    /// <summary>Puts a stand-in before everyone who uses the service; it answers nothing and writes down what it is told.</summary>
    public List<string> Record<T>() where T : class
    {
        var standIn = DispatchProxy.Create<T, Recorder>();
        Put(standIn);
        return ((Recorder)(object)standIn).Calls;
    }

    /// <summary>Gives everyone who uses such a service this one.</summary>
    public T Put<T>(T service) where T : class
    {
        foreach (var field in Fields.Where(field => field.FieldType == typeof(T))) field.SetValue(null, service);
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
        Locator.InjectStaticFields(Fields);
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
        foreach (var field in Fields) field.SetValue(null, null);
        World.Dispose();
    }

    public class Recorder : DispatchProxy
    {
        public List<string> Calls { get; } = [];

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            Calls.Add($"{targetMethod!.Name}({string.Join(", ", args ?? [])})");
            return targetMethod.ReturnType.IsValueType && targetMethod.ReturnType != typeof(void)
                ? Activator.CreateInstance(targetMethod.ReturnType)
                : null;
        }
    }
}
