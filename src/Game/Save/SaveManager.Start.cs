/*
 * Gets the shared save ready at the start of the game and reports the launch. ReadSharedSave first
 * completes file changes that were interrupted, then takes the shared file, its copy or a new
 * record, in that order, repairs it and finds the campaign slots. SharedSaveState carries the
 * outcome on to Start, which either reports the launch or, for a save from a newer version, offers
 * only to quit. The record must be in _shared before the slots, furniture levels and language are
 * handled, because those steps reach it through SharedSave.
 */
namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Sets the language that the player has chosen.</summary>
    public void ApplyLanguageFromShared() =>
        Scene.Current.Find<Texts>()?.Language = Language.Named(SharedSave.LanguagePreference);

    /// <summary>The language that is played in there, also while another game has the saves open; none when nobody has played or it can't be read.</summary>
    public static Language? LanguageOf(SaveDisk disk, Settings settings)
    {
        try
        {
            // Reads through its own FileFunctions, so it needs no manager and changes no state of
            // one.
            var shared = new FileFunctions(disk, SaveCipher.Of(disk, settings)).ReadFromFile<SaveData.General>(SharedFileName);
            return shared is null ? null : Language.Named(shared.LanguagePreference);
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            return null;
        }
    }

    public override void Start()
    {
        if (SharedSaveState != FileState.TooNew)
        {
            Run(ReportLaunch());
            return;
        }

        IDialogs.Current?.Tell(new(Texts.Current.Get("Error_SaveVersionNewer_Title"), Texts.Current.Get("Error_SaveVersionNewer"))
        {
            Answered = static _ => GameManager.Instance.Quit?.Invoke(),
        });
    }

    private IEnumerator<Wait> ReportLaunch()
    {
        // FirstBoot still tells about this launch, although the record's own flag was cleared when
        // it was read.
        if (FirstBoot)
            StatsCenter.FirstGameStart();
        yield return Wait.Seconds(1);
        StatsCenter.UAEventSent(FirstBoot);
    }

    private void ReadSharedSave()
    {
        try
        {
            // These come before any reading, so that what follows sees the finished files. If one
            // step fails, the ones after it are left out, and the start goes on with what is
            // there.
            Files.FinishTogether();
            FinishReplacing();
            BringBackUnlocked();
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Error("Saves that wait for their place can't take it yet", error);
        }

        var shared = Read(SharedFileName, "Shared save corrupted");
        // Noted now, because reading the copy overwrites SharedSaveState.
        var isDamaged = SharedSaveState == FileState.Corrupted;
        var isLocked = isDamaged && Files.IsLocked(SharedFileName);
        shared ??= Read(FileFunctions.CopyOf(SharedFileName), "Shared save backup unavailable");
        // This leaves before anything is repaired, set aside or put into _shared. It applies to a
        // copy from a newer version as well.
        if (shared is { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst })
        {
            SharedSaveState = FileState.TooNew;
            Log.Warning($"{SharedFileName} was written by a newer version of the game; it stays as it is");
            return;
        }

        // With a damaged file and no copy, the state went from Corrupted to Missing. Set back, it
        // makes StartAnew keep the damaged file aside and the player hear of the loss.
        if (isDamaged && shared is null)
            SharedSaveState = FileState.Corrupted; // whether there was a copy or not
        // Both null and a negative version end up here.
        if (shared is not { CompatibilityVersion: >= 0 })
            shared = StartAnew();
        shared.FileName = SharedFileName;
        // The flag moves from the record to the manager: this run still counts as the first, the
        // next one won't.
        FirstBoot = shared.FirstBoot;
        shared.FirstBoot = false;
        _shared = shared;
        RepairSettings(shared);
        KeepInBounds(shared);
        if (isDamaged)
        {
            // After damage, Ok can only come from the copy, since the file itself had failed.
            var isRestored = SharedSaveState == FileState.Ok;
            AddNews(isLocked ? KeyMissing
                : isRestored ? "Error_SharedSaveRestored"
                : "Error_SharedSaveLost");
            if (isRestored)
                Files.Restore(SharedFileName);
        }
        else
        {
            Files.KeepReplaced(SharedFileName);
        }

        FindSlots();
        RepairGoodieLevels();
        // The order matters: the flag set next has the last word, so loading alone doesn't mark a
        // healthy save for writing, but a damaged one is written again.
        SharedWrite.CheckForChanges();
        SharedWrite.IsDirty = isDamaged; // else nothing has changed yet
        ApplyLanguageFromShared();

        SaveData.General? Read(string name, string problem)
        {
            try
            {
                var record = Files.ReadFromFile<SaveData.General>(name);
                // Thrown inside the try, so that an altered file takes the same path as an
                // unreadable one, and the copy gets its turn.
                if (name == SharedFileName && record is not null && Files.IsAltered(record, name))
                    throw new InvalidDataException($"{name} was altered by damage");
                SharedSaveState = record is null ? FileState.Missing : FileState.Ok;
                return record;
            }
            catch (Exception error) when (FileFunctions.IsExpected(error))
            {
                SharedSaveState = FileState.Corrupted;
                Log.Error($"{problem}: {error.Message}");
                return null;
            }
        }
    }

    private SaveData.General StartAnew()
    {
        var shared = SaveData.General.Create(SharedFileName);
        if (SharedSaveState == FileState.Corrupted)
        {
            // Moved away before the new record is written under the same name.
            Files.SetAside(SharedFileName);
            // Marks the record as a substitute. If the real save can be read one day,
            // BringBackShared adds this one to it. A file that was merely missing gets no such
            // mark.
            shared.StandInId = $"{Guid.NewGuid()}";
        }

        shared.LanguagePreference = Scene.Current.Find<Texts>()?.Language.Name; // until the player chooses another
        return shared;
    }

    // The files say which slots are in use: campaigns outlive the loss of the shared save, and a name that stands
    // inside a save never chooses a path.
    private void FindSlots()
    {
        SharedSave.SaveGameNames.Clear();
        for (var slot = 0; slot < CampaignSlotCount; slot++)
        {
            // A copy alone is enough: GetCampaignSave can restore the slot from it.
            if (IsOnDisk(slot))
                SharedSave.SaveGameNames[slot] = FileOf(slot);
        }
    }

    // Saves of early versions have furniture without levels.
    private void RepairGoodieLevels()
    {
        var goodies = SharedSave.Goodies;
        // Equal counts are taken to mean that all furniture has its level.
        if (goodies.UnlockedGoodies.Count == 0 || goodies.GoodieLevels.Count == goodies.UnlockedGoodies.Count)
            return;
        foreach (var name in goodies.UnlockedGoodies)
        {
            // Levels that exist stay as they are. With three pieces unlocked and one level stored,
            // only the other two are added, at 2 for the names listed here and at 3 for the rest.
            goodies.GoodieLevels.TryAdd(
                name,
                name is "Miniature Game" or "Weapon Rack" or "Dice Collection" or "Go Set" or "Golden Table" or "Glass Table" ? 2 : 3);
        }
    }
}
