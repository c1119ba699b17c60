namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    public static PlayerBattleScreen Menu => ScreenHelper.Instance.GetScreen<PlayerBattleScreen>()!; // part of every game

    public static PlayerChooseTarget Prompt => ScreenHelper.Instance.GetScreen<PlayerChooseTarget>()!;

    /// <summary>Starts a campaign with its first party, and a fight against these, in which the party acts first.</summary>
    public TestGame StartFight(params string[] monsters)
    {
        StartCampaign();
        Cheats.PlayersAlwaysGoFirst = true;
        foreach (var monster in monsters)
            Assert.NotEqual(-1, MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster(monster)!));
        MonsterManager.Current.UpdateAllPositions(sort: true);
        BattleManager.Instance!.StartBattle(0);
        AwaitMenu();
        return this;
    }

    /// <summary>Nobody acts any more and no menu is open: a test shows its own moments.</summary>
    public static void HoldFight()
    {
        BattleManager.Instance!.ActiveCharacter!.StopAll(); // part of the fight
        BattleManager.Instance.StopAll();
        IBattleMenu.Current!.Close();
    }

    /// <summary>Until a party member may be commanded.</summary>
    public void AwaitMenu() => Until(static () => Menu.IsActiveInScene, "the menu of a party member");
}
