/*
 * Turns the text of a sound effect into 16-bit samples of one channel. Record renders the first
 * take at once and wraps the further ones in delegates that render when called. Render has Add
 * place the voices of the layers in a Mixer, mixes block by block until the sound has died away,
 * then trims it or folds it into a loop. One Noise runs by reference through the layers, so the
 * order of the draws shapes the take.
 */
using System.Buffers;

namespace FiveChairs.Stage;

/// <summary>Renders a sound effect: a head line, then one layer a line. The drums are made the same way.</summary>
internal static class EffectRenderer
{
    private const int LongestSamples = 8 * Voice.Rate;
    private const int FadeOut = 900;
    private const float Audible = .003f;
    private const float TakeBend = .7f; // semitones

    /// <summary>Renders the sound, and gets its further takes ready to be rendered.</summary>
    public static Clip Record(string name, string file, string text, Band band)
    {
        var first = ToPcm(Render(file, text, band));
        // With takes=4 there are the first and takes 1 to 3; zero or less still leaves the first.
        var takes = SoundLine.ReadAll(file, text).FirstOrDefault() is { Words: ["sound", ..] } head ? (int)head["takes", 1] : 1;
        var length = first.Length;
        return new(name, [new(() => ToPcm(Render(file, text, band)), first), .. Enumerable.Range(1, Math.Max(0, takes - 1)).Select(take => new Take(() =>
        {
            var samples = Render(file, text, band, take);
            // Pads with silence or cuts to the first take's length; the new fade is needed because
            // a cut can fall on a loud sample.
            Array.Resize(ref samples, length);
            End(samples, length);
            return ToPcm(samples);
        }))]);
    }

    /// <summary>Every take has noise and timing of its own, and lies a little higher or lower than the first.</summary>
    public static float[] Render(string file, string text, Band band, int take = 0)
    {
        var lines = SoundLine.ReadAll(file, text).ToList();
        var head = lines is [{ Words: ["sound", ..] }, ..] ? lines[0] : new SoundLine(file, "sound");
        head.Allow("room", "echo", "gain", "loop", "takes");
        var mixer = new Mixer(head["echo", .7f]);
        var noise = new Noise(3 + (uint)take);
        var semitones = take == 0 ? 0
            : take % 2 == 0 ? -TakeBend
            : TakeBend;
        foreach (var line in lines.Where(line => line != head))
            Add(line, band, mixer, head["room", 0] * .5f, semitones, ref noise);

        // Borrowed: a hundred sounds one after the other would leave much to clean up.
        var made = ArrayPool<float>.Shared.Rent(LongestSamples + Mixer.Block);
        var length = 0;
        // Echo rings on after the last voice, so mixing stops only after 47 quiet blocks in a row
        // (3008 samples) or at the limit. A block begun just below the limit may reach past it,
        // hence the extra block of room.
        for (var quiet = 0; length < LongestSamples && (mixer.IsBusy || quiet < 3000); length += Mixer.Block)
        {
            mixer.Mix(Mixer.Block, head["gain", 1]);
            mixer.Left.CopyTo(made, length);
            quiet = mixer.Left.Max(MathF.Abs) < .0008f ? quiet + Mixer.Block : 0;
        }
        var loop = (int)(head["loop", 0] * Voice.Rate);
        var sound = loop > 0 ? WrapEnding(made.AsSpan(0, length), loop) : Trim(made.AsSpan(0, length));
        // WrapEnding and Trim have both copied into arrays of their own, so the rented one can go
        // back.
        ArrayPool<float>.Shared.Return(made);
        return sound;
    }

    // A blow is two sounds at once, and music: together they must find room.
    private static short[] ToPcm(float[] samples) => Array.ConvertAll(samples, x => (short)(Mixer.Soften(x, .4f, .62f) * 32000));

    private static void Add(SoundLine line, Band band, Mixer mixer, float room, float bend, ref Noise noise)
    {
        var volume = line["vol", .5f];
        for (var k = 0; k < (int)line["times", 1]; k++, volume *= line["fade", 1])
        {
            // Drawn even when loose is 0, so the setting doesn't shift later draws. One value
            // moves pitch and time: with loose=.4 and every=.1 the third repeat comes .18 to .22
            // seconds after "at".
            var loose = line["loose", 0] * noise.Next();
            var semitones = bend + loose * line["bend", 3];
            var start = line["at", 0] + (k + loose * .5f) * line["every", .1f];
            var voices = line.Words[0] switch
            {
                "play" => Notes(line, semitones, band, new(noise.Seed())),
                "tone" or "noise" => [(0, new LayerVoice(line, MathF.Pow(2, semitones / 12), band, noise.Seed()))],
                var word => throw line.Error($"found \"{word}\"; a layer starts with play, tone or noise"),
            };
            foreach (var (later, voice) in voices)
            {
                // Loose timing can put the first repeat before zero, and a negative wait would
                // index in front of the voice's block.
                voice.Wait = (int)(Math.Max(0, start + later) * Voice.Rate);
                voice.Left = volume;
                voice.Room = room * volume;
                mixer.Add(voice);
            }
        }
    }

    /// <summary>
    /// Runs while Add goes through the voices, so mistakes in the line are thrown there. An
    /// iterator can't take the noise by reference and gets a generator seeded from it.
    /// </summary>
    private static IEnumerable<(float Start, Voice Voice)> Notes(SoundLine line, float semitones, Band band, Noise noise)
    {
        line.Allow("step", "hold", "force", "at", "vol", "times", "every", "fade", "loose", "bend");
        var instrument = band.Find(line.Word(1, "an instrument"), line);
        var step = line["step", .1f];
        var start = 0f;
        foreach (var token in line.Words.Skip(2))
        {
            foreach (var note in token == "." ? [] : token.Split('+'))
            {
                foreach (var voice in instrument.Play(Midi(note) + semitones, line["force", .8f], (int)(line["hold", step] * Voice.Rate), new(noise.Seed())))
                    yield return (start, voice);
            }
            // A rest moves time on too: with step=.1, "c4 . e4+g4" has c4 at 0 and the other two
            // together at .2.
            start += step;
        }

        int Midi(string note)
        {
            try
            {
                return Pitch.Midi(note);
            }
            catch (FormatException e)
            {
                throw line.Error(e.Message, e);
            }
        }
    }

    private static float[] Trim(ReadOnlySpan<float> made)
    {
        var end = made.Length;
        while (end > 0 && MathF.Abs(made[end - 1]) <= Audible)
            end--;
        // Keeps up to 900 samples past the last audible one, so that the fade falls on the faint
        // tail where there is one.
        var kept = made[..Math.Min(made.Length, end + FadeOut)].ToArray();
        End(kept, kept.Length);
        return kept;
    }

    private static void End(float[] samples, int end)
    {
        for (var i = Math.Max(0, end - FadeOut); i < end; i++)
            samples[i] *= (end - i) / (float)FadeOut;
    }

    // what rings past the end of a loop sounds at its start
    private static float[] WrapEnding(ReadOnlySpan<float> made, int loop)
    {
        // With a loop of 1000 samples, sample 1005 is added to sample 5; a shorter sound is
        // followed by silence.
        var folded = new float[loop];
        for (var i = 0; i < made.Length; i++)
            folded[i % loop] += made[i];
        return folded;
    }
}
