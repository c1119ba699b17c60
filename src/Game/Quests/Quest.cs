namespace FiveChairs.Game;

/// <summary>One quest of a campaign. The party follows a copy of its own.</summary>
public sealed partial class Quest : RoutineOwner, INamed
{
    public string Name { get; set; } = "";

    [Authored("type")]
    public QuestType QuestType { get; set; }

    public QuestKind Kind => QuestKind.Of(QuestType);

    /// <summary>The quest before it in its chain.</summary>
    [Authored("previous"), Refers("quests")]
    public string PreviousQuestName { get; set; } = "";

    [Authored("followUp"), Refers("quests")]
    public string FollowUpName { get; set; } = "";

    [Authored("campaignQuest")]
    public bool IsCampaignQuest { get; set; }

    /// <summary>Nothing befalls the party on its way.</summary>
    [Authored("safeTravel")]
    public bool DoNotMakeTravelRolls { get; set; }

    /// <summary>A monster, an item, a person, or the name of a scene.</summary>
    [Authored]
    public string What { get; set; } = "";

    /// <summary>The picture of what it is about, where its kind can't tell.</summary>
    [Authored, Refers("art")]
    public string Prop { get; set; } = "";

    /// <summary>The monster to be beaten, the thing to be found, the person to be met.</summary>
    public string Picture => Prop.Length > 0 ? Prop : Kind.PictureOf(this) ?? Where?.Icon ?? "";

    /// <summary>Of a bribe, the gold.</summary>
    [Authored]
    public int HowMany { get; set; }

    /// <summary>Any of <see cref="MonstersThatDrop"/> counts instead of <see cref="What"/>.</summary>
    [Authored("anyOfMonsters")]
    public bool WhatInMonstersThatDrop { get; set; }

    [Authored("monsters"), Refers("monsters")]
    public List<string> MonstersThatDrop { get; set; } = [];

    [Authored("from")]
    public QuestPlaces OriginPlace { get; set; }

    [Authored("at")]
    public QuestPlaces WherePlace { get; set; }

    [Authored("deliverAt")]
    public QuestPlaces DeliveryPlace { get; set; }

    /// <summary>One of the quests it needs is enough.</summary>
    [Authored("needsOneQuest")]
    public bool OrCheck { get; set; }

    [Authored("needsQuests"), Refers("quests")]
    public List<string> PreRequisites { get; set; } = [];

    [Authored("needsEncounters"), Refers("encounters")]
    public List<string> SePreRequisites { get; set; } = [];

    [Authored("needsKnownMonsters"), Refers("monsters")]
    public List<string> MonsterManualPreRequisites { get; set; } = [];

    [Authored("needsArticle")]
    public string MagazineArticlePreRequisite { get; set; } = "";

    [Authored("hidden")]
    public bool HideInQuestMenu { get; set; }

    [Authored("uncounted")]
    public bool DoNotCountToCompleted { get; set; }

    /// <summary>Shown on the notice board; 0 shows that of its monsters or its place.</summary>
    [Authored("level")]
    public int ManualLevel { get; set; }

    [Authored("moreTalk")]
    public List<AdditionalDialogue> AdditionalDialogues { get; set; } = [];

    [Authored]
    public string SeasonalEvent { get; set; } = "";

    [Authored]
    public CampaignPart Campaign { get; set; }

    public string OriginPlaceName => OriginPlace.ToString();

    public string WherePlaceName => WherePlace.ToString();

    public string DeliveryPlaceName => DeliveryPlace.ToString();

    public Quest? PreviousQuest => GameLibrary.Instance.GetQuest(PreviousQuestName);

    /// <summary>The party follows this one: a template, or a quest that was given up, does nothing.</summary>
    public bool IsCurrent => QuestBook.Current.CurrentQuest == this;

    protected override bool CanRun => IsCurrent;

    /// <summary>One to follow. It doesn't share what changes.</summary>
    public Quest Copy() => (Quest)MemberwiseClone();

    public override string ToString() => Name;
}
