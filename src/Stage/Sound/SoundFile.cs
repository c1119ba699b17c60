using System.Runtime.InteropServices;

namespace FiveChairs.Stage;

/// <summary>Writes music and sounds to files that any player opens.</summary>
public static class SoundFile
{
    /// <summary>The whole of a piece, once and to the end of its echo, or an effect.</summary>
    /// <param name="name">Of the clip; "music-battle-boss@swamp" is how the swamp plays it.</param>
    public static void Write(SoundLibrary sounds, string name, string path)
    {
        var clip = sounds.Read(name);
        if (clip.FirstTake is { } effect)
        {
            Write(path, effect.Samples, channels: 1);
            return;
        }

        var music = new List<short>();
        var second = new short[Clip.SampleRate * 2];
        for (var stream = sounds.Open(clip, loop: false); !stream.Ended;)
        {
            stream.Read(second);
            music.AddRange(second);
        }

        Write(path, CollectionsMarshal.AsSpan(music), channels: 2);
    }

    private static void Write(string path, ReadOnlySpan<short> samples, short channels)
    {
        const int headBytes = 36;
        const short plain = 1;
        var bytes = MemoryMarshal.AsBytes(samples);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(headBytes + bytes.Length);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write(plain);
        file.Write(channels);
        file.Write(Clip.SampleRate);
        file.Write(Clip.SampleRate * channels * sizeof(short));
        file.Write((short)(channels * sizeof(short)));
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(bytes.Length);
        file.Write(bytes);
    }
}
