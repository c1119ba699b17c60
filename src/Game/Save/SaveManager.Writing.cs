namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const double LateSeconds = 5;

    // Campaigns that were left while nothing could be saved. They are written as soon as that works.
    private readonly Dictionary<int, SaveData.Campaign> _late = [];
    private SaveData.Campaign? _unsaved;
    private double _lateNotBefore;

    /// <summary>Has the shared save written at the end of this frame, or at once.</summary>
    public void SaveSharedToDisk(bool forceImmediate = false)
    {
        _sharedWrite?.IsDirty = true;
        if (forceImmediate)
            ReallySaveSharedToDisk();
    }

    /// <summary>Has the campaign written at the end of this frame, or at once.</summary>
    public void SaveCampaignToDisk(bool forceImmediate = false)
    {
        _campaignWrite?.IsDirty = true;
        if (forceImmediate)
            ReallySaveCampaignToDisk();
    }

    public void ReallySaveSharedToDisk() => _sharedWrite?.WriteNow(Files);

    public void ReallySaveCampaignToDisk()
    {
        CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.WriteNow(Files);
    }

    /// <summary>For the moments after which the game may be gone: pause, focus lost or found, the window closed.</summary>
    public void SaveEverythingNow()
    {
        // Scenes seat guests, and a battle left halfway begins anew: neither is the party's state.
        if (GameManager.Current is { IsInCutScene: false } && !CampaignLoading && MasterManager.Instance is not { IsInBattleMode: true })
        {
            SaveCharacters();
            SaveItems();
            SaveCurrentQuest();
            SaveSecretEncounter();
        }

        _unsaved = Try(ReallySaveCampaignToDisk) ? null : CampaignSave;
        Try(ReallySaveSharedToDisk);
        WriteLate();
    }

    private bool Try(Action save)
    {
        try
        {
            save();
            return true;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Error($"Saving failed: {error.Message}");
            Note(SaveFailed);
            return false;
        }
    }

    private void WriteLate()
    {
        _lateNotBefore = Clock.Current.Real + LateSeconds;
        foreach (var (slot, campaign) in _late.ToList())
        {
            if (Try(() => Files.SaveToDisk(campaign)))
                _late.Remove(slot);
        }
    }

    private void WriteChanges()
    {
        if (_campaignWrite is { IsDirty: true })
            CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.EndOfFrame(Files);
        _sharedWrite?.EndOfFrame(Files);
        if (_late.Count > 0 && Clock.Current.Real >= _lateNotBefore)
            WriteLate();
    }
}
