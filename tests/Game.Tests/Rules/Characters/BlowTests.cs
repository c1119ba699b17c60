namespace FiveChairs.Game.Tests;

/// <summary>The same dice, the same number, whichever way somebody is hurt.</summary>
public sealed class BlowTests
{
    [Theory]
    [InlineData(5, 25, 40)] // critical?, weapon
    [InlineData(6, 25, 15)]
    [InlineData(6, 19, 10)] // armour takes off half at most
    public void A_weapon(int critical, int weapon, int loss)
    {
        using var game = new TestGame(critical, weapon);
        var victim = Armoured(game);
        game.Attack(game.Member(body: 4, senses: 5), victim);
        Assert.Equal(loss, TestGame.Loss(victim));
    }

    [Fact]
    public void A_weapon_with_all_that_its_owner_adds()
    {
        using var game = new TestGame(99, 25);
        var (member, victim) = (game.Member(body: 4, senses: 5), Armoured(game));
        var wound = game.Inflict(victim, Condition.ConditionType.Wound);
        TestGame.Wear(
            member,
            new() { Type = ItemAttributeType.AttackBonusToCondition, FloatValue = 0.3f, Condition = wound },
            new() { Type = ItemAttributeType.UseMpForBasicAttackDamage, IntValue = 9 });
        TestGame.Skill(member, "FirstImpression", effects: [(SkillsEnum.ExtraDamageToFullHP, 14)]).TriggerType = SkillTriggerType.TriggerOnAttack;
        member.AddBuff(new() { Name = "Ale", Target = member, AttackBonusPercentage = 0.5f }, canStack: false);
        game.Attack(member, victim);
        Assert.Equal(45 + 9 + 14 - 10, TestGame.Loss(victim)); // 25 * (1.5 + 0.3)
    }

    [Fact]
    public void A_skill_that_strikes_with_the_weapon()
    {
        using var game = new TestGame(99, 25, 1, 30); // the second time critically
        var (member, victim) = (game.Member(body: 4, senses: 5), Armoured(game));
        var skill = TestGame.Skill(member, "TwoForOne", effects: [(SkillsEnum.Attack, 0.7f), (SkillsEnum.ExtraAttack, 1)]);
        skill.PerformAttack = true;
        victim.Vulnerabilities.Add(skill);
        game.Use(skill, victim);
        Assert.Equal(30 - 10 + 72 - 10, TestGame.Loss(victim)); // 25 * 1.2, 30 * 1.2 * 2
    }

    [Theory]
    [InlineData(5, 83)]
    [InlineData(6, 38)]
    public void A_spell(int critical, int loss)
    {
        using var game = new TestGame(critical);
        var (member, victim) = (game.Member(senses: 5), Armoured(game));
        TestGame.Wear(member, new() { Type = ItemAttributeType.SpellDamageBonus, IntValue = 2 }, new() { Type = ItemAttributeType.SpellDamageBonusPercentage, FloatValue = 0.5f });
        var skill = TestGame.Skill(member, "Spark", effects: [(SkillsEnum.Damage, 20)]);
        skill.IsSpell = true;
        victim.Vulnerabilities.Add(skill);
        game.Use(skill, victim);
        Assert.Equal(loss, TestGame.Loss(victim)); // (20 * 1.5 + 2) * 1.5 - 10
    }

    [Fact]
    public void A_hit_that_is_shared_and_what_its_sharers_pass_on()
    {
        using var game = new TestGame(99, 30);
        var (member, victim, friend) = (game.Member(body: 4, senses: 5), Armoured(game), Armoured(game));
        var misery = TestGame.Skill(victim, "SharedMisery", effects: (SkillsEnum.DivideDamageParty, 1));
        (misery.TriggerType, misery.TargetType) = (SkillTriggerType.TriggerOnReceivingDamage, SkillTargetType.TargetSelf);
        var rest = TestGame.Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.DamageMultiplyByRelfected, 1), (SkillsEnum.Range, 6));
        rest.TargetType = SkillTargetType.TargetOthers;
        misery.CallbackSkills.Add(rest);
        game.Attack(member, victim);
        game.Advance(0.1f);
        Assert.Equal((10, 10), (TestGame.Loss(victim), TestGame.Loss(friend))); // (30 - 10) / 2, and no armour against the rest
    }

    [Fact]
    public void A_counter_that_gives_back_what_it_got()
    {
        using var game = new TestGame(100, 99);
        var (member, monster) = (game.Member(body: 4, senses: 5), game.Monster(level: 3, body: 3));
        var thorns = TestGame.Skill(member, "Thorns", effects: [(SkillsEnum.ReflectDamage, 0.6f)]);
        thorns.CallbackSkills.Add(new() { Name = "Prick", Counter = true, ActivatedViaCallback = true, ChildSkills = [new() { Skill = SkillsEnum.Damage, SkillLevelValues = [1] }] });
        game.Attack(monster, member);
        Assert.Equal((100, 60), (TestGame.Loss(member), TestGame.Loss(monster)));
    }

    private static MonsterCharacter Armoured(TestGame game) => game.Monster(level: 10, body: 4, more: static monster => monster.BaseResistDamage = 10);
}
