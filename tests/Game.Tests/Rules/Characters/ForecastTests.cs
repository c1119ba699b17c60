/*
 * Compares the damage foretold by ForecastDamage, ForecastAttack and ForecastPain with the damage
 * that really falls. The first test goes through the game's own content, every class with skills
 * against nearly every monster, and loads the dice to force the lowest, highest and critical
 * result of each blow. The others build small cases by hand for shields, shared damage,
 * immortality, certain criticals and ailments. A change to how damage is worked out must reach the
 * forecasts too, or these tests fail.
 */
namespace FiveChairs.Game.Tests;

/// <summary>What the player is told while aiming is what happens.</summary>
public sealed class ForecastTests
{
    [Fact]
    public void The_least_and_the_most_foretold_are_the_least_and_the_most_that_fall()
    {
        using var game = new TestGame();
        var library = game.UseContent();
        var known = library.MonsterTypes.Select(static type => new SaveData.MonsterEntry { Name = type.Name, KillCount = MonsterManual.TopLimit });
        game.Scene.Root.Add(new MonsterManual()).Load(new() { MonsterManualEntries = [.. known] });
        // Mismatches are gathered and checked once at the end, so a single run names every class,
        // skill and monster that disagrees.
        var wrong = new List<string>();
        foreach (var type in library.PlayerClasses.Where(static type => type.Skills.Count > 0))
        {
            // The last blow of the class before left dice that roll high and critical; each member
            // is made under the low ones instead.
            game.Dice.Afterwards = new LoadedDice(false, false);
            Party.Current.Players.Clear();
            var member = game.Member(type, level: 12);
            member.Skills.RemoveAll(static skill => skill.CallbackSkills.Exists(static next => next.TriggerType == SkillTriggerType.TriggerOnCritical)); // another blow
            game.Member("Friend", level: 12); // whoever is alone draws every look, and some hit harder for it
            foreach (var template in library.MonsterTypes.Where(static template => template is not (PlayerSummon or KingCookieBossCharacter)))
            {
                // The former victim is cleared away first, so each template is met alone and no
                // other monster can take or share the blow.
                MonsterManager.Current.Reset();
                var victim = game.Monster((MonsterCharacter)template);
                victim.Skills.RemoveAll(static skill => skill.Counter || skill.SummonDivideCasterCurrentHp // another blow; health that isn't lost
                    || skill.TriggerType is SkillTriggerType.TriggerOnDamageReceived or SkillTriggerType.TriggerOnCondition); // what comes after it
                // The extra health keeps the victim alive through the hardest blow. Loss is
                // measured as missing health, and a death would cut it short.
                victim.AddBuff(new() { Name = "Sturdy", Target = victim, Hp = 100_000, EndsOn = Buff.DeactivateCondition.Never }, canStack: false);
                // What another attack follows does more than it says itself.
                foreach (var skill in (IEnumerable<Skill?>)[null, .. member.Skills.Where(static skill => skill is { IsActivable: true, TargetsEnemies: true, ShufflePositions: false, PassiveCallBackSkill: null } && !skill.CallbackSkills.Exists(static next => next.TargetsEnemies))])
                {
                    member.Target = victim;
                    Rest();
                    var told = skill?.ForecastDamage(victim) ?? member.ForecastAttack(victim);
                    // The three blows fall in this order, each from a rested victim. The critical
                    // one also uses the highest dice, since the forecast's Critical is the most
                    // that can fall.
                    var fallen = (Fall(false, false), Fall(true, false), Fall(true, true));
                    if (fallen != (told.Low, told.High, told.Critical))
                        wrong.Add($"{type.Name} {skill?.Name} on {template.Name}: told {told}, fell {fallen}");

                    int Fall(bool highest, bool critical)
                    {
                        Rest();
                        game.Dice.Afterwards = new LoadedDice(highest, critical);
                        if (skill is null)
                            game.Attack(member, victim);
                        else
                            game.Use(skill, victim);
                        return skill is { TargetRandomEnemy: true } ? victim.LatestBlow!.Damage : TestGame.Loss(victim); // each arrow finds a victim of its own
                    }
                }

                // Undoes what the last blow left. Conditions go first, so that health is filled up
                // to a maximum they no longer affect.
                void Rest()
                {
                    victim.RemoveAllConditions();
                    victim.SetHealth(victim.MaxHP, instant: true);
                }
            }
        }

        Assert.Empty(wrong);
    }

