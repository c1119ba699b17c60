namespace FiveChairs.Game.Tests;

public class NewGamePlusTests
{
    [Theory]
    [InlineData(0, 1, 1, 5, 3)]
    [InlineData(1, 1, 31, 10, 13)]
    [InlineData(1, 10, 39, 10, 13)]
    [InlineData(2, 10, 78, 20, 23)]
    public void Monsters_grow_with_each_round(int round, int level, int newLevel, int conditionDamage, int spellLevel)
    {
        using var game = new TestGame();
        game.AddSaves().CreateNewSave(0);
        SaveManager.Instance.CampaignSave!.NewGamePlus = round; // just made
        var table = game.Table;
        Assert.Equal(
            (newLevel, conditionDamage, spellLevel),
            (table.NewGamePlusLevelIncrease(level), table.NewGameMonsterConditionDamage(5), table.NewGameMonsterSpellLevel(3)));
    }

    [Theory]
    [InlineData(0, 12)] // counts as 1
    [InlineData(1, 12)]
    [InlineData(20, 15)]
    [InlineData(100, 20)]
    public void Their_low_stats_gain_the_most(int stat, int newStat)
    {
        using var game = new TestGame();
        Assert.Equal(newStat, game.Table.NewGamePlusStatIncrease(stat));
    }
}
