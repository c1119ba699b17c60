/*
 * Checks what burns, wounds, poison and taunts do to their bearer. Most tests inflict a condition
 * on a member and play single turns with Suffer, which returns the health lost. Where a throw
 * decides, the faces given to TestGame fix it in advance. Taunt is the exception: it is watched
 * from frame to frame instead of by turns.
 */
using static FiveChairs.Game.Condition;

namespace FiveChairs.Game.Tests;

/// <summary>What a condition does in its bearer's turn.</summary>
public sealed class ConditionTurnTests
{
    [Fact]
    public void Wound_on_a_timer_hurts_more_each_turn_and_closes_at_the_last()
    {
        using var game = new TestGame();
        var member = game.Member();
        var wound = game.Inflict(member, ConditionType.Wound, damage: 4, turns: 3);
        wound.DamageIncreaseOverTime = 2;
        // The increase comes before the damage: 4 + 2 = 6, then 8. The third turn is the last and
        // only closes the wound, and in the fourth nothing is left to hurt.
        Assert.Equal([6, 8, 0, 0], Enumerable.Range(0, 4).Select(_ => Suffer(game, member)));
        Assert.Empty(member.Conditions);
    }

    [Theory]
    [InlineData(ConditionType.Wound, 14, 0, 8)]
    [InlineData(ConditionType.Poison, 143, 105, 125)]
    [InlineData(ConditionType.Poison, 14, 105, 16)]
    public void What_an_ailment_tells_is_what_it_takes(ConditionType type, int damage, int mana, int taken)
    {
        using var game = new TestGame();
        var member = game.Member();
        // So wound 14 becomes 14 + 2 = 16, halved to 8. Poison 143 becomes 145: 105 of it drains
        // the mana unresisted, the remaining 40 are halved to 20, together 125. Poison 14 is paid
        // from mana alone, so all 16 are taken.
        member.BaseResistDamage = 1000; // stops half at most
        member.SetMana(mana, instant: true);
        var template = game.Inflict(member, type, damage: 0, turns: 3);
        // The template has to leave the member again, or it would hurt beside the condition that
        // is made from it.
        template.Deactivate();
        (template.DamageIncreaseOverTime, template.BaseDamage) = (2, 1);
        Condition.Create(member, template, damage);
        // Health and mana are added up because poison takes from both, and the text must name the
        // sum.
        var before = member.HpTarget + member.MpTarget;
        Suffer(game, member);
        Assert.Equal(taken, before - member.HpTarget - member.MpTarget);
        Assert.Contains($"{type} {taken}".ToUpperInvariant(), game.Floaters);
    }

    [Theory]
    [InlineData(5, 0)] // 5 is body: saved
    [InlineData(6, 4)]
    public void Saving_throw_spares_the_damage(int roll, int damage)
    {
        using var game = new TestGame(roll);
        // A throw saves when it is not above the attribute: 5 against a body of 5 does, 6 doesn't.
        // A saved bearer is also rid of the condition.
        var member = game.Member(body: 5);
        game.Inflict(member, ConditionType.Burn, damage: 4).AttributeRoll = Condition.AttributeRollType.Body;
        Assert.Equal(damage, Suffer(game, member));
        Assert.Equal(damage > 0, member.HasCondition(ConditionType.Burn));
    }

    [Fact]
    public void Second_chance_may_save_after_all()
    {
        // The faces come in this order: 20 fails, and the die worn below allows a second throw,
        // which gives 1 and saves.
        using var game = new TestGame(20, 1);
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Loaded Die", ItemType.Trinket, (ItemAttributeType.Reroll, 1)));
        game.Inflict(member, ConditionType.Burn, damage: 4).AttributeRoll = Condition.AttributeRollType.Body;
        Assert.Equal(0, Suffer(game, member));
        Assert.Equal(["REROLL!", "BURN: SHAKEN OFF!"], game.Floaters.Skip(game.Floaters.Count - 2));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void Marked_one_sheds_no_wound_whatever_it_rolls(int face)
    {
        using var game = new TestGame(face);
        // Must be set before the turn is played. It catches both the first throw and a second one
        // from the Loaded Die.
        BattleEvents.Current.ThrowShown += static (_, _) => Assert.Fail("a die was shown that decides nothing");
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Loaded Die", ItemType.Trinket, (ItemAttributeType.Reroll, 1)));
        member.Marked = true;
        game.Inflict(member, ConditionType.Wound, damage: 4).AttributeRoll = Condition.AttributeRollType.Body;
        Assert.Equal(4, Suffer(game, member));
    }

    [Fact]
    public void Stunned_one_suffers_but_neither_rolls_nor_recovers()
    {
        using var game = new TestGame();
        var member = game.Member();
        // With one turn left, a usual turn would close the wound without damage. For a stunned
        // bearer it hurts and the timer stands still.
        var wound = game.Inflict(member, ConditionType.Wound, damage: 4, turns: 1);
        Assert.Equal(4, Suffer(game, member, stunned: true));
        Assert.Equal(1, wound.Timer);
    }

    [Theory]
    [InlineData(8, 5, 3)]
    [InlineData(3, 3, 0)]
    public void Poison_drinks_mana_before_blood(int poison, int mana, int blood)
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetMana(5, instant: true);
        game.Inflict(member, ConditionType.Poison, damage: poison);
        Assert.Equal(blood, Suffer(game, member));
        Assert.Equal(5 - mana, member.MpTarget);
    }

    [Fact]
    public void Skill_decides_how_much_its_condition_hurts()
    {
        using var game = new TestGame();
        var member = game.Member();
        var skill = TestGame.Skill(game.Monster(), "Claws", 3, (SkillsEnum.ConditionDamage, 7));
        Condition.Create(member, new Condition { Type = ConditionType.Wound, BaseDamage = 2, Timer = 3 }, 3, skill);
        // The skill's 7 times the BaseDamage of 2. The 3 handed to Create has no part in it.
        Assert.Equal(14, member.ConditionDamages[member.Conditions[0]]);
    }

    [Fact]
    public void Nobody_suffers_from_nothing()
    {
        // A missing condition has to end in this message; an exception would fail the test.
        using var game = new TestGame { Expected = { "Condition.Create error, target:" } };
        Condition.Create(game.Member(), null, 1);
    }

    [Fact]
    public void Taunt_lasts_while_a_monster_is_after_somebody()
    {
        using var game = new TestGame();
        var member = game.Member();
        var monster = game.Monster();
        monster.ForcedTarget = member;
        game.Inflict(member, ConditionType.Taunt);
        // This other monster is after nobody, so its death must not end the taunt. Only the death
        // of the one with the forced target does, and each time a frame must pass before it shows.
        game.Monster().Die();
        game.Frame();
        Assert.True(member.HasCondition(ConditionType.Taunt));
        monster.Die();
        game.Frame();
        Assert.False(member.HasCondition(ConditionType.Taunt));
    }

    /// <summary>One turn of all its conditions; answers the health it cost.</summary>
    private static int Suffer(TestGame game, Character victim, bool stunned = false)
    {
        var before = victim.HpTarget;
        // Goes through a copy, since a condition may remove itself from the list during its turn.
        // Mana that poison drinks isn't part of the answer.
        foreach (var condition in victim.Conditions.ToList())
            game.Finish(condition.UpdateCondition(false, victim.ConditionDamages, stunned, victim.Marked));
        return before - victim.HpTarget;
    }
}
