namespace FiveChairs.Game;

/// <summary>
/// Lets players who know each other meet. One method an operation; a failure is an answer, never an exception, and nobody is asked
/// to try again: friends can wait.
/// </summary>
public interface IFriendsBackend
{
    /// <summary>Takes the player in among friends, or renames him.</summary>
    Task<InitFriendsResponse> InitFriends(string displayName);

    /// <summary>The player leaves: nobody sees him any more.</summary>
    Task<FunctionResponse> RemoveFriendCode();

    /// <summary>Whoever types in another's code has him among his friends, and asks to be one of his.</summary>
    /// <returns>With <see cref="BackendError.AlreadyFriends"/> the details are the friend's id.</returns>
    Task<FriendsStatusResponse> RedeemFriendCode(string friendCode);

    /// <summary>Takes in somebody who asks.</summary>
    Task<FriendsStatusResponse> AcceptFriend(string friendId);

    /// <summary>Also whoever only asks.</summary>
    Task<FriendsStatusResponse> RemoveFriend(string friendId);

    Task<FriendsStatusResponse> GetFriendsList();

    /// <summary>Shows the friends where the party is.</summary>
    Task<FunctionResponse> SetPartyStatus(PartyStatus status);

    /// <summary>Each friend brings one reward, once.</summary>
    Task<ClaimFriendRewardsResponse> ClaimFriendRewards(IReadOnlyCollection<string> friendIds);

    /// <returns>The lock on sending this friend another, by his id.</returns>
    Task<TimersStateResponse> SendFriendBuff(string friendId, string buff);

    Task<FriendBuffsResponse> GetFriendBuffs();

    /// <returns>Those that still wait.</returns>
    Task<FriendBuffsResponse> ClaimFriendBuffs(IReadOnlyCollection<FriendBuffInfo> buffs);
}
