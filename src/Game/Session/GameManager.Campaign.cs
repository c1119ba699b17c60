namespace FiveChairs.Game;

/// <summary>Begins campaigns, goes on with them and leaves them.</summary>
public sealed partial class GameManager
{
    /// <summary>The table is seen for a moment before anything goes on.</summary>
    public const float MenuDelaySeconds = 0.5f;

    private const float MenuPatienceSeconds = 5;

    /// <summary>None in the main menu.</summary>
    public Campaign? CurrentCampaign { get; set; }

    /// <summary>Where a campaign begins.</summary>
    public static string FirstPlace =>
        GameLibrary.Instance.Campaigns.FirstOrDefault() is { InitialPlace.Length: > 0 } campaign ? campaign.InitialPlace : GameLibrary.FallbackPlace;

    /// <summary>A campaign is in play, rather than the main menu open.</summary>
    public bool IsCampaignLoaded => SaveManager.Campaign is not null;

    /// <summary>Offers and rewards may pop up.</summary>
    public bool AllowCampaignPopups => IsCampaignLoaded && !SaveManager.Instance.CampaignLoading;

    /// <summary>Begins a campaign in a free slot of the saves. One that never got to a place counts as free.</summary>
    /// <param name="withOpening">The player sees the opening and makes the party; otherwise two given members sit in the village at once.</param>
    public void CreateNewGame(int index, bool withOpening = false)
    {
        var saves = SaveManager.Instance;
        if (saves.HasSaveWithIndex(index) && saves.GetCampaignSaves()[index].State == FileState.Missing)
            saves.DeleteSave(index);
        if (saves.CreateNewSave(index))
            StartCutScene(CreateNewGameRoutine(index, withOpening));
    }

    /// <summary>Goes on with the campaign of a slot.</summary>
    public void ContinueGame(int index, SaveData.Campaign campaign)
    {
        SaveManager.Instance.Load(campaign);
        RememberLastPlayed(index);
        if (ICutScenes.Current is { } story && !campaign.IntroShown)
        {
            OpenTable(Journey.MenuPlace);
            StartCutScene(story.Intro());
            return;
        }

        OpenTable(campaign.NextPlace ?? FirstPlace);
        if (Journey.Current.Place == Journey.MenuPlace)
            SessionEvents.Current.PlaceLooksDifferent.Tell(static listener => listener()); // the menu showed that of the last evening
        if (!campaign.TutorialShown)
            Party.Current.AllPlayers.ForEach(static member => member.FullHeal());
        else if (Party.Current.AllPlayers.Count == 0)
            Party.Current.SeatFirstParty();
        QuestBook.Current.CurrentQuest?.Restartup();
        Run(campaign.AheadOnRoad is not null ? GoOnTravelling() : OpenMenu());
        Run(CheckNGRewards(campaign.NewGamePlus));
    }

    /// <summary>Leaves the campaign for the main menu; in the main menu nothing happens.</summary>
    public void ExitGame(bool save)
    {
        if (!IsCampaignLoaded)
            return;
        if (save)
            SaveManager.Instance.SaveAsItStands();

        TimedGlobalBuffs.ClearBuffs();
        SaveManager.Instance.UnloadSave();
        StopAll();
        Party.Current.StopAll();
        StopCutScene();
        LeaveBattle();
        ITalk.Current?.Abort();
        IsMasterEnabled = true;
        Run(Party.Current.EnableChairs(Constants.MaxPlayerCharacters, false)); // the menu shows them all
        Party.Current.SetChairColliders(false);
        TableState.Current?.InSecretEncounter = false;
        Devices.Current.IsEnabled = true;
        Journey.Current.ChangePlace(Journey.MenuPlace);
        MediaLibrary.PlayMenuMusic();
        (CurrentCampaign, QuestBook.Current.CurrentQuest, QuestBook.Current.CurrentSecretEncounter) = (null, null, null);
        EmptyTable();
        SessionEvents.Current.CampaignClosed.Tell(static listener => listener());
    }

    /// <summary>Nobody has to press the game master to go on: he speaks up unless something else happens first.</summary>
    public void OpenMenuSoon()
    {
        if (IScreens.Current is not null && IsCampaignLoaded)
            Run(OpenMenu());
    }

