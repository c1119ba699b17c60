namespace FiveChairs.Game.Tests;

/// <summary>Saves that somebody else wrote, or that were copied here by hand, in real folders.</summary>
public sealed class ForeignSavesTests : IDisposable
{
    private static readonly string[] Unreadable = ["Reading from file failed", "corrupted", "Shared save", "is damaged", "it is kept as"];

    private readonly string _root = Directory.CreateTempSubdirectory("five-chairs-foreign-").FullName;

    private string Folder => Path.Combine(_root, "saves");

    private string Elsewhere => Path.Combine(_root, "elsewhere");

    private static SaveManager Saves => SaveManager.Instance;

    private static IEnumerable<string?> Campaigns => Saves.GetCampaignSaves().Select(static save => save.Data?.PlaythroughId).OfType<string>();

    public void Dispose() => Directory.Delete(_root, recursive: true);

    /// <summary>A save names its own file. Written by somebody else, that may be any file.</summary>
    [Fact]
    public void No_save_chooses_the_file_that_is_written_or_deleted()
    {
        Begin(0);
        var letter = Path.Combine(_root, "letter.txt");
        File.WriteAllText(letter, "Dear Mira");
        foreach (var name in new[] { "shared.sav", "ledger.sav", "slot-0.sav" })
        {
            Change(name, save =>
            {
                save.FileName = "../letter.txt";
                (save as SaveData.General)?.SaveGameNames[0] = "../letter.txt";
            });
        }

        Play(
            static _ =>
            {
                Saves.Load(Saves.GetCampaignSave(0)!); // begun above
                Saves.CampaignSave!.CampaignDuration++; // just loaded
                Purse.Current.GainHardCurrency(5);
                Saves.SaveEverythingNow();
                Saves.UnloadSave();
                Saves.DeleteSave(0);
            },
            "holds the campaign of");
        Assert.Equal("Dear Mira", File.ReadAllText(letter));
        Assert.Equal([letter], Directory.GetFiles(_root));
    }

    /// <summary>Saves from another computer, perhaps to one where somebody has played as well. Their key comes later.</summary>
    [Theory]
    [InlineData("*", false, false)]
    [InlineData("*", true, true)]
    [InlineData("*.sav", true, false)] // with the older ones as copies beside them
    [InlineData("s*.sav", true, true)] // without the ledger; the shared save knows the diamonds, too
    public void Saves_without_their_key_wait_for_it(string copied, bool wasPlayed, bool isPlayedMeanwhile)
    {
        var campaigns = new List<string> { Begin(0, gold: 700, diamonds: 70, seconds: 3600) };
        Directory.Move(Folder, Elsewhere);
        if (wasPlayed)
            campaigns.Add(Begin(copied == "*" ? 1 : 0)); // its copy isn't overwritten
        CopyFromElsewhere(copied, static name => !name.StartsWith("save", StringComparison.Ordinal));
        Play(static game => Assert.Contains("save.key is missing", Told(game), StringComparison.Ordinal), Unreadable);
        if (isPlayedMeanwhile)
            campaigns.Add(Begin(2, gold: 20, expected: Unreadable));

        CopyFromElsewhere("save.key");
        for (var evening = 0; evening < 2; evening++)
        {
            Play(game =>
            {
                Assert.DoesNotContain("damaged", Told(game), StringComparison.Ordinal);
                Assert.Equal((700, 70, 70), (Saves.SharedSave.Gold, Saves.SharedSave.HardCurrency, DiamondLedger.Current!.Balance));
                Assert.Equal(campaigns.Order(), Campaigns.Order());
            }, "holds the campaign of"); // in its place there may be another by now
        }
    }

