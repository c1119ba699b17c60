/*
 * Claims the diamonds for a completed daily dungeon through the backend, and reads the wait until
 * the next from timers that the same response updates.
 */
namespace FiveChairs.Game;

public sealed class DailyDungeonService(TimerService timers) : BackendService, IDailyDungeonService
{
    public TimeSpan Closed => timers.DailyDungeon.TimeRemaining ?? TimeSpan.Zero;

    public async Task<int> OnDungeonCompleted(int dungeonLevel, int floorCount)
    {
        var response = await BackendManager.ClaimDiamonds("dailydungeon", (backend, id) => backend.DailyDungeonCompleted(dungeonLevel, floorCount, id));
        // An error doesn't end the method: the timers still get the response, and without a
        // currency report the result is 0.
        if (response.IsError)
            Logger.LogError($"The daily dungeon's diamonds didn't come: {response.GetErrorReport()}");
        timers.UpdateLocalTimers(response);
        return response.CurrencyReport?.DiamondsChange ?? 0;
    }
}
