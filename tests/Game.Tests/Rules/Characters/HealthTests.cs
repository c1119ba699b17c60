/*
 * Covers health and mana: their maximum, the shown value that trails the real one, healing, and
 * paying for skills. HpTarget and MpTarget hold the real values and change at once, while ShownHp
 * needs game.Advance to catch up. Rules therefore have to be checked against the targets, and the
 * tests set these directly before each case.
 */
namespace FiveChairs.Game.Tests;

public sealed class HealthTests
{
    [Fact]
    public void Health_and_mana_grow_with_body_and_mind()
    {
        using var game = new TestGame();
        var member = game.Member(body: 5, mind: 4);
        Assert.Equal((195, 240), (member.MaxHP, member.MaxMP));

        var veteran = game.Member("Oswin", level: 10, body: 7, mind: 6);
        Assert.Equal((1095, 1260), (veteran.MaxHP, veteran.MaxMP));
    }

    [Theory]
    [InlineData(1, 1, 1, 10)]
    [InlineData(3, 2, 1, 90)]
    [InlineData(10, 4, 3, 555)]
    public void Monsters_have_health_only(int level, int body, int mind, int health)
    {
        using var game = new TestGame();
        var monster = game.Monster(level: level, body: body, mind: mind);
        Assert.Equal((health, 0), (monster.MaxHP, monster.MaxMP));
    }

    [Fact]
    public void Shown_health_runs_after_the_real_one()
    {
        using var game = new TestGame();
        var member = game.Member(body: 5, mind: 4);
        member.SetHealth(95, instant: false);
        // The real value is 95 at once while the bar still shows 195. It is on its way after a
        // quarter of a second and has arrived by 0.55.
        Assert.Equal((95, 195), (member.HpTarget, member.ShownHp));
        game.Advance(0.25f);
        Assert.InRange(member.ShownHp, 96, 194);
        game.Advance(0.3f);
        Assert.Equal(95, member.ShownHp);
    }

    [Theory]
    [InlineData(15, 100, 5)] // the wound still carries 5
    [InlineData(4, 106, 0)]
    public void Healing_closes_a_wound_first(int wound, int health, int left)
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(100, instant: true);
        var condition = game.Inflict(member, Condition.ConditionType.Wound, damage: wound);
        // Healing 10 against a wound of 15 leaves 5 of the wound and no gain in health. Against a
        // wound of 4 it closes it, and the other 6 raise health to 106.
        member.Heal(10);
        Assert.Equal(health, member.HpTarget);
        Assert.Equal(left, member.ConditionDamages.GetValueOrDefault(condition));
        Assert.Equal(left > 0, member.HasCondition(Condition.ConditionType.Wound));
        game.Advance(1);
        Assert.Contains(wound > 10 ? "+0" : "+6", game.Floaters); // the potion did something
    }

    [Fact]
    public void Missing_mana_is_paid_with_health_and_two_costs_in_a_row_count_twice()
    {
        using var game = new TestGame();
        var member = game.Member(body: 5, mind: 4);
        member.SetMana(14, instant: true);
        member.SpendMana(10);
        member.SpendMana(10); // the bar still runs down from the first
        // The first cost leaves 4 of the 14 mana, so the second lacks 6 and takes them from
        // health. Reading the bar instead of MpTarget would miss that.
        Assert.Equal((0, 195 - 6), (member.MpTarget, member.HpTarget));

        game.Inflict(member, Condition.ConditionType.Exhaust);
        member.SetMana(4, instant: true);
        member.SpendMana(10);
        // Exhaustion charges the full cost in health on top of what is missing: 6 + 10 = 16.
        Assert.Equal(195 - 6 - 16, member.HpTarget);
        member.SpendMana(1000); // nobody dies of it
        Assert.Equal(1, member.HpTarget);
    }

    /// <summary>
    /// With 10 health and 4 mana, a cost of 13 takes 9 health and leaves 1, while 14 would take all
    /// 10 and is refused. Exhausted, a cost of 6 takes 2 + 6 = 8, and 7 takes 3 + 7 = 10, which is
    /// again too much.
    /// </summary>
    [Theory]
    [InlineData(false, 13, true)] // 4 of it mana
    [InlineData(false, 14, false)]
    [InlineData(true, 6, true)] // 2 for the missing mana, and all of it again
    [InlineData(true, 7, false)]
    public void Whoever_pays_with_blood_keeps_a_drop(bool isExhausted, int cost, bool canPay)
    {
        using var game = new TestGame();
        var member = game.Member();
        // This skill is what lets health stand in for mana when HasEnoughMana is asked.
        TestGame.Skill(member, "Blood for mana", effects: [(SkillsEnum.UseHpAsMp, 1)]).TriggerType = SkillTriggerType.TriggerOnOverSpendOfMana;
        if (isExhausted)
            game.Inflict(member, Condition.ConditionType.Exhaust);
        member.SetHealth(10, instant: true);
        member.SetMana(4, instant: true);
        Assert.Equal(canPay, member.HasEnoughMana(cost));
    }

    [Fact]
    public void The_dead_can_not_be_healed()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.Die();
        // Both ways of healing must leave the dead at 0; only Resurrect brings them back.
        member.Heal(50);
        member.HealShare(0.5f, floaters: false);
        Assert.Equal(0, member.HpTarget);
    }
}
