/*
 * Checks the rules of trade without any screen: Purchase, Sale, Holding, and the goods that Shop
 * offers in a place. The constructor starts a playthrough, gives the party 1000 gold and two
 * things of known price, and notes the events of buying, selling and gold in _deeds. A purchase or
 * sale is created first, which fixes its terms, and then carried out with Pay or Close, whose
 * result tells whether anything happened. Tests compare gold, bag and stash afterwards.
 */
namespace FiveChairs.Game.Tests;

public sealed class TradeTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely();
    private readonly PlayerCharacter _member;
    private readonly Item _pie = Goods("Pie", ItemType.Usable, 100);
    private readonly Item _hat = Goods("Hat", ItemType.Armor, 1000);
    private readonly List<string> _deeds = [];

    public TradeTests()
    {
        _game.PlayThrough(0);
        _member = _game.Member();
        Gold = 1000;
        GameLibrary.Instance.Add([_pie, _hat]);
        // The three handlers share one list, so their order can be checked as well as their
        // number.
        StatsCenter.Events.BoughtItemEvent += item => _deeds.Add($"bought {item.Name}");
        StatsCenter.Events.SoldItemEvent += item => _deeds.Add($"sold {item.Name}");
        StatsCenter.Events.GoldGainedEvent += gold => _deeds.Add($"{gold.Amount}");
    }

    private static int Gold
    {
        get => SaveManager.Instance.SharedSave.Gold;
        set => SaveManager.Instance.SharedSave.Gold = value;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Gold_things_and_deeds_change_in_one_moment()
    {
        Assert.True(new Purchase(_pie, 3).Pay());
        Assert.Equal((700, 3), (Gold, Held(_pie)));
        var sale = new Sale(new(_pie), 10);
        // Ten are asked for but only three are there, so the count is cut down: 3 * 30 = 90.
        Assert.Equal((3, 90), (sale.Count, sale.Price)); // there are no more
        Assert.True(sale.Close());
        Assert.False(sale.Close()); // nobody is paid twice
        Assert.Equal((790, 0), (Gold, Held(_pie)));
        Assert.Equal(["bought Pie", "-300", "sold Pie", "90"], _deeds);
    }

    [Fact]
    public void Neither_an_empty_purse_nor_a_full_bag_buys_anything()
    {
        // Eleven pies cost 1100, more than the 1000 at hand.
        Assert.False(new Purchase(_pie, 11).Pay());
        // Each stone has a name of its own and therefore takes a slot of its own, until the bag is
        // full.
        for (var i = 0; i < Bag.InventorySlots; i++)
            Bag.Current.AddItemToInventory(Goods($"Stone {i}", ItemType.Ingredient, 1), 1);
        Assert.False(new Purchase(_pie, 1).Pay());
        Assert.Equal((1000, 0), (Gold, Held(_pie)));
        // A refused purchase must not report any event either.
        Assert.Empty(_deeds);
    }

    [Fact]
    public void A_price_that_was_named_holds()
    {
        var purchase = new Purchase(_pie, 2);
        _member.Skills.Add(new() { Name = "Haggle", LearntLevel = 1, TriggerType = SkillTriggerType.PassiveAlwaysOn, PassiveBonuses = new() { LessShopCost = 0.25f } });
        // The discount learnt in between applies only to the new purchase: 150 instead of 200. The
        // older one still takes 200.
        Assert.Equal((200, 150), (purchase.Cost, new Purchase(_pie, 2).Cost));
        purchase.Pay();
        Assert.Equal(800, Gold);
    }

    [Fact]
    public void What_somebody_wears_is_sold_or_put_away_from_there()
    {
        _game.Wear(_member, _hat);
        Bag.Current.AddItemToInventory(_hat, 2);
        var worn = new Holding(_hat, _member, 0);
        Assert.True(new Sale(worn, 10).Close());
        // Only the worn hat is sold, for 180, though ten were asked for and two more lie in the
        // bag.
        Assert.Equal((null, 2, 1180), (_member.Armor, Held(_hat), Gold));
        // The holding points at the place where the hat was worn, which is empty now.
        Assert.False(worn.PutAway(1));

        Assert.True(new Holding(_hat).PutAway(10));
        Assert.Equal((0, 2), (Held(_hat), Bag.Current.ItemStash[_hat]));
        // Fetching more than the stash has moves nothing, unlike PutAway, which takes what there
        // is.
        Assert.False(Bag.Current.FetchFromStash(_hat, 3));
        Assert.True(Bag.Current.FetchFromStash(_hat, 2));
        // The stash drops the entry when its last hat leaves; no zero remains.
        Assert.Equal((2, 0), (Held(_hat), Bag.Current.ItemStash.Count));
    }

    [Fact]
    public void What_no_shop_buys_stays()
    {
        _pie.CannotBeSold = true;
        Bag.Current.AddItemToInventory(_pie, 1);
        Assert.False(new Sale(new(_pie), 1).Close());
        Assert.Equal((1000, 1), (Gold, Held(_pie)));
    }

    [Fact]
    public void Places_have_their_own_goods_and_the_travelling_merchant_packs_anew_after_a_while()
    {
        Assert.Empty(Shop.Goods); // there is no campaign
        var (town, road) = (new Place { Name = "Town" }, new Place { Name = "Road" });
        (town.Elements.SellerType, town.Elements.HaveMobileShop) = (SoldAtShop.Main, false);
        TestGame.Know(town, road);
        _hat.SoldAt = SoldAtShop.Expansion1;
        GameLibrary.Instance.Add([.. Enumerable.Range(0, 40).Select(static i => Goods($"Axe {i}", ItemType.Weapon, 10))]);
        GameLibrary.Instance.Items.ForEach(static item => item.SoldByMerchant = true);
        Journey.Current.ChangePlace("Town", changeMusic: false);
        // Forty axes and the pie make 41; the hat is sold elsewhere.
        Assert.Equal(41, Shop.Goods.Count); // no hat

        Journey.Current.ChangePlace("Road", changeMusic: false);
        // A copy of the list is needed, because Shop.Goods can change as time passes.
        List<Item> goods = [.. Shop.Goods.Keys];
        Assert.Equal(_pie.BasePrice * Merchant.Current.MerchantPriceMultiplier, _pie.Price);
        _game.Calendar.Pass(TimeSpan.FromMinutes(30));
        // After exactly 30 minutes the goods are still the same; one minute more and the merchant
        // packs anew.
        Assert.Equal(goods, Shop.Goods.Keys);
        _game.Calendar.Pass(TimeSpan.FromMinutes(1));
        Assert.NotEqual(goods, Shop.Goods.Keys.ToList());

        // A last change that lies in the future must not hold the goods until that day comes: 31
        // minutes on they are different.
        Merchant.Current.LastMerchantInventoryResetTime = Clock.Current.UtcNow.AddDays(200); // the clock was ahead
        goods = [.. Shop.Goods.Keys];
        _game.Calendar.Pass(TimeSpan.FromMinutes(31));
        Assert.NotEqual(goods, Shop.Goods.Keys.ToList());
    }

    private static int Held(Item item) => Bag.Current.ItemInventory.GetValueOrDefault(item);

    private static Item Goods(string name, ItemType type, int price)
    {
        // Level 1 keeps the things within reach of a new party, so no shop hides them for their
        // level.
        var item = TestGame.Thing(name, type);
        (item.BasePrice, item.ItemLevel) = (price, 1);
        return item;
    }
}
