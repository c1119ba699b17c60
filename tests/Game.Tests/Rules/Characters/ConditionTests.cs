/*
 * Covers conditions: how they are inflicted, stacked and resisted, and what they set off. Most
 * tests inflict one through game.Inflict and then read the character's state, while the tests of
 * saving throws give TestGame a fixed roll and vary the target around it. Answers to a condition
 * take time to play out, so the test of them advances the clock before it looks.
 */
namespace FiveChairs.Game.Tests;

public sealed class ConditionTests
{
    [Fact]
    public void An_ailment_drawn_at_random_takes_three_levels_at_most()
    {
        using var game = new TestGame().RollFreely();
        game.Library.Conditions.Add(new() { Name = "Delevel", Type = Condition.ConditionType.Delevel, Timer = 3 });
        var member = game.Member(level: 10);
        Skill.ApplyRandomCondition(member, 7, onlyDamaging: false);
        // Level 7 is asked for, yet only three levels are lost: 10 - 3 = 7. Without the limit the
        // member would fall to 3.
        Assert.Equal(7, member.Level);
    }

    [Theory]
    [InlineData(8, true)]
    [InlineData(9, false)]
    public void A_saving_throw_succeeds_at_the_target_and_below(int roll, bool saved)
    {
        using var game = new TestGame(roll);
        var member = game.Member(body: 6);
        // The target is body plus bonus, 6 + 2 = 8. A roll of 8 still saves and 9 doesn't.
        Assert.Equal(saved, member.SavingThrow(Condition.AttributeRollType.Body, bonus: 2));
    }

    [Fact]
    public void The_stunned_save_against_nothing()
    {
        using var game = new TestGame();
        var member = game.Member(body: 19);
        game.Inflict(member, Condition.ConditionType.Stun);
        // Body and bonus would make a target of 39, but stun decides before the numbers matter.
        Assert.False(member.SavingThrow(Condition.AttributeRollType.Body, bonus: 20));
    }

    [Fact]
    public void A_second_poison_makes_the_first_worse_and_a_second_stun_replaces_it()
    {
        using var game = new TestGame();
        var member = game.Member();
        var poison = game.Inflict(member, Condition.ConditionType.Poison, damage: 4);
        game.Inflict(member, Condition.ConditionType.Poison, damage: 3);
        // The damage adds up under the first poison, 4 + 3 = 7, so the object returned first
        // remains the key.
        Assert.Equal(7, member.ConditionDamages[poison]);

        var stun = game.Inflict(member, Condition.ConditionType.Stun);
        Assert.NotSame(stun, game.Inflict(member, Condition.ConditionType.Stun));
        // One poison and the newer stun are left.
        Assert.Equal(2, member.Conditions.Count);
    }

    [Fact]
    public void The_seventh_condition_kills()
    {
        using var game = new TestGame();
        var member = game.Member();
        // The range takes six different types and skips the one at index 0. Six can be survived;
        // the next one kills, and death clears them all.
        foreach (var type in Enum.GetValues<Condition.ConditionType>()[1..7])
            game.Inflict(member, type);
        Assert.False(member.IsDead);
        game.Inflict(member, Condition.ConditionType.Poison);
        Assert.True(member.IsDead);
        Assert.Empty(member.Conditions);
    }

    [Fact]
    public void A_feared_one_is_feared_for_two_turns()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.IsFeared = true;
        // Setting the flag starts a count of two, and while it runs the member isn't counted among
        // the players alive.
        Assert.Equal((2, 0), (member.Fear, Party.Current.PlayersAlive()));
    }

    [Fact]
    public void Some_skills_answer_a_condition()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var skill = TestGame.Skill(member, "Bitter laugh", effects: [(SkillsEnum.ManaRecover, 10)]);
        (skill.TriggerType, skill.ActivationCondition) = (SkillTriggerType.TriggerOnCondition, Condition.ConditionType.Rage);
        member.SetMana(50, instant: true);
        // Freeze is the wrong condition and must leave mana at 50; Rage then brings the 10.
        game.Inflict(member, Condition.ConditionType.Freeze);
        game.Advance(0.1f);
        Assert.Equal(50, member.MpTarget);
        game.Inflict(member, Condition.ConditionType.Rage);
        game.Advance(0.1f);
        Assert.Equal(60, member.MpTarget);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-2, false)]
    public void What_the_party_wears_can_spoil_the_enemies_saving_throws(int penalty, bool saved)
    {
        using var game = new TestGame(5);
        TestGame.Wear(game.Member(), new ItemAttribute { Type = ItemAttributeType.EnemyRollPenalty, IntValue = penalty });
        // The member wears the item but the monster rolls: 5 against 6 saves, 5 against 6 - 2 = 4
        // fails.
        Assert.Equal(saved, game.Monster(body: 6).SavingThrow(Condition.AttributeRollType.Body, bonus: 0));
    }
}
