namespace FiveChairs.Game;

// What a quest means to the fights on its way.
public sealed partial class Quest
{
    /// <summary>Monsters of a fight that belongs to the quest; a boss stands first.</summary>
    [Authored("battle"), Refers("monsters")]
    public List<string> BattleNames { get; set; } = [];

    /// <summary>One battle after the other.</summary>
    [Authored]
    public List<Battle> Waves { get; set; } = [];

    /// <summary>The fight begins as soon as the quest was explained, wherever the party is.</summary>
    [Authored("battleAtOnce")]
    public bool ForceBattleAfterInitialChat { get; set; }

    /// <summary>Losing is how the story goes on.</summary>
    [Authored("cantWin")]
    public bool CantWinFight { get; set; }

    public QuestState QuestState { get; set; }

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool InitialChatOver { get; set; }

    /// <summary>UTC.</summary>
    public DateTime StartTime { get; set; }

    /// <summary>How often the party was beaten meanwhile.</summary>
    public int NumPartyDeaths { get; set; }

    /// <summary>Talk for the moments when half and a quarter of the enemies' health is left.</summary>
    public List<Chat> ChatBattleHalfHP { get; set; } = [];

    public List<Chat> ChatBattleQuarterHP { get; set; } = [];

    /// <summary>How many of <see cref="HowMany"/> are done.</summary>
    public int CurrentHowMany
    {
        get;
        set => field = Math.Min(value, HowMany);
    }

    /// <summary>None when the fight has no boss.</summary>
    public Character? BossMonster => BattleNames is [var first, ..]
        && GameLibrary.Instance.FindMonster(first) is { } boss && (boss.IsElite || boss is MonsterCharacter { IsEndBoss: true }) ? boss : null;

    public Item? Item => GameLibrary.Instance.FindItem(What);

    public bool HasMonster => QuestType == QuestType.Slay;

    /// <summary>More of a fight's gold and experience for what the quest is about.</summary>
    public float IncreaseGold => QuestType == QuestType.Collect ? 0.5f : 0;

    public float IncreaseExperience => QuestType == QuestType.Slay ? 0.5f : 0;

    /// <summary>False while the opening talk of a scene holds it up.</summary>
    public bool AllowQuestProceed => QuestType != QuestType.CutScene || QuestState == QuestState.Delivered || InitialChatOver
        || ChatManager.Instance is not { IsInChat: true };

    public bool IsAtDestination => GameManager.Instance.Place == WherePlaceName;

    /// <summary>The party is where the quest wants something done.</summary>
    public bool IsUnderWay => QuestState == QuestState.Started && IsAtDestination;

    /// <summary>Whether this is one of those to be slain.</summary>
    public bool Wants(MonsterCharacter monster) =>
        HasMonster && (monster.Name.Equals(What, StringComparison.OrdinalIgnoreCase) || MonstersThatDrop.Contains(monster.Name));
}
