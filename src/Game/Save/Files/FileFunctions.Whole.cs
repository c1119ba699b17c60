namespace FiveChairs.Game;

// All saves at once, as they lie on the disk, while the game goes on with its own.
public sealed partial class FileFunctions
{
    /// <summary>Reads what was last written, in order with all writing.</summary>
    internal async Task<WrittenSaves> ReadAllLater()
    {
        var saves = new WrittenSaves(null, false, []);
        try
        {
            await disk.RunLater(d => saves = ReadAll(d)).ConfigureAwait(false);
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Warning($"The saves can't be read just now: {error.Message}");
        }

        return saves;
    }

    private WrittenSaves ReadAll(SaveDisk from)
    {
        if (from.Has(TogetherFile))
            return new(null, false, []); // they don't fit together yet
        var isWhole = true;
        var general = Find<SaveData.General>(SaveManager.SharedFileName);
        var ledger = Find<LedgerState>(LedgerState.LedgerFileName);
        var campaigns = new List<SaveData.Campaign>();
        var damaged = new List<int>();
        for (var slot = 0; slot < SaveManager.CampaignSlotCount; slot++)
        {
            var name = SaveManager.FileOf(slot);
            var campaign = Find<SaveData.Campaign>(name);
            if (campaign is { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst })
            {
                campaign.SlotNumber = slot;
                campaigns.Add(campaign);
            }
            else if (campaign is null && (from.Has(name) || from.Has(CopyOf(name))))
            {
                damaged.Add(slot);
            }
        }

        return new(general is null ? null : SaveCopy.Of(new(general, campaigns, ledger)), isWhole && general is not null, damaged);

        T? Find<T>(string name)
            where T : SaveData.SaveFile, new()
        {
            if (!from.Has(name) && !from.Has(CopyOf(name)))
                return null;
            // As the game itself does: one with other numbers in it counts only when there is no better one.
            var found = TryRead<T>(from, name, isIntact: true) ?? TryRead<T>(from, CopyOf(name), isIntact: true)
                ?? TryRead<T>(from, name) ?? TryRead<T>(from, CopyOf(name));
            var isUsable = found is { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst };
            isWhole &= isUsable;
            found?.FileName = name;
            return isUsable || typeof(T) == typeof(SaveData.Campaign) ? found : null;
        }
    }

    private T? TryRead<T>(SaveDisk from, string name, bool isIntact = false)
        where T : SaveData.SaveFile, new()
    {
        try
        {
            if (from.Load(name) is not { } file)
                return null;
            var plain = cipher.Decrypt(file);
            return isIntact && !RecordFormat.IsIntact<T>(plain) ? null : ReadSave<T>(plain);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}

/// <summary>What lies on the disk.</summary>
/// <param name="Readable">What can be read of it; none without the shared save.</param>
/// <param name="IsWhole">Everything could be read.</param>
/// <param name="Damaged">Slots whose campaign can't be read, nor its copy.</param>
internal sealed record WrittenSaves(SaveCopy? Readable, bool IsWhole, IReadOnlyList<int> Damaged);
