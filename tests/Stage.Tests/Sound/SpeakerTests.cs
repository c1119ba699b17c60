/*
 * Tests effects, music, scores and regional variants on small text files in a temporary folder.
 * The Library helper writes the files and opens a sound library on them; the Speaker helper adds a
 * player whose clock is the _now field, so a test moves time by assigning to it. xUnit makes a new
 * instance for each test case, so the clock starts at 0 and the folder is the test's own.
 */
namespace FiveChairs.Stage.Tests;

public sealed class SpeakerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName;
    private double _now;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>
    /// With loop=1 the clip lasts 1 s although its tone lasts .5 s. At pitch 2 it is over in half
    /// the time, at .5, and at 1.25 the looped one is .25 into its second round.
    /// </summary>
    [Fact]
    public void Effect_ends_after_its_length_at_its_pitch()
    {
        var speaker = Speaker(("sounds/tap", "sound loop=1\ntone len=.5"));
        var once = speaker.Play(speaker.Find("tap")!);
        var fast = speaker.Play(speaker.Find("tap")!, pitch: 2);
        var looped = speaker.Play(speaker.Find("tap")!, loop: true);

        _now = .49;
        Assert.True(once.IsPlaying && fast.IsPlaying);
        _now = .51;
        Assert.True(once.IsPlaying && fast.IsOver);
        _now = 1.25;
        Assert.True(once.IsOver && looped.IsPlaying);
        Assert.Equal(.25, looped.Position, 3);
        looped.Stop();
        Assert.False(looped.IsPlaying);
    }

    /// <summary>
    /// The intro would end at 2, but the pause from 1 to 11 pushes the change to 12. The follower
    /// loops without being told to: at 17 it has run for 5 s, so it is 1 s into its second round of
    /// 4.
    /// </summary>
    [Fact]
    public void Follower_takes_over_and_repeats_and_a_pause_moves_the_change()
    {
        var speaker = Speaker(("music/intro", Tune("A")), ("music/loop", Tune("A A"))); // 2 and 4 seconds
        var music = speaker.Play(speaker.Find("intro")!, follower: speaker.Find("loop"));

        _now = 1;
        music.Pause();
        _now = 11;
        Assert.False(music.IsPlaying);
        music.Resume();
        _now = 11.9;
        Assert.Equal("intro", music.Clip.Name);
        _now = 12.1;
        Assert.Equal("loop", music.Clip.Name);
        _now = 12 + 4 + 1;
        Assert.Equal(1, music.Position, 2);
        Assert.True(music.IsPlaying);
    }

    /// <summary>
    /// The sections start at 0, 2 and 4, and the first is outside the repeat. So at 5.9 the next
    /// start is 2, not 0, and 6.1 counts as 2.1, with 4 to come.
    /// </summary>
    [Theory]
    [InlineData(0.1, 2)]
    [InlineData(2.1, 4)]
    [InlineData(5.9, 2)] // the last: again, without the intro
    [InlineData(6.1, 4)]
    public void Music_can_go_on_with_the_next_section(double heard, double section)
    {
        var speaker = Speaker(("music/tune", Tune("A |: A A :|"))); // 2 seconds each
        var music = speaker.Play(speaker.Find("tune")!, loop: true);
        Assert.Equal(6, music.Clip.Seconds);
        _now = heard;
        Assert.Equal(section, music.NextSection);

        var later = speaker.Play(music.Clip, loop: true, from: section);
        _now += 1;
        Assert.Equal(section + 1, later.Position, 3);
    }

    /// <summary>
    /// Find logs the fault and gives null. Asking again must not log again, and a name without a
    /// file gives null with no line at all.
    /// </summary>
    [Fact]
    public void Faulty_clip_is_logged_once_and_counts_as_missing()
    {
        var lines = new List<string>();
        void Listen(LogLevel level, string line) => lines.Add(line);
        Log.Written += Listen;
        var speaker = Speaker(("sounds/bad", "bang len=1"));
        Assert.Null(speaker.Find("bad"));
        Assert.Null(speaker.Find("bad"));
        Assert.Null(speaker.Find("nothing"));
        Log.Written -= Listen;
        Assert.Equal(["sounds/bad.txt:1: found \"bang\"; a layer starts with play, tone or noise"], lines);
    }

    /// <summary>
    /// The note c4 is MIDI 60, the name of the damaged file. The listener stays until the samples
    /// have been read, so that a line logged while they are made counts too.
    /// </summary>
    [Fact]
    public void A_damaged_recording_is_logged_once_and_the_synthesiser_plays_instead()
    {
        var lines = new List<string>();
        void Listen(LogLevel level, string line) => lines.Add(line);
        Log.Written += Listen;
        Directory.CreateDirectory(Path.Combine(_folder, "recorded", "harp"));
        File.WriteAllText(Path.Combine(_folder, "recorded", "harp", "60.ogg"), "This is not music.");
        var speaker = Speaker(("sounds/pling", "play harp c4 d4"));
        Assert.Contains(speaker.Find("pling")!.FirstTake!.Samples, static x => x > 1000);
        Log.Written -= Listen;
        Assert.Contains("60.ogg can't be read", Assert.Single(lines), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("tmpo 100", "music/tune.txt:1: unknown word \"tmpo\"; it can be key, tempo,")]
    [InlineData("part lead kazoo", "music/tune.txt:1: no instrument \"kazoo\"; there are harp")]
    [InlineData("part lead harp vil=1", "music/tune.txt:1: unknown setting \"vil\"; it can be vol,")]
    [InlineData("tempo fast", "music/tune.txt:1: found \"fast\"; write a")]
    [InlineData("part lead harp\nsection A\nchords | C | F |\nlead | c4 - - q | c |\nform A", "music/tune.txt:4: bar | c4 - - q |, \"q\" over C: write a note")]
    [InlineData("part lead harp\nsection A\nchords | C | F |\nlead | c4 d e |\nform A", "music/tune.txt:4: 3 cells in the bar | c4 d e |; write 4, 8 or 16")]
    [InlineData("part lead harp\nsection A\nchords | Cx |\nlead | 1 |\nform A", "music/tune.txt:4: bar | 1 |, \"1\" over Cx: unknown chord kind \"x\"")]
    [InlineData("section A\nchords | C |\nform A B", "music/tune.txt:3: no section \"B\"; there are A")]
    [InlineData("key C major", "music/tune.txt:1: no form; add a line")]
    public void Faulty_score_says_where_what_and_what_would_be_right(string score, string message)
    {
        var library = Library(("music/tune", score));
        Assert.StartsWith(message, Assert.Throws<FormatException>(() => library.Read("tune")).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Takes_of_a_sound_differ_but_last_as_long()
    {
        var library = Library(("sounds/tap", "sound takes=3\nnoise len=.1 times=3 loose=.5"));
        var tap = library.Find("tap")!;
        var first = tap.FirstTake!.Samples;
        Assert.Same(tap.FirstTake, tap.NextTake()); // the others aren't ready yet

        tap.PrepareTakes();
        short[][] takes = [tap.NextTake().Samples, tap.NextTake().Samples, tap.NextTake().Samples];
        // Distinct compares arrays by reference; the next line compares contents, and just one
        // take may equal the first.
        Assert.Equal(3, takes.Distinct().Count());
        Assert.Single(takes, take => take.SequenceEqual(first));
        Assert.All(takes, take => Assert.Equal(first.Length, take.Length));

        // Samples must come out the same after Forget, so the looseness of a take has to be
        // repeatable.
        tap.FirstTake.Forget();
        Assert.Equal(first, tap.FirstTake.Samples);
    }

    /// <summary>
    /// From D to E notes rise by 2: 62 becomes 64. The region's b4 is already in its key and stays
    /// 71, not 73. A major piece keeps its intervals in the minor region: f#4 is 66 and becomes 68,
    /// not 67.
    /// </summary>
    [Fact]
    public void Region_moves_a_piece_to_its_key_and_gives_it_its_own_tune()
    {
        var library = Library(
            ("music/fight", "key D minor\ntempo 120\npart lead harp\nform A T\nsection A\nchords | Dm |\nlead | d4 1 . a |\nsection T\nchords | A |\nlead | a4 |"),
            ("music/cheer", "key D major\ntempo 120\npart lead harp\nform A\nsection A\nchords | D |\nlead | f#4 |"),
            ("regions/marsh", "key E minor\nsection T like T\nlead | b4 |"));

        Assert.Equal([62, 62, 69, 69], Notes("fight"));
        Assert.Equal([64, 64, 71, 71], Notes("fight@marsh"));
        Assert.Equal([68], Notes("cheer@marsh")); // too short for a tune
        Assert.Null(library.Find("fight@moon"));

        float[] Notes(string name) => [.. library.Find(name)!.Score.Notes.Select(note => note.Midi)];
    }

    private static string Tune(string form) => $"tempo 120\npart lead harp\nform {form}\nsection A\nchords | C |\nlead | c4 |";

    private Speaker Speaker(params (string Name, string Text)[] files) => new(Library(files), () => _now);

    private SoundLibrary Library(params (string Name, string Text)[] files)
    {
        // An unknown instrument makes a score fail, so the harp that the scores use must be listed
        // here.
        File.WriteAllText(Path.Combine(_folder, "instruments.txt"), "harp pluck");
        foreach (var (name, text) in files)
        {
            var path = Path.Combine(_folder, name + ".txt");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        return new(_folder);
    }
}
