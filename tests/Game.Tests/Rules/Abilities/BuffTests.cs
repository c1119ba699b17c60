/*
 * Checks how buffs count their turns, where their numbers come from and how two of them are added
 * up. Most tests activate a buff on a member of a TestGame and call UpdateBuff or Deactivate by
 * hand, so no fight has to run. The last two need no game, as they only touch the buff's own
 * values.
 */
namespace FiveChairs.Game.Tests;

public sealed class BuffTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    public void Timed_buff_acts_as_often_as_its_turns_but_at_least_once(int turns, int acts)
    {
        using var game = new TestGame();
        var member = game.Member();
        new Buff { Name = "buff-regrowth", Heal = 5, Timer = turns }.Activate(member, null);
        // Forgets whatever activation may have healed, so that only the calls of UpdateBuff count.
        // Five calls are more than the longest buff has turns, which shows that it stops in time.
        member.AccumulatedHeal = 0;
        for (var i = 0; i < 5; i++)
            member.Buffs.ToList().ForEach(static buff => buff.UpdateBuff());
        Assert.Equal(5 * acts, member.AccumulatedHeal);
        Assert.Empty(member.Buffs);
    }

    [Fact]
    public void Buff_that_waits_for_something_has_no_clock()
    {
        using var game = new TestGame();
        var member = game.Member();
        var buff = new Buff { Timer = 1, EndsOn = Buff.DeactivateCondition.Never };
        buff.Activate(member, null);
        buff.UpdateBuff();
        // With a timer of 1, a counted turn would have ended the buff. It must still be there,
        // with its timer untouched.
        Assert.Equal((1, buff), (buff.Timer, Assert.Single(member.Buffs)));
    }

    [Fact]
    public void Health_of_a_buff_comes_at_once_and_goes_with_it()
    {
        using var game = new TestGame();
        var member = game.Member();
        var before = member.MaxHP;
        var buff = new Buff { Hp = 20, Timer = 1 };
        buff.Activate(member, null);
        Assert.Equal((before + 20, before + 20), (member.MaxHP, member.HpTarget));
        buff.Deactivate();
        Assert.Equal((before, before), (member.MaxHP, member.HpTarget));
    }

    [Fact]
    public void Skill_rolls_its_damage_per_turn_below_the_maximum()
    {
        using var game = new TestGame(9);
        var member = game.Member();
        var skill = TestGame.Skill(member, "Thorns", 1, (SkillsEnum.Damage, 10), (SkillsEnum.DamageResistance, 5), (SkillsEnum.DRPercentage, 0.5f));
        skill.BaseDmgRange = 0.2f; // 8 to 12
        var buff = Buff.Create(skill, member);
        // The resistance is the flat 5 plus half of it, 2.5, rounded to 2: together 7.
        Assert.Equal(("buff-Thorns", 9, 7), (buff.Name, buff.Damage, buff.DamageResistance)); // 2.5 goes to the even 2
    }

    [Fact]
    public void Potions_work_better_for_those_who_know_them()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Spoon", ItemType.Trinket, (ItemAttributeType.ExtraPotionEffect, 0.5f)));
        var buff = Buff.Create(TestGame.Potion(ItemTargetType.TargetSelf, (ItemAttributeType.Body, 3), (ItemAttributeType.Mind, 5)), member);
        // 3 * 1.5 = 4.5 becomes 4, and 5 * 1.5 = 7.5 becomes 8.
        Assert.Equal((4, 8), (buff.Body, buff.Mind)); // halves go to the even number
    }

    [Fact]
    public void Stacked_buff_adds_up_but_keeps_the_older_resistance()
    {
        var fresh = new Buff { Aggro = 3, DamageResistance = 6, Timer = 5 };
        // The right side is the older buff. Its resistance of 4 replaces the 6, the threat is
        // summed to 6, and the timer of 5 stays that of the left side.
        fresh += new Buff { Aggro = 3, DamageResistance = 4, Timer = 1 };
        Assert.Equal((6, 4, 5), (fresh.Aggro, fresh.DamageResistance, fresh.Timer));
    }

    [Fact]
    public void Only_the_threat_of_a_buff_can_be_changed()
    {
        var buff = new Buff { Hp = 1 };
        // Must be ignored: Hp stays 1. Only the threat takes the new value, and -2.5 loses its
        // half.
        buff.SetBonus(SkillsEnum.Hp, 5);
        buff.SetBonus(SkillsEnum.Aggro, -2.5f);
        Assert.Equal((1, -2), (buff.Hp, buff.Aggro));
        Assert.Equal(0, buff.GetBonus(SkillsEnum.ExtraXp, Condition.AttributeRollType.None));
    }
}
