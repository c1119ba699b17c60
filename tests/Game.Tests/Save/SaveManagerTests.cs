/*
 * Plays out situations around SaveManager, such as a first start, a full disk, a slot in use and
 * the end of a campaign. A test builds a TestGame of its own, changes the shared save or the
 * campaign and mostly lets frames or seconds pass, since changes are written while the game runs.
 * The result is read from the disk, from events or through the manager. Where a test needs two
 * games, the first is disposed before the second starts on the same disk.
 */
namespace FiveChairs.Game.Tests;

public class SaveManagerTests
{
    [Fact]
    public void The_first_start_writes_nothing_until_something_changes()
    {
        using var game = new TestGame();
        var disk = new MemoryDisk();
        var saves = game.AddSaves(disk);
        game.Frame();
        Assert.Equal((FileState.Missing, true, false), (saves.SharedSaveState, saves.FirstBoot, saves.HasSaves()));
        Assert.Empty(disk.Files);

        saves.SharedSave.Gold++;
        game.Frame();
        // Both files hold the same bytes after a write, so temp.bin stays behind next to the save.
        Assert.Equal(disk.Files["shared.sav"], disk.Files["temp.bin"]);
    }

    [Fact]
    public void The_game_goes_on_in_the_language_of_its_first_start()
    {
        var disk = new MemoryDisk();
        using (var first = new TestGame())
        {
            first.Scene.Provide(new Texts(TestGame.ContentTexts) { Language = Language.German }); // as the system speaks
            first.StartGame(disk);
            Assert.Equal(Language.German, Texts.Current.Language);
            // Something has to change, or the first game would write no shared save to take the
            // language from.
            SaveManager.Instance.SharedSave.Gold++;
            first.Advance(1);
        }

        using var second = new TestGame().StartGame(disk);
        Assert.Equal((Language.German, Language.German), (Texts.Current.Language, SaveManager.LanguageOf(disk, new())));
        Assert.Null(SaveManager.LanguageOf(new MemoryDisk(), new()));
    }

    [Fact]
    public void Menu_that_looks_for_changes_now_and_then_misses_none()
    {
        using var game = new TestGame();
        var disk = new MemoryDisk();
        var saves = game.AddSaves(disk);
        saves.MenuLookSeconds = 0.25;
        game.Frame();
        saves.SharedSave.Gold++;
        game.Frame();
        // A single frame is shorter than the 0.25 seconds between looks, so the change is still
        // waiting; 0.3 seconds more are enough.
        Assert.Empty(disk.Files);
        game.Advance(0.3f);
        Assert.True(disk.Files.ContainsKey("shared.sav"));
    }

    [Fact]
    public void Many_changes_in_a_frame_are_one_write_of_each_file()
    {
        using var game = new TestGame();
        var saves = game.AddSaves();
        saves.CreateNewSave(1);
        game.Frame();
        var written = new List<string>();
        saves.SaveFileChanged += written.Add;
        for (var i = 0; i < 10; i++)
        {
            saves.SharedSave.Gold++;
            saves.CampaignSave!.CampaignDuration++; // just created
        }

        game.Frame();
        // The second frame shows that the same changes aren't written again; the campaign comes
        // before the shared save.
        game.Frame();
        Assert.Equal(["slot-1.sav", "shared.sav"], written);
    }

    [Fact]
    public void A_full_disk_is_reported_once_and_written_to_as_soon_as_there_is_room()
    {
        using var game = new TestGame();
        var disk = new MemoryDisk();
        var saves = game.AddSaves(disk);
        saves.CreateNewSave(0);
        game.Frame();
        var before = disk.Files["slot-0.sav"];

        var reports = new List<string>();
        void Listen(LogLevel level, string line) => reports.Add(line);
        Log.Written += Listen;
        game.Expected.AddRange(["can't be saved", "could not be written", "Saving failed"]);
        disk.Changing = _ => throw new IOException("The disk is full.");
        saves.CampaignSave!.Place = "Place_SteamFlats";
        game.Advance(20);
        saves.SaveEverythingNow();
        // The game has 20 seconds to try and is asked once more, yet only one such line may
        // appear, and the old file has to survive the failures.
        Assert.Single(reports, line => line.Contains("slot-0.sav can't be saved: The disk is full."));
        Assert.Equal(before, disk.Files["slot-0.sav"]);

        disk.Changing = null;
        // Nothing asks for a save here: the change made while the disk was full has to be written
        // within ten seconds by itself.
        game.Advance(10);
        Assert.Equal("Place_SteamFlats", saves.GetCampaignSave(0)?.Place);
        // The event outlives the test, so the listener has to go.
        Log.Written -= Listen;
    }

