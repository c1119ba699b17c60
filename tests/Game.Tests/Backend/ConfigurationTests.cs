/*
 * Writes a player's configuration file, starts a game beside it and checks which numbers, prices
 * and notes in the menu come of it. Play writes the file and then starts the game, because a start
 * reads it; Write alone changes it under a running game, which takes it up with the next campaign.
 * The folder holds the player's file and the memory disk what the game stores, so a second game
 * given both behaves like a restart of the first.
 */
using System.Text;

namespace FiveChairs.Game.Tests;

/// <summary>Anybody may change the game's numbers in a file beside the saves.</summary>
public sealed class ConfigurationTests : IDisposable
{
    /// <summary>
    /// These texts may turn up in the log, since the tests provoke them. The game isn't started
    /// here: the file has to be written first.
    /// </summary>
    private readonly TestGame _game = new TestGame { Expected = { "configuration.json", "own numbers", "Unknown library item", "Error updating" } }.RollFreely();
    private readonly MemoryDisk _disk = new();
    private readonly string _folder;

    public ConfigurationTests() => _folder = _game.NewFolder();

    /// <summary>
    /// Asks for the current configuration on each use, because a start or a new campaign can
    /// replace it.
    /// </summary>
    private static GameConfiguration Now => GameConfiguration.Current;

    [Fact]
    public void What_the_file_names_is_changed_and_all_else_stays()
    {
        // Loaded from the game's content alone, without the player's file, as the measure for what
        // must stay.
        var usual = GameConfiguration.Load(TestGame.ContentFolder);
        // The remark, the trailing commas and the unknown names luck and Weather must not keep the
        // rest from counting.
        Play("""
            {
              // easier
              "Experience": { "questXpMultiplier": 50, "luck": 3 },
              "Loot": { "battleGoldRewards": { "perLevel": 40 } },
              "GachaChests": { "freeRollInterval": "1:00:00" },
              "Weather": {},
            }
            """);
        // Records compare by value, so this also proves that the other fields of the section kept
        // their usual numbers.
        Assert.Equal(usual.Experience with { QuestXpMultiplier = 50 }, Now.Experience);
        Assert.Equal(usual.Loot.BattleGoldRewards with { PerLevel = 40 }, Now.Loot.BattleGoldRewards);
        Assert.Equal(TimeSpan.FromHours(1), Now.GachaChests.FreeRollInterval);
        Assert.Equal(usual.DailyChallenge.Challenges, Now.DailyChallenge.Challenges);
        _game.Frame();
        Assert.Contains(Scene.Current.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.Contains("(house rules)", StringComparison.Ordinal)); // whoever sees the menu knows
    }

    /// <summary>
    /// Each of these encodings writes its byte order mark first, which the reader has to cope with.
    /// The last case adds .txt behind the full name, as happens where Windows hides endings.
    /// </summary>
    [Theory]
    [InlineData("utf-8", "")]
    [InlineData("utf-16", "")]
    [InlineData("utf-16BE", ".txt")]
    public void The_file_counts_as_editors_on_Windows_save_it(string encoding, string hiddenEnding)
    {
        File.WriteAllText(Path.Combine(_folder, GameConfiguration.FileName + hiddenEnding), """{ "Balancing": { "characterTravelCost": 7 } }""", Encoding.GetEncoding(encoding));
        _game.StartGame(_disk, _folder);
        Assert.Equal(7, Now.Balancing.CharacterTravelCost);
    }

