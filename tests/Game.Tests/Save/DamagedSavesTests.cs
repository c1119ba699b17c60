/*
 * Spoils, swaps, removes or locks save files and then checks what a newly started game makes of
 * them. The constructor lets one game write a shared save and three campaigns to an in-memory
 * disk. A test harms that disk, starts another TestGame on it and looks at the states, the data,
 * the files or the messages to the player. The disk is what the games share: it outlives each of
 * them, so a second game stands for the next start of the program. Its Changing hook gets a file's
 * name before a change and refuses that change by throwing, which imitates full or read-only disks
 * and sudden ends.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whatever happens to the files: the player is told, and no good save is lost.</summary>
public class DamagedSavesTests
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so a test may wreck these files without
    /// troubling another.
    /// </summary>
    private readonly MemoryDisk _disk = new();

    /// <summary>
    /// Leaves 1234 gold in the shared save and durations 10, 11 and 12 in slots 0, 1 and 2. Many
    /// tests below rely on these numbers. The game is disposed at the end, so tests meet only what
    /// reached the disk.
    /// </summary>
    public DamagedSavesTests()
    {
        using var game = new TestGame();
        var saves = game.AddSaves(_disk);
        saves.SharedSave.Gold = 1234;
        for (var slot = 0; slot < 3; slot++)
            FileFunctions.Current.SaveToDisk(SampleSaves.Campaign(slot, duration: 10 + slot));
        saves.ReallySaveSharedToDisk();
    }

    /// <summary>
    /// Ways to spoil a file's bytes, each with a name that is shown if the assertion on the gold
    /// fails. "half" rounds down to a multiple of 16: 100 bytes give 100 / 32 * 16 = 48.
    /// </summary>
    public static TheoryData<string, Func<byte[], byte[]>> Cuts => new()
    {
        { "empty", _ => [] },
        { "half", file => file[..(file.Length / 32 * 16)] },
        { "a byte short", file => file[..^1] },
        { "another file", _ => new byte[64] },
    };

    [Theory]
    [MemberData(nameof(Cuts))]
    public void A_file_cut_short_is_replaced_by_its_copy(string what, Func<byte[], byte[]> cut)
    {
        // Only the main files are cut. Their copies, slot-1.sav.tmp and temp.bin, stay whole, so
        // the old values must come back with state Ok.
        _disk.Files["slot-1.sav"] = cut(_disk.Files["slot-1.sav"]);
        _disk.Files["shared.sav"] = cut(_disk.Files["shared.sav"]);
        // File names count slots from 0, messages from 1: slot-1.sav is reported as campaign slot
        // 2.
        using var game = new TestGame { Expected = { "Reading from file failed", "Shared save corrupted", "Campaign slot 2 corrupted", "it is kept as" } };
        var saves = game.AddSaves(_disk);
        Assert.True(saves.SharedSave.Gold == 1234, what);
        Assert.Equal((FileState.Ok, 11), (saves.SharedSaveState, saves.GetCampaignSave(1)?.CampaignDuration));
    }

    [Fact]
    public void No_flipped_byte_gets_into_the_game()
    {
        using var game = new TestGame { Expected = { "Reading from file failed", "Campaign slot 1 corrupted", "it is kept as" } };
        var saves = game.AddSaves(_disk);
        var good = _disk.Files["slot-0.sav"];
        // Taken while the file is still whole. Encoding turns the campaign into bytes, so the
        // comparison covers all that is encoded and not just a field or two.
        var expected = RecordFormat.Encode(saves.GetCampaignSave(0)!);
        // A step of 13 samples the whole file and also varies the bit: i = 0, 13, 26, 39 flips
        // bits 0, 5, 2, 7. As 13 and 8 share no factor, eight steps reach all eight bits.
        for (var i = 0; i < good.Length; i += 13)
        {
            // Without the clone the flips would pile up in the good file, and a round would no
            // longer test a single wrong bit.
            var bad = (byte[])good.Clone();
            bad[i] ^= (byte)(1 << (i % 8));
            _disk.Files["slot-0.sav"] = bad;
            Assert.Equal(expected, RecordFormat.Encode(saves.GetCampaignSave(0)!));
        }
    }

    [Fact]
    public void A_slot_without_a_readable_file_is_kept_when_a_new_campaign_begins()
    {
        // The copy must be spoiled too, or the slot would be mended from it and never count as
        // corrupted.
        _disk.Files["slot-0.sav"] = _disk.Files["slot-0.sav.tmp"] = [1, 2, 3];
        using var game = new TestGame { Expected = { "Reading from file failed", "Campaign slot 1 corrupted", "made anew", "it is kept as" } };
        var saves = game.AddSaves(_disk);
        Assert.Equal([FileState.Corrupted, FileState.Ok, FileState.Ok], saves.GetCampaignSaves().Select(s => s.FileState));
        Assert.True(saves.CreateNewSave(0));
        // Beginning a campaign takes over the slot's name, so the unreadable bytes have to be
        // moved aside first. Someone may still rescue them.
        Assert.Equal([1, 2, 3], _disk.Files["slot-0.sav.damaged-1"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // while nothing can be written
    public void A_lost_shared_save_is_kept_for_whoever_can_mend_it(bool isReadOnly)
    {
        _disk.Files["shared.sav"] = [1, 2, 3];
        // With its copy gone the shared save can't be restored, which gives Corrupted in both
        // cases.
        _disk.Files.Remove("temp.bin");
        _disk.Changing = isReadOnly ? static _ => throw new UnauthorizedAccessException("Read only.") : null;
        using var game = new TestGame { Expected = { "Reading from file failed", "Shared save", "it is kept as", "can't be moved", "can't be saved", "could not be written", "Failed to delete" } };
        Assert.Equal(FileState.Corrupted, game.AddSaves(_disk).SharedSaveState);
        // In the read-only case this frame runs while changes are still refused. The damaged file
        // can then neither be moved aside nor replaced, and the game must try again once the disk
        // gives way.
        game.Frame();
        _disk.Changing = null;
        game.Advance(6);
        Assert.Equal([1, 2, 3], _disk.Files["shared.sav.damaged-1"]);
        // More than three bytes means that a new shared save has taken the place of the damaged
        // one, after that one was kept.
        Assert.True(_disk.Files["shared.sav"].Length > 3);
    }

    [Fact]
    public void Campaigns_outlive_the_loss_of_the_shared_save()
    {
        _disk.Files["shared.sav"] = _disk.Files["temp.bin"] = [1, 2, 3];
        using var game = new TestGame { Expected = { "Reading from file failed", "Shared save", "it is kept as" } };
        var saves = game.AddSaves(_disk);
        Assert.Equal(FileState.Corrupted, saves.SharedSaveState);
        Assert.Equal([10, 11, 12], saves.GetCampaignSaves().Select(s => s.Data?.CampaignDuration));
    }

    [Fact]
    public void Swapped_slots_stay_where_the_player_put_them()
    {
        (_disk.Files["slot-0.sav"], _disk.Files["slot-2.sav"]) = (_disk.Files["slot-2.sav"], _disk.Files["slot-0.sav"]);
        // A save knows which file it was written for, so a swap is noticed and logged. It is
        // accepted all the same: the campaigns take the names of the files they now lie in.
        using var game = new TestGame { Expected = { "slot-0.sav holds the campaign of slot-2.sav", "slot-2.sav holds the campaign of slot-0.sav" } };
        var found = game.AddSaves(_disk).GetCampaignSaves().Select(s => s.Data!).ToList();
        Assert.Equal([12, 11, 10], found.Select(c => c.CampaignDuration));
        Assert.Equal(["slot-0.sav", "slot-1.sav", "slot-2.sav"], found.Select(c => c.FileName));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_newer_games_saves_are_left_alone(bool canBeUnderstood)
    {
        // The cipher is made from the keys on this disk, so the altered saves can be encrypted
        // again and are not mistaken for damaged ones.
        var cipher = SaveCipher.Of(_disk);
        foreach (var name in new[] { "slot-0.sav", "shared.sav" })
        {
            var plain = cipher.Decrypt(_disk.Files[name]);
            // With 35 as the last byte of the decrypted data, the save counts as written by a
            // newer version.
            plain[^1] = 35;
            if (!canBeUnderstood)
                plain[3] = 0x0F; // a field of a layout unknown here
            _disk.Files[name] = cipher.Encrypt(plain);
        }

        // A snapshot of all files, as the dictionary itself would change along with the disk.
        // Slots 1 and 2 are of the current version, yet they must stay untouched as well.
        var before = _disk.Files.ToDictionary();
        using var game = new TestGame { Expected = { "was written by a newer version" } };
        var saves = game.AddSaves(_disk);
        Assert.Equal((FileState.TooNew, false), (saves.SharedSaveState, saves.IsReady));
        // A frame and an explicit save both give the game a chance to write. With a shared save
        // that is too new, neither may do so.
        game.Frame();
        saves.SaveEverythingNow();
        Assert.Equal(before, _disk.Files);
    }

    [Fact]
    public void A_newer_campaign_is_shown_but_not_overwritten()
    {
        var cipher = SaveCipher.Of(_disk);
        var plain = cipher.Decrypt(_disk.Files["slot-0.sav"]);
        plain[^1] = 35;
        _disk.Files["slot-0.sav"] = cipher.Encrypt(plain);
        // Here the shared save is still of the current version, so the game runs as usual and only
        // slot 0 is closed to changes.
        using var game = new TestGame { Expected = { "can't be changed" } };
        var saves = game.AddSaves(_disk);
        Assert.Equal(FileState.TooNew, saves.GetCampaignSaves()[0].FileState);
        Assert.False(saves.CreateNewSave(0));
        Assert.False(saves.WriteSlot(saves.GetCampaignSave(0)!)); // it is there
    }

    [Fact]
    public void A_newer_campaign_that_cannot_be_understood_is_no_empty_slot()
    {
        var cipher = SaveCipher.Of(_disk);
        var plain = cipher.Decrypt(_disk.Files["slot-0.sav"]);
        (plain[^1], plain[3]) = (35, 0x0F);
        // Kept to compare with at the end: neither the screen nor the direct call below may
        // replace these bytes.
        var newer = _disk.Files["slot-0.sav"] = cipher.Encrypt(plain);
        using var game = new TestGame().StartGame(_disk);
        game.Advance(0.5f);
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
        game.Advance(0.5f);
        ScreenHelper.Instance.GetScreen<LoadGameScreen>()!.ChooseButton(0); // open
        // An empty slot would start a new campaign. This one has to answer with a message, though
        // its content can't be read.
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        // Goes past the screen, because the slot must be guarded by the saving code too and not
        // just by the button.
        GameManager.Instance.CreateNewGame(0);
        Assert.Equal(newer, _disk.Files["slot-0.sav"]);
    }

    [Theory]
    [InlineData("save.key", false)]
    [InlineData("save.key", true)]
    [InlineData("save-key.copy", false)]
    [InlineData("save-key.copy", true)]
    public void A_lost_key_is_replaced_by_the_other_one(string lost, bool isGone)
    {
        // Remembered before it is spoiled or removed, to prove below that the very same key comes
        // back and not a new one.
        var key = _disk.Files[lost];
        _disk.Files[lost] = [1, 2, 3];
        if (isGone)
            _disk.Files.Remove(lost);
        using var game = new TestGame { Expected = { $"{lost} can't be read; it is kept as" } };
        var saves = game.AddSaves(_disk);
        Assert.Equal(1234, saves.SharedSave.Gold);
        saves.ReallySaveSharedToDisk();
        Assert.Equal(key, _disk.Files[lost]);
    }

    [Fact]
    public void Whoever_deletes_the_whole_folder_while_the_game_runs_loses_only_the_past()
    {
        using (var game = new TestGame())
        {
            var saves = game.AddSaves(_disk);
            saves.Load(saves.GetCampaignSave(0)!); // the fixture's
            saves.SharedSave.Gold = 77;
            saves.ReallySaveSharedToDisk();
            _disk.Files.Clear();
            // The key, the shared save and the campaign are all gone from the disk by now. Saving
            // the campaign alone must bring back all three, or the next game could not find 77
            // gold beside the duration of 5.
            saves.CampaignSave!.CampaignDuration = 5; // just loaded
            saves.ReallySaveCampaignToDisk();
        }

        using var next = new TestGame();
        var found = next.AddSaves(_disk);
        Assert.Equal((77, 5), (found.SharedSave.Gold, found.GetCampaignSave(0)?.CampaignDuration));
    }

    [Fact]
    public void The_key_of_another_game_is_never_overwritten()
    {
        var other = new MemoryDisk();
        using (var game = new TestGame())
            game.AddSaves(other).ReallySaveSharedToDisk();
        var late = new MemoryDisk();
        using var second = new TestGame { Expected = { "holds another key" } };
        // Must come before the other key is laid down: this game starts on an empty disk and so
        // doesn't know that key. Had it found the key at the start, it would simply have used it.
        var saves = second.AddSaves(late);
        late.Files["save.key"] = other.Files["save.key"]; // the other game was quicker
        // Saving has to fail here. Writing on would either destroy the other game's key or leave a
        // save that the key on the disk can't open.
        Assert.Throws<InvalidDataException>(() => FileFunctions.Current.SaveToDisk(saves.SharedSave));
        Assert.Equal(other.Files["save.key"], late.Files["save.key"]);
    }

    [Theory]
    [InlineData("save.key")]
    [InlineData("save-key.copy")]
    public void One_of_the_two_key_files_is_enough_to_save(string refused)
    {
        _disk.Files.Remove(refused, out var key);
        // Only this one name is refused. The saves and the other key file can still be written.
        _disk.Changing = name => Refuse(name == refused);
        using (var game = new TestGame { Expected = { $"{refused} can't be written" } })
        {
            var saves = game.AddSaves(_disk);
            saves.SharedSave.Gold = 77;
            saves.ReallySaveSharedToDisk();
        }

        _disk.Changing = null;
        using var next = new TestGame();
        var after = next.AddSaves(_disk);
        Assert.Equal(77, after.SharedSave.Gold);
        // Now that nothing is refused, a save also restores the missing key file, with the same
        // bytes as before.
        after.ReallySaveSharedToDisk();
        Assert.Equal(key, _disk.Files[refused]);
    }

    /// <summary>
    /// Stricter than with existing saves, where either key file will do: on an empty disk no slot
    /// may be written unless save.key itself can be. A missing copy only costs a warning.
    /// </summary>
    [Theory]
    [InlineData("save.key", false)]
    [InlineData("save-key.copy", true)]
    public void A_first_save_needs_its_key_but_not_the_keys_copy(string refused, bool isSaved)
    {
        var disk = new MemoryDisk { Changing = name => Refuse(name == refused) };
        using var game = new TestGame { Expected = { isSaved ? "save-key.copy can't be written" : "can't be changed" } };
        Assert.Equal(isSaved, game.AddSaves(disk).CreateNewSave(0));
        Assert.Equal(isSaved, disk.Files.ContainsKey("slot-0.sav"));
    }

    [Fact]
    public void Saves_outlive_the_loss_of_all_keys()
    {
        var old = _disk.Files.ToDictionary();
        foreach (var name in _disk.Names("save-key.").Append("save.key"))
            _disk.Files.Remove(name);
        // Three bytes that are no key. They must be kept under another name as well, since a new
        // key is about to take this place.
        _disk.Files["save-key.copy"] = [1, 2, 3];
        using (var game = new TestGame { Expected = { "Reading from file failed", "Shared save", "corrupted", "made anew", "it is kept as" } })
        {
            var saves = game.AddSaves(_disk);
            Assert.Equal(FileState.Corrupted, saves.SharedSaveState);
            saves.ReallySaveSharedToDisk();
            Assert.True(saves.CreateNewSave(0));
            // Without its key the save can't be read, so deleting it only moves it aside as
            // slot-1.sav.locked-1. The slot is empty for the player, but the bytes survive.
            saves.DeleteSave(1);
            Assert.False(saves.HasSaveWithIndex(1));
        }

        Assert.Equal([1, 2, 3], _disk.Files["save-key.copy.damaged-1"]);
        foreach (var name in new[] { "shared.sav", "slot-0.sav", "slot-1.sav" })
            Assert.Equal(old[name], _disk.Files[name + ".locked-1"]);
        // Nothing was written to slot 2, so its file keeps its name although it can't be read
        // either.
        Assert.Equal(old["slot-2.sav"], _disk.Files["slot-2.sav"]);
    }

    [Fact]
    public void Saves_stay_in_place_while_their_key_cannot_be_read()
    {
        var folder = Directory.CreateTempSubdirectory("five-chairs-key-").FullName;
        try
        {
            foreach (var (name, bytes) in _disk.Files)
                File.WriteAllBytes(Path.Combine(folder, name), bytes);
            // Leaves save.key as the only key, so that locking it takes away the last way to read
            // the saves.
            foreach (var copy in Directory.GetFiles(folder, "save-key.*"))
                File.Delete(copy);
            var key = Path.Combine(folder, "save.key");
            // The game is disposed before the stream, so whatever it does on closing also meets
            // the locked key. A key that is merely locked may return, so nothing may be moved,
            // replaced or deleted meanwhile.
            using (new FileStream(key, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) // as a virus scanner does
            using (var game = new TestGame { Expected = { "Reading from file failed", "Shared save", "corrupted", "can't be moved", "can't be saved", "Failed to delete" } })
            {
                var saves = game.AddSaves(new FolderDisk(folder));
                saves.DeleteSave(1);
                saves.SaveEverythingNow();
            }

            using var next = new TestGame();
            var after = next.AddSaves(new FolderDisk(folder));
            Assert.Equal(1234, after.SharedSave.Gold);
            // Slot 1 is still there: the deletion above was refused.
            Assert.Equal([10, 11, 12], after.GetCampaignSaves().Select(s => s.Data?.CampaignDuration));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Throws as a disk without write permission would, and does nothing otherwise. It lets a
    /// Changing hook be written as one condition.
    /// </summary>
    private static void Refuse(bool isRefused)
    {
        if (isRefused)
            throw new UnauthorizedAccessException("Access is denied.");
    }

    [Fact]
    public void Replacing_all_saves_happens_whole_or_not_at_all() => Assert.Equal(
        ["1234: 10 11 12", "5: 0 99 0"],
        EndAtEachChange(static saves => saves.ReplaceSaves(new(new() { Gold = 5 }, [SampleSaves.Campaign(1, duration: 99)]))));

    [Fact]
    public void A_game_that_ends_while_it_saves_leaves_no_files_behind()
    {
        Assert.Equal(["1234: 10 11 12", "1234: 10 99 12"], EndAtEachChange(static _ => FileFunctions.Current.SaveToDisk(SampleSaves.Campaign(1, duration: 99))));
        Assert.Equal(["1234: 10 11 12", "5: 10 99 12"], EndAtEachChange(static saves =>
        {
            saves.SharedSave.Gold = 5;
            // GetResult throws the OperationCanceledException itself, where Wait would wrap it in
            // an AggregateException that the catch in EndAtEachChange doesn't take.
            FileFunctions.Current.SaveTogetherLater([saves.SharedSave, SampleSaves.Campaign(1, duration: 99)]).GetAwaiter().GetResult();
        }));
    }

    /// <summary>Ends the game before its first, second ... change of a file, until it gets through. Answers what the next one finds.</summary>
    private List<string> EndAtEachChange(Action<SaveManager> work)
    {
        var old = _disk.Files.ToDictionary();
        var (outcomes, isThrough) = (new HashSet<string>(), false);
        // The number of changes let through: 0 stops at the first, 2 at the third. The loop ends
        // with the first round in which the work is finished.
        for (var changes = 0; !isThrough; changes++)
        {
            var disk = new MemoryDisk();
            foreach (var (name, bytes) in old)
                disk.Files[name] = bytes;
            using (var game = new TestGame())
            {
                var saves = game.AddSaves(disk);
                var left = changes;
                // Set after loading, so only changes made from here on are counted. Once left is
                // used up it stays below 1 and all later changes fail too, even while the game is
                // disposed: a game that has ended can't tidy up.
                disk.Changing = _ =>
                {
                    if (left-- <= 0)
                        throw new OperationCanceledException();
                };
                try
                {
                    work(saves);
                    isThrough = true;
                }
                catch (OperationCanceledException)
                {
                    // the game is gone
                }
            }

            disk.Changing = null;
            using var next = new TestGame();
            var after = next.AddSaves(disk);
            outcomes.Add($"{after.SharedSave.Gold}: {string.Join(' ', after.GetCampaignSaves().Select(s => s.Data?.CampaignDuration ?? 0))}");
            // Checked after the next game has loaded, as clearing up what the ended one left
            // behind is that game's task.
            Assert.DoesNotContain(disk.Files.Keys, static name => name.EndsWith(".next", StringComparison.Ordinal) || name.Contains(".older-", StringComparison.Ordinal));
        }

        return [.. outcomes];
    }

    [Fact]
    public void A_player_with_a_newer_save_is_told_and_can_only_leave()
    {
        var cipher = SaveCipher.Of(_disk);
        var plain = cipher.Decrypt(_disk.Files["shared.sav"]);
        plain[^1] = 35;
        _disk.Files["shared.sav"] = cipher.Encrypt(plain);
        using var game = new TestGame { Expected = { "was written by a newer version" } }.StartGame(_disk);
        var quit = 0;
        // Counts instead of quitting, so that the test can see the call and run on.
        GameManager.Instance.Quit = () => quit++;
        game.Advance(1);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Enter);
        Assert.Equal(1, quit);
    }

    /// <summary>
    /// What the player reads, what the log says, and the harm done. The case with zeros clears a
    /// copy of the array, so the length stays and another entry holding the old array would keep
    /// its bytes.
    /// </summary>
    public static TheoryData<string, string, Action<Dictionary<string, byte[]>>> Mishaps => new()
    {
        { "Game 2 was damaged", "slot 2 corrupted", files => files["slot-1.sav"] = [1, 2, 3] },
        { "Game 2 was damaged", "slot 2 corrupted", files => files.Remove("slot-1.sav") },
        { "settings were damaged", "Shared save corrupted", files => files["shared.sav"] = [] },
        { "settings were damaged", "Shared save corrupted", files => Array.Clear(files["shared.sav"] = [.. files["shared.sav"]]) }, // as a power cut can leave it
        { "could not be read", "Shared save", files => files["shared.sav"] = files["temp.bin"] = [1] },
        { "Game 3 comes from", "holds the campaign of", files => (files["slot-0.sav"], files["slot-2.sav"]) = (files["slot-2.sav"], files["slot-0.sav"]) },
    };

    [Theory]
    [MemberData(nameof(Mishaps))]
    public void Whatever_happened_to_the_files_is_told_once(string message, string log, Action<Dictionary<string, byte[]>> mishap)
    {
        mishap(_disk.Files);
        using var game = new TestGame { Expected = { log, "Reading from file failed", "it is kept as" } }.StartGame(_disk);
        List<string> told = [];
        // Visits the main menu and the loading screen twice, because a message might wait for
        // either of them or be repeated on return. Over all visits just one may appear.
        for (var i = 0; i < 2; i++)
        {
            game.Advance(0.5f);
            ReadAll();
            ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
            game.Advance(0.5f);
            ReadAll();
            ScreenHelper.Instance.Trigger(PanelStates.MainMenu);
        }

        Assert.Contains(message, Assert.Single(told), StringComparison.Ordinal);

        // Closes one popup after another and notes the visible text of each as one entry. The
        // pause after Enter gives the next popup time to open before the loop looks again.
        void ReadAll()
        {
            while (ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup)
            {
                told.Add(string.Join(' ', Scene.Current.Root.AllBelow<PopupAlert>(hiddenToo: false).SelectMany(alert => alert.Object.AllBelow<Label>(hiddenToo: false)).Select(label => label.Text)));
                game.Strike(Key.Enter);
                game.Advance(0.5f);
            }
        }
    }

    [Fact]
    public void A_campaign_that_was_left_while_the_disk_was_full_is_written_later()
    {
        using var game = new TestGame { Expected = { "could not be written", "can't be saved", "Saving failed", "Failed to delete" } };
        var saves = game.AddSaves(_disk);
        saves.Load(saves.GetCampaignSave(0)!); // all slots are in use
        game.Frame();
        _disk.Changing = _ => throw new IOException("The disk is full.");
        saves.CampaignSave!.CampaignDuration = 50; // just loaded
        saves.SaveEverythingNow();
        saves.UnloadSave();
        // The disk still holds 10, so 50 can only come from memory. Unloading must not drop a
        // campaign that is yet to be written.
        Assert.Equal(50, saves.GetCampaignSave(0)?.CampaignDuration);
        saves.DeleteSave(1);
        Assert.True(saves.HasSaveWithIndex(1));

        _disk.Changing = null;
        game.Advance(6);
        // Reads the file itself, since the SaveManager might still answer from memory.
        Assert.Equal(50, FileFunctions.Current.ReadFromFile<SaveData.Campaign>("slot-0.sav")?.CampaignDuration);
    }

    /// <summary>Gold lies in one file, what it bought in another. A nearly full disk takes the one and refuses the other.</summary>
    [Fact]
    public void A_nearly_full_disk_never_parts_gold_from_what_it_bought()
    {
        // A fixed seed, so a failure can be repeated.
        var dice = new Dice(1);
        // together.bin is not on the disk yet, but must be refusable like the others, as saving
        // several files at once may need it.
        var names = _disk.Files.Keys.Append("together.bin").ToList();
        var (bought, isFull) = (10, false);
        for (var evening = 0; evening < 60; evening++)
        {
            using var game = new TestGame { Expected = { "could not be written", "can't be saved", "can't take it yet", "can't be changed", "Failed to delete" } };
            var saves = game.AddSaves(_disk);
            var campaign = saves.GetCampaignSave(0)!; // the fixture's
            // Each trade turns one gold into one unit of duration, so the sum stays at 1234 + 10.
            // After three trades it is 1231 + 13. Another sum means that only one of the two files
            // was written.
            Assert.Equal(1244, saves.SharedSave.Gold + campaign.CampaignDuration);
            // After a trade with nothing refused, all that was bought must be on the disk.
            // Otherwise the save may lag behind, as long as both halves do so together.
            Assert.True(isFull || campaign.CampaignDuration == bought, $"{campaign.CampaignDuration} were bought, not {bought}");
            saves.Load(campaign);
            for (var trade = 0; trade < 4; trade++)
            {
                // ToHashSet rolls once for each name and keeps the answer. A lazy query would roll
                // again at each change, and a file could be refused and accepted within the same
                // trade.
                var refused = names.Where(_ => dice.Next(0, 4) == 0).ToHashSet();
                isFull = refused.Count > 0;
                _disk.Changing = name => Refuse(refused.Contains(name));
                saves.SharedSave.Gold--;
                campaign.CampaignDuration++;
                game.Advance(6);
                // Now and then a write of a single file comes between, which must not break up the
                // pair that may still be waiting.
                if (dice.Next(0, 3) == 0)
                    saves.WriteSlot(SampleSaves.Campaign(1)); // alone
            }

            bought = campaign.CampaignDuration;
        } // each ends without a farewell, and the disk stays as full as it is
    }

    [Fact]
    public void A_message_does_not_keep_the_campaign_from_opening()
    {
        using (var game = new TestGame().RollFreely().StartGame(_disk))
        {
            // Slot 0 is emptied and begun anew through the game itself, which gives the second
            // half a campaign to continue.
            SaveManager.Instance.DeleteSave(0);
            GameManager.Instance.CreateNewGame(0);
            game.Advance(2);
            Devices.Current.Window.Close();
        }

        using var next = new TestGame { Expected = { "could not be written", "can't be saved" } }.RollFreely().StartGame(_disk);
        next.Advance(1);
        // Refused only after the start, so that the message comes up while the campaign is
        // opening.
        _disk.Changing = _ => throw new IOException("The disk is full.");
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        next.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the message", 2);
        next.Advance(0.3f);
        next.Strike(Key.Enter);
        // Closing the message must let the opening go on to the menu, not leave the player where
        // the message appeared.
        next.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
    }

    [Fact]
    public void A_full_disk_is_told_to_the_player_once()
    {
        using var game = new TestGame { Expected = { "could not be written", "can't be saved", "Saving failed" } }.StartGame(_disk);
        game.Advance(1);
        _disk.Changing = _ => throw new IOException("The disk is full.");
        SaveManager.Instance.SharedSave.Gold++;
        game.Advance(1);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Enter);
        // Long enough for several more attempts, as 6 suffices for one elsewhere. The disk still
        // refuses, yet no second popup may cover the menu.
        game.Advance(20);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }
}
