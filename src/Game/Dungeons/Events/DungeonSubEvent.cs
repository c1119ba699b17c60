namespace FiveChairs.Game;

/// <summary>One way in which a room event can turn out.</summary>
public sealed record DungeonSubEvent(DungeonSubEventType Type)
{
    public DungeonRewardType Reward { get; init; }

    /// <summary>What the reward or the consequence needs to know, as its text says it; see <see cref="DungeonEventsContainer"/>.</summary>
    public string Attribute1 { get; init; } = "";

    public string Attribute2 { get; init; } = "";

    /// <summary>Said when it comes to this.</summary>
    public IReadOnlyList<Chat> Chats { get; init; } = [];

    /// <summary>What friends may remark on afterwards, where its line notes something that no reward tells.</summary>
    public ChatCategory? Occasion =>
        Chats is [.., var last] && Enum.TryParse<ChatCategory>(Texts.Current.Column(last.Key, last.Sheet, "remark"), out var occasion) ? occasion : null;

    /// <summary>Whether the party is better off for it.</summary>
    public bool IsLucky => Type is not (DungeonSubEventType.Battle or DungeonSubEventType.Trap)
        && Reward is not (DungeonRewardType.Damage or DungeonRewardType.DamageEnergy or DungeonRewardType.Battle or DungeonRewardType.Trap);

    /// <summary>Monsters of the place, rather than some that somebody chose.</summary>
    public bool IsRandomBattle => Attribute1.Contains("RandomBattle", StringComparison.Ordinal);
}
