/*
 * Plays evenings on named computers and checks that saves travel between them, and that none is
 * lost through conflicts, damage, full disks or forged files. Start gives each name a MemoryDisk,
 * kept in _disks beyond the game, and a data folder; the shared folder is a real one below _all.
 * Tests usually play a slot to some day, leave, and start again, and they recognise a save by that
 * day, its CampaignDuration. Copies are exchanged beside the running game, so Reach, Answer and
 * AssertQuiet wait for that work before anything is checked. Only one game runs at a time, since
 * the services are static.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Evenings on two computers that share a folder.</summary>
public sealed class CloudSaveTests : IDisposable
{
    /// <summary>
    /// Parts of the messages a game may log when it starts on damaged files; they are handed to
    /// Start as expected.
    /// </summary>
    private static readonly string[] Unreadable = ["Reading from file failed", "corrupted", "unavailable", "can't be read"];

    private readonly string _all = Directory.CreateTempSubdirectory("five-chairs-copies-").FullName;
    /// <summary>
    /// The saves of each computer, by its name. Tests cut or remove files here between two games,
    /// as a bad disk would.
    /// </summary>
    private readonly Dictionary<string, MemoryDisk> _disks = [];

    private string Shared => Path.Combine(_all, "shared");

    /// <summary>
    /// Where the service puts copies into the shared folder. Tests read and write here directly, as
    /// another program could.
    /// </summary>
    private string Copies => Path.Combine(Shared, SharedFolder.OwnFolder, "copies");

    public void Dispose() => Directory.Delete(_all, recursive: true);

    [Fact]
    public void An_evening_goes_on_on_another_computer_with_all_that_belongs_to_it()
    {
        using (var game = Start("attic"))
        {
            Play(0, day: 5);
            Purse.Current.GainHardCurrency(70);
            SaveManager.Instance.Ledger.VipTokens = 3;
            Leave();
        }

        string player;
        using (var game = Start("cellar"))
        {
            // Nobody knows yet whose computer this is.
            var copy = Assert.Single(game.Await(CloudSave.FindCopies()));
            Assert.True(game.Await(CloudSave.Take(copy)));
            Assert.Equal((5, 70, 3), (DayOf(0), DiamondLedger.Current!.Balance, SaveManager.Instance.Ledger.VipTokens));
            Assert.Equal(5, LastEvening.Current!.Campaign!.CampaignDuration);
            // Taking the copy made this computer belong to the same player. The attic must find
            // its own id unchanged later on.
            player = SaveManager.Instance.Ledger.PlayerId;
            Play(0, day: 9);
            Leave();
        }

        using (var game = Start("attic"))
        {
            Assert.Equal(player, SaveManager.Instance.Ledger.PlayerId);
            // The attic still has day 5 and is asked before day 9 from the cellar replaces it.
            Answer(game, "CloudSave_Conflict_KeepCloud");
            Assert.Equal(9, DayOf(0));
            Leave();
        }

        // Everybody knows everything now.
        using (var game = Start("cellar"))
            AssertQuiet(game);
        using (var game = Start("attic"))
            AssertQuiet(game);
    }

    /// <summary>
    /// The attic reaches day 7 and the cellar day 9, both from the same day 5. Whichever is kept,
    /// the other must still be among the copies and can be taken afterwards in the same game.
    /// </summary>
    [Theory]
    [InlineData("CloudSave_Conflict_KeepLocal", 7, 9)]
    [InlineData("CloudSave_Conflict_KeepCloud", 9, 7)]
    public void Who_played_on_both_chooses_and_can_still_have_the_other(string answer, int kept, int left)
    {
        ShareOneGame();
        PlayAt("attic", 7);
        // The cellar finds day 7 already in the folder, so it has to refuse it before it plays on
        // from its own day 5.
        PlayAt("cellar", 9, "CloudSave_Conflict_KeepLocal");
        using (var game = Start("attic"))
        {
            Answer(game, answer);
            Assert.Equal(kept, DayOf(0));
            AssertQuiet(game);
            var others = game.Await(CloudSave.FindCopies());
            Assert.Contains(left, others.Select(static copy => copy.Saves.Campaigns[0].CampaignDuration));
            Assert.True(game.Await(CloudSave.Take(others.First(copy => copy.Saves.Campaigns[0].CampaignDuration == left))));
            Assert.Equal(left, DayOf(0));
        }
    }

    [Fact]
    public void Who_decides_nothing_is_left_alone_until_the_next_start()
    {
        ShareOneGame();
        PlayAt("cellar", 9);
        using (var game = Start("attic"))
        {
            Reach(game);
            // Escape doesn't answer the conflict but asks whether to leave it open, and that is
            // confirmed here. Day 5 stays, and the sharing rests: IsShared is null, neither true
            // nor false.
            game.Strike(Key.Escape);
            game.Advance(0.2f);
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(true);
            game.Advance(0.5f);
            Assert.Equal(5, DayOf(0));
            Play(0, day: 6);
            AssertQuiet(game);
            Assert.Null(CloudSave.IsShared);
            Play(0, day: 7);
            // While the sharing rests, copies are still made on the computer itself, so day 6 can
            // be found.
            Assert.Contains(6, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.Campaigns[0].CampaignDuration)); // beside the saves
        }

        using (var game = Start("attic"))
            Reach(game);
    }

    /// <summary>
    /// In the second case a forged day 100 was refused before the damage. The copy offered must be
    /// the one of day 12 all the same.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_damaged_game_is_offered_its_last_sound_copy(bool hasRefusedForged)
    {
        using (var game = Start("attic", shares: hasRefusedForged))
        {
            Play(0, day: 12);
            if (hasRefusedForged)
            {
                Forge(100);
                game.Await(CloudSave.Sync());
                Answer(game, "CloudSave_Conflict_KeepLocal");
            }

            Leave();
        }

        Damage("attic", "slot-0.sav");
        using (var game = Start("attic", shares: false))
        {
            game.Expected.AddRange(["Reading from file failed", "corrupted", "can't be read"]);
            ScreenHelper.Instance.Object.FindBelow<PopupAlert>()?.ButtonPressed(true);
            game.Advance(31);
            game.Await(static () => ScreenHelper.Instance.Object.FindBelow<PopupQuestion>() is not null);
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(true);
            game.Advance(0.2f);
            Assert.Equal(12, DayOf(0));
            Assert.Equal(12, LastEvening.Current!.Campaign!.CampaignDuration);
            // The damaged file isn't deleted but kept under a longer name, even after the copy has
            // taken its place.
            Assert.Contains(_disks["attic"].Files.Keys, static name => name.StartsWith("slot-0.sav.", StringComparison.Ordinal) && name.Contains('-')); // still there
        }
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void A_lost_shared_save_comes_back_without_touching_what_was_played_since(bool shares, bool isGone)
    {
        using (var game = Start("attic", shares))
        {
            Play(0, day: 5);
            Play(1, day: 6);
            SaveManager.Instance.SharedSave.Gold = 800;
            // This copy has the latest date possible and is marked as shared. If the date alone
            // decided, its day 100 would be offered instead of the 800 gold.
            Assert.True(game.Await(CloudSave.PutAway(CopyOf(100, DateTime.MaxValue.Date, isShared: true)))); // forged, and not what is lost
            Leave();
        }

        if (isGone)
            Lose("attic", "shared.sav", "temp.bin");
        else
            Damage("attic", "shared.sav");
        // The first evening after the loss ends before anybody could answer, so the offer has to
        // outlast it.
        using (var game = Start("attic", shares, isGone ? [] : Unreadable))
            Leave(); // at once, in shock

        using (var game = Start("attic", shares))
        {
            game.Advance(shares ? 0 : 31);
            // Until the answer there is a new shared save without gold. Taking the copy brings
            // back the 800, and the two campaigns, which were never lost, keep their days.
            Assert.Equal(0, SaveManager.Instance.SharedSave.Gold);
            Answer(game, "CloudSave_Conflict_KeepCloud");
            Assert.Equal((800, 5, 6), (SaveManager.Instance.SharedSave.Gold, DayOf(0), DayOf(1)));
            AssertQuiet(game);
        }
    }

    /// <summary>
    /// Four evenings pass without an answer, and the last one ends with 10 gold. Taking the old
    /// copy adds that to its 800, which makes 810, and puts the 10 away; refusing it keeps 10 and
    /// puts the 800 away.
    /// </summary>
    [Theory]
    [InlineData("CloudSave_Conflict_KeepCloud", 810, 10)]
    [InlineData("CloudSave_Conflict_KeepLocal", 10, 800)]
    public void Whoever_never_decides_about_a_loss_has_new_copies_and_keeps_the_old_one(string answer, int gold, int putAway)
    {
        PlayWithGold(800, day: 5);
        Damage("attic", "shared.sav");
        for (var day = 6; day < 10; day++)
        {
            using var game = Start("attic", shares: false, Unreadable);
            game.Advance(day % 2 == 0 ? 0 : 31);
            Play(0, day);
            SaveManager.Instance.SharedSave.Gold = day + 1;
            if (day % 2 == 1)
                game.Await(CloudSave.Sync());
            Leave();
            // Two copies must lie beside the saves after each evening: the newest, which replaces
            // that of the evening before, and the one from before the loss.
            Assert.Equal([day, 5], CopiesBeside("attic").Select(static copy => copy.Saves.Campaigns[0].CampaignDuration));
        }

        using (var game = Start("attic", shares: false))
        {
            game.Advance(3);
            Answer(game, answer);
            Assert.Equal((gold, 9), (SaveManager.Instance.SharedSave.Gold, DayOf(0)));
            Leave();
        }

        using (var game = Start("attic", shares: false))
        {
            AssertQuiet(game);
            Assert.Contains(putAway, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.General.Gold));
        }
    }

    /// <summary>One file after the other can't be written for a moment, or nothing more from there on: the disk is full, or the game has ended.</summary>
    [Theory]
    [InlineData("CloudSave_Conflict_KeepCloud", true)]
    [InlineData("CloudSave_Conflict_KeepLocal", false)]
    [InlineData(null, false)]
    public void Whatever_breaks_off_while_a_loss_is_decided_the_last_copy_stays(string? answer, bool isForGood)
    {
        PlayWithGold(800, day: 5);
        Lose("attic", "shared.sav", "temp.bin");
        var (saves, copies) = (_disks["attic"], (MemoryDisk)_disks["attic"].Below("copies"));
        var (savesBefore, copiesBefore) = (saves.Files.ToList(), copies.Files.ToList());
        var (failing, changes) = (0, 0);
        // Each round starts from the same files and lets one later change fail: the first, then
        // the second, and so on. If a round makes 12 changes, rounds 1 to 12 each break one, and
        // round 13 counts only 12, which ends the loop with all of them tried.
        do
        {
            Refill(saves, savesBefore);
            Refill(copies, copiesBefore);
            (failing, changes) = (failing + 1, 0);
            saves.Changing = copies.Changing = _ =>
            {
                // With isForGood the changes after the failing one fail as well.
                if (++changes == failing || (isForGood && changes > failing))
                    throw new IOException("full");
            };
            using (var game = Start("attic", shares: false, "full", "can't be", "could not be written"))
            {
                Play(0, day: 9);
                if (answer is not null)
                {
                    game.Await(CloudSave.Sync());
                    game.Advance(2);
                    game.CloseDialogs();
                    // The failure may have prevented the question from coming up, so it is
                    // answered only if it is there.
                    if (IsAsked)
                        game.Press(answer);
                    game.Advance(1);
                }

                Leave();
            }

            // The disk works again before the next start, which shows what is really left.
            saves.Changing = copies.Changing = null;
            using (var game = Start("attic", shares: false, "can't be"))
            {
                game.Await(CloudSave.Sync());
                // The 800 gold may be in a copy or back in the shared save; it has to be in one of
                // them.
                Assert.Contains(800, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.General.Gold).Append(SaveManager.Instance.SharedSave.Gold));
            }
        }
        while (changes >= failing);

        static void Refill(MemoryDisk disk, List<KeyValuePair<string, byte[]>> files)
        {
            disk.Files.Clear();
            files.ForEach(file => disk.Files.Add(file.Key, file.Value));
        }
    }

    [Theory]
    [InlineData("CloudSave_Conflict_KeepCloud")]
    [InlineData("CloudSave_Conflict_KeepLocal")]
    public void After_a_loss_an_evening_from_elsewhere_can_still_be_taken(string first)
    {
        PlayWithGold(800, day: 5, shares: true);
        using (var game = Start("cellar"))
        {
            Assert.True(game.Await(CloudSave.Take(game.Await(CloudSave.FindCopies())[0])));
            Play(0, day: 9);
            SaveManager.Instance.SharedSave.Gold = 900;
            Leave();
        }

        Damage("attic", "shared.sav");
        using (var game = Start("attic", shares: true, Unreadable))
        {
            Reach(game);
            game.Advance(0.2f);
            // Pressed directly and not with Answer, which waits until no conflict is left: here
            // the second one, about the evening in the cellar, follows the first.
            game.Press(first);
            game.Advance(2);
            game.Await(static () => CloudSave.CurrentConflict?.CloudSave?.General.Gold == 900);
            game.Advance(1); // whoever clicks twice answers only once
            Answer(game, "CloudSave_Conflict_KeepCloud");
            Assert.Equal((900, 9), (SaveManager.Instance.SharedSave.Gold, DayOf(0)));
            AssertQuiet(game);
        }
    }

    [Fact]
    public void Who_has_lost_all_but_the_copies_gets_all_of_it_back()
    {
        using (var game = Start("attic", shares: false))
        {
            Play(0, day: 5);
            Purse.Current.GainHardCurrency(70);
            SaveManager.Instance.Ledger.VipTokens = 3;
            Leave();
        }

        // This clears the saves alone. The copies lie on a disk of their own below it and survive.
        _disks["attic"].Files.Clear();
        using (var game = Start("attic", shares: false))
        {
            Play(0, day: 2); // another campaign, in the place of the lost one
            SaveManager.Instance.Ledger.VipTokens++;
            Leave();
        }

        using (var game = Start("attic", shares: false))
        {
            game.Advance(3);
            Answer(game, "CloudSave_Conflict_KeepCloud");
            // The lost campaign returns to its slot, and the one begun since moves to the next.
            // The token gained meanwhile is added: 3 + 1 = 4.
            Assert.Equal((5, 2, 70, 4), (DayOf(0), DayOf(1), DiamondLedger.Current!.Balance, SaveManager.Instance.Ledger.VipTokens));
            AssertQuiet(game);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_ledger_goes_on_from_the_last_copy_without_what_was_spent(bool isGone)
    {
        string player;
        using (var game = Start("attic", shares: false))
        {
            Play(0, day: 5);
            Purse.Current.GainHardCurrency(70);
            SaveManager.Instance.Ledger.VipTokens = 3;
            player = SaveManager.Instance.Ledger.PlayerId;
            Leave();
            SaveManager.Instance.Ledger.Friends.Friends.Add(new() { Id = "BOB" }); // in an evening on which nothing else happens
            SaveManager.Instance.SaveEverythingNow();
            Leave();
            // The copy still knows 70 diamonds. The ledger must come back with 50, so what was
            // spent after the copy isn't given back.
            Assert.True(Purse.Current.SpendHardCurrency(20)); // after the last copy
            SaveManager.Instance.SaveEverythingNow();
        }

        if (isGone)
            Lose("attic", "ledger.sav", "ledger.sav.tmp");
        else
            Damage("attic", "ledger.sav");
        // The second evening shows that what was recovered has itself been saved.
        for (var evening = 0; evening < 2; evening++)
        {
            using var game = Start("attic", shares: false, Unreadable);
            var ledger = SaveManager.Instance.Ledger;
            Assert.Equal((50, 3, player, "BOB"), (DiamondLedger.Current!.Balance, ledger.VipTokens, ledger.PlayerId, Assert.Single(ledger.Friends.Friends).Id));
            AssertQuiet(game);
            Leave();
        }
    }

    [Fact]
    public void A_lost_ledger_takes_nothing_from_a_copy_that_is_cut_held_or_anothers()
    {
        byte[] anothers;
        using (var game = Start("attic", shares: false))
        {
            Play(0, day: 5);
            Purse.Current.GainHardCurrency(70);
            SaveManager.Instance.Ledger.VipTokens = 3;
            var copy = CopyOf(5, default);
            // The nine tokens would give it away if this copy were used, as 0 are expected below.
            copy.Saves.Ledger!.VipTokens = 9; // it has one
            anothers = copy.Write();
            Leave();
        }

        var copies = (MemoryDisk)_disks["attic"].Below("copies");
        var own = copies.Files["latest"];
        // The copy is cut, then empty, then another's. The null stands for the player's own whole
        // copy, which can't be opened because another program holds it.
        foreach (var last in (byte[]?[])[own[..^20], [], anothers, null])
        {
            Lose("attic", "ledger.sav", "ledger.sav.tmp");
            copies.Files["latest"] = last ?? own;
            copies.Opening = last is not null ? null : static _ => throw new IOException("held");
            using var game = Start("attic", shares: false, "can't be used");
            Assert.Equal((70, 0), (DiamondLedger.Current!.Balance, SaveManager.Instance.Ledger.VipTokens));
        }
    }

    /// <summary>The evening after the last copy broke off, and at the next one another program holds the ledger.</summary>
    [Fact]
    public void A_ledger_that_is_only_held_comes_back_with_what_the_last_copy_lacks()
    {
        using (var game = Start("attic", shares: false))
        {
            Play(0, day: 5);
            SaveManager.Instance.Ledger.VipTokens = 3;
            Leave();
            SaveManager.Instance.Ledger.VipTokens = 5;
            SaveManager.Instance.SaveEverythingNow();
        }

        // The prefix covers the ledger's second file as well, so neither of the two can be read.
        _disks["attic"].Opening = static name =>
        {
            if (name.StartsWith("ledger", StringComparison.Ordinal))
                throw new IOException("held");
        };
        using (var game = Start("attic", shares: false, Unreadable))
        {
            // The copy has 3 tokens, the held file 5. This evening goes on from the copy and gains
            // one, and once the file can be read again, that one is added to its 5, which makes 6.
            SaveManager.Instance.Ledger.VipTokens++;
            Leave();
        }

        _disks["attic"].Opening = null;
        using (var game = Start("attic", shares: false))
            Assert.Equal(6, SaveManager.Instance.Ledger.VipTokens);
    }

    [Fact]
    public void Deleted_games_are_put_away()
    {
        using var game = Start("attic", shares: false);
        Play(0, day: 5);
        Play(1, day: 6);
        game.Await(CloudSave.Sync());
        SaveManager.Instance.DeleteSave(0);
        SaveManager.Instance.SaveEverythingNow();
        game.Await(CloudSave.Sync());
        // The remaining copy dates from before the deletion and so still holds both campaigns.
        Assert.Equal([5, 6], Assert.Single(game.Await(CloudSave.FindCopies())).Saves.Campaigns.Select(static campaign => campaign.CampaignDuration));
    }

    [Fact]
    public void What_is_put_away_last_stays_however_old_it_is()
    {
        using var game = Start("attic", shares: false);
        // The days count down, so each copy was played earlier than the one put away before it. A
        // clean-up by age alone would throw out the copy that has just come in.
        for (var day = 40; day > 0; day--)
        {
            var general = new SaveData.General { FileName = SaveManager.SharedFileName, LastPlayedTime = Clock.Current.Now.AddDays(day) };
            Assert.True(game.Await(CloudSave.PutAway(SaveCopy.Of(new(general, [SampleSaves.Campaign(0, day)])))));
            Assert.Contains(day, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.Campaigns[0].CampaignDuration));
        }

        // Of the 40 copies put away, at least 10 are left and at most 20.
        Assert.InRange(game.Await(CloudSave.FindCopies()).Count, 10, 20);
    }

    /// <summary>Whoever can write to the folder can put a "newer" game of the player's there again and again.</summary>
    [Fact]
    public void Forged_games_ask_once_a_day_and_take_the_place_of_nothing()
    {
        PlayAt("attic", 5);
        for (var evening = 0; evening < 15; evening++)
        {
            using var game = Start("attic");
            // A genuine copy with the oldest possible date. It has to outlast all the forged ones
            // of the following evenings.
            if (evening == 0)
                Assert.True(game.Await(CloudSave.PutAway(CopyOf(3, default))));
            if (evening == 1)
                AssertQuiet(game); // it is still the same day
            game.Calendar.Pass(TimeSpan.FromDays(evening));
            Forge(100 + evening);
            game.Await(static () => !CloudSave.SyncActive);
            game.Await(CloudSave.Sync());
            Reach(game);
            // A date in the future isn't believed: the forged game is treated as older than the
            // player's own.
            Assert.True(CloudSave.CurrentConflict?.CloudSave?.General.LastPlayedTime < SaveManager.Instance.SharedSave.LastPlayedTime); // though dated 9999
            Answer(game, "CloudSave_Conflict_KeepLocal");
            // A second forged game on the same day asks nothing more.
            Forge(200 + evening);
            AssertQuiet(game);
        }

        using (var game = Start("attic"))
        {
            // This one claims to go on from the genuine copy by carrying its mark, and that must
            // not make the copy disappear.
            Forge(300, like: CopyOf(3, default).Mark);
            Assert.Contains(3, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.Campaigns[0].CampaignDuration));
        }
    }

    /// <summary>The battery of a computer is empty: its clock begins anew.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(3650)]
    public void What_was_played_elsewhere_is_newer_whatever_the_clock_here_says(int daysAgo)
    {
        using var game = Start("attic");
        Play(0, day: 5);
        AssertQuiet(game);
        // The time is taken before the clock goes back. It lies ahead of what this computer now
        // believes, and yet it must be kept as it is.
        var evening = SaveManager.Instance.SharedSave.LastPlayedTime.AddDays(9);
        game.Calendar.Pass(TimeSpan.FromDays(-daysAgo));
        Forge(14, played: evening);
        game.Await(CloudSave.Sync());
        Reach(game);
        Assert.Equal(evening, CloudSave.CurrentConflict?.CloudSave?.General.LastPlayedTime);
    }

    [Fact]
    public void Other_saves_are_taken_at_once_however_slow_the_folder_is()
    {
        ShareOneGame();
        PlayAt("cellar", 9);
        using var game = Start("attic");
        Reach(game);
        // From here on the shared folder answers nothing until the event is set.
        using var drive = KeepBusy();
        CloudSave.ForceSync();
        game.Advance(0.2f);
        game.Press("CloudSave_Conflict_KeepCloud");
        game.Advance(0.5f);
        // A new game begins while the folder is still busy. If the other saves were taken only
        // after that, they would throw the player out of it; the check below wants it still
        // loaded.
        GameManager.Instance.CreateNewGame(1);
        drive.Set();
        game.Await(static () => !CloudSave.SyncActive);
        game.Advance(2);
        Assert.Equal((true, 9), (GameManager.Instance.IsCampaignLoaded, DayOf(0)));
        game.Await(static () => !CloudSave.SyncActive);
        // In the end a copy with both campaigns, the one taken and the new one, has reached the
        // folder.
        Assert.Contains(Directory.GetFiles(Copies), static file => SaveCopy.Read(File.ReadAllBytes(file)).Copy?.Saves.Campaigns.Count == 2);
    }

    /// <summary>While a slow disk puts the saves away, somebody presses "Continue". Nothing would save the game that he sits in then.</summary>
    [Fact]
    public void Whoever_plays_on_while_other_saves_are_taken_is_back_in_the_menu()
    {
        ShareOneGame();
        PlayAt("cellar", 9);
        using var game = Start("attic");
        Reach(game);
        var copies = (MemoryDisk)_disks["attic"].Below("copies");
        // Runs when the old saves are first written away, in the middle of the exchange. It
        // removes itself at once, so it starts the game a single time, and the check for null
        // below proves that it ran.
        copies.Changing = _ =>
        {
            copies.Changing = null;
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // played above
        };
        Answer(game, "CloudSave_Conflict_KeepCloud");
        Assert.Null(copies.Changing);
        Assert.Equal((PanelStates.MainMenu, null, 9), (ScreenHelper.Instance.CurrentPanelState, GameManager.Instance.CurrentCampaign, DayOf(0)));
    }

    /// <summary>Two that write one file at the same time could leave half of it.</summary>
    [Fact]
    public void Whoever_leaves_while_the_folder_is_busy_writes_nothing_beside_that()
    {
        PlayAt("attic", 5);
        using var game = Start("attic", expected: "isn't ready");
        AssertQuiet(game);
        using var drive = KeepBusy();
        Play(0, day: 7);
        Leave();
        // Closing the window didn't write past the busy drive: the folder still has day 5.
        Assert.Equal(5, SharedDay());
        drive.Set();
        // This question waits its turn behind what was already in line, so day 7 has been written
        // once it is answered.
        game.Await(SharedFolder.Current!.Ask(static _ => true, false)); // it was reached just now
        Assert.Equal(7, SharedDay());

        int? SharedDay() => SaveCopy.Read(File.ReadAllBytes(Assert.Single(Directory.GetFiles(Copies)))).Copy?.Saves.Campaigns[0].CampaignDuration;
    }

    /// <summary>Other people, sync programs and bad sticks: whatever lies there, nothing here is lost or asked about.</summary>
    [Fact]
    public void What_is_cut_foreign_or_gone_changes_nothing()
    {
        ShareOneGame();
        PlayAt("cellar", 9);
        var files = Directory.GetFiles(Copies);
        Assert.Equal(2, files.Length);
        var whole = files.ToDictionary(static file => file, File.ReadAllBytes);
        var newer = files.MaxBy(File.GetLastWriteTimeUtc)!; // there are two
        // In turn an empty file, three bytes, a copy without its end, a file one byte above the
        // limit, and one of the right length whose rest is zeros. None may raise a question or
        // change day 5.
        foreach (var bytes in (byte[][])[[], [1, 2, 3], whole[newer][..^20], new byte[SaveCopy.MostBytes + 1], [.. whole[newer][..50], .. new byte[whole[newer].Length - 50]]])
        {
            File.WriteAllBytes(newer, bytes);
            using var game = Start("attic");
            AssertQuiet(game);
            Assert.Equal(5, DayOf(0));
        }

        File.WriteAllBytes(newer, whole[newer]);
        var away = Shared + "-away";
        // Moving the folder is like pulling out the stick. IsShared is then false, and after the
        // retry interval the returned folder is read and the conflict comes up.
        Directory.Move(Shared, away);
        using (var game = Start("attic", expected: ["can't be used"]))
        {
            AssertQuiet(game);
            Assert.False(CloudSave.IsShared);
            Directory.Move(away, Shared); // the stick is back
            game.Advance(GameConfiguration.Current.CloudSave.RetryIntervalSeconds + 1);
            Reach(game);
        }
    }

    [Fact]
    public void Who_played_with_a_newer_game_elsewhere_is_told_once_and_loses_nothing()
    {
        ShareOneGame();
        PlayAt("cellar", 9);
        var newest = Directory.GetFiles(Copies).MaxBy(File.GetLastWriteTimeUtc)!; // there are two
        // The last 32 bytes are the SHA-256 of the rest. They are cut off, the byte after the ten
        // characters of the heading is raised by one, and the hash is made anew, so the file is
        // whole and only its version is unknown.
        var file = File.ReadAllBytes(newest)[..^32];
        file[file.AsSpan().IndexOf("quon2 save"u8) + 10]++; // the version
        byte[] newer = [.. file, .. System.Security.Cryptography.SHA256.HashData(file)];
        File.WriteAllBytes(newest, newer);
        using var game = Start("attic");
        Answer(game, "CloudSave_Conflict_KeepLocal");
        AssertQuiet(game);
        Assert.Equal(5, DayOf(0));
        // The file is unchanged byte for byte: a game that can't read it must not write over it.
        Assert.Equal(newer, File.ReadAllBytes(newest));
    }

    [Fact]
    public void A_copied_folder_of_saves_gets_a_name_of_its_own()
    {
        ShareOneGame();
        // The cellar becomes a copy of the attic, with its preferences and saves, so at first both
        // have the same name in the shared folder.
        Directory.Delete(Path.Combine(_all, "cellar"), recursive: true);
        Directory.CreateDirectory(Path.Combine(_all, "cellar"));
        File.Copy(Path.Combine(_all, "attic", "preferences.json"), Path.Combine(_all, "cellar", "preferences.json"));
        _disks["cellar"] = new();
        foreach (var (name, bytes) in _disks["attic"].Files)
            _disks["cellar"].Files[name] = bytes;

        PlayAt("attic", 7);
        PlayAt("cellar", 9, "CloudSave_Conflict_KeepLocal");
        // One file from the attic, one from the former cellar and one under a new name. With only
        // two, both computers would be writing over the same one.
        Assert.Equal(3, Directory.GetFiles(Copies).Length);
        using var game = Start("attic");
        Answer(game, "CloudSave_Conflict_KeepCloud");
        Assert.Equal(9, DayOf(0));
    }

    [Fact]
    public void Copies_of_computers_long_gone_are_cleared_away_unless_they_hold_something_new()
    {
        const int later = 24 * 100; // the days of a campaign are hours here
        ShareOneGame();
        PlayAt("attic", later);
        // The cellar's copy held nothing that the attic doesn't know, so it is removed after 2400
        // hours, which are 100 days.
        Assert.Single(Directory.GetFiles(Copies));
        PlayAt("cellar", 9, "CloudSave_Conflict_KeepLocal");
        PlayAt("attic", 2 * later, "CloudSave_Conflict_KeepLocal");
        // This time the cellar's file held day 9, which the attic had refused. It leaves the
        // shared folder too, but day 9 is put away first.
        Assert.Single(Directory.GetFiles(Copies));
        using var game = Start("attic");
        Assert.Contains(9, game.Await(CloudSave.FindCopies()).Select(static copy => copy.Saves.Campaigns[0].CampaignDuration)); // put away
    }

    /// <summary>They share the folder, too. Hers was played later, but not by him.</summary>
    [Fact]
    public void A_friends_game_is_never_taken_for_ones_own()
    {
        PlayAt("marga", 9);
        using var game = Start("greg");
        Play(0, day: 3);
        AssertQuiet(game);
        var ledger = SaveManager.Instance.Ledger;
        var hers = Assert.Single(game.Await(CloudSave.FindCopies()));
        var file = Assert.Single(Directory.GetFiles(Copies, $"{hers.PlayerId}-*"));
        // Her copy under his id: the file's name alone must not make it his.
        File.Copy(file, Path.Combine(Copies, $"{ledger.PlayerId}-1"));
        AssertQuiet(game);

        Choose(isHis: false);
        // After a refusal both the day and the ledger are unchanged.
        Assert.Equal((3, ledger), (DayOf(0), SaveManager.Instance.Ledger));
        ledger.Friends.Friends.Add(new() { Id = hers.PlayerId });
        SaveManager.Instance.SaveEverythingNow();
        AssertQuiet(game);
        // Once she is known as a friend, her copies are no longer listed.
        Assert.Empty(game.Await(CloudSave.FindCopies()));

        Choose(isHis: true); // on a new computer it may have been him all the same
        game.Await(() => SaveManager.Instance.Ledger.PlayerId == hers.PlayerId);
        Assert.Equal(9, DayOf(0));
        // His own game was put away before hers took its place, still under his old id.
        Assert.Contains(game.Await(CloudSave.FindCopies()), copy => copy.PlayerId == ledger.PlayerId && copy.Saves.Campaigns[0].CampaignDuration == 3);

        void Choose(bool isHis)
        {
            CloudSave.Choose(hers);
            game.Advance(0.2f);
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(isHis); // asked just now
            game.Advance(0.5f);
        }
    }

    [Fact]
    public void After_a_long_winter_on_one_computer_the_others_old_copy_is_still_known()
    {
        ShareOneGame();
        using var game = Start("attic");
        // 114 copies are made here, while the cellar's file stays as it was. It must still count
        // as known and raise no question.
        for (var day = 6; day < 120; day++)
        {
            Play(0, day);
            game.Await(static () => !CloudSave.SyncActive);
            game.Await(CloudSave.Sync());
        }

        AssertQuiet(game);
    }

    /// <summary>By then each has made more copies than a save remembers.</summary>
    [Theory]
    [InlineData("CloudSave_Conflict_KeepLocal")]
    [InlineData("CloudSave_Conflict_KeepCloud")]
    public void After_a_long_winter_on_both_computers_one_answer_is_enough(string answer)
    {
        ShareOneGame();
        // Each computer makes 110 copies without seeing the other's. The attic has to refuse the
        // cellar's days first.
        foreach (var (computer, first) in ((string, int)[])[("cellar", 200), ("attic", 400)])
        {
            using var game = Start(computer);
            if (computer == "attic")
                Answer(game, "CloudSave_Conflict_KeepLocal");
            for (var day = first; day < first + 110; day++)
            {
                Play(0, day);
                game.Await(static () => !CloudSave.SyncActive);
                game.Await(CloudSave.Sync());
            }

            Leave();
        }

        PlayAt("cellar", 600, answer);
        for (var day = 1; day < 4; day++)
        {
            using var game = Start("cellar");
            // A refused game may be asked about again on another day, so days pass to show that
            // the answer holds.
            game.Calendar.Pass(TimeSpan.FromDays(day));
            AssertQuiet(game);
            Leave();
        }
    }

    [Fact]
    public void A_copy_tells_when_its_saves_were_played_last()
    {
        using var game = Start("attic");
        Play(0, day: 5);
        AssertQuiet(game);
        Assert.Equal(SaveManager.Instance.SharedSave.LastPlayedTime, SaveCopy.Read(File.ReadAllBytes(Assert.Single(Directory.GetFiles(Copies)))).Copy?.Played);
    }

    [Fact]
    public void Whoever_leaves_his_friends_is_gone_from_all_his_computers()
    {
        var pages = Path.Combine(Shared, SharedFolder.OwnFolder, SharedFriends.Area);
        using (var game = Start("attic"))
        {
            Assert.True(game.Await(Friends.InitFriends("Marga")));
            Leave();
        }

        // The friends were joined before the game is shared, so the cellar takes that over
        // together with the saves.
        ShareOneGame();
        using (var game = Start("attic"))
        {
            Assert.True(game.Await(Friends.RemoveFriendCode()));
            Assert.Empty(Directory.GetFiles(pages));
            Play(0, day: 7);
            Leave();
        }

        using (var game = Start("cellar"))
        {
            // The cellar still believes in its friends and writes the page again. Taking the
            // attic's saves tells it that he has left, and the page goes.
            game.Await(() => Directory.GetFiles(pages).Length == 1); // here he hasn't heard of it
            Answer(game, "CloudSave_Conflict_KeepCloud");
            game.Await(() => Directory.GetFiles(pages).Length == 0);
        }
    }

    private static FriendsService Friends => BackendManager.Current!.Friends;

    /// <summary>
    /// Looked up at each use, so it belongs to the game that is running now.
    /// </summary>
    private static CloudSaveService CloudSave => BackendManager.Current!.CloudSave;

    private static int DayOf(int slot) => SaveManager.Instance.GetCampaignSave(slot)!.CampaignDuration;

    private static void Play(int slot, int day) => OtherComputer.Play(slot, day);

    /// <summary>
    /// Closing the window also makes the evening's last copy. Tests that want saves newer than the
    /// copy call SaveEverythingNow and don't leave.
    /// </summary>
    private static void Leave() => Devices.Current.Window.Close();

    /// <summary>
    /// Needs a running game, as the copy carries the id of its player. A default date is older than
    /// any real evening, and DateTime.MaxValue.Date is later than all of them.
    /// </summary>
    private static SaveCopy CopyOf(int day, DateTime played, bool isShared = false) => SaveCopy.Of(
        new(
            new() { FileName = SaveManager.SharedFileName, LastPlayedTime = played },
            [SampleSaves.Campaign(0, day)],
            new() { FileName = LedgerState.LedgerFileName, PlayerId = SaveManager.Instance.Ledger.PlayerId }),
        isShared);

    /// <summary>A slow drive has something to do until the event is set.</summary>
    private static ManualResetEventSlim KeepBusy()
    {
        var drive = new ManualResetEventSlim();
        // Not awaited: the request occupies the folder while the test goes on. The event has to be
        // set before anything waits for the folder, or both would wait for ever.
        _ = SharedFolder.Current!.Ask( // each of these tests shares one
            _ =>
            {
                drive.Wait();
                return true;
            },
            false);
        return drive;
    }

    private static bool IsAsked => ScreenHelper.Instance.CurrentPanelState == PanelStates.CloudSave;

    private static void Reach(TestGame game) => game.Await(static () => IsAsked);

    /// <summary>
    /// Waits for the question, presses the button, and returns when the work is done and no
    /// conflict is left. The last Sync makes sure that the result has reached the copies. If a
    /// second conflict followed, this would go on waiting.
    /// </summary>
    private static void Answer(TestGame game, string answer)
    {
        Reach(game);
        game.Advance(0.2f);
        game.Press(answer);
        game.Await(static () => !CloudSave.SyncActive && !IsAsked && CloudSave.CurrentConflict is null);
        game.Await(CloudSave.Sync());
    }

    /// <summary>
    /// Lets a running exchange end, does another and leaves time for a panel to open. Without these
    /// steps it would pass simply because nothing had been compared yet.
    /// </summary>
    private static void AssertQuiet(TestGame game)
    {
        game.Await(static () => !CloudSave.SyncActive);
        game.Await(CloudSave.Sync());
        game.Advance(0.2f);
        Assert.False(IsAsked);
    }

    /// <summary>
    /// Leaves attic and cellar with the same player, the same day 5 and one file each in the shared
    /// folder. At this point the attic's copy is the only one to take, hence the first.
    /// </summary>
    private void ShareOneGame()
    {
        PlayAt("attic", 5);
        using var game = Start("cellar");
        Assert.True(game.Await(CloudSave.Take(game.Await(CloudSave.FindCopies())[0])));
        game.Await(CloudSave.Sync());
        Leave();
    }

    /// <summary>
    /// Without an answer this also checks that nothing is asked, so callers must name one whenever
    /// a conflict is due.
    /// </summary>
    private void PlayAt(string computer, int day, string answer = "")
    {
        using var game = Start(computer);
        if (answer.Length > 0)
            Answer(game, answer);
        else
            AssertQuiet(game);
        Play(0, day);
        Leave();
    }

    /// <summary>
    /// Writes a copy of the current player straight into the folder, past the service. Without a
    /// time it is dated as late as possible, and the mark it claims to follow is set before the
    /// bytes are written.
    /// </summary>
    private void Forge(int day, string like = "", DateTime? played = null)
    {
        var copy = CopyOf(day, played ?? DateTime.MaxValue.Date);
        copy.Saves.General.CloudSaveHash = like;
        Directory.CreateDirectory(Copies);
        File.WriteAllBytes(Path.Combine(Copies, $"{copy.PlayerId}-0"), copy.Write());
    }

    private void PlayWithGold(int gold, int day, bool shares = false)
    {
        using var game = Start("attic", shares);
        Play(0, day);
        SaveManager.Instance.SharedSave.Gold = gold;
        Leave();
    }

    /// <summary>
    /// Copies that can't be read come out as null and are dropped by OfType. The latest played
    /// comes first, which the comparisons rely on.
    /// </summary>
    private IEnumerable<SaveCopy> CopiesBeside(string computer) => ((MemoryDisk)_disks[computer].Below("copies")).Files.Values
        .Select(static file => SaveCopy.Read(file).Copy).OfType<SaveCopy>().OrderByDescending(static copy => copy.Played);

    private void Lose(string computer, params IEnumerable<string> names)
    {
        foreach (var name in names)
            _disks[computer].Files.Remove(name);
    }

    /// <summary>
    /// Cuts five bytes off the save and off its second file, so that neither is whole. Both must
    /// exist, or the lookup throws.
    /// </summary>
    private void Damage(string computer, string name)
    {
        foreach (var file in (string[])[name, FileFunctions.CopyOf(name)])
            _disks[computer].Files[file] = _disks[computer].Files[file][..^5];
    }

    /// <summary>
    /// Starts a computer, new or known by name. The shared folder is remembered in its data folder,
    /// so it is set up only if none is known yet, and passing false for shares doesn't end a
    /// sharing that already exists.
    /// </summary>
    private TestGame Start(string computer, bool shares = true, params string[] expected)
    {
        var data = Directory.CreateDirectory(Path.Combine(_all, computer)).FullName;
        if (!_disks.TryGetValue(computer, out var disk))
            _disks[computer] = disk = new();
        var game = new TestGame().RollFreely();
        game.Expected.AddRange(expected);
        game.StartGame(disk, data);
        if (shares && SharedFolder.Current is null)
        {
            Directory.CreateDirectory(Shared);
            game.Share(Shared);
        }

        game.Advance(0.3f);
        ScreenHelper.Instance.Object.FindBelow<PopupAlert>()?.ButtonPressed(true); // what happened to the files
        return game;
    }
}
