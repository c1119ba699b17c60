/*
 * Lets one button or key both open and close a screen. Each method pairs a screen type with the
 * state that shows it, and all go through one generic helper that looks at the screen itself to
 * decide which way to go.
 */
namespace FiveChairs.Screens;

/// <summary>Buttons and keys that open a screen and close it again.</summary>
public static class BookToggles
{
    extension(GameManager session)
    {
        public void TogglePlayersHandbook() => Toggle<PlayersHandbook>(PanelStates.Handbook);

        public void ToggleMonsterManual() => Toggle<MonsterManualScreen>(PanelStates.Bestiary);

        public void ToggleGachaChestPanel() => Toggle<GachaScreen>(PanelStates.GachaChest);

        public void ToggleDailyQuests() => Toggle<DailyChallengeScreen>(PanelStates.DailyChallenge);

        public void ToggleMagazine() => Toggle<MagazineScreen>(PanelStates.Magazine);

        public void ToggleFriendCodePanel() => Toggle<FriendCodeScreen>(PanelStates.FriendCodePanel);

        public void ToggleAdRoulette() => Toggle<AdRouletteScreen>(PanelStates.AdRoulette);

        private static void Toggle<T>(PanelStates state)
            where T : GameScreen
        {
            var screens = ScreenHelper.Instance;
            // Only a screen in sight is closed, through its own Close; one that is hidden or not
            // found has its state triggered instead.
            if (screens.GetScreen<T>() is { IsActiveInScene: true } open)
                open.Close();
            else
                screens.Trigger(state);
        }
    }
}
