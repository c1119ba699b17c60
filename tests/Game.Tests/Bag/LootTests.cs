/*
 * Checks what is found, what beaten monsters leave and what the merchant packs, by level, by green
 * share and by number. Each test rolls freely over a small catalogue of its own, so that the
 * possible results can be listed. Chance is tamed by many repeats or by settings that leave no
 * choice, such as 0, 100 or an equal minimum and maximum. Configure must run before the draw or
 * the packing that is to obey it.
 */
namespace FiveChairs.Game.Tests;

public class LootTests
{
    [Fact]
    public void Finds_are_as_good_as_the_level_allows_or_the_next_best()
    {
        using var game = new TestGame().RollFreely();
        Configure(game, new() { Loot = new() { GreenDropChances = new() { GreenItemChance = 0 } } });
        _ = game.Table;
        game.Expected.Add("nothing to be found");
        // Nothing is in the catalogue yet, so the draw gives null and reports it; the message is
        // announced as expected beforehand.
        Assert.Null(Drops.Current.GetRandomRewardItem(DropType.All, 1, false));
        game.Catalogue(Weapon("Sword a", 3), Weapon("Sword b", 5), Weapon("Sword c", 3), Weapon("Sword a_1", 3));
        // Nothing is as low as level 1, so the lowest level there is, 3, must serve: a and c, but
        // not b with its 5. The green a_1 has level 3 too, but its chance is 0.
        for (var i = 0; i < 20; i++)
            Assert.Contains(Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false)!.Name, new[] { "Sword a", "Sword c" });
    }

    [Theory]
    [InlineData(0, 4, 5)]
    [InlineData(1, 4, 5, 6)]
    public void What_monsters_leave_is_as_good_as_they_were(int luck, params int[] levels)
    {
        using var game = new TestGame().RollFreely();
        game.Catalogue([.. Enumerable.Range(4, 4).SelectMany(static level => ((ItemType[])[ItemType.Weapon, ItemType.Trinket, ItemType.Usable]).Select(type => Thing($"{type} {level}", type, level)))]);
        // The member is level 30, far from the monsters' 5, so finds that followed the member
        // would show up as wrong levels.
        TestGame.Wear(game.Member(level: 30), new ItemAttribute { Type = ItemAttributeType.BetterItemDropBonus, IntValue = luck });
        game.Command(static _ => MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true)));
        game.Battle.InBattle = false;
        // The check wants every allowed level found and no other, so it takes 30 fights of five
        // monsters to make a gap by bad luck unlikely.
        for (var fight = 0; fight < 30; fight++)
        {
            for (var i = 0; i < 5; i++) // so many leave something in any case
                game.Monster(level: 5);
            game.Fight(30, "the end");
        }

        Assert.Equal(levels, Bag.Current.ItemInventory.Keys.Select(static found => found.ItemLevel).Distinct().Order());
    }

    [Fact]
    public void The_backend_decides_how_often_a_find_is_green()
    {
        using var game = new TestGame().RollFreely();
        Configure(game, new() { Loot = new() { GreenDropChances = new() { GreenItemChance = 100, GreenConsumableChance = 0 } } });
        game.Catalogue(Weapon("Sword a", 1), Weapon("Sword a_1", 1));
        Assert.Equal("Sword a_1", Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false)!.Name);

        var (soup, better) = (TestGame.Thing("Soup", ItemType.Usable), TestGame.Thing("Soup_1", ItemType.Usable));
        game.Catalogue(soup, better);
        Assert.Same(soup, Drops.Current.GetRandomRewardItem(DropType.Usable, 1, false));
        // Asked directly for the green one, it is given even though the chance for consumables is
        // still 0.
        Assert.Same(better, Drops.Current.CheckGreenItem(soup));
    }

    [Fact]
    public void The_merchant_packs_what_he_is_told_and_nothing_twice()
    {
        using var game = new TestGame().RollFreely();
        game.Catalogue([.. Enumerable.Range(0, 5).Select(i => Weapon($"Axe {i}", 1)), Weapon("Axe 0_1", 1), TestGame.Thing("Hat", ItemType.Armor)]);
        GameLibrary.Instance.Items.ForEach(item => item.SoldByMerchant = true);
        Merchant.Current.GenerateMerchantItemList();
        Merchant.Current.GenerateMerchantItemList();
        // After packing twice there are still three plain axes, one green and one hat, so the
        // second packing replaces the first.
        Assert.Equal((3, 1, 1), Stock());
        Assert.All(Merchant.Current.MerchantItems.Values, count => Assert.Equal(1, count));
        Assert.InRange(Merchant.Current.MerchantPriceMultiplier, 3, 6);

        // Nine weapons are asked for but only five plain axes exist, so five come and none is
        // doubled.
        Configure(game, new() { ItemShop = new() { WeaponCount = 9, ArmorCount = 0, GreenWeaponCount = 0, PriceMultiplierMin = 8, PriceMultiplierMax = 8 } });
        Merchant.Current.GenerateMerchantItemList();
        Assert.Equal(((5, 0, 0), 8), (Stock(), Merchant.Current.MerchantPriceMultiplier));

        (int Axes, int Green, int Hats) Stock()
        {
            var items = Merchant.Current.MerchantItems.Keys;
            return (items.Count(item => item.ItemType == ItemType.Weapon && !item.IsGreen), items.Count(item => item.IsGreen), items.Count(item => item.ItemType == ItemType.Armor));
        }
    }

    private static Item Weapon(string name, int level) => Thing(name, ItemType.Weapon, level);

    private static Item Thing(string name, ItemType type, int level)
    {
        var thing = TestGame.Thing(name, type);
        thing.ItemLevel = level;
        return thing;
    }

    private static void Configure(TestGame game, GameConfiguration numbers) => game.Scene.Provide(numbers);
}
