namespace FiveChairs.Game;

/// <summary>What this player's game remembers of his friends.</summary>
public sealed class FriendsState
{
    /// <summary>Empty while the player isn't among friends.</summary>
    [SaveField(1)]
    public string FriendCode { get; set; } = "";

    [SaveField(2)]
    public string DisplayName { get; set; } = "";

    /// <summary>What the friends see of the own party.</summary>
    [SaveField(3, CanWait = true)]
    public PartyStatus Party { get; set; } = new();

    [SaveField(4)]
    public List<Friend> Friends { get; set; } = [];

    /// <summary>Ids of those whom the player didn't want any more.</summary>
    [SaveField(5)]
    public List<string> Removed { get; set; } = [];

    /// <summary>Ids of those who have brought their reward. It stays when they leave.</summary>
    [SaveField(6)]
    public List<string> Rewarded { get; set; } = [];

    /// <summary>Sent in the last days.</summary>
    [SaveField(7)]
    public List<Gift> Gifts { get; set; } = [];

    /// <summary>When the friends were last looked for, and found (UTC).</summary>
    [SaveField(8, CanWait = true)]
    public DateTime LastSeen { get; set; }

    /// <summary>When the player took gifts today (UTC).</summary>
    [SaveField(9)]
    public List<DateTime> GiftsTaken { get; set; } = [];

    public sealed class Friend
    {
        [SaveField(1)]
        public string Id { get; set; } = "";

        [SaveField(2)]
        public string DisplayName { get; set; } = "";

        [SaveField(3, CanWait = true)]
        public PartyStatus Party { get; set; } = new();

        /// <summary>When the last gift was sent that the player has taken from him.</summary>
        [SaveField(4)]
        public DateTime GiftTaken { get; set; }

        /// <summary>Where the player last saw him on the map.</summary>
        [SaveField(5, CanWait = true)]
        public string PlaceSeen { get; set; } = "";
    }

    public sealed class Gift
    {
        /// <summary>Who gets it.</summary>
        [SaveField(1)]
        public string FriendId { get; set; } = "";

        [SaveField(2)]
        public string BuffId { get; set; } = "";

        [SaveField(3)]
        public DateTime TimeGivenUtc { get; set; }
    }
}
