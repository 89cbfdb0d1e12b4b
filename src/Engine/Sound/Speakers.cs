namespace Amberlyn.Engine;

/// <summary>The device. Whatever goes wrong there stays there: a game without sound goes on.</summary>
public interface ISpeakers : IDisposable
{
    /// <summary>Plays an Ogg file once.</summary>
    void PlayEffect(string file);

    /// <summary>Streams these Ogg files one after the other and then from the first again, without a gap. None: quiet.</summary>
    void PlayMusic(IReadOnlyList<string> files);

    /// <summary>0 to 1; counts for what already plays, too.</summary>
    void SetVolume(float effects, float music);
}

/// <summary>For tests, and for computers without a sound device.</summary>
public sealed class Silence : ISpeakers
{
    public void PlayEffect(string file) { }

    public void PlayMusic(IReadOnlyList<string> files) { }

    public void SetVolume(float effects, float music) { }

    public void Dispose() { }
}
