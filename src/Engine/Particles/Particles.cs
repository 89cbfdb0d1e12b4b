namespace Amberlyn.Engine;

/// <summary>Plays a recipe from "content/Particles" as soon as its node is active.</summary>
public sealed class Particles(string recipe) : Graphic
{
    public string Recipe { get; } = recipe;

    public bool PlayOnEnable { get; set; } = true;

    /// <summary>Moves on while the game is paused.</summary>
    public bool Real { get; set; }

    /// <summary>Seconds until the last one is gone; endless recipes answer infinity.</summary>
    public float Duration => throw new NotImplementedException();

    public bool IsPlaying => false;

    /// <summary>From the start; what still flies flies on.</summary>
    public void Play(bool withChildren = false) => throw new NotImplementedException();

    /// <summary>Nothing new appears; what flies ends as it would.</summary>
    public void Stop(bool withChildren = false) => throw new NotImplementedException();

    protected internal override void Draw(Brush brush) { }
}
