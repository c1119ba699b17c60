/*
 * Checks what a blow does between two characters: its strength, critical hits, sounds, confusion,
 * resistance, death, and the figures and effects on the screen. The numbers given to TestGame, or
 * added to game.Dice, are the results of the coming rolls, used up in order, so a test depends on
 * how many rolls the code makes and in which sequence. After RollFreely a test adds just the roll
 * it cares about, right before the action that uses it. Results are read from HpTarget, the
 * floating texts or the list of started sounds.
 */
namespace FiveChairs.Game.Tests;

public sealed class AttackTests
{
    [Fact]
    public void The_attack_value_comes_from_level_body_and_a_spread()
    {
        using var game = new TestGame();
        var member = game.Member(body: 4);
        // Both ends lie six away from 25.
        Assert.Equal((19, 31), (member.AttackMin, member.AttackMax));
        var elite = game.Monster(body: 4, more: m => m.IsElite = true);
        Assert.Equal(150, elite.GetBaseAttack());
    }

    /// <summary>
    /// Senses of 5 give a chance of 5 %, and a roll that equals the chance still hits critically.
    /// The second roll, 25, is then doubled to 50.
    /// </summary>
    [Theory]
    [InlineData(6, 25)] // above the chance of 5 %
    [InlineData(5, 50)]
    public void A_critical_hit_counts_double(int roll, int damage)
    {
        using var game = new TestGame(roll, 25); // critical?, attack value
        var member = game.Member(body: 4, senses: 5);
        var monster = game.Monster(level: 10, body: 4);
        game.Attack(member, monster);
        Assert.Equal(monster.MaxHP - damage, monster.HpTarget);
    }

