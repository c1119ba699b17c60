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
        new Buff { Name = "buff-regrowth", heal = 5, timer = turns }.Activate(member, null);
        member.acuHeal = 0;
        for (var i = 0; i < 5; i++)
            member.buffs.ToList().ForEach(static buff => buff.UpdateBuff());
        Assert.Equal(5 * acts, member.acuHeal);
        Assert.Empty(member.buffs);
    }

    [Fact]
    public void Buff_that_waits_for_something_has_no_clock()
    {
        using var game = new TestGame();
        var member = game.Member();
        var buff = new Buff { timer = 1, deactivateCondition = Buff.DeactivateCondition.never };
        buff.Activate(member, null);
        buff.UpdateBuff();
        Assert.Equal((1, buff), (buff.timer, Assert.Single(member.buffs)));
    }

    [Fact]
    public void Health_of_a_buff_comes_at_once_and_goes_with_it()
    {
        using var game = new TestGame();
        var member = game.Member();
        var before = member.maxHP;
        var buff = new Buff { hp = 20, timer = 1 };
        buff.Activate(member, null);
        Assert.Equal((before + 20, before + 20), (member.maxHP, member.hpTarget));
        buff.Deactivate();
        Assert.Equal((before, before), (member.maxHP, member.hpTarget));
    }

    [Fact]
    public void Skill_rolls_its_damage_per_turn_below_the_maximum()
    {
        using var game = new TestGame(9);
        var member = game.Member();
        var skill = TestGame.Skill(member, "Thorns", 1, (SkillsEnum.Damage, 10), (SkillsEnum.DamageResistance, 5), (SkillsEnum.DRPercentage, 0.5f));
        skill._dmgRange = 0.2f; // 8 to 12
        var buff = Buff.Create(skill, member);
        Assert.Equal(("buff-Thorns", 9, 7), (buff.Name, buff.damage, buff.damageResistance)); // 2.5 goes to the even 2
    }

    [Fact]
    public void Potions_work_better_for_those_who_know_them()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Spoon", ItemType.Trinket, (ItemAttributeType.ExtraPotionEffect, 0.5f)));
        var buff = Buff.Create(TestGame.Potion(ItemTargetType.TargetSelf, (ItemAttributeType.Body, 3), (ItemAttributeType.Mind, 5)), member);
        Assert.Equal((4, 8), (buff.body, buff.mind)); // halves go to the even number
    }

    [Fact]
    public void Stacked_buff_adds_up_but_keeps_the_older_resistance()
    {
        var fresh = new Buff { aggro = 3, damageResistance = 6, timer = 5 };
        fresh += new Buff { aggro = 3, damageResistance = 4, timer = 1 };
        Assert.Equal((6, 4, 5), (fresh.aggro, fresh.damageResistance, fresh.timer));
    }

    [Fact]
    public void Only_the_threat_of_a_buff_can_be_changed()
    {
        var buff = new Buff { hp = 1 };
        buff.SetBonus(SkillsEnum.Hp, 5);
        buff.SetBonus(SkillsEnum.Aggro, -2.5f);
        Assert.Equal((1, -2), (buff.hp, buff.aggro));
        Assert.Equal(0, buff.GetBonus(SkillsEnum.ExtraXp, Condition.AttributeRollType.None));
    }
}
