namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A party member with its equipment.</summary>
    public sealed class Character
    {
        [SaveField(1)]
        public string? ClassName { get; set; }

        [SaveField(2)]
        public string? CharacterName { get; set; }

        [SaveField(3)]
        public string? RaceName { get; set; }

        [SaveField(4)]
        public int Level { get; set; }

        [SaveField(5)]
        public int Energy { get; set; }

        [SaveField(6)]
        public int Health { get; set; }

        [SaveField(7)]
        public int XP { get; set; }

        /// <summary>Shields too.</summary>
        [SaveField(8)]
        public List<Item> Weapons { get; set; } = [];

        [SaveField(9)]
        public List<Item> Armor { get; set; } = [];

        [SaveField(10)]
        public List<Item> Trinkets { get; set; } = [];

        /// <summary>In the order of the character's skills.</summary>
        [SaveField(11)]
        public List<int> SkillLevels { get; set; } = [];

        [SaveField(12)]
        public bool IsDead { get; set; }

        /// <summary>The chair, or the place in the tavern.</summary>
        [SaveField(13)]
        public int Position { get; set; }
    }
}
