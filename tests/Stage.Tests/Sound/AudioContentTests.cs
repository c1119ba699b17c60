using System.Collections.Concurrent;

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
                problems.Add(e.Message);
            }
        });
        Assert.Empty(problems.Order());
    }

    [Fact]
    public void Every_region_can_play_every_fight()
    {
        var fights = Sounds.Names.Where(static name => name.StartsWith("music-battle", StringComparison.Ordinal)).ToList();
        Assert.NotEmpty(fights);
        Assert.All(Sounds.Regions, region => Assert.All(fights, fight => Sounds.Read($"{fight}@{region}"))); // a fault in the sheet throws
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
        if (Array.FindIndex(first, x => Math.Abs((int)x) > audible) / (double)Clip.SampleRate is var silence and > .03)
            yield return $"starts with {silence * 1000:f0} ms of silence, must be under 30";

        clip.PrepareTakes();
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
        var sound = new short[(int)(Math.Min(clip.Seconds, longEnough) * Clip.SampleRate) * 2];
        Sounds.Open(clip, false).Read(sound);
        if (Ears.Loudness(sound) is var loud and (< -21.5 or > -17))
            yield return $"is {loud:f1} dB loud, must be between -21.5 and -17";
        if (Ears.Peak(sound) is var peak and > -1)
            yield return $"peaks at {peak:f1} dB, must stay below -1";
    }

    private static string Folder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "audio")))
                return Path.Combine(folder.FullName, "content", "audio");
        }
        // the tests may be built outside the checkout
        return Path.GetFullPath(Path.Combine(Path.GetDirectoryName(ThisFile())!, "..", "..", "..", "content", "audio"));
    }

    private static string ThisFile([System.Runtime.CompilerServices.CallerFilePath] string path = "") => path;
}
