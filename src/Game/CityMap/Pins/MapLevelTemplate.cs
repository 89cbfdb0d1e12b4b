namespace Amberlyn.CityMap.Pins;

internal static class MapLevelTemplate
{
    [Template(MapLevel.Template)]
    internal static Node Create()
    {
        var pin = new MapLevel();
        var number = Small("Number", 0, 0, pin.NumberText).With(new FollowPart("number") { Turns = false });
        return new Node("Pin").With(new SortingGroup(),
            new BoxCollider { Offset = new Vector2(0, 0.62f), Size = new Vector2(0.9f, 1.2f) }, pin.Identity, pin).Add(
            new Node("Light") { Position = new Vector2(0, 0.7f), Scale = new Vector2(0.33f) }.With(pin.Light.SpriteRenderer, pin.Light),
            new Node("Look").With(pin.Look).Add(number),
            new Node("Bonus").With(pin.BonusMark).Add(Small("Time", 0, 1.45f, pin.BonusTime)),
            new Node("Hard") { Position = new Vector2(-0.4f, 0.36f), Scale = new Vector2(0.9f) }
                .With(pin.HardMark, new BoxCollider { Size = new Vector2(0.6f) }),
            new Node("Pass") { Position = new Vector2(0.42f, 0.3f), Scale = new Vector2(0.8f) }
                .With(pin.PassObj, new BoxCollider { Size = new Vector2(0.9f, 0.7f) }).Add(new Node("Shine").With(pin.PassFxObj)),
            Small("Passes", 0.1f, 1.3f, pin.RequiredPasses.With(new BoxCollider { Offset = new Vector2(-12, 0), Size = new Vector2(158, 66) })));
    }

    /// <summary>Creates a node that shows a widget in the scene, scaled from pixels to units.</summary>
    private static Node Small(string name, float x, float y, Node widget) =>
        new Node(name) { Position = new Vector2(x, y), Scale = new Vector2(1 / Screen.PixelsPerUnit) }.Add(widget);
}
