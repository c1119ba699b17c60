namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const double LateSeconds = 5;

    // Campaigns that were left while nothing could be saved. They are written as soon as that works.
    private readonly Dictionary<int, SaveData.Campaign> _late = [];
    private SaveData.Campaign? _unsaved;
    private double _lateNotBefore;

    public void ReallySaveSharedToDisk() => _sharedWrite?.WriteNow(Files);

    public void ReallySaveCampaignToDisk()
    {
        CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.WriteNow(Files);
    }

    /// <summary>For the moments after which the game may be gone: pause, focus lost or found, the window closed.</summary>
    public void SaveEverythingNow()
    {
        CopySessionToCampaign();
        _unsaved = Try(ReallySaveCampaignToDisk) ? null : CampaignSave;
        Try(ReallySaveSharedToDisk);
        WriteLate();
    }

    /// <summary>For a player who chooses to leave: what a fight has cost so far counts.</summary>
    public void SaveAsItStands()
    {
        if (CampaignSave is { } campaign && GameManager.Current is { } session)
            Copy(campaign, session);
        SaveEverythingNow();
    }

    /// <summary>
    /// Copies what the session keeps in forms of its own into the campaign's records. Each frame does so: the copies
    /// fill the records of the last time, and allocate only where something was added.
    /// </summary>
    private void CopySessionToCampaign()
    {
        if (CampaignSave is { } campaign && GameManager.Current is { CurrentCampaign: not null } session && IsSettled(session))
            Copy(campaign, session);
    }

    private static void Copy(SaveData.Campaign campaign, GameManager session)
    {
        SaveCharacters(campaign, session);
        SaveItems(campaign, session);
        SaveCurrentQuest(campaign, session);
        SaveSecretEncounter(campaign, session);
    }

    // Scenes seat guests, except the one in which a new party sits down. A battle left halfway begins anew: what it cost
    // and brought counts once it is decided.
    private bool IsSettled(GameManager session) =>
        !CampaignLoading
        && (!session.IsInCutScene || session.IsInStartCutScene)
        && BattleManager.Instance is not { InBattle: true, Outcome: BattleOutcome.None };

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
            AddNews(SaveFailed);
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
        CopySessionToCampaign();
        if (_campaignWrite?.CheckForChanges() == true)
            CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.EndOfFrame(Files);
        _sharedWrite?.CheckForChanges();
        _sharedWrite?.EndOfFrame(Files);
        if (_late.Count > 0 && Clock.Current.Real >= _lateNotBefore)
            WriteLate();
    }
}
