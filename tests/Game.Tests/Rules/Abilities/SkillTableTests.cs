/*
 * Plays single skills in a fight to check rising from the dead, changes of seat, fear and
 * summoning. A test builds a TestGame, seats members and monsters, makes a skill with
 * TestGame.Skill, runs it through game.Use and reads the outcome off the characters,
 * MonsterManager.Current or the floaters. Numbers handed to the TestGame constructor are rolls in
 * the order in which they are drawn, so a rule that rolls more often or in another order shifts
 * the results. What follows from a skill, such as the harm after a shuffle, hangs on it as a
 * callback skill and has to be attached before the use.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Skills that change who stands where, and who is there at all.</summary>
public sealed class SkillTableTests
{
    [Fact]
    public void The_fallen_rise_unless_the_ground_forbids_it()
    {
        using var game = new TestGame();
        var (cleric, fallen) = (game.Member(), game.Member("Oswin"));
        fallen.IsDead = true;
        var skill = TestGame.Skill(cleric, "Rise", effects: [(SkillsEnum.HealPercentage, 0.5f)]);
        skill.TargetType = SkillTargetType.TargetParty;
        skill.Resurrect = true;
        game.Battle.UseTerrainEffects = true;
        var ground = new TerrainEffect { Name = "Quiet", DisableResurrection = true };
        game.Battle.TerrainEffects.Add(ground);
        game.Use(skill, fallen);
        Assert.True(fallen.IsDead);

        // Skill and target stay the same for the second use, so the ground alone decides between
        // failure and success.
        game.Battle.TerrainEffects.Clear();
        game.Use(skill, fallen);
        // Rising gives 1 health and the healing comes on top: with a maximum of 200 that makes 1 +
        // 100 = 101. The death mark stays although he lives again.
        Assert.Equal((false, true, 1 + (int)MathF.Round(fallen.MaxHP * 0.5f)), (fallen.IsDead, fallen.HasDeathMark, fallen.HpTarget));
    }

    [Fact]
    public void A_shuffle_hurts_those_who_land_elsewhere()
    {
        using var game = new TestGame(0.1f, 0.3f, 0.2f, 0.4f, 0.5f, 0.6f, 0.7f); // the second and third of the fill order change places
        var psion = game.Member(senses: 0);
        var monsters = Enumerable.Range(0, 3).Select(i => game.Monster($"Rat {i}", level: 10, body: 4)).ToList();
        var skill = TestGame.Skill(psion, "Musical chairs", effects: [(SkillsEnum.ShufflePositions, 1)]);
        // Range 6 brings the three rats within reach of the follower, so the first one loses 0
        // because it kept its place and not because it stood too far away.
        skill.CallbackSkills.Add(TestGame.Follower(SkillTriggerType.TriggerByCallback, (SkillsEnum.DamageToShuffled, 10), (SkillsEnum.Range, 6)));
        game.Use(skill, monsters[0]);
        Assert.Equal([0, 10, 10], monsters.Select(TestGame.Loss));
        // The record of the old places has to be gone once the skill is over, or a later shuffle
        // could be compared with outdated seats.
        Assert.Empty(MonsterManager.Current.PositionsBeforeShuffle);
    }

    [Fact]
    public void A_shuffle_that_moves_nobody_says_so()
    {
        // The rolls are free because a lone dragon has to stay put whatever comes up.
        using var game = new TestGame().RollFreely();
        var (psion, dragon) = (game.Member(), game.Monster(more: static m => m.MonsterType = MonsterType.Dragon));
        game.Use(TestGame.Skill(psion, "Musical chairs", effects: [(SkillsEnum.ShufflePositions, 1)]), dragon);
        game.Advance(0.1f);
        Assert.Equal(["NO EFFECT!"], game.Floaters);
    }

    /// <summary>
    /// Apart from 3 itself only the parity of the slot counts: odd is the back row, even the front.
    /// So 2 stands for whichever front seat the monster gets, and roll 20 asks for SeatIndex != 3
    /// and SeatIndex % 2 == 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3)] // resists, stays behind
    [InlineData(20, 2)]
    public void A_hook_drags_a_monster_to_the_front(int roll, int slot)
    {
        using var game = new TestGame(roll).RollFreely();
        var (thief, hidden) = (game.Member(), game.Monster());
        var skill = TestGame.Skill(thief, "Hook", effects: [(SkillsEnum.PullFromBackRow, 1)]);
        skill.AttributeRoll = AttributeRollType.Body;
        Assert.Equal(3, hidden.SeatIndex);
        game.Use(skill, hidden);
        Assert.Equal(slot == 3, hidden.SeatIndex == 3);
        Assert.Equal(slot % 2, hidden.SeatIndex % 2);
    }

    [Fact]
    public void Fear_sends_members_under_the_table_but_no_monster()
    {
        using var game = new TestGame();
        var (member, ghost) = (game.Member(), game.Monster("Ghost"));
        game.Member("Brave");
        var skill = TestGame.Skill(ghost, "Boo", effects: [(SkillsEnum.Fear, 1)]);
        game.Use(skill, member);
        Assert.True(member.IsFeared);
        game.Use(skill, ghost);
        Assert.False(ghost.IsFeared);
    }

    [Fact]
    public void A_monster_that_splits_gives_away_half_of_its_health_and_is_heard()
    {
        using var game = new TestGame();
        var sounds = game.AddSound();
        game.Member();
        var ooze = game.Monster("Ooze", level: 10, body: 4);
        // SummonMinion names its monster, so the library needs an entry "Ooze" before the skill is
        // used.
        game.Library.Add([new MonsterCharacter { Name = "Ooze", BaseLevel = 10, Body = 4 }]);
        // 51 / 2 gives 25 to both halves in whole numbers; the odd point is lost.
        ooze.SetHealth(51, instant: true);
        var skill = TestGame.Skill(ooze, "Split", effects: [(SkillsEnum.SummonDivideCasterCurrentHp, 1)]);
        skill.SummonMinion = "Ooze";
        (skill.TargetType, skill.EffectName, skill.AudioEffect) = (SkillTargetType.TargetSelf, "skill-fx/splitting", "skill-fx/splitting");
        game.Use(skill, ooze);
        Assert.Equal([skill.AudioEffect], sounds.Started);
        Assert.Equal([25, 25], MonsterManager.Current.GetAllMonsters(includingDead: false).Select(m => m.HpTarget));
        Assert.Equal(0, game.Battle.ResolvingSummons);

        // Half of 1 is 0 in whole numbers, so there is nothing to give away and the skill may not
        // start.
        ooze.SetHealth(1, instant: true);
        Assert.False(skill.IsAllowedToTrigger());
    }

    [Fact]
    public void A_called_monster_has_the_level_of_the_skill_and_full_health()
    {
        using var game = new TestGame();
        game.Member();
        var baker = game.Monster("Baker");
        game.Library.Add([new MonsterCharacter { Name = "Roll", BaseLevel = 2, Body = 4 }]);
        var skill = TestGame.Skill(baker, "Bake", effects: [(SkillsEnum.SummonLevel, 9)]);
        skill.SummonMinion = "Roll";
        skill.TargetType = SkillTargetType.TargetSelf;
        game.Use(skill, baker);
        // Single fails unless exactly one living monster was added. Its level 9 comes from the
        // skill and replaces the template's BaseLevel of 2.
        var roll = MonsterManager.Current.GetAllMonsters(includingDead: false).Single(monster => monster != baker);
        Assert.Equal((9, roll.MaxHP), (roll.Level, roll.HpTarget));
    }
}
