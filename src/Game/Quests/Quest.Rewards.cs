namespace FiveChairs.Game;

// What a quest brings. Only the last one of a chain pays, for all of them.
public sealed partial class Quest
{
    private const float GoldPerLevel = 80;
    private const float GoldExponent = 0.8f;

    [Authored("prize"), Refers("items")]
    public string PrizeItemName { get; set; } = "";

    [Authored("prizeCount")]
    public int PrizeItemCount { get; set; } = 1;

    /// <summary>Gold on top of what every quest pays.</summary>
    [Authored]
    public int Tip { get; set; }

    [Authored("mount")]
    public string PrizeMount { get; set; } = "";

    /// <summary>Of the rule book, that come home with it.</summary>
    [Authored]
    public int Pages { get; set; }

    /// <summary>Known from the start of the quest on.</summary>
    [Authored("recipe")]
    public string UnlockRecipe { get; set; } = "";

    /// <summary>The party hands nothing over.</summary>
    [Authored("keepItems")]
    public bool KeepCollectedItems { get; set; }

    /// <summary>Another quest that counts as done with this one.</summary>
    [Authored("alsoDone"), Refers("quests")]
    public string MarkAlsoAsDone { get; set; } = "";

    public Item? PrizeItem => GameLibrary.Instance.FindItem(PrizeItemName);

    /// <summary>What the party gets for handing it in, with the levels that it has just reached; none as long as another quest follows.</summary>
    public (int Gold, int Experience) ToCome
    {
        get
        {
            if (FollowUpName.Length > 0 || HasOption || Party.Current.Players.Count == 0)
                return default;
            var level = Party.Current.Players.Values.Sum(static member => member.LevelToCome) / Party.Current.Players.Count;
            var gold = ChainGoldAt(level);
            return (gold + (int)MathF.Floor(Party.Current.GoldLuck * gold), Party.Current.Learn(ChainExperienceAt(level).All, isInFight: false).All);
        }
    }

    /// <summary>What the party was told that it gets. It gets no less, also when somebody of a lower level sits down meanwhile.</summary>
    public (int Gold, int Experience) Promised { get; set; }

    /// <summary>Tells what is <see cref="ToCome"/>, and keeps the word.</summary>
    public (int Gold, int Experience) Promise() => Promised = ToCome;

    // Credits count nothing themselves, and the number is saved.
    private bool IsPaid => Kind is CreditsKind && CurrentHowMany < 0;

    /// <summary>This quest and those that led to it, the latest first.</summary>
    public IEnumerable<Quest> Chain
    {
        get
        {
            var seen = new HashSet<string>();
            for (var quest = this; quest is not null && seen.Add(quest.Name); quest = quest.PreviousQuest)
                yield return quest;
        }
    }

    private int ChainGoldAt(int level) => (int)MathF.Round(Helper.GoldPct * ((GoldAt(level) * Chain.Count()) + Chain.Sum(static quest => quest.Tip)));

    private (int All, int ForRoom) ChainExperienceAt(int level)
    {
        var experience = ExperienceAt(level) * Chain.Count();
        var forRoom = (int)MathF.Floor(GoodieManager.GroupExperience * experience);
        return (experience + forRoom, forRoom);
    }

    /// <summary>For one quest, at the party's level of now.</summary>
    public static int ExperienceGained => ExperienceAt(Party.Current.LevelAvg);

    private static int ExperienceAt(int level)
    {
        var experience = GameConfiguration.Current.Experience;
        var forLevel = experience.QuestXpFlat + (experience.QuestXpMultiplier * (level * level));
        return (int)MathF.Round(forLevel * (1 + experience.ExperienceOnQuests) * experience.QuestXpModifier);
    }

    public static int GoldGained => GoldAt(Party.Current.LevelAvg);

    private static int GoldAt(int level) => (int)MathF.Round(MathF.Pow(level * GoldPerLevel, GoldExponent));

