/*
 * Checks when a skill sets off another one: after a resisted throw, by callback, each turn, or as
 * a counter. The follower or the trigger is attached to a skill first, then the skill is used on a
 * victim or its passive action is run. What is measured is health, because a follower that stays
 * silent leaves no other trace here.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Skills that follow another one, or start by themselves.</summary>
public sealed class SkillChainTests
{
    [Fact]
    public void Whoever_resists_may_get_something_else_instead()
    {
        // A 1 is within the victim's body of 5, so it resists. The 10 of the skill is then spared
        // entirely and only the follower's 3 remains.
        using var game = new TestGame(1);
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 5));
        var skill = TestGame.Skill(member, "Shove", effects: [(SkillsEnum.Damage, 10)]);
        skill.AttributeRoll = AttributeRollType.Body;
        skill.AttributeRollDamage = true;
        skill.CallbackSkills.Add(TestGame.Follower(SkillTriggerType.TriggerAfterResistedRoll, (SkillsEnum.Damage, 3)));
        game.Use(skill, victim);
        Assert.Equal(3, TestGame.Loss(victim));
    }

    [Fact]
    public void A_thieving_follower_of_a_kind_skill_robs_an_enemy_for_the_friend()
    {
        using var game = new TestGame();
        var (healer, friend, victim) = (game.Member(senses: 0), game.Member("Oswin"), game.Monster(level: 10, body: 4));
        // Leaves room for healing, which a full health bar would hide: the follower takes 10 from
        // the monster, HpSteal of 1 passes on all of it, and 50 becomes 60.
        friend.SetHealth(50, instant: true);
        var skill = TestGame.Skill(healer, "Kindness");
        skill.TargetType = SkillTargetType.TargetParty;
        skill.CallbackSkills.Add(TestGame.Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.Damage, 10), (SkillsEnum.HpSteal, 1)));
        game.Use(skill, friend);
        Assert.Equal((10, 60), (TestGame.Loss(victim), friend.HpTarget));
    }

    [Fact]
    public void Followers_that_fire_by_themselves_wait_for_their_moment()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        var skill = TestGame.Skill(member, "Trick");
        skill.CallbackSkills.Add(TestGame.Follower(SkillTriggerType.TriggerOnAttack, (SkillsEnum.Damage, 10)));
        game.Use(skill, victim);
        // The skill itself does no damage, so any loss would come from the follower running along
        // as if its trigger were the callback.
        Assert.Equal(0, TestGame.Loss(victim));
    }

    [Fact]
    public void A_passive_action_needs_its_condition_and_spares_whoever_began_the_turn_badly()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(50, instant: true);
        var skill = TestGame.Skill(member, "Grit", effects: [(SkillsEnum.Heal, 5)]);
        skill.TriggerType = SkillTriggerType.TriggerEveryTurn;
        skill.ActivationCondition = Condition.ConditionType.Rage;
        game.Finish(skill.PassiveAction(member));
        // Without Rage the action must do nothing. With it, the same call heals 5.
        Assert.Equal(50, member.HpTarget);
        game.Inflict(member, Condition.ConditionType.Rage);
        game.Finish(skill.PassiveAction(member));
        Assert.Equal(55, member.HpTarget);

        // Rage now both allows and forbids the skill. Forbidding wins: a whole turn passes and the
        // health stays at 55.
        skill.PreventUsageConditions = [Condition.ConditionType.Rage];
        game.Turn(member);
        Assert.Equal(55, member.HpTarget);
    }

    [Fact]
    public void Whoever_falls_to_a_counter_strikes_no_more()
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        var counter = TestGame.Skill(victim, "Spikes", effects: [(SkillsEnum.Damage, 9999)]);
        (counter.Counter, counter.TriggerType) = (true, SkillTriggerType.TriggerOnDamageReceived);
        victim.Senses = 20; // always counters
        // Up to five blows, each weak enough to leave the victim standing. The counter to the
        // first one kills the attacker, so the other four must not fall.
        var flurry = TestGame.Skill(member, "Flurry", effects: [(SkillsEnum.Attack, 0.2f), (SkillsEnum.ExtraAttack, 4)]);
        flurry.PerformAttack = true;
        var blows = 0;
        // The counter raises this event too, for the attacker, so only damage to the victim is
        // counted as a blow.
        Character.Events.DamageReceived += (who, _) => blows += who == victim ? 1 : 0;
        game.Use(flurry, victim);
        Assert.Equal((true, 1), (member.IsDead, blows));
    }
}
