/*
 * Plays the same small scene under two settings of a house rule and compares the outcomes. Each
 * test hands its rules to Agree before anything happens, so that they hold for the whole scene.
 */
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
        // A limit of 0 means none: all 7 levels go and level 10 becomes 3. With a limit of 3 the
        // member stops at level 7.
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
        // One monster is there already, so two calls make three enemies, or two if help comes only
        // once.
        for (var i = 0; i < 2; i++)
            game.Finish(game.Battle.ApplyTerrainEffect(moon, isTutor: true));
        Assert.Equal(enemies, MonsterManager.Current.MonstersAlive);
    }

    [Theory]
    [InlineData(0, "100 100 100 100 100")]
    [InlineData(0.3f, "100 100 70 40 10")]
    public void Who_changes_shape_is_as_good_as_new_or_wears_its_costumes_out(float wear, string health)
    {
        using var game = new TestGame().RollFreely();
        game.Agree(new() { CostumeWear = wear });
        game.Member();
        var actor = game.Monster("Actor", level: 9);
        game.Battle.Initiative.AddCharacter(actor);
        game.Battle.Initiative.NextTurn();
        // The first entry is the actor unchanged. The first change still gives full health, and
        // with a wear of 0.3 each later one takes off 30 points: 70, 40, 10.
        List<int> shares = [100];
        for (var change = 1; change < 5; change++)
        {
            game.Finish(game.Battle.ShapeChange(actor, new MonsterCharacter { Name = $"Role {change}", BaseLevel = 9, Body = 5, Mind = 1 }));
            // The change puts another monster in the actor's place, so the next round must go on
            // from that one and not from the old object.
            actor = (MonsterCharacter)game.Battle.ActiveCharacter!; // whose turn it is
            shares.Add((int)MathF.Round(100f * actor.HpTarget / actor.MaxHP));
        }

        Assert.Equal(health, string.Join(' ', shares));
    }
}
