namespace FiveChairs.Screens;

// What the buttons of the game master's menu do, and the keys that lead to the same screens.
public sealed partial class MasterManager
{
    private static readonly PanelStates[] SettingsScreens =
        [PanelStates.HotkeySettings, PanelStates.ScreenSettings, PanelStates.HudSettings, PanelStates.SharedFolder];

    private static ScreenHelper Screens => ScreenHelper.Instance;

    /// <summary>Opens or closes the menu. Until the first quest is done there is nothing to see without it.</summary>
    public void ToggleMenu()
    {
        if (!IsAvailable || GameManager.Instance.IsInStartCutScene)
            return;
        if (Screens.CurrentPanelState == PanelStates.Background)
            Screens.Trigger(PanelStates.DungeonMasterMenu);
        else if (Screens.CurrentPanelState != PanelStates.DungeonMasterMenu)
            return;
        else if (QuestBook.Current.IsInitialQuestCompleted())
            Screens.Trigger(PanelStates.Background);
        else
            Screens.GetScreen(MenuPanel)?.Active = false; // it is back in the next frame
    }

    public void Battle() => Screens.Trigger(PanelStates.CreateBattleMenu);

    public void Rest() => Screens.Trigger(PanelStates.Rest);

    public void Inn() => Screens.Trigger(PanelStates.Rest);

    public void Crafting() => Screens.Trigger(PanelStates.Crafting);

    public void Enchanter()
    {
        SelectFirstSeat();
        Screens.Trigger(Helper.ShopState);
    }

    public void Map() => Screens.Trigger(PanelStates.Map);

    public void Dungeon() => Screens.Trigger(PanelStates.Dungeon);

    /// <summary>Takes words that the magazine prints.</summary>
    public void RedeemCode() => Screens.Trigger(PanelStates.RedeemCode);

    public void Stash()
    {
        SelectFirstSeat();
        Screens.Trigger(Helper.StashState);
    }

    public void Search()
    {
        SelectFirstSeat();
        Screens.Trigger(PanelStates.Search);
    }

    public void Quest() => Screens.Trigger(PanelStates.QuestMenu);

    public void Tavern() => Screens.Trigger(PanelStates.Tavern);

    public void ChristmasEvent() => Screens.Trigger(PanelStates.WinterEventInfo);

    public void SaveAndExit() => GameManager.Instance.ExitGame(true);

    public void SecretEncounter() => QuestBook.Current.CreateSecretEncounter();

    /// <summary>Opens or closes the settings; from one of their own screens it goes back to them.</summary>
    public void System()
    {
        if (Screens.CurrentPanelState == PanelStates.Settings)
        {
            Screens.GetScreen<SystemScreen>()?.Close();
            return;
        }

        if (SettingsScreens.Contains(Screens.CurrentPanelState))
            Screens.Trigger(PanelStates.Back);
        Screens.Trigger(PanelStates.Settings);
    }

    /// <summary>Gives the current quest up; its chain starts again from the beginning.</summary>
    public void AbandonQuest()
    {
        if (QuestBook.Current.AbandonQuest())
            Screens.Trigger(PanelStates.DungeonMasterMenu);
    }

    /// <summary>The status bar leads to goods, too, before anybody has been looked at. In the tavern a guest stays the one who is looked at.</summary>
    public void SelectSomebody()
    {
        var players = Party.Current.Players;
        var isGuestMeant = SelectedPlayer is not null && Screens.HistoryStackIncludes(PanelStates.Tavern);
        if (players.Count > 0 && !players.ContainsKey(LastSelectedChair) && !isGuestMeant)
            SelectFirstSeat();
    }

    // Who stands: nobody shops for a gravestone.
    private void SelectFirstSeat() => LastSelectedChair = Party.Current.GetAlivePlayers().FirstOrDefault()?.SeatIndex ?? Helper.GetNextPlayer(-1, isNext: true);
}
