/*
 * Grants diamonds for achievements, battles, the daily dungeon and daily challenges. Each claim
 * runs inside Once, so a repeated request id doesn't pay again. Against new request ids,
 * achievements and challenges are noted by id in the state, while battles and the dungeon are held
 * back by timers.
 */
namespace FiveChairs.Game;

// Here: diamonds for what the party has done.
public sealed partial class LocalBackend
{
    private const int ChallengesRemembered = 40;

    public Task<ClaimAchievementsResponse> ClaimAchievementRewards(IReadOnlyCollection<AchievementID> ids, string requestId) => Once(requestId, () =>
    {
        var rewards = new Dictionary<AchievementID, int>();
        // Ids that were rewarded before are left out of the answer without an error. The list is
        // complete before the loop adds to the collection it was compared with.
        foreach (var id in ids.Distinct().Except(state.RewardedAchievements).ToList())
        {
            state.RewardedAchievements.Add(id);
            rewards[id] = ledger.Grant(AchievementTable.Of(id).Diamonds).DiamondsChange;
        }

        return new ClaimAchievementsResponse { ClaimedRewards = rewards };
    });

    public Task<DiamondsResponse> ClaimBattleDiamonds(float difficulty, string requestId) => Once(requestId, () =>
    {
        if (IsLocked(TimerIds.BattleDiamonds))
            return FunctionResponse.Error<DiamondsResponse>(BackendError.TimerLocked);
        var report = ledger.Grant(Config.BattleDiamonds.DiamondsFor(difficulty));
        // A battle that brings nothing doesn't start the timer, so the next one can still pay.
        if (report.DiamondsChange > 0)
            Lock(TimerIds.BattleDiamonds);
        return new DiamondsResponse { CurrencyReport = report, Timers = StatesOf(TimerIds.BattleDiamonds) };
    });

    public Task<DiamondsResponse> DailyDungeonCompleted(int dungeonLevel, int floorCount, string requestId) => Once(requestId, () =>
    {
        // Kept from before the lock, because both the sum and the locking depend on it. A later
        // run on the same day is no error: it is granted 0.
        var isFirstToday = !IsLocked(TimerIds.DailyDungeon);
        var report = ledger.Grant(isFirstToday ? Math.Min(floorCount * Config.DailyDungeon.DiamondsPerFloor, Config.DailyDungeon.MaxDiamonds) : 0);
        if (isFirstToday)
            Lock(TimerIds.DailyDungeon);
        return new DiamondsResponse { CurrencyReport = report, Timers = StatesOf(TimerIds.DailyDungeon) };
    });

    public Task<GetDailyChallengesResponse> GetDailyChallenges(string requestId) => Once(requestId, () =>
    {
        var isNewDay = !IsLocked(TimerIds.DailyChallenge);
        if (isNewDay)
        {
            // The ending after the last # is read as a day. If today is day 500, ids ending in
            // #500 or #501 are forgotten and #499 stays.
            Lock(TimerIds.DailyChallenge);
            // What was paid while the clock was ahead is asked for again only now.
            state.ClaimedChallenges.RemoveAll(static id => int.TryParse(id.Split('#')[^1], out var day) && day >= Config.DailyChallenge.DayOf(Now));
        }

        return new GetDailyChallengesResponse
        {
            AddChallenges = isNewDay ? Config.DailyChallenge.ChallengesPerInterval : 0,
            Timers = StatesOf(TimerIds.DailyChallenge),
        };
    });

    public Task<DiamondsResponse> ClaimDailyChallenge(string id, int diamonds, string requestId) => Once(requestId, () =>
    {
        // A challenge that is already noted is granted 0, not refused. Above 40 ids the first in
        // the list goes.
        var isNew = state.ClaimedChallenges.AddOnce(id);
        if (state.ClaimedChallenges.Count > ChallengesRemembered)
            state.ClaimedChallenges.RemoveAt(0);
        return new DiamondsResponse { CurrencyReport = ledger.Grant(isNew ? diamonds : 0) };
    });
}
