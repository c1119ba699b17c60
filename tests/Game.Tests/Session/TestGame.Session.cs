namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Begins a new campaign and waits until the game master opens his menu.</summary>
    public TestGame StartCampaign()
    {
        RollFreely();
        StartGame();
        GameManager.Instance.CreateNewGame(0);
        Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
        return this;
    }
}
