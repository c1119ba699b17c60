/*
 * Checks what seating does to a monster, whom it picks as a target, and how it dies or brings
 * others in. TestGame.Monster passes a template to MonsterManager.AddMonster and returns the
 * seated monster, so values set through "more" are there before seating, while those set on the
 * result come later. Where a roll decides, the dice are laid down in the order in which they are
 * read; RollFreely serves where it doesn't matter.
 */
namespace FiveChairs.Game.Tests;

public sealed class MonsterTests
{
    [Fact]
    public void Skills_come_with_their_levels_and_belong_to_the_copy()
    {
        using var game = new TestGame();
        var bite = new Skill { Name = "Bite" };
        // Skills and levels are two lists matched by position: Bite is first, so it gets the 4.
        var monster = game.Monster(more: m => (m.MonsterSkills, m.MonsterSkillLevels) = ([bite], [4]));
        var own = Assert.Single(monster.Skills);
        Assert.Equal(("Bite", 4, monster), (own.Name, own.LearntLevel, own.Caster));
        // The template's skill keeps its level of 0, so monsters made from it don't change one
        // another.
        Assert.Equal(0, bite.LearntLevel);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 2)]
    [InlineData(5, 3)]
    [InlineData(7, 3)]
    public void Attributes_can_follow_the_level(int level, int attribute)
    {
        using var game = new TestGame();
        var monster = game.Monster(level: level, more: m => m.ScaleMonsterAttributes = true);
        // The values given to the template are replaced, not raised: senses start at 0 and mind at
        // 1, yet all three come out equal.
        Assert.Equal((attribute, attribute, attribute), (monster.Body, monster.Senses, monster.Mind));
    }

    [Fact]
    public void The_level_can_follow_the_party()
    {
        using var game = new TestGame();
        game.Member(level: 3);
        game.Member("Oswin", level: 4);
        // The members must be seated first, since the level is taken from them. Levels 3 and 4
        // give 3, and the template's own 9 is dropped.
        Assert.Equal(3, game.Monster(level: 9, more: m => m.ScaleMonsterLevel = true).Level);
    }

    [Fact]
    public void A_poisonous_critical_does_the_damage_of_its_level_once()
    {
        using var game = new TestGame(1, 100); // critical, attack value
        var venom = new Condition { Name = "Venom", Type = Condition.ConditionType.Poison, BaseDamage = 3, Timer = 3 };
        var snake = game.Monster("Snake", level: 3, body: 2, senses: 50, more: m => (m.MonsterCriticalConditions, m.MonsterCriticalConditionsLevels) = ([venom], [4]));
        var member = game.Member(level: 20, body: 9);
        game.Dice.Add(0); // which condition
        game.Attack(snake, member);
        // Base damage 3 times condition level 4 is 12; the snake's own level 3 would give 9.
        // Single also fails if the poison is dealt twice.
        Assert.Equal(12, Assert.Single(member.ConditionDamages).Value);
    }

    [Fact]
    public void However_many_blows_fall_it_dies_once()
    {
        using var game = new TestGame().RollFreely();
        var monster = game.Monster();
        var deaths = 0;
        Character.Events.DeathStateChanged += _ => deaths++;
        for (var blow = 0; blow < 3; blow++)
        {
            monster.TakeDamage(10_000, armorPiercing: true, null);
            // Time passes between the blows, so the later ones strike a monster that is already
            // falling or dead.
            game.Advance(0.1f);
        }

        Assert.Equal((true, 1), (monster.IsDead, deaths));
    }

    [Fact]
    public void Everybody_draws_blows_as_strongly_as_his_threat()
    {
        using var game = new TestGame(0, 1, 2, 3);
        var (mouse, bear) = (game.Member(body: 1), game.Member(body: 3));
        var monster = game.Monster();
        // Threat follows body here, 1 for the mouse and 3 for the bear, 4 in all. Roll 0 falls
        // into the mouse's share and 1 to 3 into the bear's, so one pass over the rolls shows the
        // proportion.
        Assert.Equal([mouse, bear, bear, bear], Enumerable.Range(0, mouse.Aggro + bear.Aggro).Select(_ => monster.GetRandomTarget(null)));
    }

    [Fact]
    public void A_taunt_beats_threat_until_the_taunter_falls()
    {
        using var game = new TestGame().RollFreely();
        var mira = game.Member();
        var oswin = game.Member("Oswin");
        // With 1000 more threat Oswin would be picked nearly every time, so a pick of Mira must
        // come from the taunt.
        oswin.AddBuff(new Buff { Name = "loud", Aggro = 1000 }, false);
        var monster = game.Monster();
        monster.ForcedTarget = mira;
        Assert.Same(mira, monster.GetRandomTarget(null));
        mira.Die();
        // One frame lets the monster let go of the fallen taunter.
        game.Frame();
        Assert.Null(monster.ForcedTarget);
        Assert.Same(oswin, monster.GetRandomTarget(null));
    }

    [Fact]
    public void A_healer_without_patients_attacks()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member(level: 10, body: 9);
        var monster = game.Monster(more: m => m.AlwaysUsesSkill = true);
        // The party of a monster is its own side. Nobody there is hurt, so even a monster that
        // always uses a skill has to fall back on a blow.
        TestGame.Skill(monster, "Mend", effects: [(SkillsEnum.Heal, 10)]).TargetType = SkillTargetType.TargetParty;
        game.Turn(monster);
        Assert.True(member.HpTarget < member.MaxHP);
        // The fallback belongs to the same turn and isn't counted as a second one.
        Assert.Equal(1, monster.TurnCounter);
    }

    [Fact]
    public void A_boss_in_pieces_brings_phase_after_phase_and_counts_as_one()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var boss = new KingCookieBossCharacter { Name = "King Cookie", FallDownTime = 0.1f };
        foreach (var piece in new[] { "King Cookie Leg Left", "King Cookie Torso" })
            boss.Phases.Add(new() { SubMonsters = [new() { Name = piece }, new() { Name = piece + " 2" }], Slots = [0, 1] });
        _ = game.Battle;
        // The table starts with the battle on, so it is switched off while the boss takes its
        // seat.
        game.Battle.InBattle = false;
        MonsterManager.Current.AddMonster(boss, 0);
        game.Battle.InBattle = true;

        for (var phase = 0; phase < 2; phase++)
        {
            Assert.Equal(2, MonsterManager.Current.MonstersAlive);
            foreach (var piece in MonsterManager.Current.GetAllMonsters(includingDead: false))
                member.DamageTarget(piece, 10_000, "", null);
            // The next pieces arrive while summons are being resolved; counting the living before
            // that is over would catch the table between two phases.
            game.Until(() => game.Battle.ResolvingSummons == 0, "the next phase");
        }

        Assert.Equal(0, MonsterManager.Current.MonstersAlive);
        // Four pieces were killed, but only the boss is entered as a kill.
        Assert.Equal("King Cookie", Assert.Single(game.Battle.KilledMonsters).Name);
    }

    [Fact]
    public void The_end_boss_stops_calling_when_nobody_comes()
    {
        using var game = new TestGame().RollFreely();
        game.Member(level: 30, body: 9);
        // A bare table has an empty library, so there is nobody to answer the boss. The turn has
        // to end all the same.
        var boss = game.Monster(new EndBossCharacter { Name = "End", Body = 1, Mind = 1 });
        TestGame.Skill(boss, "Shout", effects: [(SkillsEnum.Damage, 1)]);
        game.Turn(boss);
        Assert.Equal(1, MonsterManager.Current.MonstersAlive);
    }

    [Fact]
    public void A_fresh_monster_fills_its_health_bar_and_has_no_mana()
    {
        using var game = new TestGame();
        _ = game.Table;
        // Seats the rat without TestGame.Monster, which would set health and mana itself and hide
        // what AddMonster leaves behind.
        MonsterManager.Current.AddMonster(new MonsterCharacter { Name = "Rat", Body = 1, Mind = 1 });
        var monster = MonsterManager.Current.LastAddedMonster!; // just added
        Assert.Equal((1, monster.MaxHP, 0, 0), (monster.ShownHp, monster.HpTarget, monster.ShownMp, monster.MpTarget));
    }
}
