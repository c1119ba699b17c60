namespace FiveChairs.Game;

// Quests that are done when there is enough of something.
public sealed partial class Quest
{
    /// <summary>How many of <see cref="HowMany"/> are done.</summary>
    public int CurrentHowMany
    {
        get;
        set => field = Math.Min(value, HowMany);
    }

    public int RemainingObjectives => HowMany - CurrentHowMany;

    public bool HasMonster => QuestType == QuestType.Slay;

    public bool HasItem => QuestType is QuestType.Collect or QuestType.Craft;

    public bool HasHowMany => HasMonster || HasItem;

    public bool NeedsMoreSlaying => HasMonster && RemainingObjectives > 0;

    public Item? Item => GameLibrary.Instance.FindItem(What);

    /// <summary>Whether this is one of those to be slain.</summary>
    public bool Wants(MonsterCharacter monster) =>
        HasMonster && (monster.Name.Equals(What, StringComparison.OrdinalIgnoreCase) || MonstersThatDrop.Contains(monster.Name));

    /// <summary>Counts again what the party carries of the thing that it wants.</summary>
    public void UpdateCollectibleCount()
    {
        if (HasItem && Item is { } wanted)
            CurrentHowMany = GameManager.Instance.ItemInventory.GetValueOrDefault(wanted);
    }

    /// <summary>Notices in each frame whether there is enough by now.</summary>
    public void CheckCount()
    {
        if (QuestState != QuestState.Started || !InitialChatOver || !HasHowMany || RemainingObjectives > 0)
            return;
        if (IsAtDeliveryPlace && FollowUpName.Length > 0)
            QuestCompleteAndDelivered();
        else
            QuestState = QuestState.Completed;
    }
}
