namespace Amberlyn.Engine;

/// <summary>The device. Whatever goes wrong there stays there: a game without sound goes on.</summary>
public interface ISpeakers : IDisposable
{
    /// <summary>Plays an Ogg file once.</summary>
    void PlayEffect(string file);

    /// <summary>Streams an Ogg file; <paramref name="ended"/> is told when it is over.</summary>
    void PlayMusic(string file, Action ended);

    void StopMusic();

    /// <summary>0 to 1.</summary>
    void SetVolume(float effects, float music);
}

public sealed class Silence : ISpeakers
{
    public void PlayEffect(string file) { }

    public void PlayMusic(string file, Action ended) { }

    public void StopMusic() { }

    public void SetVolume(float effects, float music) { }

    public void Dispose() { }
}

/// <summary>Sounds and playlists by name, as the tables in "content/Audio" list them.</summary>
public sealed class Sound(ISpeakers speakers) : IDisposable
{
    public bool EffectsMuted { get; set; }

    /// <summary>Music runs on unheard, also what is started later.</summary>
    public bool MusicMuted { get; set; }

    public string? Playlist { get; private set; }

    /// <summary>An empty or unknown name is silence.</summary>
    public void Play(string? name) { }

    /// <summary>One playlist plays at a time: this ends the one before.</summary>
    public void StartPlaylist(string name) => Playlist = name;

    public void StopPlaylist() => Playlist = null;

    public void FadeMusic(float volume, float realSeconds) { }

    public void Dispose() => speakers.Dispose();
}
