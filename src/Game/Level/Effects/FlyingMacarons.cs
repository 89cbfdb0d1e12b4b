namespace Amberlyn.Level.Effects;

/// <summary>Lets several macarons rise, one after the other, at one of the places for waiting customers.</summary>
public sealed class FlyingMacarons : Component
{
    private const float Height = 6, RiseTime = 0.6f, FadeTime = 0.3f, Pause = 0.1f;

    /// <summary>Flavour, horizontal position in units, angle in degrees and scale of each macaron.</summary>
    private static readonly (string Flavour, float X, float Angle, float Scale)[] Pieces =
        [("rose", -0.8f, 14, 1), ("mint", 0.75f, -12, 0.9f), ("lemon", -0.6f, -8, 0.8f), ("lilac", 1, 10, 1),
            ("rose", 0.65f, -16, 0.85f), ("mint", -1, 8, 0.9f)];

    protected override void OnStart()
    {
        foreach (var (i, piece) in Node.Children.ToArray().Index())
        {
            var picture = piece.Get<Picture>()!;
            piece.Sequence().Append(picture.FadeTo(1, FadeTime)).Join(piece.MoveTo(piece.Position with { Y = Height }, RiseTime))
                .Append(picture.FadeTo(0, FadeTime))
                .Delay(i * Pause).OnComplete(piece.Destroy);
        }
    }

    [Template("Game/Shared/Fx/Boosters/Macaron")]
    private static Node Create() => new Node().With(new FlyingMacarons(), new Particles("Macaron")).Add([.. Pieces.Select(static piece =>
        new Node(piece.Flavour) { Position = new Vector2(piece.X, 0), Rotation = piece.Angle, Scale = new Vector2(piece.Scale) }
            .With(new Picture("Art/Effects/macaron#" + piece.Flavour) { Alpha = 0 }))]);
}
