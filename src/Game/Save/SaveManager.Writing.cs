using System.Runtime.ExceptionServices;

namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const double LateSeconds = 5;

    // Campaigns that were left while nothing could be saved. They are written as soon as that works.
    private readonly Dictionary<int, SaveData.Campaign> _late = [];
    private SaveData.Campaign? _unsaved;
    private double _lateNotBefore;
    private double _menuNotBefore;
    private bool _wasFighting;

    /// <summary>Real seconds before which nothing is written while no campaign is open: what the start itself changes can wait for the menu.</summary>
    public double QuietUntil { get; set; }

    /// <summary>Real seconds between two looks for changes while no campaign is open: in each frame they would be much of a resting menu's work.</summary>
    public double MenuLookSeconds { get; set; }

    /// <summary>
    /// A game that breaks off in a fight goes on as it was before: the campaign on the disk waits for the outcome, with everything
    /// that was spent, suffered or learnt meanwhile. What led to the fight is still written as it begins.
    /// </summary>
    private bool IsCampaignHeld => _wasFighting && IsFighting;

    private static bool IsFighting => BattleManager.Instance is { IsUndecided: true };

    /// <summary>A failure reaches the caller, and the save is tried again later.</summary>
    public void ReallySaveSharedToDisk() => WriteNow(SharedWrite);

    /// <inheritdoc cref="ReallySaveSharedToDisk"/>
    public void ReallySaveCampaignToDisk()
    {
        CampaignSave?.LastSaved = Clock.Current.Now;
        WriteNow(CampaignWrite);
    }

    /// <summary>For a player who leaves, by the menu or the window: what a fight has cost so far counts.</summary>
    public void SaveAsItStands()
    {
        _wasFighting = false;
        SaveEverythingNow();
    }

    /// <summary>For the moments after which the game may be gone: pause, focus lost or found.</summary>
    public void SaveEverythingNow()
    {
        if (!IsCampaignHeld)
            CopySessionToCampaign();
        // In a fight it is on the disk as it was before.
        var withCampaign = !IsCampaignHeld || CampaignWrite.IsDirty;
        if (withCampaign)
            CampaignSave?.LastSaved = Clock.Current.Now;
        var problems = _round?.WriteNow(save => save != CampaignWrite || withCampaign) ?? [];
        if (withCampaign)
            _unsaved = CampaignSave?.FileName is { } name && problems.ContainsKey(name) ? CampaignSave : null;
        WriteLate();
    }

    private void WriteNow(PendingWrite save)
    {
        save.CheckForChanges();
        if (_round?.WriteNow(one => one == save) is { Count: > 0 } problems)
            ExceptionDispatchInfo.Throw(problems.Values.First());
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
        SaveCharacters(campaign);
        SaveItems(campaign);
        SaveCurrentQuest(campaign);
        SaveSecretEncounter(campaign);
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
        if (CampaignSave is null)
        {
            if (Clock.Current.Real < Math.Max(QuietUntil, _menuNotBefore))
                return;
            _menuNotBefore = Clock.Current.Real + MenuLookSeconds;
        }

        if (!IsCampaignHeld)
        {
            CopySessionToCampaign();
            if (CampaignWrite.CheckForChanges())
                CampaignSave?.LastSaved = Clock.Current.Now;
        }

        _wasFighting = IsFighting;
        SharedWrite.CheckForChanges();
        LedgerWrite.CheckForChanges();
        _round?.EndOfFrame();
        if (_late.Count > 0 && Clock.Current.Real >= _lateNotBefore)
            WriteLate();
    }
}
