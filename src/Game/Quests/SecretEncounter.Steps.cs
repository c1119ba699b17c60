namespace FiveChairs.Game;

public sealed partial class SecretEncounter
{
    [Authored("steps")]
    public List<SubSecretEncounter> SubEncounters { get; set; } = [];

    public int SubIndex { get; set; }

    /// <summary>None once all are done.</summary>
    public SubSecretEncounter? CurrentSubEncounter => SubEncounters.ElementAtOrDefault(SubIndex);

    /// <summary>One thing that happens; it can go well or badly.</summary>
    public sealed class SubSecretEncounter
    {
        private const string Experience = "[XP]";
        private const string Coins = "[Gold]";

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

        public int PrizeExperience => Sum(Experience);

        public int PrizeGold => Sum(Coins);

        /// <summary>None for a sum, and for what a won fight has brought already.</summary>
        public Item? PrizeThing => SecretEncounterType == SecretEncounterType.Battle ? null : GameLibrary.Instance.FindItem(PrizeItem);

        public SubSecretEncounter Copy() => (SubSecretEncounter)MemberwiseClone();

        private int Sum(string sign)
        {
            var digits = PrizeItem.Replace(sign, "", StringComparison.Ordinal).Trim(' ', '[', ']');
            return PrizeItem.Contains(sign, StringComparison.Ordinal) && int.TryParse(digits, out var sum) ? sum : 0;
        }
    }
}
