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
        Assert.Equal(11 / 3f, game.Table.floatLevelAvg);
    }

    [Fact]
    public void Experience_is_shared_by_those_who_can_use_it()
    {
        using var game = new TestGame();
        var party = Enumerable.Range(0, 4).Select(i => game.Member($"{i}")).ToList();
        party[0].isDead = true;
        game.Table.DistributeExp(100);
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

    [Fact]
    public void Finds_are_as_good_as_the_level_allows_or_the_next_best()
    {
        using var game = new TestGame().RollFreely();
        game.Table.GreenItemChance = 0;
        Assert.Null(Expecting("nothing to be found", () => game.Table.GetRandomRewardItem(DropType.All, 1, false)));
        var items = new[] { 3, 5, 3 }.Select((level, i) => new Item { Name = $"Sword {(char)('a' + i)}", itemId = $"{i}", itemType = ItemType.Weapon, itemLevel = level }).ToArray();
        game.Catalogue(items);
        for (var i = 0; i < 20; i++)
            Assert.Equal(3, game.Table.GetRandomRewardItem(DropType.Equipment, 1, false)?.itemLevel);

        game.Table.GreenItemChance = 100;
        game.Catalogue(new Item { Name = "Sword a_1", itemId = "green", itemType = ItemType.Weapon, itemLevel = 3 });
        Assert.Same(items[1], game.Table.CheckGreenItem(items[1]));
        Assert.Equal("Sword a_1", game.Table.CheckGreenItem(items[0]).Name);

        Item? Expecting(string warning, Func<Item?> draw)
        {
            game.Expected.Add(warning);
            return draw();
        }
    }

    [Fact]
    public void The_merchant_never_packs_a_thing_twice()
    {
        using var game = new TestGame().RollFreely();
        game.Catalogue([.. Enumerable.Range(0, 2).Select(i => new Item { Name = $"Axe {i}", itemId = $"{i}", itemType = ItemType.Weapon, soldInViruStore = true })]);
        game.Table.GenerateViruItemList();
        game.Table.GenerateViruItemList();
        Assert.Equal([1, 1], game.Table.viruItemCache.Values);
        Assert.InRange(game.Table.saulpriceMultiplier, 3, 6);
    }
}
