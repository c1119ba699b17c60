namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private PopupAlert? _failureAlert;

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
        if (Scene.Current.Find<GameManager>() is { IsInCutScene: false } && !CampaignLoading && MasterManager.Instance is not { IsInBattleMode: true })
        {
            SaveCharacters();
            SaveItems();
            SaveCurrentQuest();
            SaveSecretEncounter();
        }

        Try(ReallySaveCampaignToDisk);
        Try(ReallySaveSharedToDisk);

        static void Try(Action save)
        {
            try
            {
                save();
            }
            catch (Exception error) when (FileFunctions.IsExpected(error))
            {
                Log.Error($"Saving failed: {error.Message}");
            }
        }
    }

    // Usually both files fail, for the same reason.
    private void TellOfFailure()
    {
        if (_failureAlert.IsAlive())
            return;
        _failureAlert = Tell("Error_Popup_Title", "Error_SaveFailed");
    }

    private void WriteChanges()
    {
        if (_campaignWrite is { IsDirty: true })
            CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.EndOfFrame(Files);
        _sharedWrite?.EndOfFrame(Files);
    }
}