    /// <summary>
    /// Here the file as a whole is dropped. In the fourth case the 9 stands complete before the
    /// text breaks off, and still must not count.
    /// </summary>
    [Theory]
    [InlineData("""{ "Experience": { "questXpMultiplier": "much" } }""")]
    [InlineData("""{ "Experience": { "questXpMultiplier": 1e99 } }""")]
    [InlineData("""{ "Experience": 7 }""")]
    [InlineData("""{ "Experience": { "questXpMultiplier": 9""")]
    [InlineData("""{ "AdsV5": { "placements": [{ "placementId": "Battle", "type": "Reward" }] } }""")]
    [InlineData("[1, 2]")]
    [InlineData("")]
    public void A_mistake_changes_nothing_and_is_told(string file)
    {
        var told = new List<string>();
        // Log.Written outlives the test, so Listen is taken off again. It listens only during
        // Play, to count what this start tells.
        Log.Written += Listen;
        Play(file);
        Log.Written -= Listen;
        Assert.Equal(GameConfiguration.Load(TestGame.ContentFolder).Experience, Now.Experience);
        Assert.InRange(told.Count, 1, 2); // numbers and items stand in the same file

        void Listen(LogLevel level, string line)
        {
            // Leaving out the first letter matches the word with a capital or a small c.
            if (level != LogLevel.Info && line.Contains("onfiguration", StringComparison.Ordinal))
                told.Add(line);
        }
    }

    [Fact]
    public void The_menu_tells_of_a_mistake_and_the_next_campaign_plays_with_what_was_mended()
    {
        Play("""{ "Balancing": { "characterTravelCost": 7 """);
        _game.Frame();
        Assert.EndsWith("(mistake in configuration.json)", Version(), StringComparison.Ordinal);
        Assert.Contains("configuration.json, line 1: ", BackendManager.Current!.Mistakes, StringComparison.Ordinal);
        // The JSON reader's own messages give a LineNumber counted from 0; the player is told the
        // line counted from 1 instead.
        Assert.DoesNotContain("LineNumber", BackendManager.Current.Mistakes, StringComparison.Ordinal);

        Write("""{ "Balancing": { "characterTravelCost": 7 }, "Balance": {}, "Loot": { "gold": 1 }, "Items": { "Carrot": { "price": 12 } } }""");
        GameManager.Instance.CreateNewGame(0);
        // Unlike broken JSON, names that don't exist spoil only themselves: the travel cost and
        // the carrot's price from the same file count.
        Assert.Equal((7, 12), (Now.Balancing.CharacterTravelCost, GameLibrary.Instance.FindItem("Carrot")?.BasePrice));
        // A dot doesn't match a line break, so Items must end the first line, and the second
        // mistake has a line to itself.
        Assert.Matches("^There is no \"Balance\"; must be one of .*, Items\n", BackendManager.Current!.Configuration.Mistakes);
        Assert.EndsWith("There is no Loot.gold", BackendManager.Current.Configuration.Mistakes, StringComparison.Ordinal);

        GameManager.Instance.ExitGame(save: true);
        _game.Advance(1);
        // An empty object holds no mistake and changes no number, yet the label still speaks of
        // house rules.
        Write("{}");
        GameManager.Instance.CreateNewGame(1);
        GameManager.Instance.ExitGame(save: true);
        _game.Advance(1);
        Assert.EndsWith("(house rules)", Version(), StringComparison.Ordinal);

        // Single also makes sure that just one visible label starts with the version.
        static string Version() => Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Single(static label => label.Text.StartsWith(VersionInfo.Short, StringComparison.Ordinal)).PlainText;
    }

