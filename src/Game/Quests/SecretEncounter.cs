namespace FiveChairs.Game;

/// <summary>Something that befalls the party outside its quests.</summary>
public sealed partial class SecretEncounter : RoutineOwner, INamed
{
    public string Name { get; set; } = "";

    [Authored("trigger")]
    public TriggerSe SecretTrigger { get; set; } = new();

    /// <summary>Where it happens; empty for wherever the party is.</summary>
    [Authored, Refers("places")]
    public string Place { get; set; } = "";

    /// <summary>The party's best must be above it, unless a thing triggers the encounter.</summary>
    [Authored]
    public int MinLevel { get; set; }

    /// <summary>It must be completed, with the same exception.</summary>
    [Authored("needsQuest"), Refers("quests")]
    public string RequiredQuest { get; set; } = "";

    [Authored("prize"), Refers("items")]
    public string PrizeItemName { get; set; } = "";

    public bool RequirementsOK => Party.Current.TopLevel > MinLevel
        && (RequiredQuest.Length == 0 || QuestBook.Current.IsQuestCompleted(RequiredQuest));

    private bool IsCurrent => QuestBook.Current.CurrentSecretEncounter == this;

    protected override bool CanRun => IsCurrent;

    /// <summary>One to play: its steps are its own.</summary>
    public SecretEncounter Copy()
    {
        var copy = (SecretEncounter)MemberwiseClone();
        copy.SubEncounters = SubEncounters.ConvertAll(static step => step.Copy());
        return copy;
    }

    public override string ToString() => Name;

    public sealed class TriggerSe
    {
        [Authored("type")]
        public SecretEncounterTriggerType SeTriggerType { get; set; }

        [Authored("item"), Refers("items")]
        public string What { get; set; } = "";

        [Authored]
        public int Amount { get; set; }

        /// <summary>It comes about by what the party holds, and by nothing else.</summary>
        public bool IsThing => SeTriggerType is SecretEncounterTriggerType.ItemInInventory or SecretEncounterTriggerType.ItemInInventoryOrStash;
    }
}
