using Amberlyn.Data;
using Amberlyn.Startup;
using Amberlyn.Tutorials;

namespace Amberlyn.Tests.Flows;

/// <summary>Runs the state machine of a scene with all services, but with empty windows and without the scene itself.</summary>
internal abstract class Flow : IDisposable
{
    private readonly LoadedGame _game = new();

    protected Flow(ContextId context)
    {
        foreach (var name in typeof(FormNames).GetFields().Select(field => (string)field.GetRawConstantValue()!))
            World.Content.Add(UIManager.Folder + name, () => new UiNode().With(new Form(), new ScaleTween()));
        foreach (var name in FormLayerNames.BackToFront) Canvas.Children.Add(new UiNode(name).Stretch());
        Scenes.Create("Kernel").Children.Add(Canvas);
        UIManager.Initialize();
        _game.Instance.CurrentContext = context;
    }

    public RootState Machine { get; protected init; } = null!;

    public string State => Machine.CurrentState.Name;

    public ICommonDataProvider Wallet => _game.Wallet;

    public IGameInstance Instance => _game.Instance;

    public IPlayerSaves Saves => _game.Saves;

    public IEnumerable<string> Errors => _game.World.Errors;

    /// <summary>Names of the open windows, from back to front.</summary>
    public string Windows => string.Join(' ', OpenForms.Except(
        [FormNames.ElementsBottomUI, FormNames.ElementsMiddleUI, FormNames.ElementsTopUI, FormNames.GameHUD, FormNames.MapHUD, FormNames.MapViewElementsUI]));

    protected UiNode Canvas { get; } = new UiNode("Canvas").With(new Canvas(), new UIBehaviour()).Add(new UiNode("Blocker").With(new ScreenBlocker()));

    protected TestContext Context { get; } = new();

    private static IEnumerable<string> OpenForms => Scenes.All.SelectMany(scene => scene.GetAll<Form>()).Where(form => form.IsOpen).Select(form => form.Node.Name);

    /// <summary>Publishes the messages one after the other, each followed by the time that windows need to open and close.</summary>
    public void Publish(params object[] messages)
    {
        foreach (dynamic message in messages)
        {
            MessageRouter.Publish(message);
            Run(0.5);
        }
    }

    public TestWorld Test => _game.World;

    public void Run(double seconds)
    {
        for (; seconds > 0; seconds -= 1 / 60.0)
        {
            _game.World.Step();
            Machine.Update();
        }
    }

    public void Dispose()
    {
        StateBuilderData.RemoveAllContextConcretes(Context);
        Machine.Terminate();
        _game.Dispose();
    }

    /// <summary>
    /// Fills the injected fields, then replaces two services: the store is always ready, and there are no lessons. Call it after registering the
    /// scene's own services.
    /// </summary>
    protected static void Inject()
    {
        Locator.InjectStaticFields(KernelConfiguration.AssemblyFields);
        TestGame.Replace(StandIn.For<IIAPService>(("get_Initialized", _ => true)));
        TestGame.Replace(StandIn.For<ITutorialService>());
    }

    protected sealed class TestContext : SceneContext;
}
