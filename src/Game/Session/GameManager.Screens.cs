/*
 * Opens or closes the handbook and the monster manual with one call, by asking whether the panel
 * is active; the state and the panel name passed to Toggle must belong together.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    public void TogglePlayersHandbook() => Toggle(PanelStates.Handbook, "Panel-PlayersHandbook");

    public void ToggleMonsterManual() => Toggle(PanelStates.Bestiary, "Panel-MonsterManual");

    private static void Toggle(PanelStates state, string panel)
    {
        var screens = ScreenHelper.Instance;
        if (screens.IsPanelActive(panel))
            screens.GetScreen<GameScreen>(panel)?.Close();
        else
            screens.Trigger(state);
    }
}
