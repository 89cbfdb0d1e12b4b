using Amberlyn.Looks;
using Amberlyn.Meta;

namespace Amberlyn.Tests.UiKit;

public sealed class KitTests
{
    [Fact]
    public void AGroupKeepsItsDistanceToTheEdgesOfAnyScreen()
    {
        using var world = new TestWorld();
        var pause = TestWorld.Show(new UiNode().Place(1792, 14, 104, 110, Pin.TopRight));
        Assert.Equal(new Vector2(832, 416), pause.WorldBox.Min * 100, Close);
        World.Screen.Resize(1280, 960);
        Assert.Equal(new Vector2(1920, 1440), ((UiNode)pause.Parent!).Size);
        Assert.Equal(new Vector2(832, 596), pause.WorldBox.Min * 100, Close);
    }

    [Fact]
    public void ButtonsShowAndCountQuickClicks()
    {
        using var world = new TestWorld();
        var clicks = 0;
        var button = TestWorld.Show(GreenButton("PLAY", 300).Clicked(() => clicks++));
        var face = button.GetAll<Picture>().First();
        world.Tap(button);
        Assert.Equal(1, clicks);
        Assert.Equal("Art/Ui/button#green-down", face.Key);
        world.Run(0.2);
        Assert.Equal("Art/Ui/button#green", face.Key);
        button.Part.Interactable = false;
        world.Tap(button);
        Assert.Equal((1, "Art/Ui/button#disabled"), (clicks, face.Key));
    }

    [Fact]
    public void ButtonsRiseWhileThePointerIsOutside()
    {
        using var world = new TestWorld();
        var clicks = 0;
        var button = TestWorld.Show(GreenButton("PLAY", 300).Clicked(() => clicks++));
        var (face, middle) = (button.GetAll<Picture>().First(), World.Screen.ToWindow(button.WorldBox.Centre));
        foreach (var (kind, away, key) in new[] { (InputKind.Down, 0, "green-down"), (InputKind.Move, 400, "green"), (InputKind.Move, 0, "green-down"), (InputKind.Up, 400, "green") })
        {
            World.Input.Feed(new InputEvent(kind, middle + new Vector2(away, 0)));
            world.Run(0.2);
            Assert.Equal("Art/Ui/button#" + key, face.Key);
        }
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void AnOptionIsPickedFromTheOpenList()
    {
        using var world = new TestWorld();
        var choice = Choice(300, "one", "two", "three");
        var picked = new List<int>();
        choice.Part.Changed += picked.Add;
        TestWorld.Show(choice);
        world.Tap(choice);
        var list = choice.Parent!.Children.OfType<ScrollList>().Single();
        world.Tap(list.Content.Children[2]);
        Assert.Equal([2], picked);
        Assert.Equal("three", choice.Caption().Text);

        world.Tap(choice);
        world.Tap(new Vector2(8, 4));
        Assert.False(choice.Part.IsOpen);
        choice.Part.Options = ["one"];
        Assert.Equal([2, 0], picked);
    }

    [Fact]
    public void ScrollBarsCanBeDraggedAndPressed()
    {
        using var world = new TestWorld();
        var list = TestWorld.Show(new ScrollList(200, 400, 0, Group(200, 1600)));
        world.Run(0.1);
        // The mark is a quarter of the bar. Drag it to the middle.
        var bar = list.WorldBox.Max + new Vector2(0.16f, 0);
        world.Press(bar - new Vector2(0, 0.5f));
        world.MoveTo(bar - new Vector2(0, 2));
        world.Release(bar - new Vector2(0, 2));
        Assert.Equal(0.5f, list.View.VerticalShare, 0.01f);
        world.Tap(bar - new Vector2(0, 3.9f));
        Assert.Equal(0, list.View.VerticalShare, 0.01f);
    }

    [Fact]
    public void EverythingInTheGalleryCanBeDrawn()
    {
        using var world = new TestWorld();
        PicturePaths.Register();
        TestWorld.Show(Gallery.Create());
        Scenes.Active.Children[0].Add(GalleryItems.Create());
        world.Step();
        Painter.Paint();
        Problems.None(world.Errors);
    }

    private static bool Close(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.01f;
}
