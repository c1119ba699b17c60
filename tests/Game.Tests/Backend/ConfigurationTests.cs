namespace FiveChairs.Game.Tests;

/// <summary>Anybody may change the game's numbers in a file beside the saves.</summary>
public sealed class ConfigurationTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Expected = { "configuration.json", "own numbers", "Unknown library item", "Error updating" } }.RollFreely();
    private readonly MemoryDisk _disk = new();
    private readonly string _folder;

    public ConfigurationTests() => _folder = _game.NewFolder();

    private static GameConfiguration Now => GameConfiguration.Current;

    [Fact]
    public void What_the_file_names_is_changed_and_all_else_stays()
    {
        var usual = GameConfiguration.Load(TestGame.ContentFolder);
        Play("""
            {
              // easier
              "Experience": { "questXpMultiplier": 50, "luck": 3 },
              "Loot": { "battleGoldRewards": { "perLevel": 40 } },
              "GachaChests": { "freeRollInterval": "1:00:00" },
              "Weather": {},
            }
            """);
        Assert.Equal(usual.Experience with { QuestXpMultiplier = 50 }, Now.Experience);
        Assert.Equal(usual.Loot.BattleGoldRewards with { PerLevel = 40 }, Now.Loot.BattleGoldRewards);
        Assert.Equal(TimeSpan.FromHours(1), Now.GachaChests.FreeRollInterval);
        Assert.Equal(usual.DailyChallenge.Challenges, Now.DailyChallenge.Challenges);
        _game.Frame();
        Assert.Contains(Scene.Current.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.Contains("(house rules)", StringComparison.Ordinal)); // whoever sees the menu knows
    }

    [Theory]
    [InlineData("""{ "Experience": { "questXpMultiplier": "much" } }""")]
    [InlineData("""{ "Experience": { "questXpMultiplier": 1e99 } }""")]
    [InlineData("""{ "Experience": 7 }""")]
    [InlineData("""{ "Experience": { "questXpMultiplier": 9""")]
    [InlineData("[1, 2]")]
    [InlineData("")]
    public void A_mistake_changes_nothing_and_is_told(string file)
    {
        var told = new List<string>();
        Log.Written += Listen;
        Play(file);
        Log.Written -= Listen;
        Assert.Equal(GameConfiguration.Load(TestGame.ContentFolder).Experience, Now.Experience);
        Assert.InRange(told.Count, 1, 2); // numbers and items stand in the same file

        void Listen(LogLevel level, string line)
        {
            if (level != LogLevel.Info && line.Contains("onfiguration", StringComparison.Ordinal))
                told.Add(line);
        }
    }

    [Fact]
    public void Limits_that_make_no_sense_stop_nothing()
    {
        Play("""{ "BattleDiamonds": { "maxDiamonds": -1 }, "CloudSave": { "syncIntervalMinutes": 0 }, "DailyDungeonV2": { "trapMin": 90, "trapMax": 5 } }""");
        Assert.Equal((0, 1, 5), (Now.BattleDiamonds.DiamondsFor(100), Now.CloudSave.SyncIntervalMinutes, DailyDungeonSize.Current.TrapPercentage));
    }

    [Fact]
    public void Items_change_too_and_a_start_takes_both_from_the_disk_as_long_as_the_file_is_the_same()
    {
        const string file = """{ "Balancing": { "characterTravelCost": 7 }, "Items": { "Carrot": { "price": 12 }, "Carot": { "price": 1 }, "Lettuce": { "price": "dear" }, "snack_pack": { "price": 9 } } }""";
        var lettuce = GameLibrary.Load(new ContentFolder(TestGame.ContentFolder)).FindItem("Lettuce")?.BasePrice;
        Play(file);
        Check();
        using var next = new TestGame { Expected = { "Unknown library item", "Error updating" } };
        next.StartGame(_disk, _folder);
        Check();
        Assert.Equal(Now.Balancing.CharacterTravelCost, BackendManager.Current!.Configuration.DataVersion == 0 ? 0 : 7);

        // Gone, and the game is as it was.
        File.Delete(Path.Combine(_folder, GameConfiguration.FileName));
        _ = BackendManager.Current.Configuration.FetchOrUpdate();
        Assert.Equal(30, Now.Balancing.CharacterTravelCost);

        void Check()
        {
            Assert.Equal(7, Now.Balancing.CharacterTravelCost);
            Assert.Equal((12, lettuce), (GameLibrary.Instance.FindItem("Carrot")?.BasePrice, GameLibrary.Instance.FindItem("Lettuce")?.BasePrice));
            Assert.Equal(9, ItemCatalog.GetRealMoneyBundles().Find(static bundle => bundle.Name == "snack_pack")?.Price);
            Assert.True(BackendManager.Current!.Items.TryGetValue("Carrot", out var carrot) && carrot == BackendManager.Current.Items.FindItem(static item => item.CustomData.Contains("12", StringComparison.Ordinal)));
            Assert.Contains("config.bin", _disk.Files.Keys);
            Assert.Contains("items.bin", _disk.Files.Keys);
        }
    }

    public void Dispose() => _game.Dispose();

    private void Play(string file)
    {
        File.WriteAllText(Path.Combine(_folder, GameConfiguration.FileName), file);
        _game.StartGame(_disk, _folder);
    }
}
