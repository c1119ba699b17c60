/*
 * Covers small building blocks that other code relies on: delayed actions, the jump movement,
 * random picks, waiting for several things and watching a value. Where time matters, a TestGame is
 * moved on by frames or seconds, so the tests decide when something is due. Owner is an empty
 * component that gives the actions and the jump something to run on.
 */
namespace FiveChairs.Game.Tests;

public class CoreTests
{
    [Fact]
    public void Delayed_action_waits_for_its_time_or_frames()
    {
        using var game = new TestGame();
        var owner = game.Open<Owner>();
        List<string> done = [];
        // Zero frames means at once, within the call itself, whereas a delay of zero seconds waits
        // for the next frame.
        owner.AfterFrames(() => done.Add("now"), 0);
        owner.DelayedAction(() => done.Add("next frame"), 0);
        owner.AfterFrames(() => done.Add("second end"), 2);
        owner.DelayedAction(() => done.Add("later"), 0.1f);
        Assert.Equal(["now"], done);
        game.Frame();
        Assert.Equal(["now", "next frame"], done);
        game.Frame();
        Assert.Equal(["now", "next frame", "second end"], done);
        game.Advance(0.1f);
        Assert.Equal("later", done[^1]);
    }

    [Fact]
    public void Jump_passes_its_peak_and_lands_exactly()
    {
        using var game = new TestGame();
        var owner = game.Open<Owner>();
        // The jump goes from the origin over its peak to its landing, half a second each, so after
        // 0.5 seconds the owner must be exactly at the peak.
        var jump = game.Run(owner.Object.JumpToPosition(default, new(10, 20), new(20, 5), 0.5f, 0.5f));
        game.Advance(0.5f);
        Assert.Equal(new(10, 20), owner.Position);
        game.Finish(jump);
        Assert.Equal(new(20, 5), owner.Position);
    }

    [Fact]
    public void Random_picks_keep_to_what_there_is()
    {
        using var game = new TestGame().RollFreely();
        int[] numbers = [1, 2, 3];
        Assert.Equal(-1, Array.Empty<int>().GetRandomIndex());
        Assert.Null(Array.Empty<string>().GetRandomItem());
        Assert.Equal(2, numbers.FindRandomItem(n => n == 2));
        // Asking for five of three gives each once, with no repeats to fill up.
        Assert.Equal(numbers, numbers.GetRandomItems(5).Order());
        Assert.Equal(-1, numbers.FindRandomIndex(n => n > 3));
        // Two items match, at 1 and 2, yet 1 must come each time. A fair pick between the two
        // would pass twenty draws only about once in a million, so the repetition makes the check
        // reliable.
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(1, new[] { 0, 4, 4 }.FindRandomIndex(n => n > 3))); // the first of equals
    }

    [Fact]
    public void Waiting_for_all_ends_with_the_last()
    {
        using var game = new TestGame();
        // With nothing to wait for, it is done at once and can't block a routine.
        Assert.True(new WaitForAll().IsDone);
        AsyncValue<bool> first = new(), last = new();
        var routine = game.Run(Wait());
        first.Set(true);
        game.Frame();
        Assert.False(routine.IsDone);
        last.Set(true);
        game.Frame();
        Assert.True(routine.IsDone);

        IEnumerator<Wait> Wait()
        {
            yield return Stage.Wait.For(new WaitForAll().Add(first).Add(last));
        }
    }

    [Fact]
    public void Monitor_reports_each_change_once()
    {
        var value = false;
        List<(bool, bool)> changes = [];
        var monitor = new ValueChangeMonitor<bool>(() => value);
        monitor.ValueChanged += (old, now) => changes.Add((old, now));
        // The value a monitor starts from is no change, so the first check is silent. Later checks
        // compare with the value seen last, and the event is raised within CheckChanged.
        Assert.False(monitor.CheckChanged());
        value = true;
        Assert.True(monitor.CheckChanged());
        Assert.False(monitor.CheckChanged());
        Assert.Equal([(false, true)], changes);
    }

    private sealed class Owner : Component;
}
