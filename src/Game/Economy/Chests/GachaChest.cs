namespace FiveChairs.Game;

/// <summary>What the last loot chest held, for the screen that shows it.</summary>
public sealed class GachaChest
{
    /// <summary>None before the first chest was opened.</summary>
    public static GachaChest? Current => Scene.Current.Find<GachaChest>();

    public Dictionary<Item, int> RolledItemList { get; } = [];

    public Dictionary<TimedGlobalBuff, int> RolledBuffs { get; } = [];
}
