namespace FiveChairs.Game.Tests;

/// <summary>Both ways to play: by the plain rules, and by those that content/configuration.json sets.</summary>
public sealed class HouseRuleTests
{
    [Theory]
    [InlineData(0, 7)]
    [InlineData(3, 3)]
    public void An_ailment_drawn_at_random_takes_as_many_levels_as_it_may(int most, int taken)
    {
        using var game = new TestGame().RollFreely();
        game.Agree(new() { MostLevelsForgotten = most });
        game.Library.Conditions.Add(new() { Name = "Delevel", Type = Condition.ConditionType.Delevel, Timer = 3 });
        var member = game.Member(level: 10);
        Skill.ApplyRandomCondition(member, 7, onlyDamaging: false);
        Assert.Equal(10 - taken, member.Level);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public void A_place_sends_help_each_time_or_once_a_battle(bool isOnce, int enemies)
    {
        using var game = new TestGame().RollFreely();
        game.Agree(new() { PlacesSendHelpOnce = isOnce });
        game.Member();
        game.Monster();
        var moon = new TerrainEffect { Name = "Moon", Summon = new MonsterCharacter { Name = "Wolf", Body = 1 } };
        for (var i = 0; i < 2; i++)
            game.Finish(game.Battle.ApplyTerrainEffect(moon, isTutor: true));
        Assert.Equal(enemies, MonsterManager.Current.MonstersAlive);
    }
}
