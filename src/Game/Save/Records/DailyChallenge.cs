namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A daily challenge on offer.</summary>
    public sealed class DailyChallenge
    {
        [SaveField(1)]
        public string? Id { get; set; }

        [SaveField(2)]
        public int TotalRequired { get; set; }

        [SaveField(3)]
        public int CompletedSoFar { get; set; }

        [SaveField(4)]
        public ChallengeType Type { get; set; }

        [SaveField(5)]
        public string? ChallengeTarget { get; set; }

        [SaveField(6)]
        public int RewardGems { get; set; }

        [SaveField(7)]
        public int RewardGold { get; set; }

        /// <summary>Name, count, charm and enchantment level, joined by colons.</summary>
        [SaveField(8)]
        public string? RewardItem { get; set; }

        [SaveField(9)]
        public string? SeasonalEvent { get; set; }

        /// <summary>What a challenge counts. Saved by number: add at the end only.</summary>
        public enum ChallengeType
        {
            KillMonster = 0,
            CollectGold = 1,
            UseConsumable = 2,
            QuickBattle = 3,
            KillingClass = 4,
            SavingRoll = 5,
            OutOfMana = 6,
            KillingConsumable = 7,
            Craft = 8,
            Special = 9,
        }
    }
}
