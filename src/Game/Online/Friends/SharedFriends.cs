namespace FiveChairs.Game;

/// <summary>
/// Friends meet in a folder that they share: each writes a page of his own there and reads those of the others. Without the folder
/// they stay as they were last seen, and what was meant for them goes out later.
/// </summary>
/// <remarks>
/// Anybody who can write to the folder can pretend to be somebody else. So nobody is a friend before the player says so, all that
/// others say is bounded, and what it brings is counted here: one reward a friend, one gift a friend and day, few gifts a day.
/// </remarks>
public sealed partial class SharedFriends : IFriendsBackend
{
    public const int MostFriends = 20;

    private const int MostRemoved = 100;

    // A gift waits so long for whoever doesn't play.
    private static readonly TimeSpan GiftLasts = TimeSpan.FromDays(7);

    private static DateTime Now => Clock.Current.UtcNow;

    private static LedgerState Ledger => SaveManager.Instance.Ledger;

    private static FriendsState State => Ledger.Friends;

    public async Task<InitFriendsResponse> InitFriends(string displayName)
    {
        var name = FriendPage.TidyName(displayName);
        if (name.Length == 0)
            return FunctionResponse.Error<InitFriendsResponse>(BackendError.ArgumentMissing, nameof(displayName));
        State.DisplayName = name;
        if (State.FriendCode.Length == 0)
        {
            // Somebody may have it already.
            if (!await Exchange())
                return FunctionResponse.Error<InitFriendsResponse>(BackendError.ApiError);
            do
                State.FriendCode = FriendCode.Make();
            while (_pages.Exists(page => page.FriendCode == State.FriendCode));
        }

        await Exchange();
        return new() { DisplayName = State.DisplayName, FriendCode = State.FriendCode };
    }

    public async Task<FunctionResponse> RemoveFriendCode()
    {
        var code = State.FriendCode;
        State.FriendCode = "";
        if (await Exchange())
            return new();
        State.FriendCode = code; // his page still hangs there
        return FunctionResponse.Error<FunctionResponse>(BackendError.ApiError);
    }

    public Task<FriendsStatusResponse> RedeemFriendCode(string friendCode) => Welcome(page => page.FriendCode == friendCode);

    public Task<FriendsStatusResponse> AcceptFriend(string friendId) => Welcome(page => page.Id == friendId);

    private async Task<FriendsStatusResponse> Welcome(Predicate<FriendPage> isMeant)
    {
        if (State.FriendCode.Length == 0)
            return Refuse(BackendError.FriendCodeMissing);
        if (!await Exchange())
            return Refuse(BackendError.ApiError);
        if (_pages.Find(isMeant) is not { } found || found.Removed.Contains(Ledger.PlayerId))
            return Refuse(BackendError.FriendCodeInvalid);
        if (FriendOf(found.Id) is not null)
            return Refuse(BackendError.AlreadyFriends, found.Id);
        if (State.Friends.Count >= MostFriends)
            return Refuse(BackendError.Rejected);
        State.Removed.Remove(found.Id);
        State.Friends.Add(new() { Id = found.Id, DisplayName = found.DisplayName, Party = Known(found.Party) });
        await Exchange();
        return Friends();
    }

    public async Task<FriendsStatusResponse> RemoveFriend(string friendId)
    {
        State.Friends.RemoveAll(friend => friend.Id == friendId);
        State.Gifts.RemoveAll(gift => gift.FriendId == friendId);
        State.Removed.AddOnce(friendId);
        if (State.Removed.Count > MostRemoved)
            State.Removed.RemoveAt(0);
        await Exchange();
        return Friends();
    }

    public async Task<FriendsStatusResponse> GetFriendsList() => await Exchange() ? Friends() : Friends() with { ErrorCode = BackendError.ApiError };

    public async Task<FunctionResponse> SetPartyStatus(PartyStatus status)
    {
        status.UpdateTimeUtc = Now;
        State.Party = status;
        return await Exchange() ? new() : FunctionResponse.Error<FunctionResponse>(BackendError.ApiError);
    }

    public Task<ClaimFriendRewardsResponse> ClaimFriendRewards(IReadOnlyCollection<string> friendIds)
    {
        var claimed = new List<string>();
        foreach (var id in friendIds.Where(HasReward))
        {
            State.Rewarded.Add(id);
            claimed.Add(id);
        }

        return Task.FromResult(new ClaimFriendRewardsResponse { ClaimedIds = claimed });
    }

    private FriendsStatusResponse Friends() => new()
    {
        Friends = State.Friends.ConvertAll(friend => new FriendInfo(friend.Id, friend.DisplayName, friend.Party, HasReward(friend.Id), TimerOf(friend.Id))),
        Asking = [.. Asking()],
    };

    private FriendsState.Friend? FriendOf(string id) => State.Friends.Find(friend => friend.Id == id);

    // Whoever invents friends has no more of it than somebody with many.
    private bool HasReward(string id) => FriendOf(id) is not null && !State.Rewarded.Contains(id) && State.Rewarded.Count < MostFriends;

    private static FriendsStatusResponse Refuse(BackendError code, string? details = null) => FunctionResponse.Error<FriendsStatusResponse>(code, details);
}
