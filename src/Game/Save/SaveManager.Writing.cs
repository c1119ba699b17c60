namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const double LateSeconds = 5;

    // Campaigns that were left while nothing could be saved. They are written as soon as that works.
    private readonly Dictionary<int, SaveData.Campaign> _late = [];
    private SaveData.Campaign? _unsaved;
    private double _lateNotBefore;
    private bool _wasFighting;

    /// <summary>
    /// A fight that is left halfway never was: the campaign on the disk waits for its outcome, with everything that was
    /// spent, suffered or learnt meanwhile. What led to the fight is still written as it begins.
    /// </summary>
    private bool IsCampaignHeld => _wasFighting && IsFighting;

    private static bool IsFighting => BattleManager.Instance is { InBattle: true, Outcome: BattleOutcome.None };

    public void ReallySaveSharedToDisk() => _sharedWrite?.WriteNow(Files);

    public void ReallySaveCampaignToDisk()
    {
        CampaignSave?.LastSaved = Clock.Current.Now;
        _campaignWrite?.WriteNow(Files);
    }

    /// <summary>For the moments after which the game may be gone: pause, focus lost or found, the window closed.</summary>
    public void SaveEverythingNow()
    {
        if (!IsCampaignHeld)
            CopySessionToCampaign();
        if (!IsCampaignHeld || _campaignWrite is { IsDirty: true }) // else it is on the disk as it was before the fight
            _unsaved = Try(ReallySaveCampaignToDisk) ? null : CampaignSave;
        Try(ReallySaveSharedToDisk);
        WriteLate();
    }

    /// <summary>
    /// Copies what the session keeps in forms of its own into the campaign's records. Each frame does so: the copies
    /// fill the records of the last time, and allocate only where something was added.
    /// </summary>
    private void CopySessionToCampaign()
    {
        if (CampaignSave is not { } campaign || GameManager.Current is not { CurrentCampaign: not null } session || !IsSettled(session))
            return;
        campaign.IsMasterEnabled = session.IsMasterEnabled;
        SaveCharacters(campaign, session);
        SaveItems(campaign, session);
        SaveCurrentQuest(campaign, session);
        SaveSecretEncounter(campaign, session);
        SaveBestiary(campaign);
    }

    // Scenes seat guests, except the one in which a given party sits down.
    private bool IsSettled(GameManager session) => !CampaignLoading && (!session.IsInCutScene || (session.IsInStartCutScene && IntroShown));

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
        if (!IsCampaignHeld)
        {
            CopySessionToCampaign();
            if (_campaignWrite?.CheckForChanges() == true)
                CampaignSave?.LastSaved = Clock.Current.Now;
        }

        _wasFighting = IsFighting;
        _campaignWrite?.EndOfFrame(Files);
        _sharedWrite?.CheckForChanges();
        _sharedWrite?.EndOfFrame(Files);
        if (_late.Count > 0 && Clock.Current.Real >= _lateNotBefore)
            WriteLate();
    }
}
