/*
 * Tells how many diamonds a battle of some difficulty brings while their timer is unlocked, and
 * claims them from the backend, whose answer also updates the local timers.
 */
namespace FiveChairs.Game;

public sealed class BattleDiamondsService(TimerService timers) : BackendService, IBattleDiamonds
{
    /// <summary>None for a while after the last ones.</summary>
    public int GetDiamondsForBattle(float difficulty) =>
        timers.BattleDiamonds.IsUnlocked ? GameConfiguration.Current.BattleDiamonds.DiamondsFor(difficulty) : 0;

    public async Task<int> ClaimDiamondsAsync(float difficulty)
    {
        var response = await BackendManager.ClaimDiamonds("battleDiamonds", (backend, id) => backend.ClaimBattleDiamonds(difficulty, id));
        if (response.IsError)
            Logger.Log($"No diamonds for this battle: {response.GetErrorReport()}");
        timers.UpdateLocalTimers(response);
        // Without a currency report in the answer, the claim counts as 0.
        return response.CurrencyReport?.DiamondsChange ?? 0;
    }
}
