/*
 * Tries how experience turns into levels and how a drain lowers them for a while. GainExp only
 * starts a count-up that runs in game time, so the tests let 2.1 seconds pass before they read the
 * outcome. BaseLevel holds what was earned, and Level is what a drain leaves of it.
 */
namespace FiveChairs.Game.Tests;

public sealed class LevelTests
{
    [Fact]
    public void Experience_beyond_the_need_counts_for_the_next_level()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.Experience = 50;
        member.SetHealth(10, instant: true);
        member.GainExp(20);
        game.Advance(2.1f);
        // Level 1 needs 60, so 50 + 20 leaves 10 towards level 3.
        Assert.Equal((2, 10), (member.BaseLevel, member.Experience));
        // Health stood at 10, so a full bar can only come from the new level.
        Assert.Equal(member.MaxHP, member.HpTarget);
    }

    [Fact]
    public void Whoever_falls_before_it_is_counted_learns_on_the_floor_and_stays_there()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.GainExp(100);
        // Death comes while the gain is still being counted: the level is granted, its healing is
        // not.
        member.Die();
        game.Advance(2.1f);
        Assert.Equal((2, true, 0), (member.BaseLevel, member.IsDead, member.HpTarget));
    }

    [Fact]
    public void A_gain_during_the_count_up_loses_nothing()
    {
        using var game = new TestGame();
        var member = game.Member(level: 10);
        member.GainExp(100);
        game.Advance(1);
        member.GainExp(100);
        game.Advance(2.1f);
        Assert.Equal(200, member.Experience);
    }

    [Fact]
    public void A_level_gained_while_drained_is_kept_when_the_drain_ends()
    {
        using var game = new TestGame();
        var member = game.Member(level: 5);
        game.Inflict(member, Condition.ConditionType.Delevel, level: 3);
        Assert.Equal(2, member.Level);
        // The level goes to the base, 5 + 1 = 6, while the drain still takes 3 off.
        member.LevelUp();
        member.RemoveCondition(Condition.ConditionType.Delevel);
        Assert.Equal(6, member.Level);
        game.Inflict(member, Condition.ConditionType.Delevel, level: 9);
        Assert.Equal(1, member.Level); // nobody sinks below a beginner
    }

    [Fact]
    public void Losing_levels_empties_the_experience()
    {
        using var game = new TestGame();
        var member = game.Member(level: 10);
        member.Experience = 99;
        member.Level = 11;
        Assert.Equal(99, member.Experience);
        // Going up from 10 to 11 kept the 99; only the way down clears it.
        member.Level = 5;
        Assert.Equal(0, member.Experience);
    }
}