    [Fact]
    public void Whoever_listens_knows_how_a_blow_went()
    {
        // Two rolls for each attack: 6 misses the critical chance of 5 and 5 meets it, both with a
        // value of 25.
        using var game = new TestGame(6, 25, 5, 25);
        var card = game.AddSound();
        var member = game.Member(body: 4, senses: 5);
        var monster = game.Monster(level: 10, body: 4);
        game.Attack(member, monster);
        game.Attack(member, monster);
        monster.TakeDamage(0, armorPiercing: false, null);
        // From here on the member is protected, so the 9 below does no harm and makes a sound of
        // its own.
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.DamageNullify, FloatValue = 1 });
        game.Dice.Add(1);
        member.TakeDamage(9, armorPiercing: false, null);
        // One sound for each of the four hits: the plain one, the critical one, the one of 0
        // damage and the one that was nullified.
        Assert.Equal(["character-hit", "critical-hit", "protection", "swoosh-2"], card.Started);
    }

    [Fact]
    public void A_critical_hit_of_the_first_lesson_is_one_blow()
    {
        using var game = new TestGame();
        var card = game.AddSound();
        var member = game.Member(body: 4, senses: 5);
        // The blow is critical by order, not by a roll. The plain hit must not sound along with
        // it.
        game.Finish(member.TutorialAttackTarget(game.Monster(level: 10, body: 4), 2, crit: true, "", ""));
        Assert.Equal(["critical-hit"], card.Started);
    }

    [Fact]
    public void The_weak_hit_half_as_hard_and_never_critically()
    {
        // A single roll, for the attack value. If the weak rolled for a critical hit, senses of 99
        // would take the 25 for a success. Half of 25 is 12.5, of which 12 is lost.
        using var game = new TestGame(25);
        var member = game.Member(body: 4, senses: 99);
        game.Inflict(member, Condition.ConditionType.Weakness);
        var monster = game.Monster(level: 10, body: 4);
        game.Attack(member, monster);
        Assert.Equal(monster.MaxHP - 12, monster.HpTarget);
    }

    /// <summary>
    /// The roll picks whom the blow strikes, counted from 0 with the party first: 1 is Oswin and 2
    /// the monster.
    /// </summary>
    [Theory]
    [InlineData(1, true)] // a friend
    [InlineData(2, false)] // the one it was aimed at
    public void A_blow_that_confusion_leads_astray_says_so(int struck, bool says)
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Member("Oswin");
        var monster = game.Monster(level: 10, body: 4);
        game.Inflict(member, Condition.ConditionType.Confusion);
        game.Advance(0.1f);
        // Leaves out the texts that came up while confusion was inflicted, so that only those of
        // the attack are searched.
        var before = game.Floaters.Count;
        game.Dice.Add(struck);
        game.Attack(member, monster);
        Assert.Equal(says, game.Floaters.Skip(before).Contains("CONFUSION"));
    }

    /// <summary>
    /// Here 0 is the member, whom the monster meant to hit anyway, and 1 the monster itself.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_confused_monster_says_so_when_it_hits_its_own_side(int struck, bool says)
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monster = game.Monster(level: 10, body: 4);
        game.Inflict(monster, Condition.ConditionType.Confusion);
        game.Advance(0.1f);
        var before = game.Floaters.Count;
        game.Dice.Add(struck);
        game.Attack(monster, member);
        Assert.Equal(says, game.Floaters.Skip(before).Contains("CONFUSION"));
    }

    /// <summary>
    /// Sides are seen from the monster: TargetParty means its own. So the same roll of 0, the
    /// member, is right for a skill against enemies and wrong for one that helps.
    /// </summary>
    [Theory]
    [InlineData(SkillTargetType.TargetEnemies, 0, false)]
    [InlineData(SkillTargetType.TargetEnemies, 1, true)]
    [InlineData(SkillTargetType.TargetParty, 0, true)] // it helps the member
    [InlineData(SkillTargetType.TargetParty, 1, false)]
    public void A_confused_monster_says_so_when_its_skill_goes_to_the_wrong_side(SkillTargetType aimsAt, int struck, bool says)
    {
        using var game = new TestGame().RollFreely();
        game.Member();
        var monster = game.Monster(level: 10, body: 4);
        TestGame.Skill(monster, "Bolt", effects: [(SkillsEnum.ManaRecover, 5)]).TargetType = aimsAt;
        game.Inflict(monster, Condition.ConditionType.Confusion);
        game.Advance(0.1f);
        var before = game.Floaters.Count;
        game.Dice.Add(0, struck); // which skill, at whom
        game.Finish(monster.UseSkill());
        Assert.Equal(says, game.Floaters.Skip(before).Contains("CONFUSION"));
    }

    /// <summary>
    /// The half is rounded down: of 10 at most 5 comes off, and of 1 nothing, so the smallest hit
    /// still costs 1.
    /// </summary>
    [Theory]
    [InlineData(10, 8, 5)] // resistance takes off half at most
    [InlineData(10, 3, 7)]
    [InlineData(1, 5, 1)]
    public void Resistance_takes_off_a_part(int damage, int resistance, int loss)
    {
        using var game = new TestGame();
        var monster = game.Monster(level: 10, body: 4, more: m => m.BaseResistDamage = resistance);
        monster.ApplyDamage(damage, realDamage: true);
        Assert.Equal(monster.MaxHP - loss, monster.HpTarget);
    }

    [Fact]
    public void Nobody_dies_twice()
    {
        using var game = new TestGame();
        var member = game.Member();
        var monster = game.Monster();
        var deaths = 0;
        StatsCenter.Events.KilledMonsterEvent += _ => deaths++;
        member.DamageTarget(monster, 500, "", null);
        // The second blow meets a monster that is already beaten and must raise no further event.
        // The second that passes afterwards gives a delayed death time to show.
        member.DamageTarget(monster, 500, "", null);
        game.Advance(1);
        Assert.Equal((1, 1), (deaths, game.Battle.KilledMonsters.Count));
    }

    /// <summary>
    /// The hit of 100 is split first, 50 for health and 50 for mana. Health has only 20 and keeps 1
    /// of it, so it pays 19; the other 31 go to mana, which loses 50 + 31 = 81 of 240.
    /// </summary>
    [Fact]
    public void A_divided_hit_leaves_its_share_to_mana_and_mana_may_still_save_the_rest()
    {
        using var game = new TestGame();
        var member = game.Member(body: 5, mind: 4);
        TestGame.Skill(member, "Split", effects: [(SkillsEnum.DivideIncomingDamageHpMp, 1)]).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
        TestGame.Skill(member, "Mind over matter", effects: [(SkillsEnum.UseMpAsHp, 1)]).TriggerType = SkillTriggerType.TriggerOnOutOfHealth;
        member.SetHealth(20, instant: true);
        member.ApplyDamage(100, realDamage: true, armorPiercing: true);
        Assert.Equal((1, 240 - 81), (member.HpTarget, member.MpTarget));
    }

    [Fact]
    public void Two_of_a_kind_have_a_figure_each()
    {
        using var game = new TestGame();
        game.Scene.Provide(new Atlas([]));
        var template = new PlayerCharacter { Name = "Goth", BaseSpriteName = "goth" };
        var one = game.Scene.Root.Add((PlayerCharacter)template.Copy());
        // Both copies come from one template. If they shared a sprite, adding the second would
        // cost the first its figure.
        game.Scene.Root.Add((PlayerCharacter)template.Copy());
        game.Frame();
        Assert.True(one.Sprite.IsAlive());
    }

    [Fact]
    public void Effects_over_tall_figures_stay_on_the_screen()
    {
        using var game = new TestGame();
        var monster = game.Monster();
        game.Scene.Provide<IEffects>(new EffectTemplates { ["flash"] = new Effect { Parts = [new EffectPart { Picture = "flash" }] } }); // 32 units high and wide
        // Left of and above what fits. With half its size, 16, the picture reaches from its centre
        // at -288, 155 to -304 on the left and 171 at the top.
        monster.Position = new(-300, 160);
        var aside = monster.CreateEffect("flash");
        // Moves the same monster on; the first effect must keep the place it got. An x of 0 needs
        // no correction, only the height does.
        monster.Position = new(0, 170);
        var above = monster.CreateEffect("flash");
        game.Frame();
        Assert.Equal((new(-288, 155), new(0, 155)), (aside?.Position, above?.Position));
    }
}
