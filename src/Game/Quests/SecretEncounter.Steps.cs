namespace FiveChairs.Game;

public sealed partial class SecretEncounter
{
    /// <summary>A lost fight fails only its step, not the whole encounter.</summary>
    [Authored("canFail")]
    public bool CanFail { get; set; }

    [Authored("steps")]
    public List<SubSecretEncounter> SubEncounters { get; set; } = [];

    public SecretEncounterState QuestState { get; set; }

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool InitialChatOver { get; set; }

    public int SubIndex { get; set; }

    /// <summary>None once all are done.</summary>
    public SubSecretEncounter? CurrentSubEncounter => SubEncounters.ElementAtOrDefault(SubIndex);

    /// <summary>The party lost the fight of this step, or ran from it.</summary>
    public void FailFight()
    {
        if (CanFail && CurrentSubEncounter is { } step)
            step.EncounterState = SubEncounterState.Failed;
        else
            QuestState = SecretEncounterState.Failed;
    }

    public sealed class SubSecretEncounter
    {
        [Authored("type")]
        public SecretEncounterType SecretEncounterType { get; set; }

        [Authored, Refers("monsters")]
        public List<string> Monsters { get; set; } = [];

        [Authored("roll")]
        public AttributeRollType RollType { get; set; }

        [Authored]
        public Penalty Penalty { get; set; }

        /// <summary>The step begins anew after a failure.</summary>
        [Authored("again")]
        public bool CanTryAgain { get; set; }

        /// <summary>An item, "[Gold] 50" or "[XP] 50".</summary>
        [Authored("prize")]
        public string PrizeItem { get; set; } = "";

        /// <summary>Of the penalty or of a fight's prize; of a riddle, the number of the right answer, from 0.</summary>
        [Authored]
        public int Amount { get; set; }

        public SubEncounterState EncounterState { get; set; }

        public SubSecretEncounter Copy() => (SubSecretEncounter)MemberwiseClone();
    }
}
