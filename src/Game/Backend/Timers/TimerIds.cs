/*
 * Ids under which TimerService creates its own locks and finds their states in an answer.
 */
namespace FiveChairs.Game;

public static class TimerIds
{
    public const string FreeGachaChest = "GachaFreeRoll";
    public const string DailyDungeon = "DailyDungeon";
    public const string DailyChallenge = "DailyChallenge";
    public const string BattleDiamonds = "BattleDiamonds";
}
