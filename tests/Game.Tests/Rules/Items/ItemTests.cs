/*
 * Checks the rules of the item itself: when two are equal, how their attributes are merged and
 * written, and which may be found as loot. Most tests build an Item directly and ask it; those
 * about piles and bonuses need a TestGame, because the bag and the member belong to one.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

public sealed class ItemTests
{
    [Fact]
    public void Equal_things_lie_on_one_pile()
    {
        using var game = new TestGame();
        // Makes a new object on each call, so a shared pile shows that items are compared by
        // value.
        Item Sword(int level = 1) => new() { Name = "Sword", ItemType = ItemType.Weapon, ItemLevel = level };
        Bag.Current.AddItemToInventory(Sword(), 1);
        Bag.Current.AddItemToInventory(Sword(), 1);
        Bag.Current.AddItemToInventory(Sword(level: 2), 1);
        Bag.Current.AddItemToInventory(Sword().GetCopyWithModifiers("", 1), 1);
        // The level and the enchantment are part of that value, so only the first two swords lie
        // together.
        Assert.Equal([2, 1, 1], Bag.Current.ItemInventory.Values);
    }

    [Fact]
    public void Stats_of_a_kind_are_shown_as_one()
    {
        var item = TestGame.Thing("Sword", ItemType.Weapon, (Damage, 3), (Damage, 4));
        item.OwnAttributes.AddRange([new() { Type = GrantTimedBuff, StringValue = "a" }, new() { Type = GrantTimedBuff, StringValue = "b" }]);
        // Numbers of a kind are added, 3 + 4 = 7, but texts can't be and stay apart.
        Assert.Equal(["+7", "a", "b"], item.MergedAttributes.Select(static attribute => attribute.Value));
        // Merging is only for show and leaves the item's own four attributes alone.
        Assert.Equal(4, item.OwnAttributes.Count);
    }

    /// <summary>
    /// Zero has no sign, and a share of 0.25 is written as 25 without a percent sign.
    /// </summary>
    [Theory]
    [InlineData(Damage, 0, "0")]
    [InlineData(Damage, -3, "-3")]
    [InlineData(ExtraGold, 0.25f, "+25")]
    public void Values_have_a_sign_and_shares_are_in_percent(ItemAttributeType type, float value, string shown) =>
        Assert.Equal(shown, TestGame.Thing("", ItemType.Trinket, (type, value)).OwnAttributes[0].Value);

    [Theory]
    [InlineData("Potion_1", true)]
    [InlineData("Potion_10", true)]
    [InlineData("Potion", false)]
    public void Improved_variants_are_known_by_their_name(string name, bool isGreen) => Assert.Equal(isGreen, new Item { Name = name }.IsGreen);

    [Fact]
    public void Bonuses_are_added_up_without_allocating()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Sword", ItemType.Weapon, (Damage, 3)));
        game.Wear(member, TestGame.Thing("Lute", ItemType.Trinket, (Damage, 2))).IsInstrument = true;
        TestGame.Skill(member, "Muscles", effects: [(SkillsEnum.AttackStat, 4)]).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        // Weapon, trinket and passive skill all count: 3 + 2 + 4 = 9.
        Assert.Equal(9, member.PassiveAttack);
        _ = Sum(); // what types need once
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            _ = Sum();
        // Even one small object of 24 bytes in each of the 100 rounds would make 2400, well over
        // the limit. The few bytes allowed leave room for what the runtime does once.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);

        int Sum() => member.PassiveAttack + member.CriticalChance + member.ResistDamage + member.Aggro;
    }

    [Fact]
    public void Loot_is_ordinary_and_not_too_good()
    {
        using var game = new TestGame();
        Assert.True(new Item { ItemLevel = 3 }.CanBeLoot(null, 3, false));
        Assert.False(new Item { ItemLevel = 4 }.CanBeLoot(null, 3, false));
        Assert.False(new Item().CanBeLoot([ItemType.Weapon], 3, false));
        // Each of these has just one trait that keeps it out. Their level is below the 9 asked
        // for, so the level can't be the reason.
        Item[] special = [new() { Name = "A_1" }, new() { IsUnique = true }, new() { IsLegendary = true }, new() { SeasonalEvent = "Christmas" }, new() { CantBeDropped = true }];
        Assert.DoesNotContain(special, static item => item.CanBeLoot(null, 9, false));
        // An improved variant is no ordinary loot, but it is the only one of these that the
        // separate check for green items lets through.
        Assert.Equal(["A_1"], special.Where(static item => item.CanBeLootGreenItems(null)).Select(static item => item.Name));
    }
}
