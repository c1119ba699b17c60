/*
 * Tries out how a game takes over saves from an earlier folder into the one it uses now. Play
 * fills a folder with one campaign in slot 2 and known amounts, and is done before Start begins a
 * game on _here whose settings name _earlier. The tests then compare the amounts in SaveManager
 * with the files left in both folders. The amounts differ between the folders, so a number tells
 * which save it came from.
 */
namespace FiveChairs.Game.Tests;

public sealed class EarlierSavesTests : IDisposable
{
    private readonly string _earlier = Directory.CreateTempSubdirectory("five-chairs-earlier-").FullName;
    private readonly string _here = Directory.CreateTempSubdirectory("five-chairs-here-").FullName;
    /// <summary>
    /// Stays null until Start has run, so a test that fails in Play has nothing to wait for.
    /// </summary>
    private FolderDisk? _disk;

    public void Dispose()
    {
        _disk?.RunNow(static _ => { }); // it may still be writing
        Directory.Delete(_earlier, recursive: true); // of a link, only that
        Directory.Delete(_here, recursive: true);
    }

    [Fact]
    public void Saves_that_are_only_there_move_here_without_a_question()
    {
        Play(_earlier, gold: 700);
        using var game = Start();
        Assert.Equal((700, true), (SaveManager.Instance.SharedSave.Gold, SaveManager.Instance.HasSaveWithIndex(2)));
        Assert.Equal("Player-Jock", SaveManager.Instance.GetCampaignSave(2)!.TableCharacters[0].CharacterName);
        // Moved, not copied: nothing may be left behind that a later start could take again.
        Assert.Empty(Directory.GetFiles(_earlier, "*.sav"));
        Assert.NotNull(LastEvening.Current!.Campaign);
    }

    [Theory]
    [InlineData(true, 700)]
    [InlineData(false, 50)]
    public void With_saves_in_both_places_the_player_chooses(bool takesEarlier, int gold)
    {
        Play(_earlier, gold: 700);
        Play(_here, gold: 50);
        using var game = Start();
        // Until the player answers, the game goes on with the saves that are here.
        Assert.Equal(50, SaveManager.Instance.SharedSave.Gold);
        ScreenHelper.Instance.Object.FindBelow<PopupEarlierSaves>()!.ButtonPressed(takesEarlier);
        // The answer is carried out over several frames, so the files are awaited before the next
        // popup is looked for.
        game.Await(() => Directory.GetFiles(_earlier, "*.sav").Length == 0);
        game.Advance(0.2f);
        ScreenHelper.Instance.Object.FindBelow<PopupAlert>()!.ButtonPressed(true);
        game.Advance(0.2f);
        Assert.Equal(gold + 1000, SaveManager.Instance.SharedSave.Gold);
        Assert.Equal(takesEarlier ? 50 : 700, Assert.Single(game.Await(BackendManager.Current!.CloudSave.FindCopies())).Saves.General.Gold); // put away, not lost
    }

    [Fact]
    public void Another_path_to_the_own_folder_moves_nothing()
    {
        Play(_here, gold: 50);
        // Without the recursive flag this works only on an empty folder, which it still is. It has
        // to go so that the link can take its name.
        Directory.Delete(_earlier);
        Directory.CreateSymbolicLink(_earlier, _here);
        using var game = Start();
        Assert.Null(ScreenHelper.Instance.Object.FindBelow<PopupEarlierSaves>());
        Assert.Equal((50, true), (SaveManager.Instance.SharedSave.Gold, SaveManager.Instance.HasSaveWithIndex(2)));
    }

    /// <summary>Diamonds, tokens and what they are locked by have a file of their own. Before that the shared save had the diamonds.</summary>
    [Theory]
    [InlineData("", 70, 3)]
    [InlineData("ledger.sav", 70, 3)] // it has a copy
    [InlineData("ledger.sav ledger.sav.tmp", 40, 0)]
    public void Diamonds_and_tokens_move_along(string missing, int diamonds, int tokens)
    {
        Play(_earlier, gold: 700, diamonds: 70, tokens: 3);
        foreach (var name in missing.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            File.Delete(Path.Combine(_earlier, name));
        using (var game = Start())
        {
            Assert.Equal((diamonds, diamonds, tokens), (SaveManager.Instance.SharedSave.HardCurrency, DiamondLedger.Current!.Balance, VIPLocalCache.Count));
            Assert.Empty(Directory.GetFiles(_earlier, "*.sav*")); // nor can they be moved twice
            Purse.Current.GainHardCurrency(5);
            Devices.Current.Window.Close();
        }

        // The settings still name the earlier folder, but it is empty now. The five diamonds
        // gained must come from here: 70 + 5 = 75, or 40 + 5 = 45.
        using var next = Start();
        Assert.Equal((diamonds + 5, tokens), (DiamondLedger.Current!.Balance, VIPLocalCache.Count));
    }

    [Fact]
    public void Damaged_saves_stay_where_they_are()
    {
        Play(_earlier, gold: 700);
        File.WriteAllBytes(Path.Combine(_earlier, "shared.sav"), new byte[64]);
        using var game = Start("stay where they are", "Reading from file failed");
        Assert.Equal(0, SaveManager.Instance.SharedSave.Gold);
        // The shared save, the ledger and the campaign: a single unreadable file keeps all three
        // from moving.
        Assert.Equal(3, Directory.GetFiles(_earlier, "*.sav").Length);
    }

    private static void Play(string folder, int gold, int diamonds = 0, int tokens = 0)
    {
        using var game = new TestGame();
        var saves = game.AddSaves(new FolderDisk(folder));
        saves.SharedSave.Gold = gold;
        // Always 40, whatever the ledger gets, so that the two sources can be told apart.
        saves.SharedSave.HardCurrency = 40;
        (saves.Ledger.Diamonds, saves.Ledger.VipTokens) = (diamonds, tokens);
        saves.CreateNewSave(2);
        saves.CampaignSave!.Place = "Place_SpawnPointVillage"; // just created
        saves.CampaignSave.TableCharacters = [new() { CharacterName = "Player-Jock", RaceName = "Race-Human", ClassName = "Class-Knight" }];
        saves.WriteSlot(saves.CampaignSave);
        saves.SaveEverythingNow();
    }

    private TestGame Start(params string[] expected)
    {
        var game = new TestGame();
        game.Expected.AddRange(expected);
        game.Scene.Provide(new Settings()).Set("earlierSaves", _earlier);
        // The field is set before StartGame runs, so Dispose can wait for the disk even if the
        // start throws.
        game.StartGame(_disk = new(_here));
        game.Advance(0.5f);
        return game;
    }
}
