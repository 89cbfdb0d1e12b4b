using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using NVorbis;

namespace Amberlyn.Desktop;

/// <summary>Converts an Ogg file to 16-bit samples. Throws an <see cref="InvalidDataException"/> if the file is broken.</summary>
internal sealed class OggReader(string file) : IDisposable
{
    private readonly VorbisReader _reader = Guard(() => new VorbisReader(file));
    private float[] _samples = [];

    public int Rate => _reader.SampleRate;

    public AudioChannels Channels => (AudioChannels)_reader.Channels;

    public byte[] ReadAll()
    {
        var all = new byte[Guard(() => _reader.TotalSamples) * _reader.Channels * sizeof(short)];
        return Read(all) is > 0 and var count ? all[..count] : throw new InvalidDataException("there is nothing to hear");
    }

    /// <summary>Fills the target with samples. Returns the number of bytes, which is smaller than the target only at the end of the file.</summary>
    public int Read(Span<byte> target)
    {
        var values = MemoryMarshal.Cast<byte, short>(target);
        if (_samples.Length < values.Length) _samples = new float[values.Length];
        var (done, all) = (0, values.Length);
        while (done < all && Guard(() => _reader.ReadSamples(_samples, done, all - done)) is > 0 and var count) done += count;
        for (var i = 0; i < done; i++) values[i] = (short)(Math.Clamp(_samples[i], -1, 1) * short.MaxValue);
        return done * sizeof(short);
    }

    public void Dispose() => _reader.Dispose();

    /// <summary>Turns the many different errors that the Ogg library throws for damaged files into an <see cref="InvalidDataException"/>.</summary>
    private static T Guard<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is not IOException)
        {
            throw new InvalidDataException(error.Message, error);
        }
    }
}
