using static FiveChairs.Game.CloudSaveConflict;

namespace FiveChairs.Game;

// Here: what the player decides.
public sealed partial class CloudSaveService
{
    // The last day on which the player has kept his saves when the shared folder had others.
    private const string KeptOnPreference = "savesKeptOn";

    private readonly HashSet<int> _offered = [];

    private static string Today => $"{Clock.Current.Now:yyyy-MM-dd}";

    private static bool IsMenuFree =>
        GameManager.Current is not { IsCampaignLoaded: true } && IScreens.Current is { CurrentPanelState: PanelStates.MainMenu, IsAsking: false };

    /// <summary>Whether it isn't known to be this player's. It may be all the same: on a new computer nobody knows him yet.</summary>
    public static bool IsStrange(SaveCopy copy) => copy.IsShared && copy.PlayerId != Saves.Ledger.PlayerId;

    /// <summary>
    /// All copies that can be gone on with here: those put away, those from this player's other computers, and last those that may be
    /// his, see <see cref="IsStrange"/>. What was played last comes first.
    /// </summary>
    public async Task<IReadOnlyList<SaveCopy>> FindCopies()
    {
        var copies = await CopyShelf.ReadAll(Saves.Copies);
        if (SharedFolder.Current is { } folder)
        {
            var (player, friends) = (Saves.Ledger.PlayerId, Saves.Ledger.Friends.Friends.ConvertAll(static friend => friend.Id));
            var latest = Latest;
            copies.AddRange(await folder.Ask(f => CopyShelf.ReadAll(f, player, friends, latest), []));
        }

        var here = await Saves.ReadAllLater();
        // Another player is there once, whatever he has played on. What was played here comes before what calls itself the same.
        return
        [
            .. copies.Where(copy => copy.Mark != here.Readable?.Mark).OrderBy(static copy => copy.IsShared).ThenByDescending(static copy => copy.Played)
                .DistinctBy(static copy => IsStrange(copy) ? copy.PlayerId : copy.Mark)
                .OrderBy(IsStrange).ThenByDescending(static copy => copy.Played),
        ];
    }

    /// <summary>Keeps a copy beside the saves, whatever becomes of them.</summary>
    public Task<bool> PutAway(SaveCopy copy) => CopyShelf.PutAway(Saves.Copies, copy);

    /// <summary>Goes on with these saves here, unless they are somebody else's: the player must say that he is the one.</summary>
    public void Choose(SaveCopy copy)
    {
        if (!IsStrange(copy))
        {
            _ = IScreens.ShowBusyUntil(Take(copy));
            return;
        }

        var texts = Texts.Current;
        IDialogs.Current?.Ask(new(texts.Get("Copies_Claim_Title"), texts.Get("Copies_Claim"))
        {
            Button = texts.Get("Copies_Claim_Button"),
            StartsWithNo = true,
            Answered = isHis =>
            {
                if (isHis)
                    _ = IScreens.ShowBusyUntil(Take(copy));
            },
        });
    }

    /// <summary>Goes on with these saves here. Those that were here are put away first, and without that nothing changes.</summary>
    public Task<bool> Take(SaveCopy copy) => Take(copy, keepsCampaigns: false);

    /// <summary>Asks whether the last sound copy of a damaged campaign shall take its place. False when there is none.</summary>
    public async Task<bool> OfferCopy(int slot)
    {
        _offered.Add(slot);
        var marks = SaveCopy.MarksOf(Saves.SharedSave);
        var copies = await FindCopies();
        var campaign = copies.Where(static copy => !IsStrange(copy)).OrderByDescending(copy => marks.Contains(copy.Mark)).ThenBy(static copy => copy.IsShared)
            .SelectMany(static copy => copy.Saves.Campaigns).FirstOrDefault(campaign => campaign.SlotNumber == slot);
        if (campaign is null || IDialogs.Current is not { } dialogs)
            return false;
        if (IScreens.Current is { IsAsking: true })
            return true; // pressed twice
        var texts = Texts.Current;
        var (place, saved) = (texts.Get(campaign.Place ?? "", "Places"), $"{campaign.LastSaved:yyyy-MM-dd H:mm}");
        var message = texts.Get("Copies_Damaged", Texts.DefaultSheet, slot + 1, place, campaign.CampaignDuration, saved);
        dialogs.Ask(new(texts.Get("Copies_Damaged_Title"), message)
        {
            Button = texts.Get("Copies_Damaged_Button"),
            Answered = isWanted =>
            {
                if (isWanted)
                    Saves.PutBack(campaign, slot);
            },
        });
        return true;
    }

    private async Task<bool> Take(SaveCopy copy, bool keepsCampaigns)
    {
        do
            await Task.Yield(); // the screen that asked closes first
        while (_isTaking || (SyncActive && !_waitsForFolder)); // a slow drive may take long enough to begin a game
        _isTaking = true;
        try
        {
            return await Replace(copy, keepsCampaigns);
        }
        finally
        {
            _isTaking = false;
        }
    }