    /// <summary>
    /// An entry may name an item or an offer such as snack_pack, and an unknown field is told with
    /// its full path. The last case is right, so it must leave neither a text nor a note in the
    /// menu.
    /// </summary>
    [Theory]
    [InlineData("Carot", "price", "There is no item, offer or furniture \"Carot\"")]
    [InlineData("Carrot", "prise", "There is no Items.Carrot.prise")]
    [InlineData("snack_pack", "prise", "There is no Items.snack_pack.prise")]
    [InlineData("Carrot", "price", "")]
    public void The_menu_tells_of_prices_that_lead_nowhere(string thing, string field, string mistake)
    {
        Play($$"""{ "Items": { "{{thing}}": { "{{field}}": 12 } } }""");
        _game.Frame();
        _game.Frame();
        Assert.Equal(mistake, BackendManager.Current!.Mistakes);
        Assert.Equal(mistake.Length > 0, Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text.Contains("(mistake in configuration.json)", StringComparison.Ordinal)));
    }

    // Crash reports are written by the whole program: alone, no other game tells of its own session.
    [Fact(DisableParallelization = true)]
    public void Players_of_a_group_get_its_numbers_and_crash_reports_name_it()
    {
        // The first group has no share and gets nobody; the second takes all 100 of 100. Its 3
        // must count beside the 7 from the player's own numbers.
        Play("""{ "Balancing": { "characterTravelCost": 7 }, "Experiments": { "groups": [{ "name": "nobody" }, { "name": "cheap", "share": 100, "records": { "Balancing": { "resetCharacterGold": 3 } } }] } }""");
        Assert.Equal((7, 3), (Now.Balancing.CharacterTravelCost, Now.Balancing.ResetCharacterGold));
        Check(session: 1);
        _ = BackendManager.Current!.ReauthenticateAsync(); // no other one
        Check(session: 1);
        _game.Scene.Close();
        using var next = new TestGame { Expected = { "Unknown library item" } };
        next.StartGame(_disk, _folder);
        // The second game has the same disk, so the count of sessions goes on from there instead
        // of starting at 1.
        Check(session: 2);

        void Check(int session)
        {
            CrashReport.Write(_folder, new InvalidOperationException());
            var report = File.ReadAllText(Path.Combine(_folder, CrashReport.FileName));
            Assert.All(["Experiments: cheap", $"Session: {session}", $"session {session}, experiments: cheap"], part => Assert.Contains(part, report, StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// Shares are laid end to end: the first group has players 0 to 19, the second, with 30, has 20
    /// to 49. From 50 on a player belongs to no group.
    /// </summary>
    [Theory]
    [InlineData(0, "first")]
    [InlineData(19, "first")]
    [InlineData(20, "second")]
    [InlineData(49, "second")]
    [InlineData(50, null)]
    public void Groups_lie_side_by_side(int player, string? group) =>
        Assert.Equal(group, new ExperimentsConfig { Groups = [new() { Name = "first", Share = 20 }, new() { Name = "second", Share = 30 }] }.GroupOf(player)?.Name);

    /// <summary>
    /// Such values are brought back into range instead of failing: a negative maximum gives 0
    /// diamonds, an interval of 0 becomes 1 minute, and a trapMax of 5 wins over a trapMin of 90.
    /// </summary>
    [Fact]
    public void Limits_that_make_no_sense_stop_nothing()
    {
        Play("""{ "BattleDiamonds": { "maxDiamonds": -1 }, "CloudSave": { "syncIntervalMinutes": 0 }, "DailyDungeonV2": { "trapMin": 90, "trapMax": 5 } }""");
        Assert.Equal((0, 1, 5), (Now.BattleDiamonds.DiamondsFor(100), Now.CloudSave.SyncIntervalMinutes, DailyDungeonSize.Current.TrapPercentage));
    }

    [Fact]
    public void Items_change_too_and_a_start_takes_both_from_the_disk_as_long_as_the_file_is_the_same()
    {
        // Holds two good prices, one unknown name and one price that is no number. Lettuce must
        // keep its usual price without harm to the others.
        const string file = """{ "Balancing": { "characterTravelCost": 7 }, "Items": { "Carrot": { "price": 12 }, "Carot": { "price": 1 }, "Lettuce": { "price": "dear" }, "snack_pack": { "price": 9 } } }""";
        var lettuce = GameLibrary.Load(new ContentFolder(TestGame.ContentFolder)).FindItem("Lettuce")?.BasePrice;
        Play(file);
        Check();
        using var next = new TestGame { Expected = { "Unknown library item", "Error updating" } };
        next.StartGame(_disk, _folder);
        Check();
        // Check has just seen the cost at 7, so this holds only if DataVersion isn't 0.
        Assert.Equal(Now.Balancing.CharacterTravelCost, BackendManager.Current!.Configuration.DataVersion == 0 ? 0 : 7);

        // Gone, and the game is as it was.
        File.Delete(Path.Combine(_folder, GameConfiguration.FileName));
        _ = BackendManager.Current.Configuration.FetchOrUpdate();
        // 30 is the usual cost. It must be back although the disk still holds what was stored for
        // the deleted file.
        Assert.Equal(30, Now.Balancing.CharacterTravelCost);

        void Check()
        {
            Assert.Equal(7, Now.Balancing.CharacterTravelCost);
            Assert.Equal((12, lettuce), (GameLibrary.Instance.FindItem("Carrot")?.BasePrice, GameLibrary.Instance.FindItem("Lettuce")?.BasePrice));
            Assert.Equal(9, ItemCatalog.GetRealMoneyBundles().Find(static bundle => bundle.Name == "snack_pack")?.Price);
            // The carrot found by its key and the one found by the 12 in its data must be the
            // same, so the changed price is in the data too.
            Assert.True(BackendManager.Current!.Items.TryGetValue("Carrot", out var carrot) && carrot == BackendManager.Current.Items.FindItem(static item => item.CustomData.Contains("12", StringComparison.Ordinal)));
            Assert.Contains("config.bin", _disk.Files.Keys);
            Assert.Contains("items.bin", _disk.Files.Keys);
        }
    }

    /// <summary>
    /// At level 2 the armchair costs its price plus one step: 5 + 6 = 11. The second file names
    /// neither gold nor perLevelPrice, yet the 900 and the 6 still hold, so it becomes 9 + 6 = 15.
    /// </summary>
    [Fact]
    public void Each_stall_asks_the_players_own_prices_also_when_they_change_between_two_campaigns()
    {
        Play("""{ "Items": { "gold_01": { "price": 3, "gold": 900 }, "Mag1_Article3": { "price": 4 }, "Armchair": { "price": 5, "perLevelPrice": 6 } } }""");
        Purse.Current.GainHardCurrency(100);
        Check(3, 4, 5, 11);
        Write("""{ "Items": { "gold_01": { "price": 7 }, "Mag1_Article3": { "price": 8 }, "Armchair": { "price": 9 }, "Dartboard": { "price": 0 } } }""");
        GameManager.Instance.CreateNewGame(0);
        Check(7, 8, 9, 15);
        Assert.True(_game.Await(GoldExchange.Buy(GoldExchange.Offers.First())));
        Assert.True(_game.Await(BackendManager.Current!.Furniture.Purchase(Chair())));
        // Both purchases must charge the prices of the second file, not those the game started
        // with.
        Assert.Equal(100 - 7 - 9, SaveManager.Instance.SharedSave.HardCurrency);

        // Looks the chair up on each call, so its price comes from the library as it is now.
        static Goodie Chair() => GameLibrary.Instance.Goodies.Single(static piece => piece.Name == "Armchair");

        static void Check(int gold, int friend, int chair, int better)
        {
            Assert.Equal((gold, 900), (GoldExchange.Offers.First().Price, GoldExchange.Offers.First().Gold));
            Assert.Equal(friend, MagazineInfo.All.Single(static article => article.Id == "Mag1_Article3").Price);
            Assert.Equal((chair, true), (Chair().Price, BackendManager.Current!.Furniture.TryGetPrice("Armchair", 2, out var next) && next == better));
        }
    }

    public void Dispose() => _game.Dispose();

    private void Write(string file) => File.WriteAllText(Path.Combine(_folder, GameConfiguration.FileName), file);

    /// <summary>
    /// The same disk goes to the start each time, so what one game stores is there for the next.
    /// </summary>
    private void Play(string file)
    {
        Write(file);
        _game.StartGame(_disk, _folder);
    }
}
