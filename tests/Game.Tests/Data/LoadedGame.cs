using System.Reflection;
using Amberlyn.Data;
using Amberlyn.Framework;

namespace Amberlyn.Tests;

/// <summary>A new player's game with all its services and data; no scene runs.</summary>
public sealed class LoadedGame : IDisposable
{
    private static readonly IReadOnlyList<FieldInfo> Fields = Locator.FindStaticFields(typeof(IDataService).Assembly);

    public LoadedGame(string? contentFolder = null)
    {
        World = new TestWorld(contentFolder: contentFolder);
        Locator.RegisterSingletons(typeof(IDataService).Assembly);
        Locator.InjectStaticFields(Fields);
        Data.PreloadGameDataAsync().GetAwaiter().GetResult();
        Data.LoadDataAsync("Default").GetAwaiter().GetResult();
        Saves.PreLoadCities();
        Saves.LoadCommon();
        Saves.LoadSettings();
        World.Lines.Clear();
    }

    public TestWorld World { get; }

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

    public void Dispose()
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
