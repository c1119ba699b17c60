namespace FiveChairs.Game;

/// <summary>Something that befalls the party outside its quests.</summary>
public sealed partial class SecretEncounter : INamed
{
    public string Name { get; set; } = "";

    [Authored("trigger")]
    public TriggerSe secretTrigger { get; set; } = new();

    /// <summary>Where it happens; empty for wherever the party is.</summary>
    [Authored, Refers("places")]
    public string place { get; set; } = "";

    /// <summary>The party's best must be above it.</summary>
    [Authored]
    public int _minLevel { get; set; }

    [Authored("needsQuest"), Refers("quests")]
    public string _requiredQuest { get; set; } = "";

    public bool RequirementsOK => GameManager.Instance.topLevel > _minLevel
        && (_requiredQuest.Length == 0 || GameManager.Instance.IsQuestCompleted(_requiredQuest));

    /// <summary>One to play: its steps are its own.</summary>
    public SecretEncounter Copy()
    {
        var copy = (SecretEncounter)MemberwiseClone();
        copy.subEncounters = subEncounters.ConvertAll(static step => step.Copy());
        return copy;
    }

    public override string ToString() => Name;

    public sealed class TriggerSe
    {
        [Authored("type")]
        public SecretEncounterTriggerType seTriggerType { get; set; }

        [Authored("item"), Refers("items")]
        public string What { get; set; } = "";

        [Authored]
        public int amount { get; set; }
    }
}
