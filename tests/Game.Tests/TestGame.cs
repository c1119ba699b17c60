using System.Runtime.InteropServices;

namespace FiveChairs.Game.Tests;

/// <summary>
/// A game without a window, with scripted dice and a clock that moves only when told to. At its end it complains about
/// dice that nobody rolled and about warnings that nobody expected. Its other parts stand beside the tests that they serve:
/// <c>Member</c>, <c>Monster</c> and <c>Inflict</c> in Rules/Characters/TestGame.Battle.cs, <c>Skill</c> in Rules/Abilities/TestGame.Skills.cs,
/// <c>StartCampaign</c> in Session, <c>Press</c> in Ui/Kit, and <c>PlayUntil</c>, which plays whole quests, in Quests.
/// </summary>
public sealed partial class TestGame : IDisposable
{
    public const float FrameSeconds = 1 / 60f;

    private readonly List<string> _complaints = [];
    private readonly Action<LogLevel, string> _listener;
    private readonly Host _host;

    public TestGame(params IEnumerable<float> dice)
    {
        _listener = Listen;
        Log.Written += _listener;
        Dice = new ScriptedDice(dice);
        Scene = new Scene(Dice);
        Scene.Clock.Calendar = Calendar = new(Scene.Clock);
        _host = Scene.Root.Add(new Host());
    }

    public TestGame(int dice)
        : this([(float)dice])
    {
    }

    public Scene Scene { get; }

    public ScriptedDice Dice { get; }

    /// <summary>Each test begins at the same noon in May.</summary>
    public TestCalendar Calendar { get; }

    /// <summary>Log lines that this test brings about on purpose: parts of them.</summary>
    public List<string> Expected { get; } = [];

    /// <summary>Rolls beyond the script come from a fixed seed: for tests that aren't about dice.</summary>
    public TestGame RollFreely(int seed = 1)
    {
        Dice.Afterwards = new Dice(seed);
        return this;
    }

    /// <summary>Starts a routine; its first stretch runs at once.</summary>
    public Routine Run(IEnumerator<Wait> body) => _host.Run(body);

    /// <summary>Starts a routine and moves time until it has ended.</summary>
    public void Finish(IEnumerator<Wait> body, float atMostSeconds = 60) => Finish(Run(body), atMostSeconds);

    public void Finish(IWaitable thing, float atMostSeconds = 60) =>
        Until(() => thing.IsDone, $"{thing} to end", atMostSeconds);

    /// <summary>Moves time, frame by frame, until the condition holds.</summary>
    public void Until(Func<bool> condition, string what, float atMostSeconds = 60)
    {
        var end = Scene.Clock.Real + atMostSeconds;
        while (!condition())
        {
            if (Scene.Clock.Real >= end)
                Assert.Fail($"Waited {atMostSeconds} s for {what}.");
            Frame();
        }
    }

    /// <summary>Moves time by whole frames.</summary>
    public void Advance(float seconds)
    {
        var frames = (int)MathF.Round(seconds / FrameSeconds);
        for (var i = 0; i < frames; i++)
            Frame();
    }

    public void Frame() => Scene.Frame(FrameSeconds);

    /// <summary>Puts a screen, or any component, into the scene.</summary>
    public T Open<T>()
        where T : Component, new() => Scene.Root.Add(new T());

    public void Dispose()
    {
        Log.Written -= _listener;
        Scene.Close();
        _folders.ForEach(TakeAway);
        var unexpected = string.Join('\n', _complaints.Where(c => !Expected.Exists(e => c.Contains(e, StringComparison.Ordinal))));
        if (Marshal.GetExceptionPointers() != 0)
        {
            // The test fails already: its own reason counts, and these may be why.
            TestContext.Current.TestOutputHelper?.WriteLine(unexpected);
            return;
        }

        Assert.True(unexpected.Length == 0, unexpected);
        Assert.True(Dice.Left == 0, $"{Dice.Left} scripted dice were never rolled.");
    }

    private void Listen(LogLevel level, string line)
    {
        if (level != LogLevel.Info && !IsOfInvention(line))
            _complaints.Add(line);
    }

    // What a test makes up, such as a quest, has no texts. Those of the screens must be there.
    private static bool IsOfInvention(string line) =>
        line.StartsWith("content/texts/", StringComparison.Ordinal) && !line.StartsWith($"content/texts/{Texts.DefaultSheet} ", StringComparison.Ordinal);

    private sealed class Host : Component;
}
