using System.Buffers;
using System.Collections.Concurrent;
using System.Globalization;
using NVorbis;

namespace FiveChairs.Stage;

/// <summary>One recorded note in memory. What is held for longer than it lasts goes round from its end to the loop's start.</summary>
/// <param name="LoopStart">Its length when it dies away by itself.</param>
/// <param name="Rise">Samples until a bow or a breath has got to its strength.</param>
internal sealed record RecordedNote(float Midi, short[] Samples, int LoopStart, int Rise);

/// <summary>
/// The recordings of an instrument: "fiddle/67.ogg" is a g4, and serves the notes around it.
/// Each is unpacked when it is first played, and kept as long as a piece needs it.
/// </summary>
internal sealed class RecordedNotes
{
    private const int LongestRing = 5 * Voice.Rate / 2;
    private const int LongestHold = 8 * Voice.Rate / 5; // the rest of a held note is its loop
    private const int Seam = Voice.Rate / 12; // over which a loop's end goes over into its start
    private const int ShortestLoop = 9 * Voice.Rate / 10;
    private const int Moment = Voice.Rate / 100;

    private readonly (int Midi, string File, WeakReference<RecordedNote?> Known)[] _notes;
    private readonly ConcurrentDictionary<string, bool> _unreadable = [];
    private readonly bool _isHeld;
    private readonly Dictionary<int, float> _trims, _cents;

    private RecordedNotes(string folder, bool isHeld, float[][] trims, float[][] cents)
    {
        _isHeld = isHeld;
        (_trims, _cents) = (ByNote(trims), ByNote(cents));
        var files = Directory.EnumerateFiles(folder, "*.ogg");
        _notes = [.. files.Select(static file => (NumberOf(file), file, new WeakReference<RecordedNote?>(null)))];

        static int NumberOf(string file) => int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture);
    }

    /// <param name="isHeld">Blown, bowed and sung notes sound as long as somebody wants.</param>
    /// <param name="trims">Decibels by which recordings are too soft.</param>
    /// <param name="cents">Hundredths of a semitone by which they are too high.</param>
    public static RecordedNotes? Find(string folder, bool isHeld, float[][] trims, float[][] cents) =>
        Directory.Exists(folder) ? new(folder, isHeld, trims, cents) : null;

    /// <summary>The nearest one; null when its file is damaged or gone, which is logged once.</summary>
    public RecordedNote? Near(float midi)
    {
        var (number, file, known) = _notes.MinBy(note => MathF.Abs(note.Midi - midi));
        lock (known)
        {
            if (known.TryGetTarget(out var note) || _unreadable.ContainsKey(file))
                return note;
            try
            {
                known.SetTarget(note = Read(number, file));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
            {
                _unreadable[file] = true;
                Log.Error($"{file} can't be read, so the synthesiser plays its notes: {e.Message}");
            }

            return note;
        }
    }

    private static Dictionary<int, float> ByNote(float[][] table) => table.ToDictionary(static row => (int)row[0], static row => row[1]);

    private RecordedNote Read(int midi, string file)
    {
        using var source = new VorbisReader(file);
        var most = Math.Min((int)source.TotalSamples, _isHeld ? LongestHold : LongestRing);
        var sound = ArrayPool<float>.Shared.Rent(most); // new ones would halt the game again and again to be tidied up
        var length = 0;
        while (source.ReadSamples(sound, length, most - length) is > 0 and var more)
            length += more;
        var rise = _isHeld ? Rise(sound.AsSpan(0, length)) : 0;
        if (_isHeld)
            Steady(sound.AsSpan(0, length), rise);
        var level = short.MaxValue * MathF.Pow(10, _trims.GetValueOrDefault(midi) / 20);
        var start = _isHeld && length > ShortestLoop + 2 * Seam ? CloseLoop(sound, length) : length;
        var samples = new short[length];
        for (var i = 0; i < length; i++)
            samples[i] = (short)Math.Clamp(sound[i] * level, short.MinValue, short.MaxValue);
        ArrayPool<float>.Shared.Return(sound);
        return new(midi + _cents.GetValueOrDefault(midi) / 100, samples, start, rise);
    }

    private static int Rise(ReadOnlySpan<float> sound)
    {
        const float almost = .6f;
        var strength = Power(sound);
        for (var at = 0; at < sound.Length - Moment; at += Moment)
        {
            if (Power(sound.Slice(at, Moment)) > almost * strength)
                return at;
        }

        return 0;
    }

    /// <summary>Keeps a note as strong as it begins: what swells and fades by itself would do so again each time it goes round.</summary>
    private static void Steady(Span<float> sound, int rise)
    {
        const int around = 4;
        const int beginning = 40;
        const float most = 3;
        var powers = new float[(sound.Length - rise) / Moment];
        if (powers.Length < beginning)
            return;
        for (var m = 0; m < powers.Length; m++)
            powers[m] = Power(sound.Slice(rise + (m * Moment), Moment));
        var strength = powers[..beginning].Average();
        var gains = new float[powers.Length + 2];
        for (var m = 0; m < gains.Length; m++)
        {
            var near = powers[Math.Max(0, Math.Min(m, powers.Length) - around)..Math.Min(powers.Length, m + around)];
            gains[m] = Math.Clamp(MathF.Sqrt(strength / (near.Average() + 1e-9f)), 1 / most, most);
        }

        gains[0] = 1;
        for (var i = 0; i < sound.Length - rise; i++)
        {
            var (m, share) = (i / Moment, i % Moment / (float)Moment);
            sound[rise + i] *= gains[m] + ((gains[m + 1] - gains[m]) * share);
        }
    }

    private static float Power(ReadOnlySpan<float> sound)
    {
        var sum = 0f;
        foreach (var x in sound)
            sum += x * x;
        return sum / sound.Length;
    }

    /// <summary>Blends the end into what comes before the loop's start, where the two are most alike.</summary>
    private static int CloseLoop(float[] sound, int length)
    {
        var (from, best, start) = (length - Seam, float.MinValue, Seam);
        for (var at = from - ShortestLoop - Voice.Rate / 20; at < from - ShortestLoop; at++)
        {
            var alike = 0f;
            for (var i = 0; i < Seam; i += 8)
                alike += sound[at + i] * sound[from + i];
            if (alike > best)
                (best, start) = (alike, at);
        }
        for (var i = 0; i < Seam; i++)
        {
            var share = (float)i / Seam;
            sound[from + i] += (sound[start + i] - sound[from + i]) * share;
        }
        return start + Seam;
    }
}
