namespace FiveChairs.Screens;

/// <summary>Buttons and keys that open a screen and close it again.</summary>
public static class BookToggles
{
    extension(GameManager session)
    {
        public void TogglePlayersHandbook() => Toggle(PanelStates.Handbook, "Panel-PlayersHandbook");

        public void ToggleMonsterManual() => Toggle(PanelStates.Bestiary, "Panel-MonsterManual");

        public void ToggleGachaChestPanel() => Toggle(PanelStates.GachaChest, GachaScreen.PanelName);

        public void ToggleDailyQuests() => Toggle(PanelStates.DailyChallenge, "Panel-DailyChallenge");

        public void ToggleMagazine() => Toggle(PanelStates.Magazine, "Panel-Magazine");

        public void ToggleFriendCodePanel() => Toggle(PanelStates.FriendCodePanel, "Panel-FriendCode");

        public void ToggleAdRoulette() => Toggle(PanelStates.AdRoulette, "Panel-DailyRewards");

        private static void Toggle(PanelStates state, string panel)
        {
            var screens = ScreenHelper.Instance;
            if (screens.IsPanelActive(panel))
                screens.GetScreen<GameScreen>(panel)?.Close();
            else
                screens.Trigger(state);
        }
    }
}
