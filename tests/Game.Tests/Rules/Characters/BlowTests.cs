/*
 * Checks how much health a hit costs and that LatestBlow names each step that led there, in the
 * order in which it was applied. Fixed rolls go into TestGame, a victim from Armoured or a plain
 * monster is hit, and Tells compares loss and text. Later tests deal with hits that set off
 * others: shared damage, thorns and counters, built with Reaction as a skill that is triggered and
 * a follower that does the work. Those followers act with a delay, so most of these tests let the
 * game advance before they compare.
 */
namespace FiveChairs.Game.Tests;

/// <summary>The same dice, the same number, whichever way somebody is hurt; and why.</summary>
public sealed class BlowTests
{
    /// <summary>
    /// Armour comes last, after doubling: 25 * 2 - 10 = 40. Of 19 it may take half, rounded down to
    /// 9, which leaves 10.
    /// </summary>
    [Theory]
    [InlineData(5, 25, 40, "weapon 25, critical x2, armour -10")] // critical?, weapon
    [InlineData(6, 25, 15, "weapon 25, armour -10")]
    [InlineData(6, 19, 10, "weapon 19, armour -9")] // half at most
    public void A_weapon(int critical, int weapon, int loss, string why)
    {
        using var game = new TestGame(critical, weapon);
        var victim = Armoured(game);
        game.Attack(game.Member(body: 4, senses: 5), victim);
        Tells(victim, loss, why);
    }

    [Fact]
    public void A_weapon_with_all_that_its_owner_adds()
    {
        // 99 is above the critical chance, so the sum starts from a plain 25.
        using var game = new TestGame(99, 25);
        var (member, victim) = (game.Member(body: 4, senses: 5), Armoured(game));
        // Comes first because the attribute below refers to this very condition.
        var wound = game.Inflict(victim, Condition.ConditionType.Wound);
        TestGame.Wear(
            member,
            new() { Type = ItemAttributeType.AttackBonusToCondition, FloatValue = 0.3f, Condition = wound },
            new() { Type = ItemAttributeType.UseMpForBasicAttackDamage, IntValue = 9 });
        TestGame.Skill(member, "FirstImpression", effects: [(SkillsEnum.ExtraDamageToFullHP, 14)]).TriggerType = SkillTriggerType.TriggerOnAttack;
        member.AddBuff(new() { Name = "Ale", Target = member, AttackBonusPercentage = 0.5f }, canStack: false);
        game.Attack(member, victim);
        // Strength multiplies the weapon alone: 25 * 1.5 = 37.5. The additions follow, 7 + 9 + 14
        // = 30, then armour takes 10, and 57.5 is rounded to 58. The bonus of 14 needs a victim
        // still at full health.
        Tells(victim, 58, "weapon 25, strength x1.5, ailment +7, mana +9, firsthit +14, armour -10");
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
        // The weak spot adds half of the weapon's value, taken after the critical doubling but
        // before the skill's factor. First strike: 25 * 0.7 + 12.5 - 10 = 20. Second: 60 * 0.7 +
        // 30 - 10 = 62. The loss covers both, the text only the second.
        Tells(victim, 20 + 62, "weapon 30, critical x2, skill x0.7, weakspot +30, armour -10");
    }

    /// <summary>
    /// For a spell the weak spot is a factor. The flat bonus of 2 is added before the percentage:
    /// (20 * 2 * 1.5 + 2) * 1.5 = 93, which is 33 more than 60, and armour leaves 83. Without the
    /// critical hit it is (30 + 2) * 1.5 = 48, less 10.
    /// </summary>
    [Theory]
    [InlineData(5, 83, "Spark 20, critical x2, weakspot x1.5, magic +33, armour -10")]
    [InlineData(6, 38, "Spark 20, weakspot x1.5, magic +18, armour -10")]
    public void A_spell(int critical, int loss, string why)
    {
        using var game = new TestGame(critical);
        var (member, victim) = (game.Member(senses: 5), Armoured(game));
        TestGame.Wear(member, new() { Type = ItemAttributeType.SpellDamageBonus, IntValue = 2 }, new() { Type = ItemAttributeType.SpellDamageBonusPercentage, FloatValue = 0.5f });
        var skill = TestGame.Skill(member, "Spark", effects: [(SkillsEnum.Damage, 20)]);
        skill.IsSpell = true;
        victim.Vulnerabilities.Add(skill);
        game.Use(skill, victim);
        Tells(victim, loss, why);
    }

