namespace FiveChairs.Game.Tests;

/// <summary>Monsters that make one change one's ways, as they stand in the content: the bestiary promises what is tried here.</summary>
public sealed class HabitTests
{
    [Fact]
    public void Whoever_hits_the_bouncer_is_hit_by_his_friend()
    {
        using var game = new TestGame().RollFreely();
        var (member, bouncer, friend) = Begin(game, "Bouncer", "Boar");
        Cheats.AlwaysCounter = true;
        game.Attack(member, bouncer);
        Assert.Equal(member.ReflectTarget, friend);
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
        if (withWeapon)
            game.Attack(member, knight);
        else
            game.Use(TestGame.Skill(member, "Spark", effects: (SkillsEnum.Damage, 20)), knight);
        Assert.Equal(withWeapon, TestGame.Loss(member) > 0);
        Assert.Empty(knight.Buffs);
    }

    [Fact]
    public void The_first_hit_on_each_of_the_tenors_choir_does_nothing()
    {
        using var game = new TestGame().RollFreely();
        var (member, tenor, gnoll) = Begin(game, "Gnoll Tenor", "Gnoll");
        tenor.TriggerStartOfBattle();
        game.Advance(1);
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
        flame.SetHealth(10, instant: true);
        game.Inflict(flame, Condition.ConditionType.Burn, damage: 1);
        game.Advance(1);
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
            member.FullHeal();
            game.Turn(dragon);
        }

        Skill.Events.SkillUsed -= Note;
        Assert.Contains("BreathesIn", used);
        Assert.All(used.Zip(used.Skip(1)).Where(static pair => pair.First == "BreathesIn"), static pair => Assert.Equal("BreathesOut", pair.Second));

        void Note(Skill skill) => used.Add(skill.Name);
    }

    private static (PlayerCharacter Member, MonsterCharacter First, MonsterCharacter Friend) Begin(TestGame game, string first, string? friend = null)
    {
        var library = game.UseContent();
        var member = game.Member(level: 20, body: 12);
        var monster = Seat(first);
        return (member, monster, friend is null ? monster : Seat(friend));

        MonsterCharacter Seat(string name) => game.Monster((MonsterCharacter)library.FindMonster(name)!); // it is in the content
    }
}
