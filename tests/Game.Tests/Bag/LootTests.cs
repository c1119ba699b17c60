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
        Assert.Null(Drops.Current.GetRandomRewardItem(DropType.All, 1, false));
        game.Catalogue(Weapon("Sword a", 3), Weapon("Sword b", 5), Weapon("Sword c", 3), Weapon("Sword a_1", 3));
        for (var i = 0; i < 20; i++)
            Assert.Contains(Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false)!.Name, new[] { "Sword a", "Sword c" });
    }

    /// <summary>Measured from the best that there is, so that a party above all things still finds some.</summary>
    [Theory]
    [InlineData(1, "Twig")]
    [InlineData(5, "Twig Club")]
    [InlineData(9, "Club Sword")]
    [InlineData(40, "Club Sword")]
    public void Nobody_finds_what_he_has_outgrown(int level, string found)
    {
        using var game = new TestGame();
        Configure(game, new() { Loot = new() { MostLevelsBelow = 4 } });
        game.Catalogue(Weapon("Twig", 1), Weapon("Club", 5), Weapon("Sword", 9));
        Assert.Equal(found.Split(' ').Order(), Drops.Current.PossibleRewards(DropType.Equipment, level, false).Select(static item => item.Name).Order());
    }

    [Fact]
    public void A_find_is_looked_for_among_what_somebody_would_wear_as_often_as_the_numbers_say()
    {
        using var game = new TestGame().RollFreely();
        game.Member();
        var sword = TestGame.Thing("Sword", ItemType.Weapon, (ItemAttributeType.Damage, 30));
        game.Catalogue([sword, .. Enumerable.Range(0, 9).Select(static i => Weapon($"Stick {i}", 1))]);
        foreach (var (chance, least, most) in new[] { (0, 0, 15), (50, 15, 40), (100, 50, 50) })
        {
            Configure(game, new() { Loot = new() { WantedChance = chance, GreenDropChances = new() { GreenItemChance = 0 } } });
            Assert.InRange(Enumerable.Range(0, 50).Count(_ => Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false) == sword), least, most);
        }

        game.Catalogue(Weapon("Stick", 1));
        Assert.NotNull(Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false)); // nobody wants any
    }

    [Fact]
    public void A_weapon_that_nobody_wants_makes_way_for_a_trinket_that_somebody_does()
    {
        using var game = new TestGame().RollFreely();
        game.Member();
        var ring = TestGame.Thing("Ring", ItemType.Trinket, (ItemAttributeType.Damage, 30));
        game.Catalogue(Weapon("Stick", 1), ring);
        Configure(game, new() { Loot = new() { WantedChance = 100, GreenDropChances = new() { GreenItemChance = 0 } } });
        Assert.Same(ring, Drops.Current.GetRandomRewardItem(DropType.Equipment, 1, false));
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
        Assert.Equal((3, 1, 1), Stock());
        Assert.All(Merchant.Current.MerchantItems.Values, count => Assert.Equal(1, count));
        Assert.InRange(Merchant.Current.MerchantPriceMultiplier, 3, 6);

        Configure(game, new() { ItemShop = new() { WeaponCount = 9, ArmorCount = 0, GreenWeaponCount = 0, PriceMultiplierMin = 8, PriceMultiplierMax = 8 } });
        Merchant.Current.GenerateMerchantItemList();
        Assert.Equal(((5, 0, 0), 8), (Stock(), Merchant.Current.MerchantPriceMultiplier));

        (int Axes, int Green, int Hats) Stock()
        {
            var items = Merchant.Current.MerchantItems.Keys;
            return (items.Count(item => item.ItemType == ItemType.Weapon && !item.IsGreen), items.Count(item => item.IsGreen), items.Count(item => item.ItemType == ItemType.Armor));
        }
    }

    private static Item Weapon(string name, int level)
    {
        var weapon = TestGame.Thing(name, ItemType.Weapon);
        weapon.ItemLevel = level;
        return weapon;
    }

    private static void Configure(TestGame game, GameConfiguration numbers) => game.Scene.Provide(numbers);
}
