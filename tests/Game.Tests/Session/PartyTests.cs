/*
 * Checks three calculations over the members of a party: the level figures of the table, the
 * division of experience and the difficulty of a fight. The first two add members to a fresh
 * TestGame and read the results from its Table; the third calls a static method with plain
 * numbers.
 */
namespace FiveChairs.Game.Tests;

public class PartyTests
{
    [Fact]
    public void Levels_of_the_table_are_averaged_downwards()
    {
        using var game = new TestGame();
        Assert.Equal((1, 1, 1f), (game.Table.topLevel, game.Table.levelAvg, game.Table.floatLevelAvg));
        foreach (var level in new[] { 3, 4, 4 })
            game.Member(level: level);
        Assert.Equal((4, 3), (game.Table.topLevel, game.Table.levelAvg));
        // 3 + 4 + 4 = 11 over three members: the whole average drops to 3, while the float one
        // keeps 3.67.
        Assert.Equal(11 / 3f, game.Table.floatLevelAvg);
    }

    [Fact]
    public void Experience_is_shared_by_those_who_can_use_it()
    {
        using var game = new TestGame();
        var party = Enumerable.Range(0, 4).Select(i => game.Member($"{i}")).ToList();
        party[0].isDead = true;
        game.Table.DistributeExp(100);
        // The dead member gets nothing and does not count as a divisor: 100 / 3 gives 33 each, and
        // the odd point is lost.
        Assert.Equal([0, 33, 33, 33], party.Select(member => member.gainedXP));
        party.ForEach(member => member.isDead = true);
        game.Table.DistributeExp(100); // nobody to divide by
        Assert.Equal(0, game.Table.PlayerAverageXPBonus());
    }

    [Theory]
    [InlineData(100, 100, 3, 0.5f)]
    [InlineData(10, 100, 3, 0.075f)]
    [InlineData(300, 100, 3, 1f)]
    [InlineData(50000, 20000, 2, 1f)]
    [InlineData(10, 0, 1, 1f)]
    public void Difficulty_compares_the_sides(float monsters, float party, int count, float difficulty) =>
        Assert.Equal(difficulty, GameManager.GetBattleDifficulty(monsters, party, count));
}
