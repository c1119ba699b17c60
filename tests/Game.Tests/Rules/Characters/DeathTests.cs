/*
 * Covers dying, coming back and what a death or a heavy hit takes along with it. Members are
 * killed by Die or by damage, then raised by Resurrect with a percentage of their health. Buffs
 * and summoned allies hang on another character, so those tests hurt the caster or master and look
 * at the dependants after some time has passed.
 */
namespace FiveChairs.Game.Tests;

public sealed class DeathTests
{
    [Fact]
    public void The_raised_get_a_share_of_their_health_and_at_least_a_spark()
    {
        using var game = new TestGame();
        var member = game.Member(body: 5, mind: 4); // 195
        member.Die();
        member.Resurrect(50);
        // Half of 195 is 97.5, which becomes 98. Zero percent still gives 1, since nobody can be
        // alive with no health.
        Assert.Equal((false, 98), (member.IsDead, member.HpTarget));
        member.Die();
        member.Resurrect(0);
        Assert.Equal((false, 1), (member.IsDead, member.HpTarget));
    }

    [Fact]
    public void Some_ground_keeps_its_dead()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.Die();
        game.Battle.TerrainEffects.Add(new TerrainEffect { Name = "Grave", DisableResurrection = true });
        // The effect counts while the battle has terrain effects switched on, so both the entry
        // and the flag are set.
        game.Battle.UseTerrainEffects = true;
        member.Resurrect(50);
        Assert.True(member.IsDead);
    }

    [Fact]
    public void With_a_member_die_the_buffs_that_wait_for_its_next_turn()
    {
        using var game = new TestGame();
        var mira = game.Member();
        var oswin = game.Member("Oswin");
        var song = TestGame.Skill(mira, "Song");
        // The buff sits on Oswin but its skill is Mira's. Her next turn will never come, so her
        // death has to end it.
        oswin.AddBuff(new Buff { Name = "buff-Song", Skill = song, Target = oswin, EndsOn = Buff.DeactivateCondition.CasterNextTurn }, false);
        mira.TakeDamage(10_000, armorPiercing: true, null);
        game.Frame();
        Assert.Empty(oswin.Buffs);
    }

    [Fact]
    public void An_ally_strikes_first_and_leaves_when_its_master_is_hit_hard()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monster = game.Monster(level: 9, body: 3);
        var call = TestGame.Skill(member, "Call", effects: [(SkillsEnum.SummonMinionDamage, 7), (SkillsEnum.SummonMinionDamageTreshold, 20)]);
        call.SummonMinion = "Owl";
        var owl = game.Scene.Root.Add(new PlayerSummon { Name = "Owl", BaseLevel = 1, Body = 1, Mind = 1 });
        owl.Setup(call);

        // The member is told to take cover, so the 7 points the monster loses are the owl's alone.
        game.Command(m => m.StartCover(endTurn: true));
        game.Turn(member);
        Assert.Equal(monster.MaxHP - 7, monster.HpTarget);
        member.ApplyDamage(19, realDamage: true, armorPiercing: true);
        Assert.True(member.HasSummonedMinion);
        // The threshold is reached at exactly 20. The hit of 19 before it changed nothing, and
        // hits are judged one by one.
        member.ApplyDamage(20, realDamage: true, armorPiercing: true);
        game.Advance(0.1f);
        Assert.False(member.HasSummonedMinion);
        Assert.True(owl.IsDestroyed);
        Assert.Empty(game.Battle.KilledMonsters); // nobody is paid for losing a friend
    }
}
