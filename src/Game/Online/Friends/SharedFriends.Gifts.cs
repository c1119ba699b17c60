/*
 * Books gifts on both sides: what the player sends goes into State.Gifts and out with his page,
 * what he takes is noted in GiftTaken and GiftsTaken. GetFriendBuffs exchanges pages first, then
 * Waiting picks from _pages what is meant for him, and Unclaimed cuts that to the day's limit.
 * ClaimFriendBuffs only marks gifts as taken; giving the buffs to the party is left to the caller.
 */
namespace FiveChairs.Game;

// Here: timed buffs for each other. The days are the same for all, so that nobody's gift comes later each time.
public sealed partial class SharedFriends
{
    private const int MostGifts = 300;

    // Of all friends together: more wait until tomorrow. Whoever pretends to be many doesn't bring more.
    private const int MostGiftsADay = 3;

    /// <summary>
    /// A gift dated further ahead is passed over: once taken, its date in GiftTaken would hold back
    /// the friend's other gifts until that day.
    /// </summary>
    private static readonly TimeSpan LongestClockError = TimeSpan.FromDays(1);

    /// <summary>
    /// At least a minute, since DayOf divides by it and zero would throw.
    /// </summary>
    private static long Interval => Math.Max(TimeSpan.TicksPerMinute, GameConfiguration.Current.FriendBuffs.Interval.Ticks);

    public Task<TimersStateResponse> SendFriendBuff(string friendId, string buff)
    {
        if (FriendOf(friendId) is null)
            return Task.FromResult(FunctionResponse.Error<TimersStateResponse>(BackendError.UnknownId, friendId));
        // Asked before the gift is added, as the gift itself locks the timer; the answer asks
        // again and so holds the new lock.
        var isLocked = !TimerOf(friendId).IsUnlocked;
        if (!isLocked)
        {
            State.Gifts.RemoveAll(static gift => Now - gift.TimeGivenUtc > GiftLasts);
            State.Gifts.Add(new() { FriendId = friendId, BuffId = buff, TimeGivenUtc = Now });
            if (State.Gifts.Count > MostGifts)
                State.Gifts.RemoveAt(0);
            // Not awaited: the gift is in State, and if the folder is away, a later Exchange takes
            // it along.
            _ = Exchange();
        }

        return Task.FromResult(new TimersStateResponse
        {
            ErrorCode = isLocked ? BackendError.TimerLocked : BackendError.None,
            Timers = { [friendId] = TimerOf(friendId) },
        });
    }

    public async Task<FriendBuffsResponse> GetFriendBuffs() => await Exchange()
        ? new() { UnclaimedBuffs = Unclaimed() }
        : FunctionResponse.Error<FriendBuffsResponse>(BackendError.ApiError);

    public Task<FriendBuffsResponse> ClaimFriendBuffs(IReadOnlyCollection<FriendBuffInfo> buffs)
    {
        foreach (var gift in Waiting().Where(buffs.Contains))
        {
            FriendOf(gift.FriendId)?.GiftTaken = gift.TimeGivenUtc;
            State.GiftsTaken.RemoveAll(static taken => !IsToday(taken));
            State.GiftsTaken.Add(Now);
        }

        return Task.FromResult(new FriendBuffsResponse { UnclaimedBuffs = Unclaimed() });
    }

    /// <summary>
    /// Counts whole intervals since the year 1. With 24 hours, 23:50 and 00:10 UTC are different
    /// days, though only 20 minutes apart.
    /// </summary>
    private static long DayOf(DateTime time) => time.Ticks / Interval;

    private static bool IsToday(DateTime time) => DayOf(time) == DayOf(Now);

    // One sent while the clock was ahead holds up nobody before its day.
    private TimerState TimerOf(string friendId) => State.Gifts.Exists(gift => gift.FriendId == friendId && IsToday(gift.TimeGivenUtc))
        ? new(new DateTime((DayOf(Now) + 1) * Interval, DateTimeKind.Utc))
        : new();

    /// <summary>
    /// With one taken today, the two oldest of five are offered; after three, Take gets zero and
    /// gives none.
    /// </summary>
    private List<ReceivedBuffInfo> Unclaimed() =>
        [.. Waiting().OrderBy(static gift => gift.TimeGivenUtc).Take(MostGiftsADay - State.GiftsTaken.Count(IsToday))];

    // One a day from each friend, whatever stands on his page.
    private List<ReceivedBuffInfo> Waiting()
    {
        var waiting = new List<ReceivedBuffInfo>();
        foreach (var page in _pages)
        {
            if (FriendOf(page.Id) is not { } friend)
                continue;
            var last = friend.GiftTaken;
            foreach (var gift in page.Gifts.Where(gift => gift.FriendId == Ledger.PlayerId).OrderBy(static gift => gift.TimeGivenUtc))
            {
                // With last on day 10, gifts of days 10, 11, 11 and 12 leave the first of day 11
                // and that of day 12. This needs the sorting by time, as last moves along.
                if (DayOf(gift.TimeGivenUtc) <= DayOf(last) || Now - gift.TimeGivenUtc > GiftLasts || gift.TimeGivenUtc - Now > LongestClockError)
                    continue;
                last = gift.TimeGivenUtc;
                waiting.Add(new(friend.Id, gift.BuffId, last));
            }
        }

        return waiting;
    }
}