    private IEnumerator<Wait> CreateNewGameRoutine(int index, bool withOpening)
    {
        var campaign = SaveManager.Campaign ?? throw new InvalidOperationException("The new campaign has no save.");
        StatsCenter.StartProcess("new_game_started");
        CurrentCampaign = GameLibrary.Instance.Campaigns.FirstOrDefault();
        campaign.CampaignName = CurrentCampaign?.CampaignName;
        RememberLastPlayed(index);
        campaign.IntroShown = campaign.TutorialShown = !withOpening;
        campaign.UnlockedRecipes = CraftRecipeStorage.Instance.GetDefaultUnlocks();
        Bag.Current.ItemInventory.Clear();
        Bag.Current.ItemStash.Clear();
        (QuestBook.Current.CurrentQuest, QuestBook.Current.CurrentSecretEncounter) = (null, null);
        TableState.Current?.InSecretEncounter = false;
        campaign.Place = Journey.MenuPlace; // also when the table stands there already
        OpenTable(withOpening ? Journey.MenuPlace : FirstPlace);
        SaveManager.Instance.GiveRewards(campaign.SlotNumber, isNew: true);
        MagazineInfo.GiveTreasures();
        if (withOpening && ICutScenes.Current is { } story)
        {
            yield return Wait.For(story.Intro());
            yield break;
        }

        Party.Current.SeatFirstParty();
        yield return Wait.For(OpenMenu());
    }

    private void OpenTable(string place)
    {
        TableState.Current?.IsAvailable = true;
        SessionEvents.Current.CampaignOpened.Tell(static listener => listener());
        Party.Current.EnableAvailableChairs(false);
        Journey.Current.ChangePlace(place);
        Journey.Current.PlayMusicFromPlace(forceStart: true);
    }

    private static void RememberLastPlayed(int index)
    {
        var saves = SaveManager.Instance;
        saves.SharedSave.LastPlayedSaveGameIndex = index;
        saves.Run(saves.UpdateLastTimePlayed());
    }

    private static IEnumerator<Wait> GoOnTravelling()
    {
        yield return Wait.Seconds(MenuDelaySeconds);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging && IScreens.Current is not { IsAsking: true });
        if (!Trip.GoOn())
            yield return Wait.For(OpenMenu());
    }

    private static IEnumerator<Wait> OpenMenu()
    {
        yield return Wait.Seconds(MenuDelaySeconds);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging && IScreens.Current is not { IsAsking: true });
        // He may be in the middle of a sentence still, or something lie over the table.
        var end = Clock.Current.Game + MenuPatienceSeconds;
        yield return Wait.Until(() => Clock.Current.Game >= end
            || (TableState.Current is { IsAvailable: true } && IScreens.Current is null or { ShowsTable: true }));
        if (TableState.Current is { IsAvailable: true })
            SessionEvents.Current.MasterSpeaksUp.Tell(static listener => listener());
    }

    // It may be in the middle of anything.
    private void LeaveBattle()
    {
        TableState.Current?.InBattleChat = false;
        if (BattleManager.Instance is { } battle && (battle.InBattle || battle.IsAmbushing || TableState.Current is { IsInBattleMode: true }))
        {
            battle.StopAll();
            battle.InBattle = battle.IsAmbushing = false;
            battle.TerrainEffects.Clear();
            BattleManager.ClearCharHudAndStates();
            MonsterManager.Current.Table?.UpdateDepth(inBattle: false);
        }

        MonsterManager.Current.Reset();
        IBattleMenu.Current?.Close();
        BattleEvents.Current.Closed.Tell(static listener => listener());
        BattleEvents.Current.Abandoned.Tell(static listener => listener());
    }

    private void EmptyTable()
    {
        foreach (var member in Party.Current.AllPlayers)
        {
            member.Summon?.Destroy();
            member.Destroy();
        }

        Party.Current.Players.Clear();
        Party.Current.TavernPlayers.Clear();
        Bag.Current.ItemInventory.Clear();
        Bag.Current.ItemStash.Clear();
    }
}
