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
    [InlineData("*", true, true, 20, 1)] // what was earned meanwhile comes on top
    [InlineData("*.sav", true, false)] // with the older ones as copies beside them
    [InlineData("s*.sav", true, true)] // without the ledger; the shared save knows the diamonds, too
    public void Saves_without_their_key_wait_for_it(string copied, bool wasPlayed, bool isPlayedMeanwhile, int gold = 0, int diamonds = 0)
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
                Assert.Equal(
                    (700 + gold, 70 + diamonds, 70 + diamonds),
                    (Saves.SharedSave.Gold, Saves.SharedSave.HardCurrency, DiamondLedger.Current!.Balance));
                Assert.Equal(campaigns.Order(), Campaigns.Order());
            }, "holds the campaign of"); // in its place there may be another by now
        }
    }

    /// <summary>They belong to another user, or a program doesn't let go of them. Meanwhile somebody plays.</summary>
    [Theory]
    [InlineData("shared.sav")] // its copy goes on, here and below
    [InlineData("shared.sav temp.bin")]
    [InlineData("temp.bin", "shared.sav")]
    [InlineData("ledger.sav")]
    [InlineData("ledger.sav ledger.sav.tmp")]
    [InlineData("ledger.sav.tmp", "ledger.sav")]
    [InlineData("slot-0.sav")]
    [InlineData("shared.sav temp.bin ledger.sav ledger.sav.tmp slot-0.sav slot-0.sav.tmp")]
    public void Saves_that_nobody_may_open_are_back_once_they_can_be_read(string closed, string? gone = null)
    {
        var campaigns = new List<string> { BeginRich() };
        if (gone is not null)
            File.Delete(Path.Combine(Folder, gone));
        var names = closed.Split(' ');
        PlayWithout(
            _ =>
            {
                if (names is ["slot-0.sav"])
                {
                    Saves.Load(Saves.GetCampaignSave(0)!); // begun above
                    Saves.CampaignSave!.CampaignDuration++; // just loaded
                }
                else
                {
                    GameManager.Instance.CreateNewGame(names.Contains("slot-0.sav") ? 0 : 1);
                    campaigns.Add(Saves.CampaignSave!.PlaythroughId); // just begun
                }

                Earn();
                Saves.Ledger.Friends.FriendCode = "SOUP-4417";
            },
            names);
        for (var evening = 0; evening < 2; evening++)
        {
            Play(_ =>
            {
                AssertRich(evenings: 1);
                Assert.Equal("SOUP-4417", Saves.Ledger.Friends.FriendCode);
                Assert.Equal(campaigns.Order(), Campaigns.Order());
            }, "holds the campaign of"); // it came back to another place
        }

        Assert.Empty(Directory.GetFiles(Folder, "*.locked-*")); // each start would read them
    }

    /// <summary>Each evening somebody earns as much, whatever can be opened.</summary>
    [Theory]
    [InlineData("shared ledger", "ledger", "")]
    [InlineData("shared ledger", "shared", "")]
    [InlineData("shared", "shared ledger", "")]
    [InlineData("ledger", "shared ledger", "ledger", "")]
    public void However_many_evenings_it_takes_nothing_is_lost_or_there_twice(params string[] closed)
    {
        BeginRich();
        var held = new Dictionary<string, List<FileStream>>();
        foreach (var names in closed)
        {
            foreach (var name in held.Keys.Except(names.Split(' ')).ToList())
            {
                held[name].ForEach(static file => file.Dispose());
                held.Remove(name);
            }

            foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(name => !held.ContainsKey(name)))
                held[name] = Hold($"{name}.sav", name == "shared" ? "temp.bin" : $"{name}.sav.tmp");
            Play(static _ => Earn(), [.. Unreadable, "can't be read just now"]);
        }

        Play(_ => AssertRich(closed.Length));
    }

    /// <summary>On Windows nobody moves a file that a program holds. It's moved as soon as that lets go, in the middle of the evening.</summary>
    [Fact]
    public void A_save_that_could_not_even_be_moved_is_back_as_well()
    {
        var disk = new MemoryDisk();
        Evening(disk, static () => (Saves.SharedSave.Gold, Saves.SharedSave.LifeTimePlayed) = (700, 3600));
        disk.Opening = disk.Changing = static name =>
        {
            if (name is "shared.sav" or "temp.bin")
                throw new IOException("held");
        };
        Evening(
            disk,
            () =>
            {
                (disk.Opening, disk.Changing) = (null, null);
                Saves.SharedSave.Gold += 50;
            },
            [.. Unreadable, "can't be"]);
        Evening(disk, static () => Assert.Equal(750, Saves.SharedSave.Gold));
    }

    /// <summary>The other program may let go only after the game has ended. The next start must not write over what it held.</summary>
    [Theory]
    [InlineData("ledger")]
    [InlineData("shared")]
    [InlineData("ledger", "ledger")]
    [InlineData("shared", "shared")]
    [InlineData("shared ledger", "shared ledger", "")]
    [InlineData("shared ledger", "ledger", "shared", "")]
    [InlineData("shared", "ledger", "")]
    public void Saves_that_were_held_for_whole_evenings_are_back_as_well(params string[] held)
    {
        var disk = new MemoryDisk();
        Evening(disk, static () =>
        {
            GameManager.Instance.CreateNewGame(0);
            (Saves.SharedSave.Gold, Saves.SharedSave.LifeTimePlayed, Saves.Ledger.VipTokens) = (700, 3600, 3);
            Purse.Current.GainHardCurrency(70 - DiamondLedger.Current!.Balance);
        });
        foreach (var names in held)
        {
            disk.Opening = disk.Changing = name =>
            {
                if (names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Any(save => name == $"{save}.sav" || name == FileFunctions.CopyOf($"{save}.sav")))
                    throw new IOException("held");
            };
            Evening(disk, Earn, [.. Unreadable, "can't", "could not be written", "Failed to back up"]);
        }

        (disk.Opening, disk.Changing) = (null, null);
        Evening(disk, () => AssertRich(held.Length), "can't be read; it is kept as");
        Evening(disk, () => AssertRich(held.Length));
        Assert.DoesNotContain(disk.Files.Keys, static name => name.Contains(".locked-", StringComparison.Ordinal) || name == "together.bin");
    }

    /// <summary>The settings may bring another key, which opens nothing that is here.</summary>
    [Fact]
    public void Whoever_takes_a_key_from_the_settings_again_has_his_saves_back_at_once()
    {
        BeginRich();
        var disk = new FolderDisk(Folder);
        using (var game = new TestGame().RollFreely())
        {
            game.Expected.AddRange(Unreadable);
            var settings = game.Scene.Provide(new Settings());
            settings.Set("saveKey", new('a', 32));
            settings.Set("saveVector", new('b', 32));
            game.StartGame(disk);
            Assert.Equal(0, Saves.SharedSave.Gold);
            Devices.Current.Window.Close();
        }

        disk.RunNow(static _ => { }); // as below
        Play(static _ => AssertRich(evenings: 0), Unreadable);
    }

    /// <summary>The real one never comes back, so another program holds the one that stood in for it.</summary>
    [Fact]
    public void A_stand_in_that_goes_on_from_its_copy_is_not_counted_twice()
    {
        BeginRich();
        foreach (var name in new[] { "shared.sav", "temp.bin", "ledger.sav", "ledger.sav.tmp" })
            File.WriteAllText(Path.Combine(Folder, name), "damaged");
        Play(static _ => Earn(), Unreadable);
        PlayWithout(static _ => Earn(), "shared.sav", "ledger.sav");
        Play(static _ => Assert.Equal((100, 10, 2), (Saves.SharedSave.Gold, DiamondLedger.Current!.Balance, Saves.Ledger.VipTokens)));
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
        foreach (var name in new[] { "slot-0.sav", "slot-0.sav.tmp", "save.key" }) // of which there are copies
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

    /// <summary>Other saves take the place of those here. What both went back to are hundreds of copies.</summary>
    [Fact]
    public void Saves_that_are_replaced_are_known_afterwards_however_many_there_were()
    {
        using var game = new TestGame().StartGame();
        Saves.SharedSave.CloudSaveHash = Marks('a');
        Saves.ReplaceSaves(new(new() { CloudSaveHash = Marks('b') }, []));
        Assert.All(["a0000099", "b0000099"], static last => Assert.Contains(last, SaveCopy.MarksOf(Saves.SharedSave)));

        static string Marks(char first) => string.Join(' ', Enumerable.Range(0, 100).Select(number => $"{first}{number:D7}"));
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

    /// <summary>Somebody who has played for long, with something of everything.</summary>
    private string BeginRich()
    {
        var id = Begin(0, gold: 700, diamonds: 70, seconds: 3600);
        Play(static _ => Saves.Ledger.VipTokens = 3);
        return id;
    }

    private static void Earn()
    {
        Saves.SharedSave.Gold += 50;
        Purse.Current.GainHardCurrency(5);
        Saves.Ledger.VipTokens++;
    }

    private static void AssertRich(int evenings)
    {
        Assert.Equal(
            (700 + (50 * evenings), 70 + (5 * evenings), 3 + evenings),
            (Saves.SharedSave.Gold, DiamondLedger.Current!.Balance, Saves.Ledger.VipTokens));
        Assert.NotEqual(default, Saves.SharedSave.LastPlayedTime);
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
        var held = Hold(names);
        Play(evening, [.. Unreadable, "made anew", "can't be read just now"]);
        held.ForEach(static file => file.Dispose());
    }

    private List<FileStream> Hold(params string[] names) =>
        [.. names.Select(name => new FileStream(Path.Combine(Folder, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None))];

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

    private static void Evening(MemoryDisk disk, Action play, params string[] expected)
    {
        using var game = new TestGame().RollFreely();
        game.Expected.AddRange(expected);
        game.StartGame(disk);
        play();
        game.Advance(6);
        Devices.Current.Window.Close();
    }
}
