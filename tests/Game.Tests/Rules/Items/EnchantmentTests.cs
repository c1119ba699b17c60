/*
 * Checks what GetCopyWithModifiers makes of a thing when it is given a charm name and an
 * enchantment level. The tests start from a plain sword or shield with a value of 10 and compare
 * the numbers of the copy. Charms are looked up by name, so a test puts them into the catalogue of
 * its TestGame before it asks for the copy.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

public sealed class EnchantmentTests
{
    /// <summary>
    /// The damage is the full value and the resistance only the gain: from 10, the levels add 6, 6,
    /// 6 and 5 damage, and 4, 5, 4 and 3 resistance.
    /// </summary>
    [Theory]
    [InlineData(1, 16, 4)]
    [InlineData(2, 22, 9)]
    [InlineData(3, 28, 13)]
    [InlineData(4, 33, 16)]
    public void Each_level_adds_a_little_less(int level, int damage, int resistance)
    {
        using var game = new TestGame();
        Assert.Equal(damage, Sword().GetCopyWithModifiers("", level).GetIntAttribute(Damage));
        var shield = TestGame.Thing("Shield", ItemType.Shield, (ResistDamage, 10)).GetCopyWithModifiers("", level);
        Assert.Equal(10 + resistance, shield.GetIntAttribute(ResistDamage));
    }

    /// <summary>
    /// At level 3 a strong enchantment adds 3 and a second slot adds 6, so both together give 3 + 6
    /// + 3 = 12.
    /// </summary>
    [Theory]
    [InlineData(1, false, 3)]
    [InlineData(1, true, 6)]
    [InlineData(2, false, 9)]
    [InlineData(2, true, 12)]
    public void Big_weapons_look_more_threatening(int slots, bool strong, int threat) =>
        Assert.Equal(threat, new Item { SlotRequirement = slots, StrongEnchantments = strong }.EnchantmentThreat(3));

    [Fact]
    public void Charms_replace_each_other_and_outlast_a_new_enchantment()
    {
        using var game = new TestGame();
        game.Ailments(Condition.ConditionType.Burn);
        game.Catalogue(Stone("Ember", Damage, 2), Stone("Spark", Critical, 1));
        var charmed = Sword().GetCopyWithModifiers("Ember", 3);
        // Level 3 makes 28 of the sword's 10, and the stone's 2 counts once per level: 2 * 3 = 6.
        Assert.Equal(28 + 6, charmed.GetIntAttribute(Damage));
        // The charm's attribute stands last in the list and brings the stone's condition with it.
        Assert.Equal(Condition.ConditionType.Burn, charmed.OwnAttributes[^1].Condition?.Type);

        // An empty name keeps the charm that is there, which grows with the new level: 2 * 4 = 8.
        var better = charmed.GetCopyWithModifiers("", 4);
        Assert.Equal((33 + 8, "Ember"), (better.GetIntAttribute(Damage), better.CharmItemName));
        var other = better.GetCopyWithModifiers("Spark", 4);
        // Nothing of Ember's 8 stays behind, and Spark gives 1 * 4.
        Assert.Equal((33, 4), (other.GetIntAttribute(Damage), other.GetIntAttribute(Critical)));
        Assert.Equal(other, Sword().GetCopyWithModifiers("Spark", 4)); // as a save makes it
        Assert.Equal(10, Sword().GetIntAttribute(Damage));
    }

    [Fact]
    public void New_charm_gives_the_same_at_every_level()
    {
        using var game = new TestGame();
        game.Catalogue(new NewCharm { Name = "Clover", ItemId = "Clover", EnchantAttribute = new() { Type = ExtraGold, FloatValue = 0.1f } });
        // Even without an enchantment the charm gives its full 0.1, as no level multiplies it.
        Assert.Equal(0.1f, Sword().GetCopyWithModifiers("Clover", 0).GetFloatAttribute(ExtraGold));
        Assert.Equal(0.1f, Sword().GetCopyWithModifiers("Clover", 3).GetFloatAttribute(ExtraGold));
    }

    [Fact]
    public void An_item_carries_one_charm_of_either_kind()
    {
        using var game = new TestGame();
        game.Ailments(Condition.ConditionType.Burn);
        game.Catalogue(Stone("Ember", Damage, 2), new NewCharm { Name = "Clover", ItemId = "Clover", EnchantAttribute = new() { Type = ExtraGold, FloatValue = 0.1f } });
        var first = Sword().GetCopyWithModifiers("Clover", 1);
        var second = first.GetCopyWithModifiers("Ember", 1);
        Assert.Equal(("Ember", 0), (second.CharmItemName, second.GetFloatAttribute(ExtraGold)));
        // Going back to the first charm gives an equal item, so a change of charms leaves no
        // remains.
        Assert.Equal(first, second.GetCopyWithModifiers("Clover", 1));
    }

    [Fact]
    public void Unchanged_item_stays_itself()
    {
        var sword = Sword();
        // Same compares references: with nothing to add, no copy is made.
        Assert.Same(sword, sword.GetCopyWithModifiers("", 0));
    }

    private static Item Sword() => TestGame.Thing("Sword", ItemType.Weapon, (Damage, 10));

    private static CharmStone Stone(string name, ItemAttributeType type, int value) => new()
    {
        Name = name,
        ItemId = name,
        ItemType = ItemType.CraftGem,
        SerializedCondition = Condition.ConditionType.Burn,
        OffensiveAttributes = [new() { Type = type, IntValue = value }],
    };
}
