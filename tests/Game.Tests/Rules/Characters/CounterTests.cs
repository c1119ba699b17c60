/*
 * Covers what happens to an attack on its way to the victim: counters, buffs that strike back,
 * blocks and dodges. The tests let the dice roll freely and, but for the first, run a whole attack
 * through game.Attack. They judge by HpTarget, the blows reported and the buffs that remain.
 */
namespace FiveChairs.Game.Tests;

public sealed class CounterTests
{
    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void A_counter_needs_a_throw_against_the_senses(int roll, bool counters)
    {
        using var game = new TestGame(roll).RollFreely();
        var member = game.Member(senses: 5);
        var monster = game.Monster(level: 3, body: 3);
        TestGame.Skill(member, "Riposte", effects: [(SkillsEnum.Damage, 7)]).Counter = true;
        // CheckCounter is run to its end before health is compared. The roll must not exceed the
        // senses: 5 against 5 counters, 6 doesn't.
        game.Finish(member.CheckCounter(monster));
        Assert.Equal(counters, monster.HpTarget < monster.MaxHP);
    }

    [Fact]
    public void Whoever_hits_himself_in_confusion_has_nobody_to_pay_back()
    {
        using var game = new TestGame().RollFreely();
        // With senses of 99 a failed throw can hardly be what keeps the counter away. Payback
        // would strike as an attack of its own and so be seen as a second blow.
        var member = game.Member(level: 10, senses: 99);
        var payback = TestGame.Skill(member, "Payback", effects: [(SkillsEnum.Attack, 1)]);
        (payback.Counter, payback.PerformAttack) = (true, true);
        var blows = 0;
        Character.Events.DamageReceived += (_, _) => blows++;
        game.Attack(member, member);
        Assert.Equal(1, blows);
    }

    [Fact]
    public void A_buff_that_answers_a_blow_is_used_up_by_it()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member(level: 10, body: 9);
        var monster = game.Monster(level: 9, body: 3);
        var thorns = TestGame.Skill(member, "Thorns");
        // The answer hangs on the buff's skill and not on the member directly, so it comes through
        // the buff, which the same blow removes.
        thorns.PassiveCallBackSkill = new Skill { Name = "Prick", Counter = true, ChildSkills = [new() { Skill = SkillsEnum.Damage, SkillLevelValues = [9] }] };
        var buff = new Buff { Name = "buff-Thorns", Skill = thorns, Target = member, EndsOn = Buff.DeactivateCondition.WaitForPhysicalDamage };
        member.AddBuff(buff, false);
        game.Attack(monster, member);
        Assert.Empty(member.Buffs);
        Assert.True(monster.HpTarget < monster.MaxHP);
    }

    [Fact]
    public void A_block_ends_the_attack_without_harm()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monster = game.Monster(level: 9, body: 3);
        var wall = TestGame.Skill(member, "Wall", effects: [(SkillsEnum.BlockPhysicalDamage, 1)]);
        member.AddBuff(new Buff { Name = "buff-Wall", Skill = wall, Target = member, EndsOn = Buff.DeactivateCondition.WaitForAnyDamage }, false);
        game.Attack(monster, member);
        Assert.Equal(member.MaxHP, member.HpTarget);
        Assert.Empty(member.Buffs);
        // The first attack used up the wall, so the second one, otherwise the same, gets through.
        game.Attack(monster, member);
        Assert.True(member.HpTarget < member.MaxHP);
    }

    [Fact]
    public void Those_who_dodge_the_ailing_take_nothing_from_them()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monster = game.Monster(level: 9, body: 3);
        TestGame.Skill(member, "Keep away", effects: [(SkillsEnum.DodgeDamageFromEnemiesWithConditions, 1)]).TriggerType = SkillTriggerType.TriggerOnBeingAttacked;
        // The ailment is on the attacker, not on the one who dodges; that is what the skill looks
        // for.
        game.Inflict(monster, Condition.ConditionType.Toothache);
        game.Attack(monster, member);
        Assert.Equal(member.MaxHP, member.HpTarget);
    }
}