    /// <summary>They belong to another user, or a program doesn't let go of them. Meanwhile somebody plays.</summary>
    [Theory]
    [InlineData("shared.sav temp.bin")]
    [InlineData("temp.bin", "shared.sav")]
    [InlineData("ledger.sav")] // its copy goes on
    [InlineData("ledger.sav ledger.sav.tmp")]
    [InlineData("ledger.sav.tmp", "ledger.sav")]
    [InlineData("shared.sav temp.bin ledger.sav ledger.sav.tmp slot-0.sav slot-0.sav.tmp")]
    public void Saves_that_nobody_may_open_are_back_once_they_can_be_read(string closed, string? gone = null)
    {
        var campaigns = new List<string> { Begin(0, gold: 700, diamonds: 70, seconds: 3600) };
        Play(static _ => Saves.Ledger.VipTokens = 3);
        if (gone is not null)
            File.Delete(Path.Combine(Folder, gone));
        var names = closed.Split(' ');
        PlayWithout(
            _ =>
            {
                GameManager.Instance.CreateNewGame(names.Contains("slot-0.sav") ? 0 : 1);
                campaigns.Add(Saves.CampaignSave!.PlaythroughId); // just begun
                Saves.Ledger.VipTokens++;
                Saves.Ledger.Friends.FriendCode = "SOUP-4417";
            },
            names);
        for (var evening = 0; evening < 2; evening++)
        {
            Play(_ =>
            {
                Assert.Equal((700, 70, 4), (Saves.SharedSave.Gold, DiamondLedger.Current!.Balance, Saves.Ledger.VipTokens));
                Assert.Equal("SOUP-4417", Saves.Ledger.Friends.FriendCode);
                Assert.Equal(campaigns.Order(), Campaigns.Order());
            }, "holds the campaign of"); // it came back to another place
        }
    }

    /// <summary>A backup holds first the shared save, which goes on from its copy, and another time the ledger.</summary>
    [Fact]
    public void A_save_that_went_on_from_its_copy_stays_and_keeps_no_other_away()
    {
        Begin(0, gold: 700, diamonds: 70, seconds: 3600);
        Play(static _ => Saves.Ledger.VipTokens = 3);
        PlayWithout(static _ => Saves.SharedSave.Gold = 100, "shared.sav"); // spent in the menu
        PlayWithout(static _ => Saves.Ledger.VipTokens++, "ledger.sav", "ledger.sav.tmp");
        for (var evening = 0; evening < 2; evening++)
            Play(static _ => Assert.Equal((100, 70, 4), (Saves.SharedSave.Gold, DiamondLedger.Current!.Balance, Saves.Ledger.VipTokens)));
    }

    /// <summary>Told of the missing key, many will simply copy everything once more.</summary>
    [Fact]
    public void A_campaign_that_comes_again_with_its_key_is_there_once()
    {
        var there = Begin(0, gold: 700);
        Directory.Move(Folder, Elsewhere);
        Begin(0);
        CopyFromElsewhere("*.sav");
        Play(static _ => { }, Unreadable);
        CopyFromElsewhere("*");
        Play(_ => Assert.Equal((700, there), (Saves.SharedSave.Gold, Assert.Single(Campaigns))));
    }

    /// <summary>Whoever copies everything overwrites the key of those who played here.</summary>
    [Fact]
    public void All_files_of_another_computer_leave_the_campaigns_here_readable()
    {
        var there = Begin(0, gold: 700);
        Directory.Move(Folder, Elsewhere);
        var here = Begin(1);
        CopyFromElsewhere("*");
        Play(_ => Assert.Equal((700, there, here), (Saves.SharedSave.Gold, Saves.GetCampaignSave(0)?.PlaythroughId, Saves.GetCampaignSave(1)?.PlaythroughId)));
    }

    /// <summary>A backup is put in the place of a campaign. The next save would overwrite the last trace of that one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // it was made by a version that knew fewer members
    public void A_save_put_in_the_place_of_another_opens_and_the_other_is_kept(bool isEarlier)
    {
        var backup = Begin(0);
        Directory.CreateDirectory(Elsewhere);
        var file = Path.Combine(Folder, "slot-0.sav");
        File.Copy(file, Path.Combine(Elsewhere, "slot-0.sav"));
        Play(static _ => Saves.DeleteSave(0));
        var current = Begin(0);
        CopyFromElsewhere("slot-0.sav");
        if (isEarlier)
            ForgetAMember(file);
        Play(_ =>
        {
            Assert.Equal(backup, Saves.GetCampaignSave(0)?.PlaythroughId);
            Saves.Load(Saves.GetCampaignSave(0)!); // just read
            Saves.CampaignSave!.CampaignDuration++; // just loaded
        });
        File.Copy(file + ".older-1", file, overwrite: true);
        Play(_ => Assert.Equal(current, Saves.GetCampaignSave(0)?.PlaythroughId));
    }

