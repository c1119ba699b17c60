/*
 * Compares items by value instead of by reference; both operators and Equals(object) end in
 * Equals(Item), so a change to the rule belongs there.
 */
namespace FiveChairs.Game;

/// <summary>Equal things lie on one pile in the inventory: same name, charms, enchantment and level.</summary>
public partial class Item : IEquatable<Item>
{
    public static bool operator ==(Item? a, Item? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(Item? a, Item? b) => !(a == b);

    public bool Equals(Item? other) => ReferenceEquals(this, other)
        || (other is not null
            && Name == other.Name
            && RawCharmItem == other.RawCharmItem
            && RawNewCharmItem == other.RawNewCharmItem
            && UnknownCharm == other.UnknownCharm
            && RawEnchantmentLevel == other.RawEnchantmentLevel
            && ItemLevel == other.ItemLevel);

    public override bool Equals(object? obj) => Equals(obj as Item);

    /// <summary>
    /// Equal items share a name, so the name alone is enough; charm or enchantment can change
    /// without altering the hash.
    /// </summary>
    public override int GetHashCode() => Name.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => Name;
}
