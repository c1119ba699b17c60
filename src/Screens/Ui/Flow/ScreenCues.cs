namespace FiveChairs.Screens;

/// <summary>The screens that come by themselves, because of what the rules tell.</summary>
internal sealed class ScreenCues
{
    private const float SurpriseSeconds = 0.2f;

    private static ScreenHelper Screens => ScreenHelper.Instance;

    public void Follow()
    {
        var (session, battle, exploration) = (SessionEvents.Current, BattleEvents.Current, ExplorationEvents.Current);
        session.CampaignClosed += ShowMainMenu;
        session.CampaignOpened += ShowTable;
        session.MasterSpeaksUp += OpenMenu;
        battle.Begun += ShowFight;
        battle.Lost += ShowDefeat;
        battle.Over += ShowTable;
        exploration.HeldUp += CloseMap;
        exploration.SetFree += OpenMap;
        exploration.Left += ShowWayOut;
    }

    public void Leave()
    {
        var (session, battle, exploration) = (SessionEvents.Current, BattleEvents.Current, ExplorationEvents.Current);
        session.CampaignClosed -= ShowMainMenu;
        session.CampaignOpened -= ShowTable;
        session.MasterSpeaksUp -= OpenMenu;
        battle.Begun -= ShowFight;
        battle.Lost -= ShowDefeat;
        battle.Over -= ShowTable;
        exploration.HeldUp -= CloseMap;
        exploration.SetFree -= OpenMap;
        exploration.Left -= ShowWayOut;
    }

    private static void ShowMainMenu() => Screens.Trigger(PanelStates.MainMenu);

    private static void OpenMenu()
    {
        if (Screens.CurrentPanelState != PanelStates.Background)
            return;
        if (Journey.Current.Place == Journey.EndPlace)
            Screens.Trigger(PanelStates.Credits);
        else if (SaveManager.Campaign is { ParadeAfter: not null }) // the game was closed at its end
            Screens.GetScreen(CampaignComplete.PanelName)?.Active = true;
        else
            Screens.Trigger(PanelStates.DungeonMasterMenu);
        GiveTimeToLook();
    }

    // Whoever taps through the talk before it didn't ask for it.
    private static void GiveTimeToLook() => Devices.Current.SeenSince = Clock.Current.Real + SurpriseSeconds;

    private static void ShowTable() => Screens.Trigger(PanelStates.Background);

    private static void ShowFight() => Screens.Trigger(PanelStates.BattleMode);

    private static void ShowDefeat(bool isGameOver)
    {
        ShowFight(); // a sheet that is open now would lead back into it later, past the defeat
        Screens.Trigger(isGameOver ? PanelStates.GameOver : PanelStates.Defeat);
    }

    private static void ShowWayOut(bool isGameOver) => Screens.Trigger(isGameOver ? PanelStates.GameOver : PanelStates.DungeonMasterMenu);

    private static void CloseMap()
    {
        if (Screens.CurrentPanelState is PanelStates.Dungeon or PanelStates.DungeonMasterMenu)
            Screens.Trigger(PanelStates.Background);
    }

    // Nobody has to ask the game master for the map after each room; whoever lies there needs his gravestones.
    private static void OpenMap()
    {
        if (ITalk.Current is not { IsStoryAhead: true } && Screens.CurrentPanelState is PanelStates.Background or PanelStates.DungeonMasterMenu)
        {
            Screens.Trigger(Party.Current.PlayersAlive() > 0 ? PanelStates.Dungeon : PanelStates.DungeonMasterMenu);
            GiveTimeToLook();
        }
    }
}