    [Fact]
    public void A_hit_that_is_shared_and_what_its_sharers_pass_on()
    {
        using var game = new TestGame(99, 30);
        var (member, victim, friend) = (game.Member(body: 4, senses: 5), Armoured(game), Armoured(game));
        var misery = TestGame.Skill(victim, "SharedMisery", effects: (SkillsEnum.DivideDamageParty, 1));
        (misery.TriggerType, misery.TargetType) = (SkillTriggerType.TriggerOnReceivingDamage, SkillTargetType.TargetSelf);
        // Passes the friend's part on to others in range, at its full amount because the factor is
        // 1.
        var rest = TestGame.Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.DamageMultiplyByRelfected, 1), (SkillsEnum.Range, 6));
        rest.TargetType = SkillTargetType.TargetOthers;
        misery.CallbackSkills.Add(rest);
        game.Attack(member, victim);
        game.Advance(0.1f);
        // Armour works before the division: 30 - 10 = 20, then 10 for each. The friend is armoured
        // as well, but its part isn't softened a second time.
        Tells(victim, 10, "weapon 30, armour -10, friends -10");
        Tells(friend, 10, "Follower 10");
    }

    /// <summary>
    /// Sharing gives the friend the whole 40 and spares the victim nothing; dividing leaves 20 for
    /// each.
    /// </summary>
    [Theory]
    [InlineData(SkillsEnum.ShareDamageParty, 40)]
    [InlineData(SkillsEnum.DivideDamageParty, 20)]
    public void A_hit_that_a_friend_passes_on_is_not_answered_or_the_two_would_never_end(SkillsEnum sharing, int each)
    {
        using var game = new TestGame();
        var (member, jester, boar) = (game.Member(), game.Monster(level: 10, body: 4), game.Monster(level: 10, body: 4));
        // Reaction gives the jester's follower the part that passes damage on. The skill itself
        // gets its sharing effect only through the assignment to ChildSkills.
        Reaction(jester, "SameJoke", SkillTriggerType.TriggerOnReceivingDamage, SkillTargetType.TargetOthers, (SkillsEnum.DamageMultiplyByRelfected, 1), (SkillsEnum.Range, 6))
            .ChildSkills = [new() { Skill = sharing, SkillLevelValues = [1] }];
        Reaction(boar, "Prickly", SkillTriggerType.TriggerOnDamageReceived, SkillTargetType.ReflectTarget, (SkillsEnum.Damage, 6));
        member.DamageTarget(jester, 40, "", null);
        game.Advance(1);
        // The boar was hurt by what the jester passed on, and its thorns stayed still; otherwise
        // the jester would have lost 6 more.
        Assert.Equal((each, each, 0), (TestGame.Loss(jester), TestGame.Loss(boar), TestGame.Loss(member)));
        member.DamageTarget(boar, 10, "", null);
        game.Advance(1);
        // Hit directly, the same boar does answer, and the member pays 6.
        Assert.Equal((each, each + 10, 6), (TestGame.Loss(jester), TestGame.Loss(boar), TestGame.Loss(member)));
    }

    [Fact]
    public void Thorns_that_hit_thorns_end_there_or_one_of_the_two_would_fall()
    {
        using var game = new TestGame();
        var (confused, boar) = (game.Monster(level: 10, body: 4), game.Monster(level: 10, body: 4));
        foreach (var one in (Character[])[confused, boar])
            Reaction(one, "Prickly", SkillTriggerType.TriggerOnDamageReceived, SkillTargetType.ReflectTarget, (SkillsEnum.Damage, 6));
        confused.DamageTarget(boar, 10, "", null);
        game.Advance(1);
        // The boar's thorns cost the attacker 6. The attacker has thorns too, but damage from
        // thorns doesn't set them off, so the boar stays at 10.
        Assert.Equal((6, 10), (TestGame.Loss(confused), TestGame.Loss(boar)));
        boar.DamageTarget(boar, 10, "", null);
        game.Advance(1);
        Assert.Equal((6, 20), (TestGame.Loss(confused), TestGame.Loss(boar))); // nobody pays himself back
    }

    [Fact]
    public void A_counter_that_gives_back_what_it_got()
    {
        // For this attack the first roll is the weapon's value, as the text below shows.
        using var game = new TestGame(100, 99);
        var (member, monster) = (game.Member(body: 4, senses: 5), game.Monster(level: 3, body: 3));
        var thorns = TestGame.Skill(member, "Thorns", effects: [(SkillsEnum.ReflectDamage, 0.6f)]);
        // The damage of 1 isn't what the monster suffers: the counter deals 0.6 of the 100
        // received, which is 60.
        thorns.CallbackSkills.Add(new() { Name = "Prick", Counter = true, ActivatedViaCallback = true, ChildSkills = [new() { Skill = SkillsEnum.Damage, SkillLevelValues = [1] }] });
        game.Attack(monster, member);
        Tells(member, 100, "weapon 100");
        Tells(monster, 60, "Prick 60");
    }

    /// <summary>What hurts by itself has a reason too, and the player reads it in his language.</summary>
    [Fact]
    public void An_ailment_that_armour_and_mana_soften()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.ResistDamage, IntValue = 4 });
        TestGame.Skill(member, "SplitMind", effects: [(SkillsEnum.DivideIncomingDamageHpMp, 1)]).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
        game.Inflict(member, Condition.ConditionType.Burn, damage: 20);
        game.Finish(member.UpdateCharacter(playerRollSuccess: false, doOnlyDamage: true));
        // Armour takes its 4 before mana takes half: 20 - 4 = 16, so 8 each for health and mana.
        Tells(member, 8, "Burn 20, armour -4, mana -8");
        Assert.Equal("Burn 20, armour -4, mana -8", member.LatestBlow?.Explanation);
    }

    /// <summary>
    /// Gives the owner a skill that waits for the trigger and has no effects itself; the effects
    /// and the aim belong to its follower. Returns the outer skill, so a caller can still add
    /// effects there.
    /// </summary>
    private static Skill Reaction(Character owner, string name, SkillTriggerType trigger, SkillTargetType aim, params (SkillsEnum Kind, float Value)[] effects)
    {
        var (skill, follower) = (TestGame.Skill(owner, name), TestGame.Follower(SkillTriggerType.TriggerByCallback, effects));
        (skill.TriggerType, skill.TargetType, follower.TargetType) = (trigger, SkillTargetType.TargetSelf, aim);
        skill.CallbackSkills.Add(follower);
        return skill;
    }

    /// <summary>
    /// The loss is counted from full health and so sums up all hits so far, whereas the text tells
    /// only of the latest.
    /// </summary>
    private static void Tells(Character victim, int loss, string why) => Assert.Equal((loss, why), (TestGame.Loss(victim), $"{victim.LatestBlow}"));

    /// <summary>
    /// Armour of 10 counts in full from hits of 20 upwards; below that it takes half.
    /// </summary>
    private static MonsterCharacter Armoured(TestGame game) => game.Monster(level: 10, body: 4, more: static monster => monster.BaseResistDamage = 10);
}
