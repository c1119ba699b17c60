/*
 * Finds saves in the folder named by a setting, reads them as one set and moves them here.
 * PrintDatapaths is the way in, run as a coroutine: ReadEarlierSaves gives the set or null, a
 * first start without saves takes it at once, and otherwise a dialog decides. The set not chosen
 * is put away as a copy before anything is replaced or deleted. CreateFalseSaves prepares such a
 * folder for trying out.
 */
namespace FiveChairs.Game;

// Saves that an earlier installation kept in another folder move here.
public sealed partial class SaveManager
{
    private const string EarlierFolderSetting = "earlierSaves";
    private const int Compensation = 1000;

    /// <summary>The other folder was looked at; once in a game is enough.</summary>
    public bool DirectoryCheckDone { get; private set; }

    /// <summary>Moves the saves of an earlier installation here, if there are any. Where both places have some, the player chooses.</summary>
    public IEnumerator<Wait> PrintDatapaths()
    {
        if (DirectoryCheckDone)
            yield break;
        // Set before the first wait, so a second call while the dialog is open ends at once; it
        // also stays set when the move fails.
        DirectoryCheckDone = true;
        var folder = Settings.Current.GetText(EarlierFolderSetting);
        if (ReadEarlierSaves(folder) is not { } earlier)
            yield break;
        if (FirstBoot && !HasSaves())
        {
            Take(earlier);
            yield break;
        }

        if (TryRead(GetFileCollection) is not { } here)
            yield break;
        if (IDialogs.Current is not { } dialogs)
            yield break;
        var question = dialogs.ChooseSaves(here, earlier);
        yield return Wait.For(question.Result);
        // A true answer means the earlier saves were chosen, so the ones here are copied, with the
        // ledger added because GetFileCollection leaves it out. On false the earlier set is
        // copied.
        var isKept = CopyShelf.PutAway(Copies, SaveCopy.Of(question.Result.Data ? here with { Ledger = Ledger } : earlier));
        yield return Wait.For(isKept);
        if (!isKept.Result)
        {
            _news.Add(("Error_DiskRefuses", 0));
            yield break;
        }

        // Null keeps the saves here and only deletes the old files. The gold comes after either
        // choice, but not if this step failed.
        if (!Take(question.Result.Data ? earlier : null))
            yield break;
        var thanks = dialogs.Tell(new(
            Texts.Current.Get("Android_LocalSave_Conflict_Compensation_Title"),
            Texts.Current.Get("Android_LocalSave_Conflict_Compensation_Message")));
        yield return Wait.For(thanks.Result);
        Purse.Current.GainGold(Compensation);

        // The old files go last: until then either set is whole.
        bool Take(SaveFileCollection? saves) => TryOrTell(() =>
        {
            if (saves is not null)
                ReplaceSaves(saves);
            foreach (var name in FileFunctions.SaveNames)
            {
                Files.DeleteFileWithPath(FileFunctions.CopyOf(name), folder);
                Files.DeleteFileWithPath(name, folder);
            }
        });
    }

    /// <summary>For trying this out: has an earlier installation leave the same saves in the other folder, and looks there anew.</summary>
    public void CreateFalseSaves()
    {
        if (Settings.Current.GetText(EarlierFolderSetting).Length == 0 && disk.Folder is { } here)
            Settings.Current.Set(EarlierFolderSetting, Path.Combine(here, "earlier"));
        // Read again, since it may just have been set; it is still empty when the disk has no
        // folder.
        var folder = Settings.Current.GetText(EarlierFolderSetting);
        if (folder.Length == 0 || disk.IsSameFolder(folder))
            return;
        SaveEverythingNow();
        var there = FileFunctions.In(folder);
        // Clears what an earlier try left, or a slot that is empty now would still have a campaign
        // there.
        foreach (var name in FileFunctions.SaveNames)
            there.DeleteFile(name);
        foreach (var campaign in GetCampaignSaves().Select(static save => save.Data).OfType<SaveData.Campaign>())
            there.SaveToDisk(campaign);
        there.SaveToDisk(Ledger);
        there.SaveToDisk(SharedSave);
        // Lets the next PrintDatapaths look at the folder again.
        DirectoryCheckDone = false;
    }

    private SaveFileCollection? ReadEarlierSaves(string folder)
    {
        // The shared save must exist for a set to count. The game's own folder is refused, because
        // Take deletes the save files in the folder it is given.
        if (folder.Length == 0 || !File.Exists(Path.Combine(folder, SharedFileName)) || disk.IsSameFolder(folder))
            return null;
        return TryRead(() =>
        {
            var there = FileFunctions.In(folder);
            there.FinishTogether();
            var shared = Read<SaveData.General>(SharedFileName);
            var slots = Enumerable.Range(0, CampaignSlotCount).Where(slot => there.Exists(FileOf(slot)));
            List<SaveData.Campaign> campaigns = [.. slots.Select(slot => AssignToSlot(Read<SaveData.Campaign>(FileOf(slot)), slot))];
            // The ledger itself comes first, then its copy, and failing both one is made from the
            // shared save.
            var ledger = ReadLedger(there, LedgerState.LedgerFileName)
                ?? ReadLedger(there, FileFunctions.CopyOf(LedgerState.LedgerFileName))
                ?? LedgerState.From(shared);
            return new(shared, campaigns, ledger);
        });

        T Read<T>(string name)
            where T : SaveData.SaveFile, new() =>
            Files.ReadFromWrongPath<T>(name, folder) is { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst } save
                ? save
                : throw new InvalidDataException($"{name} was written by a newer version of the game");
    }

    private SaveFileCollection GetFileCollection() =>
        new(SharedSave, [.. Enumerable.Range(0, CampaignSlotCount).Select(GetCampaignSave).OfType<SaveData.Campaign>()]);

    // A damaged set stays where it is, and the next start looks again.
    private static SaveFileCollection? TryRead(Func<SaveFileCollection> read)
    {
        // Expected errors become null, which callers take as nothing to move; others go on up.
        try
        {
            return read();
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Warning($"The saves of an earlier installation stay where they are: {error.Message}");
            return null;
        }
    }
}
