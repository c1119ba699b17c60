using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class HelperTests
{
    [Fact]
    public void Big_numbers_are_short_and_grouped()
    {
        Assert.Equal(["999", "1,000"], new[] { 999, 1000 }.Select(Helper.NumberToHuman));
        Assert.Equal(["999.50", "1,000.00"], new[] { 999.5f, 1000 }.Select(Helper.NumberToHuman));
        Assert.Equal(["999,999", "1.00M", "1.23M", "20.00M"], new[] { 999_999, 1_000_000, 1_234_567, 20_000_000 }.Select(Helper.GoldToHuman));
    }

    [Theory]
    [InlineData(3_725, "01:02:05", 1, 3)]
    [InlineData(90 * 60, "01:30:00", 2, 30)]
    [InlineData(89 * 60, "01:29:00", 1, 29)]
    [InlineData(59 * 60, "00:59:00", 0, 59)]
    [InlineData(-5, "", 0, 0)]
    public void Lock_timer_tells_what_is_left(int seconds, string text, int hours, int minutes)
    {
        using var game = new TestGame();
        game.Scene.Clock.Calendar = new StoppedClock();
        var timer = new Helper.LockTimer(false, seconds * 1000L);
        Assert.Equal((text, hours, minutes), (timer.TimerString, timer.TimeLeftH, timer.TimeLeftM));
    }

    [Fact]
    public void Party_finds_more_gold_with_the_right_things()
    {
        using var game = new TestGame();
        game.Wear(game.Member(), TestGame.Thing("Clover", ItemType.Trinket, (ItemAttributeType.ExtraGold, 0.15f)));
        Helper.CalculateCharacterGoldBonuses(59, out var bonus);
        Assert.Equal((8, 1), (bonus, Helper.GoldPct));
    }

    [Fact]
    public void A_finished_campaign_begins_again_also_while_it_is_played()
    {
        using var game = new TestGame();
        _ = game.Table;
        var saves = game.AddSaves();
        saves.CreateNewSave(0);
        var played = saves.CampaignSave!; // just made
        Assert.False(Helper.NewGamePlus(0));
        played.NewGamePlusAvailable = true;
        played.CompletedQuests.Add("First");
        Assert.True(Helper.NewGamePlus(0));
        Assert.Equal((1, "++"), (played.NewGamePlus, Helper.NewGamePlusString(additional: true, 0)));
        Assert.Empty(played.CompletedQuests);
        saves.UnloadSave();
        Assert.Equal((false, "+"), (Helper.NewGamePlus(0), Helper.NewGamePlusString(additional: false, 0)));
    }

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

        campaign.DungeonReward!.TimeDrawn = Clock.Current.Now.AddDays(-2); // it is there
        campaign.Place = "Place_DailyDungeon";
        Helper.RandomDungeonItemReward(forceNew: false);
        Assert.Equal(1, game.Dice.Left);
        campaign.Place = "Place_Meadows";
        Helper.RandomDungeonItemReward(forceNew: false);
    }

    [Fact]
    public void Labels_rise_and_are_gone()
    {
        using var game = new TestGame();
        _ = game.Table;
        var label = Helper.LabelEffect("+5", new Vector2(10, 0), velocity: new(0, 1), lifeTime: 1);
        game.Advance(0.5f);
        Assert.Equal(Units.World / 2, label.Position.Y, 3f);
        game.Advance(0.6f);
        Assert.False(label.IsAlive());
    }

    [Fact]
    public void New_darkness_replaces_the_old()
    {
        using var game = new TestGame();
        Helper.FadeToBlack(1, 0);
        Helper.FadeToBlack(0, 1);
        game.Advance(0.5f);
        Helper.FadeToBlack(1, 0.2f);
        game.Advance(1);
        Assert.Equal(1, Blackness.Current.Alpha);
        Helper.FadeToBlack(0, 1);
        game.Advance(1.1f);
        Assert.Equal(0, Blackness.Current.Alpha);
    }

    private sealed class StoppedClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);
    }
}
