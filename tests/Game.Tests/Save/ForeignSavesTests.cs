namespace FiveChairs.Game.Tests;

/// <summary>Saves that somebody else wrote, or that come from another computer, in a real folder.</summary>
public sealed class ForeignSavesTests : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("five-chairs-foreign-").FullName;

    private string Folder => Path.Combine(_root, "saves");

    public void Dispose() => Directory.Delete(_root, recursive: true);

    /// <summary>A save names its own file. Written by somebody else, that may be any file.</summary>
    [Fact]
    public void No_save_chooses_the_file_that_is_written_or_deleted()
    {
        Play(static _ => { });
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

        Play(static saves =>
        {
            saves.Load(saves.GetCampaignSave(0)!); // begun above
            saves.CampaignSave!.CampaignDuration++; // just loaded
            GameManager.Instance.GainHardCurrency(5);
            saves.SaveEverythingNow();
            saves.UnloadSave();
            saves.DeleteSave(0);
        });
        Assert.Equal("Dear Mira", File.ReadAllText(letter));
        Assert.Equal([letter], Directory.GetFiles(_root));
    }

    [Fact]
    public void A_file_far_too_large_for_a_save_is_not_even_read()
    {
        Play(static _ => { });
        foreach (var name in new[] { "slot-0.sav", "slot-0.sav.tmp" })
            File.WriteAllBytes(Path.Combine(Folder, name), new byte[14_000_000]);
        using var game = new TestGame { Expected = { "far too many for a save", "corrupted" } };
        var saves = game.AddSaves(new FolderDisk(Folder));
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(FileState.Corrupted, saves.GetCampaignSaves()[0].FileState);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    /// <summary>An evening on the files as they are: the first one begins a campaign.</summary>
    private void Play(Action<SaveManager> evening, params string[] expected)
    {
        var disk = new FolderDisk(Folder);
        using (var game = new TestGame().RollFreely())
        {
            game.Expected.AddRange(["holds the campaign of", .. expected]);
            game.StartGame(disk);
            if (SaveManager.Instance.HasSaves())
                evening(SaveManager.Instance);
            else
                GameManager.Instance.CreateNewGame(0);
            game.Frame();
            Devices.Current.Window.Close();
        }

        disk.RunNow(static _ => { }); // it may still be writing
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
}
