namespace FiveChairs.Game;

/// <summary>What a party lets its friends see. It is saved, too.</summary>
public sealed class PartyStatus
{
    /// <summary>The party's average; 0 before there is a party.</summary>
    [SaveField(1)]
    public int Level { get; set; }

    /// <summary>The name of the place where it is; empty for one that this game doesn't know.</summary>
    [SaveField(2)]
    public string Location { get; set; } = "";

    /// <summary>Whoever reports leaves it empty.</summary>
    [SaveField(3)]
    public DateTime UpdateTimeUtc { get; set; }

    /// <summary>Of the campaign.</summary>
    [SaveField(4)]
    public int Day { get; set; }

    /// <summary>Who sits at the table. Nothing but person, people and class is told.</summary>
    [SaveField(5)]
    public List<SaveData.Character> Members { get; set; } = [];
}

/// <param name="RewardUnclaimed">A reward for having found each other waits.</param>
/// <param name="BuffTimer">The lock on sending this friend another buff.</param>
public sealed record FriendInfo(string Id, string DisplayName, PartyStatus Party, bool RewardUnclaimed, TimerState BuffTimer);

public sealed record InitFriendsResponse : FunctionResponse
{
    /// <summary>As friends see it from now on.</summary>
    public string DisplayName { get; init; } = "";

    public string FriendCode { get; init; } = "";
}

public sealed record FriendsStatusResponse : FunctionResponse
{
    public List<FriendInfo> Friends { get; init; } = [];

    /// <summary>Who would like to be one.</summary>
    public List<FriendInfo> Asking { get; init; } = [];
}

public sealed record ClaimFriendRewardsResponse : FunctionResponse
{
    /// <summary>The friends whose rewards were granted.</summary>
    public List<string> ClaimedIds { get; init; } = [];

    public int ClaimedCount => ClaimedIds.Count;
}

/// <param name="FriendId">Who sent it.</param>
public record FriendBuffInfo(string FriendId, string BuffId);

public sealed record ReceivedBuffInfo(string FriendId, string BuffId, DateTime TimeGivenUtc) : FriendBuffInfo(FriendId, BuffId);

public sealed record FriendBuffsResponse : FunctionResponse
{
    /// <summary>The oldest first.</summary>
    public List<ReceivedBuffInfo> UnclaimedBuffs { get; init; } = [];
}
