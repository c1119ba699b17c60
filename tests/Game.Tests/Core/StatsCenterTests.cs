/*
 * Checks what StatsCenter announces when game code reports something: tests subscribe to its
 * events, make the report and compare what was heard. Each test starts its own game, and the lists
 * also fix the order in which events come.
 */
namespace FiveChairs.Game.Tests;

public class StatsCenterTests
{
    [Fact]
    public void Failing_listener_disturbs_nobody()
    {
        using var game = new TestGame();
        game.Expected.Add("failed at an event");
        List<string> heard = [];
        StatsCenter.Events.SearchedEvent += what => heard.Add("first " + what);
        StatsCenter.Events.SearchedEvent += _ => throw new InvalidOperationException("second");
        StatsCenter.Events.SearchedEvent += what => heard.Add("third " + what);
        StatsCenter.Searched("gold");
        // Searching without a find is still announced; the null adds nothing to the text, which
        // leaves "first " and "third ".
        StatsCenter.Searched(null);
        Assert.Equal(["first gold", "third gold", "first ", "third "], heard);
    }

    /// <summary>
    /// The sign of the amount doesn't matter: 25 and -25 are both heard as -25. The event must come
    /// for zero as well, or data stays null and the comparison fails.
    /// </summary>
    [Theory]
    [InlineData(25, -25)]
    [InlineData(-25, -25)]
    [InlineData(0, 0)]
    public void Spent_gold_is_a_negative_gain(int amount, int heard)
    {
        using var game = new TestGame();
        CurrencyEventData? data = null;
        StatsCenter.Events.GoldGainedEvent += gained => data = gained;
        StatsCenter.PartyUsedGold(new(amount, "travel"));
        Assert.Equal(heard, data?.Amount);
    }

    [Fact]
    public void Crafting_is_announced_by_its_outcome()
    {
        using var game = new TestGame();
        List<string> heard = [];
        StatsCenter.Events.CraftItemAttemptedEvent += (_, _, _, _) => heard.Add("tried");
        StatsCenter.Events.CraftItemSucceededEvent += (_, _, _, _) => heard.Add("made");
        StatsCenter.Events.CraftItemFailedEvent += (_, _) => heard.Add("failed");
        // The flag and the number are the same in both calls, so only the missing item makes the
        // first a failure. The attempt is announced before the outcome.
        StatsCenter.CraftedItem(null, null, true, 5);
        StatsCenter.CraftedItem(null, new Goodie(), true, 5);
        Assert.Equal(["tried", "failed", "tried", "made"], heard);
    }

    [Fact]
    public void First_hours_are_followed_stage_by_stage()
    {
        using var game = new TestGame();
        var saves = game.AddSaves();
        List<(string, string?)> stages = [];
        StatsCenter.Events.StartProcessEvent += (stage, last) => stages.Add((stage, last));
        // Without a save the stage is neither announced nor remembered, which is why "one" comes
        // with no stage before it.
        StatsCenter.StartProcess("too early");
        saves.CreateNewSave(0);
        StatsCenter.StartProcess("one");
        StatsCenter.StartProcess("two");
        // Once the shared save has this mark, later stages are no longer announced, so "three" is
        // missing below.
        saves.SharedSave.FTUEFunnelCompleted = true;
        StatsCenter.StartProcess("three");
        Assert.Equal([("one", null), ("two", "one")], stages);
    }
}