    [Fact]
    public void A_file_far_too_large_for_a_save_is_not_even_read()
    {
        Begin(0);
        foreach (var name in new[] { "slot-0.sav", "slot-0.sav.tmp" })
            File.WriteAllBytes(Path.Combine(Folder, name), new byte[14_000_000]);
        using var game = new TestGame { Expected = { "far too many for a save", "corrupted" } };
        var saves = game.AddSaves(new FolderDisk(Folder));
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(FileState.Corrupted, saves.GetCampaignSaves()[0].FileState);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    /// <summary>Whoever opens a pipe waits for ever.</summary>
    [Fact]
    public async Task Pipes_in_the_place_of_files_hold_nobody_up()
    {
        if (OperatingSystem.IsWindows())
            return;
        var (save, preferences) = (Path.Combine(_root, "slot-0.sav"), Path.Combine(_root, "preferences.json"));
        using (var program = System.Diagnostics.Process.Start("mkfifo", [save, preferences]))
            await program.WaitForExitAsync(TestContext.Current.CancellationToken);
        var reading = Task.Run(() => (new FolderDisk(_root).Read("slot-0.sav"), new Preferences(preferences)), TestContext.Current.CancellationToken);
        await reading.WaitAsync(TimeSpan.FromSeconds(5), TestContext.Current.CancellationToken);
    }

    /// <summary>What the main menu has to say.</summary>
    private static string Told(TestGame game)
    {
        var told = "";
        game.Advance(0.5f);
        while (ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup)
        {
            told += string.Join(' ', Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text));
            game.Strike(Key.Enter);
            game.Advance(0.5f);
        }

        return told;
    }

    /// <summary>Begins a campaign, and answers what it can be known by.</summary>
    private string Begin(int slot, int gold = 5, int diamonds = 1, int seconds = 0, params string[] expected)
    {
        var id = "";
        Play(
            _ =>
            {
                GameManager.Instance.CreateNewGame(slot);
                id = Saves.CampaignSave!.PlaythroughId; // just begun
                (Saves.SharedSave.Gold, Saves.SharedSave.LifeTimePlayed) = (gold, seconds);
                Purse.Current.GainHardCurrency(diamonds - DiamondLedger.Current!.Balance);
            },
            expected);
        return id;
    }

    /// <summary>An evening on the files as they are.</summary>
    private void Play(Action<TestGame> evening, params string[] expected)
    {
        var disk = new FolderDisk(Folder);
        using (var game = new TestGame().RollFreely())
        {
            game.Expected.AddRange(expected);
            game.StartGame(disk);
            evening(game);
            game.Frame();
            Devices.Current.Window.Close();
        }

        disk.RunNow(static _ => { }); // it may still be writing
    }

    /// <summary>An evening on which nobody can open these files.</summary>
    private void PlayWithout(Action<TestGame> evening, params string[] names)
    {
        var held = names.Select(name => new FileStream(Path.Combine(Folder, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None)).ToList();
        Play(evening, [.. Unreadable, "made anew", "can't be read just now"]);
        held.ForEach(static file => file.Dispose());
    }

    private void CopyFromElsewhere(string pattern, Predicate<string>? which = null)
    {
        Directory.CreateDirectory(Folder);
        foreach (var name in Directory.GetFiles(Elsewhere, pattern).Select(Path.GetFileName).OfType<string>().Where(name => which?.Invoke(name) != false))
            File.Copy(Path.Combine(Elsewhere, name), Path.Combine(Folder, name), overwrite: true);
    }

    private void Change(string name, Action<SaveData.SaveFile> change)
    {
        var cipher = SaveCipher.Of(new FolderDisk(Folder));
        var file = Path.Combine(Folder, name);
        var plain = cipher.Decrypt(File.ReadAllBytes(file));
        SaveData.SaveFile save = name switch
        {
            "shared.sav" => RecordFormat.Decode<SaveData.General>(plain),
            "ledger.sav" => RecordFormat.Decode<LedgerState>(plain),
            _ => RecordFormat.Decode<SaveData.Campaign>(plain),
        };
        change(save);
        File.WriteAllBytes(file, cipher.Encrypt(RecordFormat.Encode(save)));
    }

    // Takes away PinkTroglodytes, which is number 29, and corrects the record's length.
    private void ForgetAMember(string file)
    {
        var cipher = SaveCipher.Of(new FolderDisk(Folder));
        var plain = cipher.Decrypt(File.ReadAllBytes(file));
        var at = plain.AsSpan().IndexOf((ReadOnlySpan<byte>)[0xE8, 0x01, 0x00, 0xF2, 0x01]);
        plain = [.. plain[..at], .. plain[(at + 3)..]];
        var length = (plain[1] & 0x7F) + (plain[2] << 7) - 3; // in two bytes of seven bits
        Assert.InRange(length, 1 << 7, (1 << 14) - 1);
        (plain[1], plain[2]) = ((byte)(0x80 | (length & 0x7F)), (byte)(length >> 7));
        File.WriteAllBytes(file, cipher.Encrypt(plain));
    }
}
