namespace FiveChairs.Game.Tests;

public sealed class SkillUseTests
{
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
        skill.isSpell = true;
        game.Use(skill, victim);
        Assert.Equal(loss, Loss(victim));
    }

    [Fact]
    public void The_weak_do_half_the_damage_and_stolen_health_counts_before_all_bonuses()
    {
        using var game = new TestGame();
        var (warlock, victim) = (game.Member(senses: 99), game.Monster(level: 10, body: 4));
        game.Inflict(warlock, Condition.ConditionType.Weakness);
        warlock.SetHealth(50, instant: true);
        game.Use(TestGame.Skill(warlock, "Sip", effects: [(SkillsEnum.Damage, 19), (SkillsEnum.HpSteal, 0.5f)]), victim);
        Assert.Equal((9, 54), (Loss(victim), warlock.hpTarget));
    }

    [Fact]
    public void A_weak_spot_takes_half_as_much_again()
    {
        using var game = new TestGame();
        var member = game.Member(senses: 0);
        var skill = TestGame.Skill(member, "Spark", effects: [(SkillsEnum.Damage, 10)]);
        var victim = game.Monster(level: 10, body: 4, more: m => m.Vulnerabilities.Add(skill));
        game.Use(skill, victim);
        Assert.Equal(15, Loss(victim));
        Assert.Contains("SUPER EFFECTIVE!", game.Floaters);
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(6, 10)]
    public void A_saving_throw_under_the_attribute_escapes_all_damage(int roll, int loss)
    {
        using var game = new TestGame(roll);
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 5));
        var skill = TestGame.Skill(member, "Shove", effects: [(SkillsEnum.Damage, 10)]);
        skill.attributeRoll = AttributeRollType.Body;
        skill.attributeRollDamage = true;
        game.Use(skill, victim);
        Assert.Equal(loss, Loss(victim));
    }

    [Fact]
    public void Whoever_resists_may_get_something_else_instead()
    {
        using var game = new TestGame(1);
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 5));
        var skill = TestGame.Skill(member, "Shove", effects: [(SkillsEnum.Damage, 10)]);
        skill.attributeRoll = AttributeRollType.Body;
        skill.attributeRollDamage = true;
        skill.callbackSkills.Add(Follower(SkillTriggerType.TriggerAfterResistedRoll, (SkillsEnum.Damage, 3)));
        game.Use(skill, victim);
        Assert.Equal(3, Loss(victim));
    }

    [Fact]
    public void A_conditions_harm_comes_from_the_skill_and_only_harm_adds_up()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(), game.Monster(level: 10, body: 4));
        var poison = TestGame.Skill(member, "Soup", level: 1, effects: [(SkillsEnum.ConditionDamage, 7)]);
        poison.condition = new() { Name = "Poison", condition = Condition.ConditionType.Poison, _damage = 1, _timer = 3 };
        game.Use(poison, victim);
        game.Use(poison, victim);
        Assert.Equal(14, Assert.Single(victim.ConditionDamages).Value);

        var cold = TestGame.Skill(member, "Snow", level: 1);
        cold.condition = new() { Name = "Freeze", condition = Condition.ConditionType.Freeze, _timer = 3 };
        var before = victim.initiative;
        game.Use(cold, victim);
        game.Use(cold, victim);
        Assert.Equal((2, before - 1), (victim.conditions.Count, victim.initiative));
    }

    [Fact]
    public void A_lasting_buff_does_nothing_else()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(50, instant: true);
        var skill = TestGame.Skill(member, "Spring", effects: [(SkillsEnum.Heal, 20), (SkillsEnum.Duration, 2), (SkillsEnum.Initiative, 3)]);
        skill.TargetType = SkillTargetType.TargetSelf;
        game.Use(skill, member);
        Assert.Equal((50, 8), (member.hpTarget, member.initiative));

        game.Finish(member.UpdateCharacter(false, false));
        Assert.Equal((70, 8), (member.hpTarget, member.initiative));
        game.Finish(member.UpdateCharacter(false, false));
        Assert.Equal((90, 5), (member.hpTarget, member.initiative));
    }

    [Fact]
    public void Cures_are_shared_out_over_the_party()
    {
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
        Assert.Equal([Condition.ConditionType.Wound], mira.conditions.Select(c => c.condition)); // dropped whole: she had only one
        Assert.Equal([Condition.ConditionType.Stun], oswin.conditions.Select(c => c.condition));
    }

    [Theory]
    [InlineData(0.3f, 0.4f, 0.4f, 0.3f)]
    [InlineData(0.3f, 0, 0.005f, 0.3f)] // never to death
    public void Health_and_mana_change_places(float hp, float mp, float newHp, float newMp)
    {
        using var game = new TestGame();
        var monk = game.Member(body: 5, mind: 6);
        Assert.Equal((225, 320), (monk.maxHP, monk.maxMP));
        monk.SetHealth((int)MathF.Round(hp * 225), instant: true);
        monk.SetMana((int)MathF.Round(mp * 320), instant: true);
        TestGame.Skill(monk, "Inside out", effects: [(SkillsEnum.SwapHpMp, 1)]).ApplyHealingAndStatEffects(monk);
        Assert.Equal((newHp, newMp), (monk.hpTarget / 225f, monk.mpTarget / 320f), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.01f);
    }

    [Fact]
    public void The_fallen_rise_unless_the_ground_forbids_it()
    {
        using var game = new TestGame();
        var (cleric, fallen) = (game.Member(), game.Member("Oswin"));
        fallen.isDead = true;
        var skill = TestGame.Skill(cleric, "Rise", effects: [(SkillsEnum.HealPercentage, 0.5f)]);
        skill.TargetType = SkillTargetType.TargetParty;
        skill.resurect = true;
        game.Battle.UseTerrainEffects = true;
        var ground = new TerrainEffect { Name = "Quiet", disableResurrection = true };
        game.Battle.terrainEffects.Add(ground);
        game.Use(skill, fallen);
        Assert.True(fallen.isDead);

        game.Battle.terrainEffects.Clear();
        game.Use(skill, fallen);
        Assert.Equal((false, true, 1 + (int)MathF.Round(fallen.maxHP * 0.5f)), (fallen.isDead, fallen.HasDeathMark, fallen.hpTarget));
    }

    [Fact]
    public void A_shuffle_hurts_those_who_land_elsewhere()
    {
        using var game = new TestGame(0.1f, 0.3f, 0.2f, 0.4f, 0.5f, 0.6f, 0.7f); // the second and third of the fill order change places
        var psion = game.Member(senses: 0);
        var monsters = Enumerable.Range(0, 3).Select(i => game.Monster($"Rat {i}", level: 10, body: 4)).ToList();
        var skill = TestGame.Skill(psion, "Musical chairs", effects: [(SkillsEnum.ShufflePositions, 1)]);
        skill.callbackSkills.Add(Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.DamageToShuffled, 10), (SkillsEnum.Range, 6)));
        game.Use(skill, monsters[0]);
        Assert.Equal([0, 10, 10], monsters.Select(Loss));
        Assert.Empty(game.Table.monsterManager.PositionsBeforeShuffle);
    }

    [Theory]
    [InlineData(1, 3)] // resists, stays behind
    [InlineData(20, 2)]
    public void A_hook_drags_a_monster_to_the_front(int roll, int slot)
    {
        using var game = new TestGame(roll).RollFreely();
        var (thief, hidden) = (game.Member(), game.Monster());
        var skill = TestGame.Skill(thief, "Hook", effects: [(SkillsEnum.PullFromBackRow, 1)]);
        skill.attributeRoll = AttributeRollType.Body;
        Assert.Equal(3, hidden.position);
        game.Use(skill, hidden);
        Assert.Equal(slot == 3, hidden.position == 3);
        Assert.Equal(slot % 2, hidden.position % 2);
    }

    [Fact]
    public void Fear_sends_members_under_the_table_but_no_monster()
    {
        using var game = new TestGame();
        var (member, ghost) = (game.Member(), game.Monster("Ghost"));
        game.Member("Brave");
        var skill = TestGame.Skill(ghost, "Boo", effects: [(SkillsEnum.Fear, 1)]);
        game.Use(skill, member);
        Assert.True(member.isFeared);
        game.Use(skill, ghost);
        Assert.False(ghost.isFeared);
    }

    [Fact]
    public void A_monster_that_splits_gives_away_half_of_its_health()
    {
        using var game = new TestGame();
        game.Member();
        var ooze = game.Monster("Ooze", level: 10, body: 4);
        game.Library.Add([new MonsterCharacter { Name = "Ooze", level = 10, body = 4 }]);
        ooze.SetHealth(51, instant: true);
        var skill = TestGame.Skill(ooze, "Split", effects: [(SkillsEnum.SummonDivideCasterCurrentHp, 1)]);
        skill.summonMinion = "Ooze";
        skill.TargetType = SkillTargetType.TargetSelf;
        game.Use(skill, ooze);
        Assert.Equal([25, 25], game.Table.monsterManager.GetAllMonsters(false).Select(m => m.hpTarget));
        Assert.Equal(0, game.Battle.ResolvingSummons);

        ooze.SetHealth(1, instant: true);
        Assert.False(skill.IsAllowedToTrigger());
    }

    [Fact]
    public void A_called_monster_has_the_level_of_the_skill_and_full_health()
    {
        using var game = new TestGame();
        game.Member();
        var baker = game.Monster("Baker");
        game.Library.Add([new MonsterCharacter { Name = "Roll", level = 2, body = 4 }]);
        var skill = TestGame.Skill(baker, "Bake", effects: [(SkillsEnum.SummonLevel, 9)]);
        skill.summonMinion = "Roll";
        skill.TargetType = SkillTargetType.TargetSelf;
        game.Use(skill, baker);
        var roll = game.Table.monsterManager.GetAllMonsters(false).Single(monster => monster != baker);
        Assert.Equal((9, roll.maxHP), (roll.Level, roll.hpTarget));
    }

    [Fact]
    public void What_a_skill_showed_for_good_goes_with_its_owner()
    {
        using var game = new TestGame();
        game.Scene.Provide(new EffectTemplates { ["owl"] = new Effect { Name = "owl" } });
        var hunter = game.Member();
        var skill = TestGame.Skill(hunter, "Friend");
        (skill.PermanentEffect, skill.effect) = (true, "owl");
        skill.CreatePermanentVisualEffect();
        skill.CreatePermanentVisualEffect();
        Assert.Single(game.Scene.Root.AllBelow<Effect>());
        hunter.Destroy();
        game.Advance(0.1f);
        Assert.Empty(game.Scene.Root.AllBelow<Effect>());
    }

    [Fact]
    public void A_thieving_follower_of_a_kind_skill_robs_an_enemy_for_the_friend()
    {
        using var game = new TestGame();
        var (healer, friend, victim) = (game.Member(senses: 0), game.Member("Oswin"), game.Monster(level: 10, body: 4));
        friend.SetHealth(50, instant: true);
        var skill = TestGame.Skill(healer, "Kindness");
        skill.TargetType = SkillTargetType.TargetParty;
        skill.callbackSkills.Add(Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.Damage, 10), (SkillsEnum.HpSteal, 1)));
        game.Use(skill, friend);
        Assert.Equal((10, 60), (Loss(victim), friend.hpTarget));
    }

    [Fact]
    public void Followers_that_fire_by_themselves_wait_for_their_moment()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        var skill = TestGame.Skill(member, "Trick");
        skill.callbackSkills.Add(Follower(SkillTriggerType.TriggerOnAttack, (SkillsEnum.Damage, 10)));
        game.Use(skill, victim);
        Assert.Equal(0, Loss(victim));
    }

    [Fact]
    public void A_passive_action_needs_its_condition_and_spares_whoever_began_the_turn_badly()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(50, instant: true);
        var skill = TestGame.Skill(member, "Grit", effects: [(SkillsEnum.Heal, 5)]);
        skill.TriggerType = SkillTriggerType.TriggerEveryTurn;
        skill.activationCondition = Condition.ConditionType.Rage;
        game.Finish(skill.PassiveAction(member));
        Assert.Equal(50, member.hpTarget);
        game.Inflict(member, Condition.ConditionType.Rage);
        game.Finish(skill.PassiveAction(member));
        Assert.Equal(55, member.hpTarget);

        skill._preventUsageConditions = [Condition.ConditionType.Rage];
        game.Turn(member);
        Assert.Equal(55, member.hpTarget);
    }

    [Theory]
    [InlineData(false, 3)] // with each blow
    [InlineData(true, 1)]
    public void An_attacking_skill_shows_its_effect(bool before, int times)
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        game.Scene.Provide(new EffectTemplates { ["spark"] = new Effect { Name = "spark" } });
        var skill = TestGame.Skill(member, "Flurry", effects: [(SkillsEnum.Attack, 0.1f), (SkillsEnum.ExtraAttack, 2)]);
        (skill.performAttack, skill.ShowWhenAttacking, skill.effect) = (true, before, "spark");
        game.Use(skill, victim);
        Assert.Equal(times, game.Scene.Root.AllBelow<Effect>().Count());
    }

    [Fact]
    public void Whoever_falls_to_a_counter_strikes_no_more()
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        var counter = TestGame.Skill(victim, "Spikes", effects: [(SkillsEnum.Damage, 9999)]);
        (counter.counter, counter.TriggerType) = (true, SkillTriggerType.TriggerOnDamageReceived);
        victim.senses = 20; // always counters
        var flurry = TestGame.Skill(member, "Flurry", effects: [(SkillsEnum.Attack, 0.2f), (SkillsEnum.ExtraAttack, 4)]);
        flurry.performAttack = true;
        var blows = 0;
        Character.Events.DamageReceived += (who, _) => blows += who == victim ? 1 : 0;
        game.Use(flurry, victim);
        Assert.Equal((true, 1), (member.isDead, blows));
    }

    [Fact]
    public void Whoever_dodges_a_skill_escapes_all_of_it()
    {
        using var game = new TestGame(0.4f); // once for the whole skill
        var (member, ghost) = (game.Member(senses: 0), game.Monster(level: 10, body: 4));
        game.Inflict(member, Condition.ConditionType.Burn);
        TestGame.Skill(ghost, "Air", effects: [(SkillsEnum.DodgeDamageFromEnemiesWithConditions, 1), (SkillsEnum.TriggerChance, 0.5f)]).TriggerType = SkillTriggerType.TriggerOnBeingAttacked;
        var skill = TestGame.Skill(member, "Spray", effects: [(SkillsEnum.Damage, 10)]);
        skill.condition = new() { Name = "Freeze", condition = Condition.ConditionType.Freeze, _timer = 3 };
        game.Use(skill, ghost);
        Assert.Equal(0, Loss(ghost));
        Assert.Empty(ghost.conditions);
    }

    private static Skill Follower(SkillTriggerType trigger, params (SkillsEnum Kind, float Value)[] effects) => new()
    {
        Name = "Follower",
        TriggerType = trigger,
        ActivatedViaCallback = true,
        childskills = [.. effects.Select(effect => new Skill.ChildSkill { skill = effect.Kind, skillLevelValues = [effect.Value] })],
    };

    private static void Passive(Character owner, params (SkillsEnum Kind, float Value)[] effects) =>
        TestGame.Skill(owner, "Gift", effects: effects).TriggerType = SkillTriggerType.PassiveAlwaysOn;

    private static int Loss(Character character) => character.maxHP - character.hpTarget;
}
