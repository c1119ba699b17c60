namespace FiveChairs.Screens;

public abstract partial class Popup
{
    /// <summary>Good news; every way out of it is a yes.</summary>
    public class RewardOptions : ButtonOptions
    {
    }

    /// <summary>What lies at the end of today's dungeon.</summary>
    public sealed class DailyDungeonRewardOptions : RewardOptions
    {
        public string Description { get; set; } = "";

        public Item? Item { get; set; }
    }

    /// <summary>Which rewards a chest may hold, and how likely.</summary>
    public sealed class GachaChancesOptions : RewardOptions
    {
    }

    /// <summary>Asks before a chest is bought, with a look at what it may hold.</summary>
    public sealed class ChestDetailsOptions : QuestionOptions
    {
        public IReadOnlyList<Item> Items { get; set; } = [];

        /// <summary>Behind the small button that tells more.</summary>
        public Action? InfoClicked { get; set; }
    }
}
