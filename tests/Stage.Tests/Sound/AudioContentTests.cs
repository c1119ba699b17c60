/*
 * Reads the game's real audio content and measures it against limits for length, loudness, peaks,
 * silence and rhythm. EffectProblems and MusicProblems yield a sentence for each limit that is
 * broken, so one run names all the clips at fault. The other tests compare notes and rhythms with
 * each other instead of with a fixed limit. All tests share the static Sounds and partly use it
 * from several threads at once.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace FiveChairs.Stage.Tests;

/// <summary>Listens to all music and sounds of the game.</summary>
public class AudioContentTests
{
    private static readonly SoundLibrary Sounds = new(Folder());

    [Fact]
    public void Every_clip_can_be_heard_and_none_is_clipped_or_endless()
    {
        var problems = new ConcurrentBag<string>();
        Parallel.ForEach(Sounds.Names.Concat(Sounds.Regions.Select(static region => "music-battle-easy@" + region)), name =>
        {
            try
            {
                var clip = Sounds.Read(name);
                foreach (var problem in clip.IsMusic ? MusicProblems(clip) : EffectProblems(clip))
                    problems.Add($"{name}: {problem}");
            }
            catch (FormatException e)
            {
                // A clip that can't be read becomes one more problem in the list, so the others
                // are still checked.
                problems.Add(e.Message);
            }
        });
        // Clips are finished in any order, so sorting keeps the report the same from run to run.
        Assert.Empty(problems.Order());
    }

    [Fact]
    public void Every_region_can_play_every_fight()
    {
        var fights = Sounds.Names.Where(static name => name.StartsWith("music-battle", StringComparison.Ordinal)).ToList();
        Assert.NotEmpty(fights);
        Assert.All(Sounds.Regions, region => Assert.All(fights, fight => Sounds.Read($"{fight}@{region}"))); // a fault in the sheet throws
    }

    /// <summary>Whoever hears a region's rhythm clapped should know where that is.</summary>
    [Fact]
    public void Each_region_has_a_rhythm_of_its_own_at_home_and_in_a_fight()
    {
        Assert.All((string[])["music-{0}", "music-battle-easy@{0}"], piece =>
        {
            // The part that carries the rhythm is "tune" in a fight and "lead" at home. Regions
            // with the same string of beats fall into one group, and a group of two or more is a
            // failure.
            var rhythms = Sounds.Regions.Select(region => (region, Rhythm: FirstBar(string.Format(CultureInfo.InvariantCulture, piece, region), piece.Contains('@') ? "tune" : "lead")));
            Assert.Empty(rhythms.GroupBy(one => one.Rhythm).Where(same => same.Count() > 1).Select(same => $"{same.Key}: {string.Join(", ", same.Select(one => one.region))}"));
        });
    }

    [Fact]
    public void Notes_that_are_written_alike_are_as_loud()
    {
        const int tooLow = 40; // notes that hardly anybody plays
        var notes = Sounds.Names.Where(static name => name.StartsWith("music-", StringComparison.Ordinal)).SelectMany(static name => Sounds.Read(name).Score.Notes)
            .Where(note => note.Part.Instrument is not null && note.Midi > tooLow).Select(note => (note.Part.Instrument, note.Midi)).Distinct().ToList();
        // Two seeds for each note show how far chance alone moves its loudness.
        var loudness = notes.AsParallel().ToDictionary(note => note, note => Enumerable.Range(1, 2).Select(seed => Loudness(note.Instrument!, note.Midi, (uint)seed)).ToList());
        Assert.Empty(from note in notes
                     from other in notes
                     where other.Instrument == note.Instrument && other.Midi - note.Midi is 0 or 1
                     let difference = loudness[other].Max() - loudness[note].Min()
                     where Math.Abs(difference) > (other == note ? 1 : 2)
                     select $"{note.Instrument!.Settings.Words[0]} {note.Midi} and {other.Midi} differ by {difference:f1} dB");
    }

    /// <summary>A recording goes round for as long as its note is held: what swells in it would swell each second.</summary>
    [Fact]
    public void Long_notes_stay_even()
    {
        const int moment = Clip.SampleRate / 10;
        var notes = Sounds.Names.Where(static name => name.StartsWith("music-", StringComparison.Ordinal)).SelectMany(static name => Sounds.Read(name).Score.Notes)
            .Where(static note => note.Part.Instrument is not null && note.Length > 2 * Clip.SampleRate && note.Part.Instrument.Settings.Words[1] == "tone")
            .Select(static note => (note.Part.Instrument, note.Midi)).Distinct().ToList();
        Assert.NotEmpty(notes);
        var uneven = notes.AsParallel().Select(static note =>
        {
            var sound = new float[3 * Clip.SampleRate];
            foreach (var voice in note.Instrument!.Play(note.Midi, .75f, 2 * sound.Length, new(1)))
                voice.Add(sound, 0, sound.Length);
            // Three seconds make 30 parts of a tenth of a second. The first five are left out, so
            // the onset isn't taken for a swell, and the level of each other part is its root mean
            // square.
            var levels = sound.Chunk(moment).Skip(5).Select(static part => Ears.Db(Math.Sqrt(part.Average(static x => x * x)))).ToList();
            return (Name: $"{note.Instrument.Settings.Words[0]} {note.Midi}", Swell: levels.Max() - levels.Min());
        });
        Assert.Empty(uneven.Where(static note => note.Swell > 5).Select(static note => $"{note.Name} swells by {note.Swell:f1} dB"));
    }

    private static double Loudness(Instrument instrument, float midi, uint seed)
    {
        const int length = Clip.SampleRate * 2 / 5;
        var sound = new float[length];
        foreach (var voice in instrument.Play(midi, .75f, 2 * length, new(seed)))
            voice.Add(sound, 0, length);
        // Doubles every sample, as loudness is measured on left and right in turn. The factor
        // 16000 leaves room up to about 2 before a short overflows.
        return Ears.Loudness([.. sound.SelectMany(static x => (short[])[(short)(x * 16000), (short)(x * 16000)])]);
    }

    /// <summary>When the notes of a tune begin at first, in sixteenths of a bar: an eighth of its section is one, or two short ones.</summary>
    private static string FirstBar(string piece, string part)
    {
        var score = Sounds.Read(piece).Score;
        var notes = score.Notes.Where(note => note.Part.Name == part).ToList();
        // The section in which the part first plays. Another section must start after it, as its
        // length is the distance to that one.
        var section = score.Sections.Last(start => start <= notes[0].Start);
        var bar = (score.Sections.First(start => start > section) - section) / 8.0;
        // With a section of 800000 samples the bar is 100000, and a note 25000 after the start is
        // sixteenth 4. Counting stops at the first note beyond the bar, so the notes have to be in
        // order of their start.
        return string.Join(' ', notes.Select(note => Math.Round((note.Start - section) / bar * 16)).TakeWhile(static sixteenth => sixteenth < 16));
    }

    private static IEnumerable<string> EffectProblems(Clip clip)
    {
        const int audible = 320;
        if (clip.Seconds > 5)
            yield return $"lasts {clip.Seconds:f1} s, must be 5 or less";
        var first = clip.FirstTake!.Samples; // it is an effect
        var loud = Ears.Loudest(first);
        if (loud is < -34 or > -11)
            yield return $"is {loud:f0} dB loud, must be between -34 and -11";
        if (Ears.Peak(first) is var peak and > -1)
            yield return $"peaks at {peak:f1} dB, must stay below -1";
        // The index of the first audible sample, divided by the rate, is the silence in seconds.
        // Widening to int keeps Math.Abs from overflowing on the lowest 16-bit value.
        if (Array.FindIndex(first, x => Math.Abs((int)x) > audible) / (double)Clip.SampleRate is var silence and > .03)
            yield return $"starts with {silence * 1000:f0} ms of silence, must be under 30";

        clip.PrepareTakes();
        // Goes round all takes until the first comes up again, which is recognised as the same
        // array, not by its content. A clip with a single take skips the loop.
        for (var take = clip.NextTake().Samples; take != first; take = clip.NextTake().Samples)
        {
            if (Math.Abs(Ears.Loudest(take) - loud) > 2.5)
                yield return $"has a take {Ears.Loudest(take) - loud:f1} dB louder than the first, must be within 2.5";
            if (Ears.Peak(take) > -.5)
                yield return $"has a take that peaks at {Ears.Peak(take):f1} dB, must stay below -0.5";
        }
    }

    private static IEnumerable<string> MusicProblems(Clip clip)
    {
        if (clip.Seconds > 180)
            yield return $"lasts {clip.Seconds:f0} s, must be 180 or less";
        const double longEnough = 30; // to judge it by; the whole of every piece would take too long
        // Two values for each moment, left and right, unlike the takes of an effect, which have
        // one.
        var sound = new short[(int)(Math.Min(clip.Seconds, longEnough) * Clip.SampleRate) * 2];
        Sounds.Open(clip, false).Read(sound);
        if (Ears.Loudness(sound) is var loud and (< -21.5 or > -17))
            yield return $"is {loud:f1} dB loud, must be between -21.5 and -17";
        if (Ears.Peak(sound) is var peak and > -1)
            yield return $"peaks at {peak:f1} dB, must stay below -1";
        // Only fights are checked further, and not their intros.
        if (!clip.Name.StartsWith("music-battle", StringComparison.Ordinal) || clip.Name.EndsWith("intro", StringComparison.Ordinal))
            yield break;
        if (Ears.Beats(sound) is var beats and < 5)
            yield return $"has {beats:f1} beats a second, a fight must have 5 or more";
        if (PeakWithBlows(sound) is var sum and > 0)
            yield return $"comes to {sum:f1} dB together with the hardest blows, must stay below 0";
    }

    /// <summary>As the card plays them all: three critical hits a second.</summary>
    private static double PeakWithBlows(short[] music)
    {
        // Adding two samples gives an int, so the sum can go beyond 16 bits. Zip ends with the
        // shorter of the two sounds.
        var blow = Sounds.Find("skill-fx/charge")!.FirstTake!.Samples.Zip(Sounds.Find("critical-hit")!.FirstTake!.Samples, static (skill, hit) => skill + hit).ToArray();
        // i / 2 gives left and right the same blow sample, and the remainder starts the blow anew
        // every third of a second. It must therefore last at least that long, or the index runs
        // out of the array.
        var most = music.Select((x, i) => Math.Abs(x + blow[i / 2 % (Clip.SampleRate / 3)])).Max();
        // The sum is scaled by the card's share and set against 32768, so 0 dB is the loudest that
        // 16 bits can hold.
        return Ears.Db(most * ISoundCard.Share / 32768);
    }

    private static string Folder()
    {
        // Climbs from the folder of the built tests towards the root until one holds
        // content/audio.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "audio")))
                return Path.Combine(folder.FullName, "content", "audio");
        }
        // the tests may be built outside the checkout
        return Path.GetFullPath(Path.Combine(Path.GetDirectoryName(ThisFile())!, "..", "..", "..", "content", "audio"));
    }

    /// <summary>
    /// The compiler fills in the path of the calling source file, which lies three folders below
    /// the root of the checkout.
    /// </summary>
    private static string ThisFile([System.Runtime.CompilerServices.CallerFilePath] string path = "") => path;
}
