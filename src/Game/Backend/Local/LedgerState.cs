namespace FiveChairs.Game;

/// <summary>All that the local backend remembers, in a file of its own.</summary>
public sealed partial class LedgerState : SaveData.SaveFile
{
    public const string LedgerFileName = "ledger.sav";

    [SaveField(1)]
    public int Diamonds { get; set; }

    /// <summary>By the timer's id, when it ends (UTC).</summary>
    [SaveField(2)]
    public Dictionary<string, DateTime> Locks { get; set; } = [];

    /// <summary>The latest purchases by their buyers' ids: one that is asked for again isn't paid again.</summary>
    [SaveField(3)]
    public List<string> Purchases { get; set; } = [];

    /// <summary>Paid for or given, and not yet taken into the game.</summary>
    [SaveField(4)]
    public List<Reward> Rewards { get; set; } = [];

    [SaveField(5)]
    public List<Chests> UnopenedChests { get; set; } = [];

    /// <summary>Ids of magazine articles.</summary>
    [SaveField(6)]
    public List<string> Unlocks { get; set; } = [];

    [SaveField(7)]
    public Dictionary<string, int> FurnitureLevels { get; set; } = [];

    [SaveField(8)]
    public List<string> UnlockedRaces { get; set; } = [];

    [SaveField(9)]
    public int VipTokens { get; set; }

    [SaveField(10)]
    public int NGPlusLevel { get; set; }

    [SaveField(11)]
    public List<string> VipRewards { get; set; } = [];

    [SaveField(12)]
    public List<AchievementID> RewardedAchievements { get; set; } = [];

    [SaveField(13)]
    public List<string> ClaimedChallenges { get; set; } = [];

    /// <summary>The year of the season that <see cref="SeasonalGiftsClaimed"/> belongs to.</summary>
    [SaveField(14)]
    public int Season { get; set; }

    /// <summary>By the campaign's slot, since it took the season's quest.</summary>
    [SaveField(15)]
    public Dictionary<int, int> SeasonalMonsterLevels { get; set; } = [];

    [SaveField(16)]
    public List<int> SeasonalGiftsClaimed { get; set; } = [];

    /// <summary>Empty before the player has signed in for the first time.</summary>
    [SaveField(17)]
    public string PlayerId { get; set; } = "";

    /// <summary>When that was (UTC).</summary>
    [SaveField(18)]
    public DateTime Created { get; set; }

    /// <summary>By which the player has signed in.</summary>
    [SaveField(19)]
    public List<string> CustomIds { get; set; } = [];

    [SaveField(20)]
    public MigrationStatus Migration { get; set; }

    /// <summary>Starts of the game.</summary>
    [SaveField(21)]
    public int Sessions { get; set; }

    /// <summary>How often the merchant was listened to on <see cref="ViewsDay"/>, by placement.</summary>
    [SaveField(40)]
    public Dictionary<string, int> Views { get; set; } = [];

    /// <summary>The day that <see cref="Views"/> belongs to (UTC).</summary>
    [SaveField(41)]
    public DateTime ViewsDay { get; set; }

    [SaveField(42)]
    public int ViewsLifetime { get; set; }

    /// <summary>Of bundles.</summary>
    [SaveField(43)]
    public int PurchaseCount { get; set; }

    /// <summary>Those that are sold only once.</summary>
    [SaveField(50)]
    public List<string> BoughtBundles { get; set; } = [];

    /// <summary>The campaigns that were played last, the latest first.</summary>
    [SaveField(51)]
    public List<Playthrough> Playthroughs { get; set; } = [];

    [SaveField(60)]
    public FriendsState Friends { get; set; } = new();

    /// <summary>It was begun because nobody could open the real one, which may come back.</summary>
    [SaveField(61)]
    public bool IsStandIn { get; set; }

    /// <summary>Diamonds that it began with: the shared save knew them.</summary>
    [SaveField(62)]
    public int Inherited { get; set; }

    /// <summary>For a player who has played without it, or has lost it: what the shared save knows still counts.</summary>
    public static LedgerState From(SaveData.General shared) => new()
    {
        FileName = LedgerFileName,
        Diamonds = shared.HardCurrency,
        Inherited = shared.HardCurrency,
        IsStandIn = shared.StandInId is not null,
        Unlocks = [.. shared.MagazineContentUnlocked],
        FurnitureLevels = new(shared.Goodies.GoodieLevels),
        UnlockedRaces = [.. shared.UnlockedRaces],
        // Diamonds that were paid once aren't paid again because a file is gone.
        RewardedAchievements = [.. shared.Achievements.Progress.Keys.Where(id => AchievementTable.IsCompleted(id, shared.Achievements))],
    };

    public sealed class Reward
    {
        [SaveField(1)]
        public string Id { get; set; } = "";

        [SaveField(2)]
        public RewardKind Kind { get; set; }

        [SaveField(3)]
        public string ItemId { get; set; } = "";

        [SaveField(4)]
        public int Count { get; set; }
    }

    public sealed class Chests
    {
        [SaveField(1)]
        public string PurchaseId { get; set; } = "";

        [SaveField(2)]
        public int Count { get; set; }

        [SaveField(3)]
        public int ForcedLegendaries { get; set; }
    }

    /// <summary>What a campaign's party has done, as far as offers answer it.</summary>
    public sealed class Playthrough
    {
        [SaveField(1)]
        public string Id { get; set; } = "";

        [SaveField(2)]
        public int MaxDungeonLevel { get; set; }

        [SaveField(3)]
        public int ItemsCrafted { get; set; }

        [SaveField(4)]
        public List<string> SeenBundles { get; set; } = [];

        /// <summary>When offers end that don't last (UTC).</summary>
        [SaveField(5)]
        public Dictionary<string, DateTime> Ends { get; set; } = [];
    }
}
