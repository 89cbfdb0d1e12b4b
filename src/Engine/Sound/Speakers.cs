namespace Amberlyn.Engine;

/// <summary>Plays sound files on the computer's sound device. It throws no errors: without a working device the game goes on in silence.</summary>
public interface ISpeakers : IDisposable
{
    /// <summary>Plays an Ogg file once.</summary>
    void PlayEffect(string file);

    /// <summary>Streams these Ogg files one after the other without gaps, and then from the first again. An empty list stops the music.</summary>
    void PlayMusic(IReadOnlyList<string> files);

    /// <summary>Sets both volumes, from 0 to 1. They also change what is already playing.</summary>
    void SetVolume(float effects, float music);
}

/// <summary>Plays nothing. For tests, and for runs from the command line that nobody watches.</summary>
public sealed class Silence : ISpeakers
{
    public void PlayEffect(string file) { }

    public void PlayMusic(IReadOnlyList<string> files) { }

    public void SetVolume(float effects, float music) { }

    public void Dispose() { }
}
