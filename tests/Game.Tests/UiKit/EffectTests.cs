namespace Amberlyn.Tests.UiKit;

public sealed class EffectTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void ParticlesWithoutRepetitionPlayOnceAfterTheirDelay()
    {
        var particles = new Particles("Confetti") { PlayOnEnable = false };
        var player = new ParticleSystemAutoPlay { Delay = 2, RepeatTime = 0, PrewarmTimer = false };
        Show(new UiNode().With(particles, player));
        _world.Run(1.9);
        Assert.False(particles.IsPlaying);
        _world.Run(0.2);
        Assert.True(particles.IsPlaying);
        Assert.False(player.Enabled);
    }

    [Fact]
    public void AStateShowsItsChildOnlyWhileItLasts()
    {
        var smoke = new Node("smoke") { Active = false };
        var animator = new StateAnimator
        {
            States = new Dictionary<string, StateBehaviour[]>
            {
                ["Work"] = [new ActivatorAnimator { ChildName = "view/smoke", OnEnterAction = true, OnEnterEnable = true, OnExitAction = true }],
            },
        };
        Show(new Node().With(animator).Add(new Node("view").Add(smoke)));
        animator.SetBool("Idle", true);
        animator.SetBool("Work", true);
        Assert.True(smoke.IsActive);
        animator.SetBool("Work", false);
        Assert.False(smoke.IsActive);
    }

    [Fact]
    public void SkinsAreBrowsedByKeySearchAndClick()
    {
        var panel = new UiNode { Size = new Vector2(400, 800) };
        var browser = new SkinEditorHelper { Panel = panel };
        Show(new UiNode().With(new Canvas()).Add(panel, new UiNode().With(new Figure("Avatar"), browser)));
        _world.Step();
        var first = browser.Skin;
        World.Input.Feed(new InputEvent(InputKind.Previous));
        _world.Step();
        Assert.NotEqual(first, browser.Skin);
        World.Input.Feed(new InputEvent(InputKind.Next));
        _world.Step();
        Assert.Equal(first, browser.Skin);

        var rows = panel.GetAll<Toggle>().ToList();
        panel.GetAll<TextField>().Single().Text = browser.Skin.ToUpperInvariant();
        _world.Step();
        Assert.InRange(panel.GetAll<Toggle>().Count(), 1, rows.Count - 1);
        rows[^1].Value = true;
        Assert.NotEqual(first, browser.Skin);
        Assert.Single(rows, row => row.Value);
        Problems.None(_world.Errors);
    }

    private static void Show(Node node) => Scenes.Create("Scene").Add(node);
}