    [Fact]
    public void A_slot_in_use_takes_no_new_campaign()
    {
        using var game = new TestGame();
        var saves = game.AddSaves();
        Assert.True(saves.CreateNewSave(2));
        var first = saves.CampaignSave;
        Assert.False(saves.CreateNewSave(2));
        Assert.Same(first, saves.CampaignSave);

        saves.UnloadSave();
        saves.DeleteSave(2);
        // An empty slot keeps its place in the list, so index 2 is valid and says Missing.
        Assert.Equal(FileState.Missing, saves.GetCampaignSaves()[2].FileState);
        Assert.True(saves.CreateNewSave(2));
    }

    [Fact]
    public void Play_time_is_counted_once()
    {
        using var game = new TestGame();
        var saves = game.AddSaves();
        saves.Run(saves.UpdateLastTimePlayed());
        // Started twice on purpose: 31 seconds must add 30, not twice that.
        saves.Run(saves.UpdateLastTimePlayed());
        game.Advance(31);
        Assert.Equal(30, saves.SharedSave.LifeTimePlayed);
    }

    [Fact]
    public void A_campaign_that_is_over_waits_at_its_end()
    {
        using var game = new TestGame().StartCampaign();
        var (saves, session) = (SaveManager.Instance, GameManager.Instance);
        saves.PrepareCurrentSaveForNGPlus();
        Assert.Equal(Journey.Current.Place, saves.CampaignSave?.Place);

        session.CurrentCampaign = new() { EndQuest = "End" };
        // The quest bears the name of the end quest. That moves the campaign to the end screen,
        // clears the current quest and lists it as completed.
        QuestBook.Current.CurrentQuest = new() { Name = "End", DeliveryPlace = QuestPlaces.Place_EndScreen };
        saves.PrepareCurrentSaveForNGPlus();
        Assert.Equal(("Place_EndScreen", null), (saves.CampaignSave?.Place, saves.CampaignSave?.CurrentQuest));
        Assert.Contains(session.CurrentCampaign.EndQuest, saves.CampaignSave!.CompletedQuests);
    }

    [Fact]
    public void Old_saves_are_found_kept_and_cleared_away()
    {
        using var game = new TestGame { Expected = { "Failed to back up" } };
        var folder = game.NewFolder();
        game.Scene.Provide(new Preferences(Path.Combine(folder, "preferences.json")));
        game.AddSaves(new FolderDisk(folder)).SharedSave.Gold = 7;
        SaveManager.Instance.ReallySaveSharedToDisk();
        var files = FileFunctions.Current;
        // There is no slot-0.sav, so this one fails and only logs the expected line; the next
        // leaves shared.sav.bak.
        files.BackUpLegacySave("slot-0.sav");
        files.BackUpLegacySave("shared.sav");
        Assert.Equal(7, files.ReadFromWrongPath<SaveData.General>("shared.sav.bak", folder).Gold);
        files.DeleteFileWithPath("shared.sav", folder);
        // A missing file reads as a new record that bears the name asked for, rather than null.
        Assert.Equal((0, "shared.sav"), (files.ReadFromWrongPath<SaveData.General>("shared.sav", folder).Gold, files.ReadFromWrongPath<SaveData.General>("shared.sav", folder).FileName));

        Assert.Null(files.ReadAccount());
        files.WriteAccount(new() { Email = "a@b" });
        Assert.Equal(("a@b", null), (files.ReadAccount()?.Email, files.ReadShadowAccount()));
        // The account comes back readable, but its address must not stand in plain text in the
        // preferences.
        Assert.DoesNotContain("a@b", File.ReadAllText(Path.Combine(folder, "preferences.json")));
    }
}
