/*
 * Tests how forms open, close, dim what lies below them and get reused. The constructor builds a
 * kernel scene with a canvas and its layers, registers templates and then initializes UIManager.
 * Tests get forms by template name, mostly through Create, which writes their four events to
 * `_heard`, and let time pass with `_world` so that tweens and faders can finish. The order of the
 * events and the state after each pause are what the tests compare.
 */
using System.Runtime.CompilerServices;

namespace Amberlyn.Tests.Framework;

public sealed class FormTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<string> _heard = [];
    private readonly UiNode _canvas = new("Canvas") { Components = { new Canvas(), new UIBehaviour() } };

    public FormTests()
    {
        // The layers are added from back to front, since later children lie above earlier ones.
        foreach (var name in FormLayerNames.BackToFront) _canvas.Children.Add(new UiNode(name).Stretch());
        var kernel = Scenes.Create(KernelApplication.SceneName);
        kernel.Children.Add(new Node { Components = { new KernelApplication() } });
        kernel.Children.Add(_canvas);
        // The templates differ in what takes time: "Plain" has no tween and changes at once,
        // "Moving" has to wait for its tween, and "Dimming" brings a fader of 0.2 seconds. Each is
        // a function, so that two forms of one name can get separate nodes.
        World.Content.Add(UIManager.Folder + "Plain", () => new UiNode { Components = { new Form() } });
        World.Content.Add(UIManager.Folder + "Moving", () => new UiNode { Components = { new Form(), new ScaleTween() } });
        World.Content.Add(UIManager.Folder + "Dimming", () => new UiNode { Components = { new Form { ShowFader = true, FaderDuration = 0.2f } } });
        World.Content.Add("UI/Behaviours/DialogFader", () => new Node
        {
            Components = { new DialogFader { PrimaryFader = () => new UiNode("First").With(new HitArea()).Stretch(), SecondaryFader = () => new UiNode("Second") } },
        });
        UIManager.UseCache = true;
        UIManager.Initialize();
    }

    [Fact]
    public void FormsWithoutTweensOpenAndCloseAtOnce()
    {
        var form = Create("Plain");
        form.Open();
        form.Open();
        Assert.Equal((FormState.Opened, true), (form.State, form.Node.IsActive));
        form.Close();
        form.Close(force: true);
        Assert.Equal((FormState.Closed, false), (form.State, form.Node.Active));
        // The second Open and the forced Close of a closed form leave no events.
        Assert.Equal(["open", "opened", "close", "closed"], _heard);
    }

    [Fact]
    public void ClosingAndOpeningInterruptEachOther()
    {
        var form = Create("Moving");
        form.Open();
        _world.Run(0.1);
        form.Close();
        _world.Run(0.1);
        form.Open();
        _world.Run(1);
        // Each call comes 0.1 seconds after the one before, while the tween still runs. The
        // interrupted opening therefore never reports "opened", nor the interrupted closing
        // "closed".
        Assert.Equal(["open", "close", "open", "opened"], _heard);
        Assert.Equal((FormState.Opened, Vector2.One), (form.State, form.Node.Scale));

        form.Close();
        _world.Run(1);
        Assert.Equal((FormState.Closed, false), (form.State, form.Node.Active));
    }

    /// <summary>The overlay of the lessons only fades out, and a change of scenes can switch it off in the middle of that.</summary>
    [Fact]
    public void AFormThatWasSwitchedOffWhileClosingOpensAgain()
    {
        World.Content.Add(UIManager.Folder + "Fading", () => new UiNode
        {
            Components = { new Form(), new ScaleTween { StartAction = TweenStartAction.DoNothing } },
        });
        var form = Create("Fading");
        form.Open();
        form.Close();
        _world.Run(0.1);
        // Ends the closing at once, in the middle of its tween. The next Open has to reach Opened
        // although this tween never ran to its end.
        form.Close(force: true);
        form.Open();
        _world.Run(1);
        Assert.Equal(FormState.Opened, form.State);
    }

    [Fact]
    public void ASlidingNodeThatWasMovedComesBackToItsNewPlaceAfterAReset()
    {
        var slide = new SlideTween { OpenFrom = new Vector2(0, 100) };
        var node = new UiNode().With(slide);
        _canvas.Add(node);
        node.AnchoredPosition = new Vector2(50, 0);
        // The reset takes the present position as the new resting place and moves the node to the
        // start of the slide: (50, 0) + (0, 100) = (50, 100). Opening then leads back to (50, 0).
        slide.ResetTween();
        Assert.Equal(new Vector2(50, 100), node.AnchoredPosition);
        slide.Open();
        _world.Run(0.5);
        Assert.Equal(new Vector2(50, 0), node.AnchoredPosition);
    }

    [Theory]
    [InlineData("Plain", false)]
    [InlineData("Plain", true)]
    [InlineData("Moving", false)]
    [InlineData("Moving", true)]
    public void HandlersCanCloseOrReopenTheForm(string name, bool force)
    {
        var form = Create(name);
        var closes = 0;
        // Open leads here with `closes` at 0, so the form closes while it is still opening.
        // ClosedEvent raises `closes` to 1 and opens it again; this time the handler does nothing,
        // and the form stays open.
        form.OpenEvent += () =>
        {
            if (closes == 0) form.Close(force);
        };
        // Call Close again while the form is already closing, as the state of a window does.
        form.CloseEvent += () => form.Close(force);
        form.ClosedEvent += () =>
        {
            if (closes++ == 0) form.Open();
        };
        form.Open();
        _world.Run(2);
        Assert.Equal((FormState.Opened, 1), (form.State, closes));
        form.Close(force);
        _world.Run(1);
        Assert.False(form.Node.Active);
        // Two closings, one from the handler and one from the test, give two events of each kind.
        // The repeated Close inside CloseEvent must neither add a "close" nor call itself without
        // end.
        Assert.Equal((2, 2), (_heard.Count(line => line == "close"), _heard.Count(line => line == "closed")));
    }

    [Fact]
    public void ReopenedFormsKeepASingleDimmingLayer()
    {
        var form = Create("Dimming");
        form.Open();
        _world.Run(1);
        Assert.True(form.FaderVisible);
        // Reopens the form while its dimming layer is still fading out. The layer has to be used
        // again: a second one would show up among the children compared below.
        form.Close();
        form.Open();
        _world.Run(1);
        Assert.Equal((FormState.Opened, true), (form.State, form.FaderVisible));
        Assert.Equal(["First", "Dimming"], form.Node.Parent!.Children.Select(child => child.Name));

        var clicks = 0;
        var pin = Pressable(80, 80).Clicked(() => clicks++);
        _canvas.Add(pin);
        // Puts the button behind the dimming layer, whose HitArea catches the first tap. After
        // Close the second tap must get through, although the form is still active while it fades.
        // Hence exactly one click.
        pin.PlaceFirst();
        _world.Tap(pin);
        _world.Run(0.5);
        form.Close();
        _world.Tap(pin);
        Assert.Equal((1, true), (clicks, form.Node.Active));
        _world.Run(1);
        Assert.Equal(["Dimming"], form.Node.Parent!.Children.Select(child => child.Name));
        Assert.False(form.Node.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NestedFormsCloseWithTheOuterForm(bool isClosing)
    {
        var outer = Create("Plain");
        outer.Open();
        var inner = UIManager.CreateForm("Dimming", outer.Node)!;
        inner.Open();
        _world.Run(0.5);
        // In one case the inner form is already fading out when the outer one closes, in the other
        // it is fully open. Both must end alike: closed, with no dimming layer left in the outer
        // node, and not reopened together with the outer form.
        if (isClosing) inner.Close();
        outer.Close();
        outer.Open();
        _world.Run(1);
        Assert.Equal((FormState.Closed, false), (inner.State, inner.Node.Active));
        Assert.Equal([inner.Node], outer.Node.Children);
        inner.Open();
        _world.Run(1);
        inner.Close();
        _world.Run(1);
        Assert.False(inner.Node.Active);
    }

    [Fact]
    public void DestroyedFormsAreForgotten()
    {
        var gone = Make();
        UIManager.CreateForm("Moving", _canvas);
        _world.Step();
        GC.Collect();
        Assert.False(gone.IsAlive);

        // Without its own frame, a local variable of the test could keep the form alive, and the
        // collection would prove nothing.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Make()
        {
            var form = UIManager.CreateForm("Plain", _canvas)!;
            form.Open();
            form.Node.Destroy();
            return new WeakReference(form);
        }
    }

    [Fact]
    public void PressingBesideTheTopmostOfTwoFormsClosesIt()
    {
        World.Content.Add(UIManager.Folder + "Other", () => new UiNode { Components = { new Form { ShowFader = true } } });
        Form lower = Create("Dimming"), upper = Create("Other");
        lower.Open();
        // With a single form open, pressing its layer leaves it open; the press below, with two
        // open, closes the upper one.
        Press("First");
        Assert.True(lower.IsOpen);
        upper.Open();
        Press("Second");
        Assert.Equal((true, false), (lower.IsOpen, upper.IsOpen));

        // Calls the button directly, so it does not matter what covers the layer or how far it has
        // faded in.
        void Press(string layer) => _canvas.FindDeep(layer)!.Get<Button>()!.OnClick(new PointerEvent());
    }

    [Fact]
    public void AHiddenFormIsVisibleAgainWhenTheUpperOneClosesOrItReopens()
    {
        World.Content.Add(UIManager.Folder + "Hiding", () => new UiNode { Components = { new Form { ShowFader = true, HidesFormBelow = true } } });
        Form lower = Create("Dimming"), upper = Create("Hiding");
        lower.Open();
        upper.Open();
        _world.Run(1);
        Assert.Equal(0, lower.Node.Get<CanvasGroup>()!.Alpha);
        upper.Close();
        _world.Run(1);
        Assert.Equal(1, lower.Node.Get<CanvasGroup>()!.Alpha);

        upper.Open();
        _world.Run(1);
        // The lower form closes while it is still hidden by the upper one. Its transparency must
        // not survive until it opens again.
        lower.Close(force: true);
        upper.Close(force: true);
        lower.Open();
        Assert.Equal(1, lower.Node.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void DestroyedFormsAreReusedClosed()
    {
        var form = Create("Plain");
        form.Open();
        form.Destroy();
        // The destroyed form is handed out again, even for another layer. It comes back closed,
        // but Destroy raises neither "close" nor "closed".
        Assert.Same(form, UIManager.CreateForm("Plain", FormLayerNames.TopMost));
        Assert.Equal((FormState.Closed, false), (form.State, form.Node.Active));
        Assert.Equal(["open", "opened"], _heard);

        // A form made for a node of the caller instead of a named layer is a separate one, and
        // Destroy really ends it.
        var own = UIManager.CreateForm("Plain", _canvas)!;
        Assert.NotSame(form, own);
        own.Destroy();
        Assert.False(own.IsAlive);
        Assert.Null(UIManager.CreateForm("Missing"));
    }

    [Fact]
    public void MediatorSubscriptionsEndWhenTheFormCloses()
    {
        var listener = new Listener();
        World.Content.Add(UIManager.Folder + "Heard", () => new UiNode().With(new Form(), listener));
        var form = UIManager.CreateForm("Heard")!;
        Tell("closed");
        form.Open();
        Tell("open");
        form.Close();
        Tell("closed");
        form.Open();
        Tell("open again");
        form.Destroy();
        Tell("kept for the next scene");
        form.Open();
        Tell("open there");
        // Tell raises the value on each call, but while the form is closed nobody hears it.
        // Opening reports the present value at once, hence "1" before the first "open". The open
        // form then hears the message, the new value "2" and the event, in this order. The same
        // happens after Close and after Destroy, so no subscription is lost or doubled.
        Assert.Equal(["1", "open", "2", "open", "3", "open again", "4", "open again", "5", "open there", "6", "open there"], listener.Heard);
        Problems.None(_world.Errors);

        void Tell(string text)
        {
            MessageRouter.Publish(new StartPlaylistMessage(text));
            listener.Value.Value++;
            listener.Raise(text);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CloseButtonsCloseTheFormUnlessTheyHaveAHandler(bool hasHandler)
    {
        var clicks = 0;
        World.Content.Add(UIManager.Folder + "Framed", () =>
        {
            var window = new Window(600, 400, "");
            if (hasHandler) window.Close.Clicked(() => clicks++);
            return window.AsForm(new Form());
        });
        var form = UIManager.CreateForm("Framed")!;
        form.Open();
        // The button closes the form by itself only if the window has no click handler of its own;
        // otherwise the handler decides, and the form stays open.
        form.Node.FindDeep("close")!.Get<Button>()!.OnClick(new PointerEvent());
        Assert.Equal((hasHandler, hasHandler ? 1 : 0), (form.IsOpen, clicks));
    }

    [Fact]
    public void DialogsAdaptToTheSizeOfTheirContentOnce()
    {
        World.Content.Add(UIManager.Folder + "Dialog", () =>
        {
            var dialog = new FormDialog { ContentContainer = { Size = new Vector2(100, 100) } };
            return new UiNode().With(dialog).Add(new UiNode { Size = new Vector2(160, 180) }.Add(dialog.ContentContainer));
        });
        World.Content.Add("UI/Contents/Rate", () => new UiNode { Size = new Vector2(300, 200), Components = { new Rate() } });
        var dialog = UIManager.CreateForm<FormDialog>("Dialog")!;
        dialog.Open();
        // Without a ContentName the dialog opens empty.
        Assert.False(dialog.IsContentLoaded);
        dialog.Close();
        dialog.ContentName = "Rate";
        dialog.Open();
        dialog.Close();
        dialog.Open();
        Assert.Same(dialog, dialog.Content!.Dialog);
        // The frame keeps its margins around the content: 160 - 100 = 60 and 180 - 100 = 80, so
        // content of 300 x 200 needs 360 x 280. Opening again must neither add these differences
        // twice nor load the content twice.
        Assert.Equal(new Vector2(360, 280), dialog.Dialog.Size);
        Assert.Single(dialog.ContentContainer.Children);
    }

    public void Dispose() => _world.Dispose();

    private sealed class Rate : FormContent;

    private sealed class Listener : FormMediator<Form>
    {
        public event Action<string>? Told;

        public List<string> Heard { get; } = [];

        public Observable<int> Value { get; } = new();

        public void Raise(string text) => Told?.Invoke(text);

        /// <summary>
        /// Subscribes anew at each opening and never unsubscribes here; the base class ends the
        /// subscriptions when the form closes.
        /// </summary>
        protected override void OnFormOpen()
        {
            Hear<StartPlaylistMessage>(message => Heard.Add(message.Playlist));
            Hear(Value, value => Heard.Add($"{value}"));
            Hear(this, nameof(Told), Heard.Add);
        }
    }

    /// <summary>
    /// Adds the recording handlers before a test can add its own, so `_heard` gets an event before
    /// a test's handler reacts to it.
    /// </summary>
    private Form Create(string name)
    {
        var form = UIManager.CreateForm(name)!;
        form.OpenEvent += () => _heard.Add("open");
        form.OpenedEvent += () => _heard.Add("opened");
        form.CloseEvent += () => _heard.Add("close");
        form.ClosedEvent += () => _heard.Add("closed");
        return form;
    }
}