    [Fact]
    public void What_cannot_be_hurt_is_known_and_looking_rolls_no_die()
    {
        using var game = new TestGame();
        var (member, victim) = (game.Member(body: 4), game.Monster(level: 10, body: 4));
        var flurry = TestGame.Skill(member, "HundredFists", effects: [(SkillsEnum.Attack, 1), (SkillsEnum.ExtraAttack, 2)]);
        flurry.PerformAttack = true;
        // One attack and two extra ones make three blows of 19 to 31 each, hence 57 to 93.
        Assert.Equal((57, 93), Told());

        var wall = TestGame.Skill(victim, "SolidRock", effects: (SkillsEnum.BlockPhysicalDamage, 1));
        victim.AddBuff(new() { Name = "Rock", Skill = wall, Target = victim, EndsOn = Buff.DeactivateCondition.WaitForPhysicalDamage }, canStack: false);
        // Two blows are left of the three: 2 × 19 = 38 and 2 × 31 = 62.
        Assert.Equal((38, 62), Told()); // the first blow breaks it
        var seats = TestGame.Skill(victim, "BestSeats", effects: (SkillsEnum.BlockAllDamage, 1));
        // It has the same name as the buff before and can't stack, so it takes its place. One blow
        // is stopped, not two.
        victim.AddBuff(new() { Name = "Rock", Skill = seats, Target = victim, EndsOn = Buff.DeactivateCondition.WaitForAnyDamage }, canStack: false);
        Assert.Equal((38, 62), Told());
        var arrows = TestGame.Skill(member, "ArrowsPlural", effects: [(SkillsEnum.Attack, 1), (SkillsEnum.Range, 3)]);
        (arrows.PerformAttack, arrows.TargetRandomEnemy, arrows.CanAttackSameRandomTarget) = (true, true, true);
        // The forecast speaks of a single arrow, so the least is 19 and not three times that.
        Assert.Equal(19, arrows.ForecastDamage(victim).Low); // each after the first

        TestGame.Skill(victim, "SharedMisery", effects: [(SkillsEnum.DivideDamageParty, 1), (SkillsEnum.TriggerChance, 0.5f)]).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
        // The victim is the only monster, so it shares with nobody and bears the hit whole.
        Assert.Equal(1, victim.SharersOfHits);

        // A buff without a skill now replaces the shield under the same name, so all three blows
        // count again.
        victim.AddBuff(new() { Name = "Rock", Target = victim }, canStack: false);
        var crumbs = TestGame.Skill(victim, "Crumbs", effects: (SkillsEnum.Immortality, 1));
        crumbs.TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Equal((57, 93), Told()); // alone
        game.Monster();
        // Immortality holds only while another monster stands beside the victim, and the text
        // shown to the player must say 0 as well.
        Assert.Equal((0, 0), Told());
        Assert.EndsWith(" 0", flurry.DynamicDescriptionDamage(victim), StringComparison.Ordinal);

        (int, int) Told()
        {
            var told = flurry.ForecastDamage(victim);
            return (told.Low, told.High);
        }
    }

    [Fact]
    public void Whoever_is_sure_to_hit_critically_is_told_nothing_less()
    {
        using var game = new TestGame().RollFreely();
        var (member, victim) = (game.Member(), game.Monster(level: 10, body: 4));
        var swing = TestGame.Skill(member, "BigSwing", effects: [(SkillsEnum.Attack, 1), (SkillsEnum.AggroAsCritical, 1)]); // there is nobody else to look at
        swing.PerformAttack = true;
        var told = swing.ForecastDamage(victim);
        game.Use(swing, victim);
        // The dice roll freely here, so the loss is only known to lie between the two numbers. The
        // least foretold must already be a critical one.
        Assert.InRange(TestGame.Loss(victim), told.Low, told.High);
    }

    [Fact]
    public void A_shield_spares_the_pain_of_one_ailment()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Inflict(member, Condition.ConditionType.Stun);
        game.Inflict(member, Condition.ConditionType.Burn, damage: 20);
        game.Inflict(member, Condition.ConditionType.Wound, damage: 7);
        Assert.Equal(27, member.ForecastPain());
        var watch = TestGame.Skill(member, "NotOnMyWatch", effects: (SkillsEnum.BlockAllDamage, 1));
        member.AddBuff(new() { Name = "Watch", Skill = watch, Target = member, EndsOn = Buff.DeactivateCondition.WaitForAnyDamage }, canStack: false);
        // The shield stops the first pain, the burn of 20, and is gone before the wound of 7. The
        // stun does no damage and doesn't use it up.
        Assert.Equal(7, member.ForecastPain());
        game.Finish(member.UpdateCharacter(playerRollSuccess: false, doOnlyDamage: true));
        Assert.Equal(7, TestGame.Loss(member));
    }

    /// <summary>
    /// Dice that give the lowest or the highest number on demand. Percent throws are steered apart
    /// from the rest, so a critical hit can be chosen without changing the damage rolled.
    /// </summary>
    private sealed class LoadedDice(bool highest, bool critical) : Dice(1)
    {
        public override int Next(int from, int end) => (from, end) switch
        {
            (1, 100) => critical ? 1 : 99, // percent: the lower, the better
            _ => highest ? Math.Max(from, end - 1) : from,
        };

        /// <summary>
        /// Fractions give the upper bound in both the low and the high case, so they never account
        /// for a difference between the two.
        /// </summary>
        public override float Range(float from, float to) => to;
    }
}
