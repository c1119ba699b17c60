/*
 * Checks what a skill does to health, mana, conditions and buffs once it is used, and what the
 * player sees of it. The usual path is game.Use, after which the tests read HpTarget and MpTarget,
 * the Conditions and Buffs lists, or the floaters once time has been advanced. Damage passes
 * through several stages, among them bonuses, criticals, weakness, armour, weak spots, saving
 * throws and dodging, and a test sets up as few of them as it can so that the sum stays exact.
 * Scripted rolls go to the TestGame constructor in the order of use. Passive gives a character a
 * skill that is always on.
 */
namespace FiveChairs.Game.Tests;

public sealed class SkillUseTests
{
    /// <summary>
    /// The order of the steps shows in the second row: the ailment factor works on the base alone
    /// (10 * 1.5 = 15), then the flat 2 is added, then the share. That makes 25.5, and the fraction
    /// is dropped. The victim is exhausted in both rows; a factor of 0 means no such bonus.
    /// </summary>
    [Theory]
    [InlineData(10, 2, 0.5f, 0, 18)] // a spell: (10 + 2) * 1.5
    [InlineData(10, 2, 0.5f, 1.5f, 25)] // against someone who suffers: (15 + 2) * 1.5
    public void Spells_gain_from_bonuses_and_from_ailments(int damage, int bonus, float share, float onAilments, int loss)
    {
        using var game = new TestGame();
        var (mage, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        Passive(mage, (SkillsEnum.SpellDamageBonus, bonus), (SkillsEnum.SpellDamageBonusPercentage, share));
        game.Inflict(victim, Condition.ConditionType.Exhaust);
        var skill = TestGame.Skill(mage, "Spark", effects: [(SkillsEnum.Damage, damage), (SkillsEnum.DamageBonusOnConditions, onAilments)]);
        (skill.IsSpell, skill.DamageHasNoRange) = (true, true);
        Assert.EndsWith($" {loss}", skill.DynamicDescriptionDamage(victim), StringComparison.Ordinal); // as promised
        game.Use(skill, victim);
        Assert.Equal(loss, TestGame.Loss(victim));
    }

    /// <summary>
    /// The worn item pays for plain attacks with mana. A blow struck by a skill must leave that
    /// mana alone, so harm is done and MpTarget stays at its maximum.
    /// </summary>
    [Fact]
    public void A_blow_with_a_skill_is_no_plain_one()
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(), game.Monster(level: 10, body: 4));
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.UseMpForBasicAttackDamage, IntValue = 30 });
        var skill = TestGame.Skill(member, "Big swing", effects: [(SkillsEnum.Attack, 1.5f)]);
        skill.PerformAttack = true;
        game.Use(skill, victim);
        Assert.Equal((true, member.MaxMP), (TestGame.Loss(victim) > 0, member.MpTarget));
    }

    [Fact]
    public void Armour_that_somebody_put_on_is_seen_to_take_its_part_of_a_hit()
    {
        using var game = new TestGame();
        var (member, crab) = (game.Member(senses: 0), game.Monster(level: 10, body: 4, more: m => m.BaseResistDamage = 1));
        member.DamageTarget(crab, 40, "", null);
        game.Use(TestGame.Skill(crab, "InMyShell", effects: [(SkillsEnum.Duration, 3), (SkillsEnum.DamageResistance, 90)]), crab);
        member.DamageTarget(crab, 40, "", null);
        game.Advance(3); // one after the other
        // The first hit loses 1 to the crab's natural armour, and no floater tells of it. With 90
        // more the armour would swallow all 40, but it is held at half, so 20 goes through and 20
        // is reported.
        Assert.Equal(["-39", "+90 ARMOUR", "-20", "20 BLOCKED"], game.Floaters); // never more than half
    }

    [Fact]
    public void What_helps_only_the_ailing_promises_the_others_nothing()
    {
        using var game = new TestGame();
        var (paladin, friend) = (game.Member(), game.Member("Ott"));
        game.Inflict(friend, Condition.ConditionType.Exhaust);
        // NoConditions ends the buff for whoever has no condition. The healthy paladin therefore
        // never gets it, while his exhausted friend does.
        var speech = TestGame.Skill(paladin, "Speech", effects: [(SkillsEnum.AttackStat, 40), (SkillsEnum.Range, 6)]);
        (speech.TargetType, speech.BuffDeactivateCondition) = (SkillTargetType.TargetParty, Buff.DeactivateCondition.NoConditions);
        game.Use(speech, paladin);
        game.Advance(1);
        Assert.Equal((0, 1), (paladin.Buffs.Count, friend.Buffs.Count));
        // "EXHAUSTION" stems from the Inflict above. The paladin is told that nothing happened
        // instead of being promised a bonus that he doesn't have.
        Assert.Equal(["EXHAUSTION", "NO EFFECT!", "+40 PER BLOW"], game.Floaters);
    }

    [Fact]
    public void A_spell_that_does_twice_the_damage_says_why()
    {
        using var game = new TestGame();
        // Forces the critical in spite of senses 0, which doubles the 10 to 20.
        Cheats.AlwaysDealCriticals = true;
        var (mage, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        game.Use(TestGame.Skill(mage, "Spark", effects: [(SkillsEnum.Damage, 10)]), victim);
        game.Advance(0.1f);
        Assert.Equal(["-20", "CRITICAL!"], game.Floaters);
    }

    [Fact]
    public void The_weak_do_half_the_damage_and_stolen_health_counts_before_all_bonuses()
    {
        using var game = new TestGame();
        var (warlock, victim) = (game.Member(senses: 99), game.Monster(level: 10, body: 4));
        game.Inflict(warlock, Condition.ConditionType.Weakness);
        warlock.SetHealth(50, instant: true);
        game.Use(TestGame.Skill(warlock, "Sip", effects: [(SkillsEnum.Damage, 19), (SkillsEnum.HpSteal, 0.5f)]), victim);
        // Half of 19 is 9.5, cut to 9. A critical would have made it 38 and then 19, so senses 99
        // don't help the weak. The steal takes half of the 9, cut to 4, and lifts 50 to 54; half
        // of the full 19 would give 59.
        Assert.Equal((9, 54), (TestGame.Loss(victim), warlock.HpTarget));
    }

    /// <summary>
    /// The second row kills the victim with the damage of the same use. The 20 mana still have to
    /// arrive, so the theft may not depend on the victim being alive afterwards.
    /// </summary>
    [Theory]
    [InlineData(10)]
    [InlineData(9999)]
    public void Stolen_mana_is_not_lost_with_its_owner(int damage)
    {
        using var game = new TestGame();
        var (psion, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        psion.SetMana(0, instant: true);
        game.Use(TestGame.Skill(psion, "PushTheirButtons", effects: [(SkillsEnum.Damage, damage), (SkillsEnum.DamageMP, 20), (SkillsEnum.MpSteal, 1)]), victim);
        Assert.Equal((damage > 10, 20), (victim.IsDead, psion.MpTarget));
    }

    [Fact]
    public void A_weak_spot_takes_half_as_much_again()
    {
        using var game = new TestGame();
        var member = game.Member(senses: 0);
        var skill = TestGame.Skill(member, "Spark", effects: [(SkillsEnum.Damage, 10)]);
        // A vulnerability names the skill itself, so the very object that is used goes into the
        // list. It turns 10 into 15.
        var victim = game.Monster(level: 10, body: 4, more: m => m.Vulnerabilities.Add(skill));
        game.Use(skill, victim);
        Assert.Equal(15, TestGame.Loss(victim));
        Assert.Contains("SUPER EFFECTIVE!", game.Floaters);
    }

    [Fact]
    public void Of_all_who_try_to_resist_at_once_only_the_vulnerable_suffer_more()
    {
        // Both throws of 20 fail against body 5, so both monsters are hit in full. The extra half
        // belongs to the first one alone and must not carry over to the next target of the same
        // use.
        using var game = new TestGame(20, 20);
        var member = game.Member(senses: 0);
        var skill = TestGame.Skill(member, "Flood", effects: [(SkillsEnum.Damage, 10), (SkillsEnum.Range, 6)]);
        (skill.AttributeRoll, skill.AttributeRollDamage) = (AttributeRollType.Body, true);
        var weak = game.Monster("Candle", level: 10, body: 5, more: m => m.Vulnerabilities.Add(skill));
        var tough = game.Monster("Duck", level: 10, body: 5);
        game.Use(skill, weak);
        Assert.Equal((15, 10), (TestGame.Loss(weak), TestGame.Loss(tough)));
    }

    /// <summary>
    /// A throw equal to the attribute still succeeds: 5 against body 5 loses nothing, 6 loses the
    /// full 10.
    /// </summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(6, 10)]
    public void A_saving_throw_under_the_attribute_escapes_all_damage(int roll, int loss)
    {
        using var game = new TestGame(roll);
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 5));
        var skill = TestGame.Skill(member, "Shove", effects: [(SkillsEnum.Damage, 10)]);
        skill.AttributeRoll = AttributeRollType.Body;
        // Lets the throw decide about the damage, too.
        skill.AttributeRollDamage = true;
        game.Use(skill, victim);
        Assert.Equal(loss, TestGame.Loss(victim));
    }

    [Fact]
    public void Whoever_wears_a_loaded_die_throws_again_against_a_skill()
    {
        // The 6 fails against body 5, the die grants one more throw, and the 5 succeeds.
        using var game = new TestGame(6, 5);
        var (member, monster) = (game.Member(body: 5), game.Monster(level: 10, senses: 0));
        game.Wear(member, TestGame.Thing("Loaded Die", ItemType.Trinket, (ItemAttributeType.Reroll, 1)));
        var skill = TestGame.Skill(monster, "Shove", effects: [(SkillsEnum.Damage, 10)]);
        (skill.AttributeRoll, skill.AttributeRollDamage) = (AttributeRollType.Body, true);
        game.Use(skill, member);
        Assert.Equal(0, TestGame.Loss(member));
    }

    [Fact]
    public void A_conditions_harm_comes_from_the_skill_and_only_harm_adds_up()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(), game.Monster(level: 10, body: 4));
        var poison = TestGame.Skill(member, "Soup", level: 1, effects: [(SkillsEnum.ConditionDamage, 7)]);
        // The skill's 7 replaces the BaseDamage of 1. Two uses add up to 14 in a single entry,
        // where the base would give 2.
        poison.Condition = new() { Name = "Poison", Type = Condition.ConditionType.Poison, BaseDamage = 1, Timer = 3 };
        game.Use(poison, victim);
        game.Use(poison, victim);
        Assert.Equal(14, Assert.Single(victim.ConditionDamages).Value);

        var cold = TestGame.Skill(member, "Snow", level: 1);
        cold.Condition = new() { Name = "Freeze", Type = Condition.ConditionType.Freeze, Timer = 3 };
        // Taken after the poison, so that the difference shows the cold alone.
        var before = victim.Initiative;
        game.Use(cold, victim);
        game.Use(cold, victim);
        // Two conditions in all, one poison and one freeze. The second freeze adds neither an
        // entry nor another point off the initiative.
        Assert.Equal((2, before - 1), (victim.Conditions.Count, victim.Initiative));
    }

    /// <summary>
    /// With a duration the healing isn't given at once but in the turns that follow, while the
    /// initiative bonus starts right away: 5 + 3 = 8.
    /// </summary>
    [Fact]
    public void A_lasting_buff_does_nothing_else()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(50, instant: true);
        var skill = TestGame.Skill(member, "Spring", effects: [(SkillsEnum.Heal, 20), (SkillsEnum.Duration, 2), (SkillsEnum.Initiative, 3)]);
        skill.TargetType = SkillTargetType.TargetSelf;
        game.Use(skill, member);
        Assert.Equal((50, 8), (member.HpTarget, member.Initiative));

        game.Finish(member.UpdateCharacter(false, false));
        Assert.Equal((70, 8), (member.HpTarget, member.Initiative));
        game.Finish(member.UpdateCharacter(false, false));
        // The last turn still heals before the buff ends, so 90 health and the old initiative of 5
        // come together.
        Assert.Equal((90, 5), (member.HpTarget, member.Initiative));
    }

    [Theory]
    [InlineData("WarmHands")]
    [InlineData("GroupHug")]
    public void Nobody_pays_for_healing_the_healthy(string name)
    {
        using var game = new TestGame().StartCampaign();
        var cleric = Party.Current.Players.Values[0];
        // A copy, because caster and level are set next and the library's own skill has to stay as
        // it is. First throws if the content has no skill of that name.
        var skill = GameLibrary.Instance.PlayerClasses.SelectMany(static type => type.Skills).First(skill => skill.Name == name).Copy();
        (skill.Caster, skill.LearntLevel) = (cleric, 3);
        foreach (var member in Party.Current.Players.Values)
            member.FullHeal();
        Assert.True(skill.HelpsNobody);
        cleric.SetHealth(1, instant: true);
        Assert.False(skill.HelpsNobody);
    }

    [Fact]
    public void What_raises_and_heals_is_for_the_fallen_and_the_wounded()
    {
        using var game = new TestGame();
        var (cleric, friend) = (game.Member(), game.Member("Oswin"));
        var skill = TestGame.Skill(cleric, "RiseAndShine", effects: [(SkillsEnum.HealPercentage, 0.3f)]);
        (skill.TargetType, skill.Resurrect) = (SkillTargetType.TargetParty, true);
        Assert.Equal((true, true), (skill.IsWastedOn(friend), skill.HelpsNobody));
        friend.SetHealth(1, instant: true);
        Assert.Equal((false, false), (skill.IsWastedOn(friend), skill.HelpsNobody));
        // Full health again, so that being dead is the one thing that makes the skill useful.
        friend.SetHealth(friend.MaxHP, instant: true);
        friend.IsDead = true;
        // One party member who can be helped is enough: the healthy cleric would gain nothing, yet
        // the skill as a whole isn't useless.
        Assert.Equal((false, true, false), (skill.IsWastedOn(friend), skill.IsWastedOn(cleric), skill.HelpsNobody));
    }

    [Fact]
    public void Cures_are_shared_out_over_the_party()
    {
        // Four conditions stand against two cures for the whole party, so two are drawn to remain.
        // The first 1 picks Oswin and the second 1 his Stun; the 0 picks Mira, whose only
        // condition needs no further roll. Burn and Nerf are left over and get cured.
        using var game = new TestGame(1, 1, 0); // whose isn't cured, and which of his; whose is the next
        var (mira, oswin) = (game.Member(), game.Member("Oswin"));
        game.Inflict(mira, Condition.ConditionType.Wound);
        game.Inflict(oswin, Condition.ConditionType.Burn);
        game.Inflict(oswin, Condition.ConditionType.Stun);
        game.Inflict(oswin, Condition.ConditionType.Nerf);
        game.Member("Healthy");
        var skill = TestGame.Skill(mira, "Cure", effects: [(SkillsEnum.ConditionRemove, 2), (SkillsEnum.Range, 6)]);
        skill.TargetType = SkillTargetType.TargetParty;
        game.Use(skill, mira);
        Assert.Equal([Condition.ConditionType.Wound], mira.Conditions.Select(c => c.Type)); // dropped whole: she had only one
        Assert.Equal([Condition.ConditionType.Stun], oswin.Conditions.Select(c => c.Type));
    }

    /// <summary>
    /// The shares change places, not the points: 30% of 225 health and 40% of 320 mana become 40%
    /// and 30%. With no mana at all the swap would leave 0 health, so 1 point is kept, and 1 / 225
    /// is about 0.0044.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.4f, 0.4f, 0.3f)]
    [InlineData(0.3f, 0, 0.005f, 0.3f)] // never to death
    public void Health_and_mana_change_places(float hp, float mp, float newHp, float newMp)
    {
        using var game = new TestGame();
        var monk = game.Member(body: 5, mind: 6);
        Assert.Equal((225, 320), (monk.MaxHP, monk.MaxMP));
        monk.SetHealth((int)MathF.Round(hp * 225), instant: true);
        monk.SetMana((int)MathF.Round(mp * 320), instant: true);
        // Called directly, so the swap is tested without the rest of a use. The tolerance below
        // covers rounding to whole points, as 68 of 225 isn't exactly 0.3.
        TestGame.Skill(monk, "Inside out", effects: [(SkillsEnum.SwapHpMp, 1)]).ApplyHealingAndStatEffects(monk);
        Assert.Equal((newHp, newMp), (monk.HpTarget / 225f, monk.MpTarget / 320f), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.01f);
    }

    [Fact]
    public void What_a_skill_showed_for_good_goes_with_its_owner()
    {
        using var game = new TestGame();
        game.Scene.Provide<IEffects>(new EffectTemplates { ["owl"] = new Effect { Name = "owl" } });
        var hunter = game.Member();
        var skill = TestGame.Skill(hunter, "Friend");
        (skill.PermanentEffect, skill.EffectName) = (true, "owl");
        skill.CreatePermanentVisualEffect();
        // A second call must not put another owl beside the first.
        skill.CreatePermanentVisualEffect();
        Assert.Single(game.Scene.Root.AllBelow<Effect>());
        hunter.Destroy();
        // The effect is looked for only after time has moved on, not at the moment its owner is
        // destroyed.
        game.Advance(0.1f);
        Assert.Empty(game.Scene.Root.AllBelow<Effect>());
    }

    /// <summary>
    /// Two extra attacks make three blows. Without ShowWhenAttacking the effect comes with each of
    /// them, with it once for the whole skill.
    /// </summary>
    [Theory]
    [InlineData(false, 3)] // with each blow
    [InlineData(true, 1)]
    public void An_attacking_skill_shows_its_effect(bool before, int times)
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        game.Scene.Provide<IEffects>(new EffectTemplates { ["spark"] = new Effect { Name = "spark" } });
        var skill = TestGame.Skill(member, "Flurry", effects: [(SkillsEnum.Attack, 0.1f), (SkillsEnum.ExtraAttack, 2)]);
        (skill.PerformAttack, skill.ShowWhenAttacking, skill.EffectName) = (true, before, "spark");
        game.Use(skill, victim);
        Assert.Equal(times, game.Scene.Root.AllBelow<Effect>().Count());
    }

    [Fact]
    public void Nobody_throws_against_what_cannot_touch_them()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(), game.Monster());
        TestGame.Skill(victim, "Slime").ImmuneCondition = Condition.ConditionType.Poison;
        var poison = TestGame.Skill(member, "Spit");
        poison.AttributeRoll = AttributeRollType.Body;
        poison.Condition = new() { Name = "Poison", Type = Condition.ConditionType.Poison, BaseDamage = 1, Timer = 3 };
        var throws = 0;
        // Subscribed before the use, since only throws made from then on are counted. Immunity has
        // to be looked up ahead of the throw, not after it.
        victim.SavingThrowResult += _ => throws++;
        game.Use(poison, victim);
        Assert.Equal((0, 0), (throws, victim.Conditions.Count));
    }

    [Theory]
    [InlineData(0)] // friends
    [InlineData(1)] // monsters
    public void Nobody_is_immune_to_what_he_does_to_himself(int side)
    {
        using var game = new TestGame();
        Character[][] sides = [[game.Member(), game.Member()], [game.Monster(), game.Monster()]];
        foreach (var one in sides[side])
            TestGame.Skill(one, "Bark").ImmuneCondition = Condition.ConditionType.Poison;
        // Aimed at the neighbour, the range brings the gas back to its user. Both are immune, but
        // his own immunity doesn't count against his own skill: he is poisoned and the neighbour
        // isn't.
        var gas = TestGame.Skill(sides[side][0], "Gas", effects: [(SkillsEnum.Range, 6)]);
        gas.Condition = new() { Name = "Poison", Type = Condition.ConditionType.Poison, BaseDamage = 1, Timer = 3 };
        game.Use(gas, sides[side][1]); // whoever is confused may well aim there
        Assert.Equal([true, false], sides[side].Select(static one => one.HasCondition(Condition.ConditionType.Poison)));
    }

    /// <summary>
    /// A roll under the TriggerChance of 0.5 dodges: 0.4 does, 0.6 doesn't. Damage and Freeze share
    /// this one roll, so they are escaped or suffered together.
    /// </summary>
    [Theory]
    [InlineData(false, 0.4f, true)]
    [InlineData(false, 0.6f, false)]
    [InlineData(true, 0.4f, true)]
    [InlineData(true, 0.6f, false)]
    public void Whoever_dodges_a_skill_escapes_all_of_it(bool isBlow, float roll, bool escapes)
    {
        using var game = new TestGame([roll, .. isBlow ? [25f] : Array.Empty<float>()]); // once for the whole skill, then the weapon
        var (member, ghost) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        // The ghost dodges only attackers who have a condition; without the burn its skill would
        // have nothing to work on.
        game.Inflict(member, Condition.ConditionType.Burn);
        TestGame.Skill(ghost, "Air", effects: [(SkillsEnum.DodgeDamageFromEnemiesWithConditions, 1), (SkillsEnum.TriggerChance, 0.5f)]).TriggerType = SkillTriggerType.TriggerOnBeingAttacked;
        var skill = TestGame.Skill(member, "Spray", effects: [(isBlow ? SkillsEnum.Attack : SkillsEnum.Damage, 10)]);
        skill.PerformAttack = isBlow;
        skill.Condition = new() { Name = "Freeze", Type = Condition.ConditionType.Freeze, Timer = 3 };
        game.Use(skill, ghost);
        Assert.Equal((escapes, escapes), (TestGame.Loss(ghost) == 0, ghost.Conditions.Count == 0));
    }

    /// <summary>
    /// The dodge answers harm, not the side of the user. The extra action of a burning friend gets
    /// through, yet his spark is avoided.
    /// </summary>
    [Fact]
    public void Nobody_dodges_the_help_of_a_friend_who_suffers_but_what_he_casts_in_confusion()
    {
        using var game = new TestGame();
        var (hunter, monk) = (game.Member(), game.Member());
        game.Monster();
        game.Inflict(hunter, Condition.ConditionType.Burn);
        TestGame.Skill(monk, "NotToday", effects: [(SkillsEnum.DodgeDamageFromEnemiesWithConditions, 1)]).TriggerType = SkillTriggerType.TriggerOnBeingAttacked;
        var acting = new List<PlayerCharacter>();
        // Notes who is given a turn and ends it at once by taking cover, so that the use can go
        // on.
        game.Command(member =>
        {
            acting.Add(member);
            member.StartCover(endTurn: true);
        });
        var help = TestGame.Skill(hunter, "GoodDog", effects: [(SkillsEnum.ExtraAction, 1)]);
        help.TargetType = SkillTargetType.TargetOthers;
        game.Use(help, monk);
        Assert.Equal([monk], acting);
        game.Use(TestGame.Skill(hunter, "Spark", effects: [(SkillsEnum.Damage, 10)]), monk);
        Assert.Equal(0, TestGame.Loss(monk));
    }

    [Fact]
    public void Whoever_leaves_the_game_takes_the_creature_along_that_he_has_just_called()
    {
        using var game = new TestGame();
        game.UseContent();
        var druid = game.Member();
        // Set by hand because UseSkill is run directly here, not through game.Use.
        druid.Target = druid;
        var call = TestGame.Skill(druid, "Call");
        call.SummonMinion = "Loyal Wolf";
        var use = game.Run(call.UseSkill());
        // One frame is enough for the wolf to be there while the use is still under way. Finishing
        // the use afterwards is the whole test: it has to end without an exception although the
        // creature is gone.
        game.Frame();
        druid.Summon!.Destroy(); // with its chair
        game.Finish(use);
    }

    /// <summary>
    /// The owner keeps the skill that TestGame.Skill makes for him, so it works on although the
    /// result isn't returned. Call it before the use that it should influence.
    /// </summary>
    private static void Passive(Character owner, params (SkillsEnum Kind, float Value)[] effects) =>
        TestGame.Skill(owner, "Gift", effects: effects).TriggerType = SkillTriggerType.PassiveAlwaysOn;
}