    /// <summary>
    /// Closes a delivered quest: the next one of its chain begins, or the party gets all that it has earned, in one go.
    /// </summary>
    /// <returns>What there is to show of it; none when another quest follows.</returns>
    public Victory? Finish()
    {
        if (!IsCurrent || QuestState != QuestState.Delivered)
            return null;
        var isOld = QuestBook.Current.HasQuestEverBeenCompleted(Name);
        QuestBook.Current.AddQuestCompleted(Name);
        StatsCenter.EndedQuest(this, "success", isOld);
        NoteProgress();
        if (MarkAlsoAsDone.Length > 0 && !QuestBook.Current.IsQuestCompleted(MarkAlsoAsDone))
            QuestBook.Current.AddQuestCompleted(MarkAlsoAsDone);
        if (GameLibrary.Instance.GetQuest(FollowUpName) is { } next)
        {
            QuestBook.Current.TakeQuest(next);
            return null;
        }

        QuestBook.Current.CurrentQuest = null;
        return IsPaid ? null : HandOver();
    }

    /// <summary>Gives the party what the chain has earned before its last quest is over.</summary>
    /// <returns>What there is to show of it; none when the party has it already.</returns>
    public Victory? PayAhead()
    {
        if (IsPaid)
            return null;
        CurrentHowMany = -1;
        return HandOver() with { Pages = Chain.Sum(static quest => quest.Pages) };
    }

    private void NoteProgress()
    {
        switch (Name)
        {
            case "C1MQ01_Slay":
                StatsCenter.StartProcess("first_quest_completed");
                break;
            case "C1MQ02_Slay_FollowUp":
                StatsCenter.StartProcess("second_quest_completed");
                SaveManager.Shared?.FTUEFunnelCompleted = true;
                break;
            case "EndGameQ10_Dialogue":
                SaveManager.Campaign?.NewGamePlusAvailable = true;
                SaveManager.Campaign?.ParadeAfter = Name;
                break;
        }
    }

    private Victory HandOver()
    {
        var (experience, roomExperience) = ChainExperienceAt(Party.Current.LevelAvg);
        var gold = ChainGoldAt(Party.Current.LevelAvg);
        Helper.CalculateCharacterGoldBonuses(gold, out var luckyGold);
        gold += Math.Max(0, Promised.Gold - gold - luckyGold);
        if (Party.Current.Learn(experience) is { All: > 0 and var all } && all < Promised.Experience)
            experience = (int)MathF.Ceiling((float)experience * Promised.Experience / all);

        var items = GiveItems();
        GiveMount();
        var levels = Victory.LevelsNow;
        var learnt = Party.Current.Learn(experience); // which the room improves once more
        Party.Current.DistributeExp(experience);
        Purse.Current.GainGold(gold + luckyGold);
        StatsCenter.PartyGainedGold(new(gold + luckyGold, "quest_reward", Name, 1));
        return new(VictoryType.Quest, VictoryJingle.Quest)
        {
            Experience = learnt.All,
            ExperienceBonuses = [new("Victory_PartyGroupBonus", roomExperience + learnt.ForRoom)],
            Gold = gold + luckyGold,
            GoldBonuses = [new("Victory_GoldItemBonus", luckyGold)],
            Items = items,
            LevelsBefore = levels,
        };
    }

    private List<Item> GiveItems()
    {
        var items = Chain.Where(static quest => !quest.Kind.HasPrizeInFight(quest)).SelectMany(static quest => quest.GivePrize()).ToList();
        if (PrizeItem is not null || Kind.Drops == DropType.Nothing)
            return items;
        if (Drops.Current.GiveRandomRewardItem(Kind.Drops, Party.Current.LevelAvg, includeUnique: false, ignoreNotice: true) is not { } found)
            return items;
        StatsCenter.PartyGainedItem(found, "quest", 1);
        return [.. items, found];
    }

    private IEnumerable<Item> GivePrize()
    {
        if (PrizeItem is not { } prize)
            return [];
        Bag.Current.AddItemToInventory(prize, PrizeItemCount, ignoreNotice: true); // the reward's screen comes first
        StatsCenter.PartyGainedNewItem(prize, PrizeItemCount);
        StatsCenter.PartyGainedItem(prize, "quest", PrizeItemCount);
        return Enumerable.Repeat(prize, PrizeItemCount);
    }

    private void GiveMount()
    {
        if (PrizeMount.Length == 0)
            return;
        if (Mounts.IsValidUnlockableMount(PrizeMount))
            SaveManager.Shared?.Mounts.AddOnce(PrizeMount);
        else
            Log.Error($"{PrizeMount} is not a valid unlockable mount");
    }
}
