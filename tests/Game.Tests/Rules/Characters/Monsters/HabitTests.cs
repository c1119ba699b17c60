/*
 * Loads the real content and checks single monsters by what they do to health, attack, mana cost,
 * buffs and conditions. Begin sets the table: a member of level 20, the monster in question and,
 * where a name is given, a friend beside it. The tests then strike, use a skill or play turns, and
 * read TestGame.Loss. That loss is counted from full health, so earlier damage still shows in it
 * until it is healed. The exact numbers belong to the content and change with it.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Monsters that make one change one's ways, as they stand in the content: the bestiary promises what is tried here.</summary>
public sealed class HabitTests
{
    [Fact]
    public void Whoever_hits_the_bouncer_is_hit_by_his_friend()
    {
        using var game = new TestGame().RollFreely();
        var (member, bouncer, friend) = Begin(game, "Bouncer", "Boar");
        // Takes the chance out of the answer, so one blow is enough to see who gives it.
        Cheats.AlwaysCounter = true;
        game.Attack(member, bouncer);
        Assert.Equal(member.ReflectTarget, friend);
        // Wipes out the friend's blow, so that the loss read below comes from the second attack
        // alone.
        member.FullHeal();

        MonsterManager.Current.RemoveMonster(friend.SeatIndex, updateFillOrder: true);
        game.Attack(member, bouncer);
        Assert.Equal(0, TestGame.Loss(member));
    }

    [Theory]
    [InlineData("Pestering Jester", 1)] // the joke is on everybody
    [InlineData("Boar", 0)]
    public void A_blow_at_a_jester_hurts_his_whole_side(string first, int share)
    {
        using var game = new TestGame().RollFreely();
        // The Rival Jester is the neighbour in both rows. When the boar is struck he stays unhurt,
        // so the sharing hangs on who is hit, not on who stands by.
        var (member, jester, friend) = Begin(game, first, "Rival Jester");
        game.Attack(member, jester);
        Assert.True(TestGame.Loss(jester) > 0);
        Assert.Equal(share > 0, TestGame.Loss(friend) > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_polite_answer_weapons_but_not_spells(bool withWeapon)
    {
        using var game = new TestGame().RollFreely();
        var (member, knight, _) = Begin(game, "Duellist");
        game.Use(knight.Skills.Find(static skill => skill.Name == "AfterYou")!, knight); // the duellist has it
        member.BaseDmgRange = -1; // always the same
        var spell = TestGame.Skill(member, "Spark", effects: (SkillsEnum.Damage, 60));
        // The forecast is made after AfterYou, so it includes the lowered guard, and before the
        // blow, because the blow uses the buff up.
        var told = withWeapon ? member.ForecastAttack(knight) : spell.ForecastDamage(knight);
        if (withWeapon)
            game.Attack(member, knight);
        else
            game.Use(spell, knight);
        Assert.Equal(told.Low, TestGame.Loss(knight)); // he lowers his guard to answer
        Assert.Equal(withWeapon, TestGame.Loss(member) > 0);
        // The buff goes with the first blow of either kind, even when a spell gets no answer.
        Assert.Empty(knight.Buffs);
    }

    [Fact]
    public void The_first_hit_on_each_of_the_tenors_choir_does_nothing()
    {
        using var game = new TestGame().RollFreely();
        var (member, tenor, gnoll) = Begin(game, "Gnoll Tenor", "Gnoll");
        // The protection is handed out at the start of battle, which has to be triggered by hand
        // here.
        tenor.TriggerStartOfBattle();
        game.Advance(1);
        // Each singer has a protection of its own: the blow that uses up the tenor's leaves the
        // gnoll's in place.
        foreach (var singer in (MonsterCharacter[])[tenor, gnoll])
        {
            game.Attack(member, singer);
            Assert.Equal(0, TestGame.Loss(singer));
            game.Attack(member, singer);
            Assert.True(TestGame.Loss(singer) > 0);
        }
    }

    [Fact]
    public void A_paper_cut_weakens_until_somebody_heals_it()
    {
        using var game = new TestGame().RollFreely();
        var (member, pen, _) = Begin(game, "Red Pen");
        var strength = member.AttackMax;
        game.Use(pen.Skills.Find(static skill => skill.Name == "PaperCut")!, member); // the pen has it
        Assert.Equal(strength - 34, member.AttackMax);
        // A single point is enough: the cut ends with any healing, however small.
        member.Heal(1);
        Assert.Equal(strength, member.AttackMax);
    }

    [Fact]
    public void Hurting_an_iron_boar_hurts()
    {
        using var game = new TestGame().RollFreely();
        var (member, boar, _) = Begin(game, "Iron Boar");
        game.Attack(member, boar);
        Assert.InRange(TestGame.Loss(member), 1, 26);
    }

    [Fact]
    public void A_wet_flame_feels_better_on_fire()
    {
        using var game = new TestGame().RollFreely();
        var (_, flame, _) = Begin(game, "Wet Flame");
        // Low health leaves room for the healing; at full health it would be cut off and nothing
        // would show.
        flame.SetHealth(10, instant: true);
        game.Inflict(flame, Condition.ConditionType.Burn, damage: 1);
        game.Advance(1);
        // The burn has to give back at least a quarter of the maximum, rounded down: with 402
        // health that is 10 + 100 = 110 or more.
        Assert.InRange(flame.HpTarget, 10 + (flame.MaxHP / 4), flame.MaxHP);
    }

    [Fact]
    public void A_dragon_that_has_breathed_in_breathes_out_next()
    {
        using var game = new TestGame().RollFreely();
        var (member, dragon, _) = Begin(game, "Forest Dragon");
        var used = new List<string>();
        Skill.Events.SkillUsed += Note;
        for (var turn = 0; turn < 20; turn++)
        {
            // Keeps the victim alive through 20 turns, so the dragon has somebody to act on.
            member.FullHeal();
            game.Turn(dragon);
        }

        // The event is reached through the type and not through the table, so the handler is taken
        // off again.
        Skill.Events.SkillUsed -= Note;
        // Needed beside the next check, which would pass without a single pair to look at.
        Assert.Contains("BreathesIn", used);
        // Pairs each skill with the one after it: Bite, BreathesIn, BreathesOut gives (Bite,
        // BreathesIn) and (BreathesIn, BreathesOut), and only the second is checked. A breath
        // drawn on the last turn has no partner and is left out.
        Assert.All(used.Zip(used.Skip(1)).Where(static pair => pair.First == "BreathesIn"), static pair => Assert.Equal("BreathesOut", pair.Second));

        void Note(Skill skill) => used.Add(skill.Name);
    }

    [Fact]
    public void A_customs_officer_makes_skills_dearer_until_he_falls()
    {
        using var game = new TestGame().RollFreely();
        var (member, officer, _) = Begin(game, "Customs Officer");
        var skill = TestGame.Skill(member, "Spark", effects: (SkillsEnum.Damage, 20));
        skill.BaseManaCost = 30;
        // Read before the officer acts, since the price is compared with itself and not with the
        // base cost of 30.
        var usual = skill.ManaCost;
        game.Use(officer.Skills[0], member);
        Assert.Equal(usual + 38, skill.ManaCost);
        officer.ApplyDamage(99_999, armorPiercing: true, caster: member);
        game.Advance(1);
        Assert.Equal(usual, skill.ManaCost);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_busker_sings_when_nobody_has_hit_him(bool isHit)
    {
        using var game = new TestGame().RollFreely();
        var (member, busker, friend) = Begin(game, "Busker", "Gnoll");
        friend.SetHealth(friend.MaxHP - 100, instant: true);
        // One point is enough to count as a hit. It keeps him from singing, so the friend still
        // lacks 100; otherwise the song gives back 57 and leaves 43.
        if (isHit)
            busker.ApplyDamage(1, realDamage: true, armorPiercing: true, caster: member);
        game.Turn(busker);
        Assert.Equal(isHit ? 100 : 43, TestGame.Loss(friend));
    }

    [Fact]
    public void A_sleepwalker_hurts_nobody_until_it_is_hit()
    {
        using var game = new TestGame().RollFreely();
        var (member, sleeper, _) = Begin(game, "Sleepwalker");
        sleeper.TriggerStartOfBattle();
        game.Advance(1);
        Assert.Equal(1, sleeper.AttackMax);
        sleeper.ApplyDamage(1, realDamage: true, armorPiercing: true, caster: member);
        // The hit wakes it at once; no time has to pass before the attack is back.
        Assert.True(sleeper.AttackMax > 100);
    }

    [Fact]
    public void A_janitor_cleans_her_friends_each_turn()
    {
        using var game = new TestGame().RollFreely();
        var (_, janitor, friend) = Begin(game, "Janitor", "Gnoll");
        game.Inflict(friend, Condition.ConditionType.Poison, damage: 1);
        game.Turn(janitor);
        Assert.Empty(friend.Conditions);
    }

    [Fact]
    public void A_canary_leaves_bad_air()
    {
        using var game = new TestGame().RollFreely();
        // The gnoll is left standing, so the death of the canary doesn't empty the monsters' side.
        var (member, canary, _) = Begin(game, "Canary", "Gnoll");
        member.Body = -20; // fails each throw
        canary.ApplyDamage(99_999, realDamage: true, armorPiercing: true, caster: member);
        game.Advance(5);
        Assert.True(member.HasCondition(Condition.ConditionType.Poison));
    }

    [Fact]
    public void A_boss_opens_the_second_half_with_what_it_has_kept()
    {
        using var game = new TestGame().RollFreely();
        var (_, prototype, _) = Begin(game, "Prototype Zero");
        // At full health four turns pass without the buff, so its appearance below is due to the
        // lost half.
        for (var turn = 0; turn < 4; turn++)
            game.Turn(prototype);
        Assert.Empty(prototype.Buffs);

        // Exactly half, rounded down, already belongs to the second half.
        prototype.SetHealth(prototype.MaxHP / 2, instant: true);
        game.Turn(prototype);
        Assert.Contains(prototype.Buffs, static buff => buff.Name.Contains("Overclocked", StringComparison.Ordinal));
    }

    /// <summary>
    /// Content is loaded first, because the monsters are looked up in it by name. Without a
    /// friend's name the third value is the first monster again, not null, so tests that don't need
    /// it discard it.
    /// </summary>
    private static (PlayerCharacter Member, MonsterCharacter First, MonsterCharacter Friend) Begin(TestGame game, string first, string? friend = null)
    {
        var library = game.UseContent();
        var member = game.Member(level: 20, body: 12);
        var monster = Seat(first);
        return (member, monster, friend is null ? monster : Seat(friend));

        // Gives back the monster that was seated, not the template from the library.
        MonsterCharacter Seat(string name) => game.Monster((MonsterCharacter)library.FindMonster(name)!); // it is in the content
    }
}