    private async Task<bool> Replace(SaveCopy copy, bool keepsCampaigns)
    {
        SaveCopy? here;
        do
        {
            if (GameManager.Current is { IsCampaignLoaded: true } game)
            {
                game.ExitGame(save: true);
                IScreens.Current?.Trigger(PanelStates.MainMenu);
            }

            Saves.SaveEverythingNow();
            here = (await Saves.ReadAllLater()).Readable;
            if (!await KeepLost(here)
                || (here is null ? Saves.HasSaves() : here.Saves is { Campaigns.Count: > 0 } or { Ledger.Diamonds: > 0 } && !await PutAway(here)))
            {
                TellFailure();
                return false;
            }
        }
        while (GameManager.Current is { IsCampaignLoaded: true }); // he has opened one while the disk was at work

        var saves = copy.Saves;
        if (keepsCampaigns && here is not null)
        {
            saves.General.Add(here.Saves.General); // which began without it
            // The ledger here is sound, unless it was lost as well: then it has another player's id.
            var ledger = here.PlayerId == copy.PlayerId ? null : saves.Ledger;
            if (here.Saves.Ledger is { } newer)
                ledger?.Add(newer);
            saves = new(saves.General, Join(saves.Campaigns, here.Saves.Campaigns), ledger);
        }

        try
        {
            Saves.ReplaceSaves(saves);
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Logger.LogNonFatalException(error, "The saves can't be replaced");
            TellFailure();
            return false;
        }

        if (await FindLost() is { } lost)
            Saves.SharedSave.CloudSaveHash += $" {lost.Mark}"; // whichever he has taken, he has decided
        return true;
    }

    // Those here are sound, and may have been played since. One that was begun since takes a free place; while none is free, it stays put away.
    private static List<SaveData.Campaign> Join(List<SaveData.Campaign> lost, List<SaveData.Campaign> here)
    {
        var all = lost.ToDictionary(static campaign => campaign.SlotNumber);
        foreach (var campaign in here)
        {
            if (all.TryGetValue(campaign.SlotNumber, out var other) && other.PlaythroughId != campaign.PlaythroughId)
                campaign.SlotNumber = Enumerable.Range(0, SaveManager.CampaignSlotCount).FirstOrDefault(IsFree, -1);
            if (campaign.SlotNumber >= 0)
                all[campaign.SlotNumber] = campaign;
        }

        return [.. all.Values];

        bool IsFree(int slot) => !all.ContainsKey(slot) && !here.Exists(campaign => campaign.SlotNumber == slot);
    }

    private static void TellFailure() =>
        IDialogs.Current?.Tell(new(Texts.Current.Get("Error_Popup_Title"), Texts.Current.Get("Error_DiskRefuses")));

    // Each once: the slots show it, too.
    private void OfferCopies(IReadOnlyList<int> damaged)
    {
        foreach (var slot in damaged)
        {
            if (_offered.Add(slot))
                _manager?.Run(Offer(slot));
        }

        IEnumerator<Wait> Offer(int slot)
        {
            yield return Wait.Until(static () => IsMenuFree);
            _ = OfferCopy(slot);
        }
    }

    private void Ask(SaveCopy newer)
    {
        var isWaiting = _found is not null;
        // Whoever can write to the folder can have something newer there after each answer, so one refusal a day is enough: the list
        // of copies shows it all the same. What was lost here comes first.
        if (newer.IsShared && (_found is null ? Preferences.Current.GetText(KeptOnPreference) == Today : !_found.IsShared))
            return;
        _found = newer;
        if (!isWaiting)
            _manager?.Run(AskInMenu());
    }

    // Whoever plays isn't disturbed; until he comes back, there may be an even newer one.
    private IEnumerator<Wait> AskInMenu()
    {
        yield return Wait.Until(() => CurrentConflict is null && IsMenuFree); // the last answer may still be at work
        if (_found is not { } found || SaveCopy.MarksOf(Saves.SharedSave).Contains(found.Mark))
        {
            _found = null; // it was decided meanwhile
            yield break;
        }

        CurrentConflict = new(GetSaveStatus.Changed, found.Saves, answer => _ = Resolve(found, answer))
        {
            IsPutAway = !found.IsShared,
            // Nobody is asked about a copy of his own unless something is lost. Whoever has played on since has a sound save.
            LocalSaveCorrupted = !found.IsShared && Saves.SharedSave.LastPlayedTime == default,
        };
        IScreens.Current?.Trigger(PanelStates.CloudSave);
    }

    // There is nothing to take, but the player should know why his last evening isn't here.
    private IEnumerator<Wait> TellOfNewerGame()
    {
        _isNewerGameTold = true;
        yield return Wait.Until(() => CurrentConflict is null && IsMenuFree);
        CurrentConflict = new(GetSaveStatus.TooNew, null, answer =>
        {
            CurrentConflict = null;
            if (answer == Resolution.Ignore)
                StopExchange();
        });
        IScreens.Current?.Trigger(PanelStates.CloudSave);
    }

    private async Task Resolve(SaveCopy found, Resolution answer)
    {
        var conflict = CurrentConflict;
        if (_found is { } latest && latest.Marks.Contains(found.Mark))
            found = latest; // it went on there while the question was open
        _found = null;
        try
        {
            await Follow(found, answer);
        }
        catch (Exception error)
        {
            Logger.LogNonFatalException(error, "The answer can't be followed; the saves are as they were");
        }
        finally
        {
            if (CurrentConflict == conflict)
                CurrentConflict = null;
        }
    }

    private async Task Follow(SaveCopy found, Resolution answer)
    {
        switch (answer)
        {
            case Resolution.KeepCloud:
                Logger.Log("Restoring cloud save");
                await IScreens.ShowBusyUntil(Take(found, keepsCampaigns: !found.IsShared));
                break;
            case Resolution.KeepLocal:
                Logger.Log("Discarding cloud save");
                if (found.IsShared)
                    Preferences.Current.Set(KeptOnPreference, Today);
                await PutAway(found);
                Saves.SharedSave.CloudSaveHash = SaveCopy.JoinMarks(Saves.SharedSave, found.Saves.General);
                await Sync();
                break;
            default:
                StopExchange();
                break;
        }
    }

    private void StopExchange()
    {
        Logger.Log("Conflict ignored - disabling cloud save");
        (_isOff, IsShared) = (true, null);
    }
}
