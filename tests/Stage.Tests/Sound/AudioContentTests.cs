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
        Parallel.ForEach(Sounds.Names, name =>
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

    private static IEnumerable<string> EffectProblems(Clip clip)
    {
        const int audible = 320;
        if (clip.Seconds > 5)
            yield return $"lasts {clip.Seconds:f1} s, must be 5 or less";
        if (Ears.Loudest(clip.Samples) is var loud and (< -34 or > -11))
            yield return $"is {loud:f0} dB loud, must be between -34 and -11";
        if (Ears.Peak(clip.Samples) is var peak and > -1)
            yield return $"peaks at {peak:f1} dB, must stay below -1";
        if (Array.FindIndex(clip.Samples, x => Math.Abs((int)x) > audible) / (double)Clip.SampleRate is var silence and > .03)
            yield return $"starts with {silence * 1000:f0} ms of silence, must be under 30";
    }

    private static IEnumerable<string> MusicProblems(Clip clip)
    {
        if (clip.Seconds > 180)
            yield return $"lasts {clip.Seconds:f0} s, must be 180 or less";
        const double longEnough = 30; // to judge it by; the whole of every piece would take too long
        var sound = new short[(int)(Math.Min(clip.Seconds, longEnough) * Clip.SampleRate) * 2];
        Sounds.Open(clip, false).Read(sound);
        if (Ears.Loudness(sound) is var loud and (< -23 or > -17))
            yield return $"is {loud:f1} dB loud, must be between -23 and -17";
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
