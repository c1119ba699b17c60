/*
 * Checks when a new reward is drawn for the daily dungeon, by counting the dice that are left
 * after each call. It all happens in one campaign, so each step builds on the TimeDrawn and Place
 * set before it.
 */
namespace FiveChairs.Game.Tests;

public sealed class DailyRewardTests
{
    [Fact]
    public void Daily_dungeon_hides_a_new_thing_each_day()
    {
        using var game = new TestGame();
        game.Scene.Root.Add(new SaveManager(new MemoryDisk()));
        SaveManager.Instance.CreateNewSave(0);
        _ = game.Table;
        var campaign = SaveManager.Instance.CampaignSave!; // just made
        Helper.RandomDungeonItemReward(forceNew: false);
        Assert.Null(campaign.DungeonReward); // nothing to hide

        game.Catalogue(new Item { Name = "Sword_1", ItemId = "Sword_1", ItemType = ItemType.Weapon });
        game.Dice.Add(0, 0);
        Helper.RandomDungeonItemReward(forceNew: false);
        Helper.RandomDungeonItemReward(forceNew: false);
        Assert.Equal("Sword_1", campaign.DungeonReward?.ItemName);

        // The thing is two days old now, yet no die is spent on another while the party is in the
        // daily dungeon.
        campaign.DungeonReward!.TimeDrawn = Clock.Current.Now.AddDays(-2); // it is there
        campaign.Place = "Place_DailyDungeon";
        Helper.RandomDungeonItemReward(forceNew: false);
        Assert.Equal(1, game.Dice.Left);
        campaign.Place = "Place_Meadows";
        // A date in the future costs no die at once either, though the party is outside by now.
        campaign.DungeonReward.TimeDrawn = Clock.Current.Now.AddDays(200); // the clock was ahead
        Helper.RandomDungeonItemReward(forceNew: false);
        Assert.Equal(1, game.Dice.Left);
        game.Calendar.Pass(TimeSpan.FromDays(1.1));
        Helper.RandomDungeonItemReward(forceNew: false);
    }
}
