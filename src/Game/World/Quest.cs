namespace FiveChairs.Game;

/// <summary>One quest of a campaign. The party follows a copy of its own.</summary>
public sealed partial class Quest : INamed
{
    public string Name { get; set; } = "";

    [Authored("type")]
    public QuestType questType { get; set; }

    /// <summary>The quest before it in its chain.</summary>
    [Authored("previous"), Refers("quests")]
    public string PreviousQuestName { get; set; } = "";

    [Authored("followUp"), Refers("quests")]
    public string FollowUpName { get; set; } = "";

    [Authored("campaignQuest")]
    public bool isCampaignQuest { get; set; }

    /// <summary>A monster, an item, a person, or the name of a scene.</summary>
    [Authored]
    public string what { get; set; } = "";

    [Authored]
    public int howMany { get; set; }

    /// <summary>Any of <see cref="monstersThatDrop"/> counts instead of <see cref="what"/>.</summary>
    [Authored("anyOfMonsters")]
    public bool whatInMonstersThatDrop { get; set; }

    [Authored("monsters"), Refers("monsters")]
    public List<string> monstersThatDrop { get; set; } = [];

    [Authored("from")]
    public QuestPlaces _originPlaceName { get; set; }

    [Authored("at")]
    public QuestPlaces _wherePlaceName { get; set; }

    [Authored("deliverAt")]
    public QuestPlaces _deliveryPlaceName { get; set; }

    /// <summary>One of the quests it needs is enough.</summary>
    [Authored("needsOneQuest")]
    public bool OrCheck { get; set; }

    [Authored("needsQuests"), Refers("quests")]
    public List<string> preRequisites { get; set; } = [];

    [Authored("needsEncounters"), Refers("encounters")]
    public List<string> sePreRequisites { get; set; } = [];

    [Authored("needsKnownMonsters"), Refers("monsters")]
    public List<string> monstermanualPreRequisites { get; set; } = [];

    [Authored("needsArticle")]
    public string magazineArticlePreRequisite { get; set; } = "";

    [Authored("hidden")]
    public bool hideInQuestMenu { get; set; }

    [Authored("uncounted")]
    public bool DoNotCountToCompleted { get; set; }

    [Authored]
    public string SeasonalEvent { get; set; } = "";

    [Authored("campaign")]
    public CAMPAIGN _campaign { get; set; }

    public string originPlaceName => _originPlaceName.ToString();

    public string wherePlaceName => _wherePlaceName.ToString();

    public string deliveryPlaceName => _deliveryPlaceName.ToString();

    public Quest? previousQuest => GameLibrary.Instance.GetQuest(PreviousQuestName);

    /// <summary>Counts again what the party carries of the thing that it wants.</summary>
    public void UpdateCollectibleCount()
    {
        if (questType is QuestType.Collect or QuestType.Craft && item is { } wanted)
            CurrentHowMany = GameManager.Instance.itemInventory.GetValueOrDefault(wanted);
    }

    public Quest Copy() => (Quest)MemberwiseClone();

    public override string ToString() => Name;
}
