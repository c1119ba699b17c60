namespace FiveChairs.Game;

// What a quest means to the fights on its way.
public sealed partial class Quest
{
    /// <summary>Monsters of a fight that belongs to the quest; a boss stands first.</summary>
    [Authored("battle"), Refers("monsters")]
    public List<string> BattleNames { get; set; } = [];

    [Authored("prize"), Refers("items")]
    public string PrizeItemName { get; set; } = "";

    [Authored("prizeCount")]
    public int prizeItemCount { get; set; } = 1;

    public QuestState questState { get; set; }

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool initialChatOver { get; set; }

    /// <summary>UTC.</summary>
    public DateTime startTime { get; set; }

    /// <summary>How often the party was beaten meanwhile.</summary>
    public int numPartyDeaths { get; set; }

    /// <summary>Talk for the moments when half and a quarter of the enemies' health is left.</summary>
    public List<Chat> chatBattleHalfHP { get; set; } = [];

    public List<Chat> chatBattleQuarterHP { get; set; } = [];

    /// <summary>How many of <see cref="howMany"/> are done.</summary>
    public int CurrentHowMany
    {
        get;
        set
        {
            field = Math.Min(value, howMany);
            SaveManager.Current?.SaveCurrentQuest();
        }
    }

    /// <summary>None when the fight has no boss.</summary>
    public Character? BossMonster => BattleNames is [var first, ..]
        && GameLibrary.Instance.FindMonster(first) is { } boss && (boss.isElite || boss is MonsterCharacter { isQuon2Boss: true }) ? boss : null;

    public Item? item => GameLibrary.Instance.FindItem(what);

    public Item? prizeItem => GameLibrary.Instance.FindItem(PrizeItemName);

    public bool hasMonster => questType == QuestType.Slay;

    /// <summary>More of a fight's gold and experience for what the quest is about.</summary>
    public float increaseGold => questType == QuestType.Collect ? 0.5f : 0;

    public float increaseExperience => questType == QuestType.Slay ? 0.5f : 0;

    /// <summary>False while the opening talk of a scene holds it up.</summary>
    public bool AllowQuestProceed => questType != QuestType.CutScene || questState == QuestState.Delivered || initialChatOver
        || ChatManager.Instance is not { IsInChat: true };

    public bool IsAtDestination => GameManager.Instance.Place == wherePlaceName;

    /// <summary>The party is where the quest wants something done.</summary>
    public bool IsUnderWay => questState == QuestState.Started && IsAtDestination;

    /// <summary>Whether this is one of those to be slain.</summary>
    public bool Wants(MonsterCharacter monster) =>
        hasMonster && (monster.Name.Equals(what, StringComparison.OrdinalIgnoreCase) || monstersThatDrop.Contains(monster.Name));
}
