namespace Amberlyn.Engine;

/// <summary>Plays a recipe from "content/Particles" as soon as its node is active.</summary>
public sealed class Particles(string recipe) : Graphic
{
    public string Recipe { get; } = recipe;

    public bool PlayOnEnable { get; set; } = true;

    /// <summary>Seconds until the last one is gone; endless recipes answer infinity.</summary>
    public float Duration => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    protected internal override void Draw(Brush brush) { }
}
