namespace Amberlyn.Tests;

/// <summary>Changes the tree at random, also within hooks, and checks that the hooks of each component are still called in the right order.</summary>
public sealed class LifeFuzzTests
{
    private sealed class Witness(Chaos chaos) : Component
    {
        private bool _woke, _on, _started, _ended;
        private int _updatedIn;

        public void Check()
        {
            if (_ended || !Node.IsAlive) Assert.False(IsOn, $"{this} is on after its end");
            else Assert.Equal(_woke && Enabled && Node.IsActive, IsOn);
            Assert.Equal(_on, IsOn);
        }

        protected internal override void OnWake()
        {
            Say(!_woke && !_ended && Node.IsAlive);
            _woke = true;
            chaos.Act();
        }

        protected internal override void OnEnable()
        {
            Say(_woke && !_on && !_ended);
            _on = true;
            chaos.Act();
        }

        protected internal override void OnStart()
        {
            Say(_on && !_started);
            _started = true;
            chaos.Act();
        }

        protected internal override void OnUpdate()
        {
            Say(_on && _started && _updatedIn != World.Clock.Frame);
            _updatedIn = World.Clock.Frame;
            chaos.Act();
        }

        protected internal override void OnDisable()
        {
            Say(_on && !_ended);
            _on = false;
            chaos.Act();
        }

        protected internal override void OnDestroy()
        {
            Say(_woke && !_on && !_ended);
            _ended = true;
            chaos.Act();
        }

        private void Say(bool isRight, [System.Runtime.CompilerServices.CallerMemberName] string hook = "") =>
            Assert.True(isRight, $"{hook} of a component that woke: {_woke}, is on: {_on}, started: {_started}, ended: {_ended}");
    }

    private sealed class Chaos(int seed, Scene scene)
    {
        private readonly Chance _chance = new(seed);
        private readonly List<Node> _nodes = [scene];
        private int _depth;

        public List<Witness> Witnesses { get; } = [];

        /// <summary>Makes at most one random change. Hooks that it triggers call this method again, up to three levels deep.</summary>
        public void Act()
        {
            if (_depth > 2 || _chance.Value < 0.6f * _depth) return;
            _depth++;
            var (node, other) = (_chance.Pick(_nodes), _chance.Pick(_nodes));
            switch (_chance.Range(0, 6))
            {
                case 0 when _nodes.Count < 60 && node.IsAlive:
                    var (young, younger) = (Make(), Make());
                    young.Add(younger);
                    node.Add(young);
                    break;
                case 1 when node.IsAlive && other.IsAlive && node != scene && !other.IsWithin(node):
                    other.Add(node);
                    break;
                case 2 when node != scene:
                    node.Active = !node.Active;
                    break;
                case 3 when node.Get<Witness>() is { } witness:
                    witness.Enabled = !witness.Enabled;
                    break;
                case 4 when node != scene && _chance.Value < 0.4f:
                    node.Destroy();
                    _nodes.RemoveAll(one => !one.IsAlive);
                    break;
                case 5 when node.IsAlive:
                    node.With(Watch());
                    break;
            }
            _depth--;
        }

        private Node Make()
        {
            var node = new Node { Active = _chance.Value < 0.8f }.With(Watch());
            _nodes.Add(node);
            return node;
        }

        private Witness Watch()
        {
            var witness = new Witness(this) { Enabled = _chance.Value < 0.8f };
            Witnesses.Add(witness);
            return witness;
        }
    }

    [Fact]
    public void HooksKeepTheirOrderWhileTheTreeChangesAtRandom()
    {
        for (var seed = 0; seed < 100; seed++)
        {
            using var world = new TestWorld();
            var scene = Scenes.Create("Scene");
            var chaos = new Chaos(seed, scene);
            scene.Every(0, 0.02f, chaos.Act);
            scene.Run(async () =>
            {
                while (true)
                {
                    await Wait.Frame();
                    chaos.Act();
                }
            });
            for (var frame = 0; frame < 60; frame++)
            {
                chaos.Act();
                world.Step();
                foreach (var witness in chaos.Witnesses) witness.Check();
            }
            Assert.True(chaos.Witnesses.Count > 20);
            Assert.True(!world.Errors.Any(), $"seed {seed}: {world.Errors.FirstOrDefault()}");
        }
    }
}
