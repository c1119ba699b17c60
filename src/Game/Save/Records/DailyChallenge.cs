namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A daily challenge on offer.</summary>
    public sealed class DailyChallenge
    {
        [SaveField(1)]
        public string? id { get; set; }

        [SaveField(2)]
        public int totalRequired { get; set; }

        [SaveField(3)]
        public int completedSoFar { get; set; }

        [SaveField(4)]
        public ChallengeType type { get; set; }

        [SaveField(5)]
        public string? challengeTarget { get; set; }

        [SaveField(6)]
        public int rewardGems { get; set; }

        [SaveField(7)]
        public int rewardGold { get; set; }

        /// <summary>Name, count, charm and enchantment level, joined by colons.</summary>
        [SaveField(8)]
        public string? rewardItem { get; set; }

        [SaveField(9)]
        public string? seasonalEvent { get; set; }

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
