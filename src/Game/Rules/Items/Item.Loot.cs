/*
 * Decides whether an item may turn up as loot, with separate tests for ordinary and green items;
 * none passes both, as IsGreen bars the first and is required by the second.
 */
namespace FiveChairs.Game;

/// <summary>Whether it is found in fights and chests.</summary>
public partial class Item
{
    /// <param name="allowedTypes">None allows all.</param>
    public bool CanBeLoot(ICollection<ItemType>? allowedTypes, int maxLevel, bool allowUnique)
    {
        if (CanOnlyBeCrafted || IsInstrument || IsLegendary || IsGreen || CantBeDropped || (IsUnique && !allowUnique) || ItemLevel > maxLevel)
            return false;
        // A seasonal item needs its own season to be active; without a season service it stays
        // out.
        return (SeasonalEvent.Length == 0 || SeasonalEvent == ISeasonalEvents.Current?.ActiveSeasonalEventId) && IsOneOf(allowedTypes);
    }

    /// <summary>
    /// Neither level nor season counts here.
    /// </summary>
    public bool CanBeLootGreenItems(ICollection<ItemType>? allowedTypes) =>
        IsGreen && !CanOnlyBeCrafted && !IsUnique && !IsInstrument && !IsLegendary && !CantBeDropped && IsOneOf(allowedTypes);

    private bool IsOneOf(ICollection<ItemType>? types) => types is null || types.Contains(ItemType);
}
