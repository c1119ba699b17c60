/*
 * Fetches, sends and claims what friends have for each other. Buffs come in with FetchFriendBuffs,
 * wait in UnclaimedBuffs, and reach the party only through ClaimBuffsToCurrentCampaign, which
 * needs a loaded campaign. Rewards hang on the RewardUnclaimed flags in _friends, so
 * UpdateFriendsList must have run before there are any to claim. SendBuff fills _giftTimers, which
 * TimeUntilGift prefers to the timer from the friends list.
 */
namespace FiveChairs.Game;

// Here: what friends have of each other.
public sealed partial class FriendsService
{
    private const string RewardBundle = "friend_code_bundle_01";

    /// <summary>They wait until there is a party to enjoy them.</summary>
    public IReadOnlyList<ReceivedBuffInfo> UnclaimedBuffs { get; private set; } = [];

    /// <summary>Until he can be sent another one.</summary>
    public TimeSpan TimeUntilGift(FriendInfo friend) => (_giftTimers.GetValueOrDefault(friend.Id) ?? friend.BuffTimer).TimeRemaining;

    /// <summary>What the player has sent him last.</summary>
    public static TimedGlobalBuff? LastGiftTo(FriendInfo friend) =>
        Known.Gifts.FindLast(gift => gift.FriendId == friend.Id) is { } last ? TimedGlobalBuffs.Find(last.BuffId) : null;

    public async Task FetchFriendBuffs()
    {
        // On an error the list stays as it was, so buffs already seen don't vanish while the
        // backend can't be reached.
        if (!FriendsInitialized || await Backend.GetFriendBuffs() is not { IsError: false } answer)
            return;
        UnclaimedBuffs = answer.UnclaimedBuffs;
        Changed?.Invoke();
    }

    /// <summary>Sends one of the buffs that friends may send.</summary>
    /// <returns>Whether it is on its way.</returns>
    public async Task<bool> SendBuff(FriendInfo friend)
    {
        if (TimedGlobalBuffs.FindFriendRandom() is not { } buff)
            return false;
        StatsCenter.ConfirmChoiceOfFriend(friend.Id, friend.DisplayName);
        var answer = await Backend.SendFriendBuff(friend.Id, buff.BuffId);
        // Done on a refusal, too: when the gift is locked, SharedFriends still sends the timer,
        // and TimeUntilGift can show it at once.
        foreach (var (id, timer) in answer.Timers)
            _giftTimers[id] = timer;
        Changed?.Invoke();
        return !answer.IsError;
    }

    /// <summary>The party has what friends have sent it.</summary>
    /// <param name="friendId">None for all friends.</param>
    public async Task ClaimBuffsToCurrentCampaign(string? friendId = null)
    {
        var claimed = UnclaimedBuffs.Where(buff => friendId is null || buff.FriendId == friendId).ToList();
        if (claimed.Count == 0 || GameManager.Current is not { IsCampaignLoaded: true })
            return;
        // Taken out before the wait, so that a second call meanwhile doesn't claim them again.
        // After an error they are missing here until FetchFriendBuffs brings them back.
        UnclaimedBuffs = [.. UnclaimedBuffs.Except(claimed)];
        var answer = await Backend.ClaimFriendBuffs(claimed);
        if (answer.IsError)
            return;
        UnclaimedBuffs = answer.UnclaimedBuffs;
        foreach (var gift in claimed)
        {
            if (TimedGlobalBuffs.Find(gift.BuffId) is { IsForFriends: true } buff)
                TimedGlobalBuffs.AddBuff(buff, _friends.Find(friend => friend.Id == gift.FriendId)?.DisplayName ?? "");
        }

        Changed?.Invoke();
    }

    /// <summary>Each friend brings the party something, once.</summary>
    public async Task ClaimRewardsToCurrentCampaign(bool showPopup)
    {
        var waiting = Friends.Where(static friend => friend.RewardUnclaimed).ToList();
        // Checked before the backend is asked, because a claim books the ids as rewarded and they
        // can't be claimed again.
        if (waiting.Count == 0 || GameManager.Current is not { AllowCampaignPopups: true } || BackendManager.Current is not { } backend)
            return;
        var answer = await Backend.ClaimFriendRewards(waiting.ConvertAll(static friend => friend.Id));
        // The answer holds no new friends list, so the flags are cleared here; otherwise the same
        // friends would count as waiting until the next update.
        _friends = _friends.ConvertAll(friend => friend with { RewardUnclaimed = friend.RewardUnclaimed && !answer.ClaimedIds.Contains(friend.Id) });
        if (answer.ClaimedCount == 0 || GameLibrary.Instance.Offers.Find(static offer => offer.Name == RewardBundle) is not { } bundle)
            return;
        // The bundle is multiplied, not taken once a friend: with a ClaimedCount of 3, a content
        // with Count 2 becomes 6.
        var taken = await backend.Inventory.Take(bundle.Contents().ConvertAll(content => content with { Count = content.Count * answer.ClaimedCount }));
        if (!showPopup)
            return;
        var givers = Helper.Listed(waiting.Where(friend => answer.ClaimedIds.Contains(friend.Id)).Select(static friend => friend.DisplayName));
        backend.Inventory.ShowPopups(taken, Texts.Current.Get("Friend_Bundle_Description", Texts.DefaultSheet, givers));
    }
}
