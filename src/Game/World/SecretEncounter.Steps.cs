namespace FiveChairs.Game;

public sealed partial class SecretEncounter
{
    /// <summary>A lost fight fails only its step, not the whole encounter.</summary>
    [Authored("canFail")]
    public bool CanFail { get; set; }

    [Authored("steps")]
    public List<SubSecretEncounter> subEncounters { get; set; } = [];

    public SecretEncounterState questState { get; set; }

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool initialChatOver { get; set; }

    public int subIndex { get; set; }

    /// <summary>None once all are done.</summary>
    public SubSecretEncounter? currentSubEncounter => subEncounters.ElementAtOrDefault(subIndex);

    /// <summary>The party lost the fight of this step, or ran from it.</summary>
    public void FailFight()
    {
        if (CanFail && currentSubEncounter is { } step)
            step.encounterState = SubEncounterState.Failed;
        else
            questState = SecretEncounterState.Failed;
    }

    public sealed class SubSecretEncounter
    {
        /// <summary>An item, or a sum such as "[Gold] 50".</summary>
        [Authored("prize")]
        public string prizeItem { get; set; } = "";

        [Authored]
        public int amount { get; set; }

        public SubEncounterState encounterState { get; set; }

        public SubSecretEncounter Copy() => (SubSecretEncounter)MemberwiseClone();
    }
}
