namespace FiveChairs.Game.Tests;

public sealed class ShopTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaignWith(5000, ("Carrot", 12), ("Three-Handed Sword", 1), ("Bathrobe", 1));

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    public void Dispose() => _game.Dispose();

    private NewShopScreen OpenShop()
    {
        _game.OpenScreen<MallScreen>(PanelStates.MallScreen);
        return ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).Single();
    }

    private static int Held(string name) => Bag.Current.ItemInventory.GetValueOrDefault(TestGame.Thing(name));

    [Fact]
    public void A_purchase_asks_and_pays_once()
    {
        var shop = OpenShop();
        shop.ChangeTab(2);
        shop.SelectItem(TestGame.Thing("Bread Roll"));
        var price = TestGame.Thing("Bread Roll").PriceWithDiscounts;
        shop.BuyButtonPressed();
        shop.BuyButtonPressed(); // the question is open already
        _game.Frame();
        _game.Press("Button-Ok");
        _game.Advance(0.3f);
        Assert.Equal((1, 5000 - price), (Held("Bread Roll"), Gold));
        Assert.Equal(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);

        shop.BuyBulkButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        Assert.Equal((11, 5000 - (11 * price)), (Held("Bread Roll"), Gold));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(1000, false)]
    public void Whoever_presses_on_by_mistake_keeps_his_last_gold(int left, bool isKept)
    {
        var roll = TestGame.Thing("Bread Roll");
        Purse.Current.SpendGold(Gold - roll.PriceWithDiscounts - left);
        var shop = OpenShop();
        shop.ChangeTab(2);
        shop.SelectItem(roll);
        shop.BuyButtonPressed();
        _game.Advance(0.3f);
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        Assert.Equal(isKept ? 0 : 1, Held("Bread Roll"));
    }

    [Fact]
    public void What_the_quest_asks_for_keeps_its_place_once_it_is_bought()
    {
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C5SQ04_Craft")!.Copy(); // a platter, in the content
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
        Journey.Current.AddRecipeUnlocked("Party Platter");
        var shop = OpenShop();
        List<Item> Goods() => [.. shop.Custom!.InOrder(shop.Custom.Items.Keys)]; // a shop has some
        var before = Goods();
        Assert.Equal(1, shop.Custom!.CountWanted(before[0])); // the same
        Bag.Current.AddItemToInventory(before[0], 1);
        Assert.Equal(0, shop.Custom.CountWanted(before[0]));
        Assert.Equal(before, Goods());
    }

    [Fact]
    public void Keys_reach_the_last_line_of_things_in_every_column_and_come_back()
    {
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>(hiddenToo: false).First();
        var lines = (goods.Count + 3) / 4;
        Assert.True(lines > 4, $"{goods.Count} things fit without scrolling");
        for (var column = 0; column < 4; column++)
        {
            goods.Select(column);
            ControllerSelector.Instance.ShowAnew();
            var last = (goods.Count / 4) - 1;
            for (var step = 1; step <= 2 * last; step++)
            {
                _game.Advance(0.3f);
                _game.Strike(step <= last ? Key.Down : Key.Up);
                Assert.Equal(((step <= last ? step : (2 * last) - step) * 4) + column, goods.SelectedIndex);
            }
        }
    }

    [Fact]
    public void What_no_merchant_buys_says_so()
    {
        Bag.Current.AddItemToInventory(TestGame.Thing("Travel Lute"), 1);
        var shop = OpenShop();
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Travel Lute")));
        Assert.Equal(Texts.Current.Get("Shop_Sell_Never"), _game.Read("Note"));
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Bathrobe")));
        Assert.NotEqual(Texts.Current.Get("Shop_Sell_Never"), _game.Read("Note"));
    }

    [Fact]
    public void The_gold_of_the_first_quest_buys_something_where_it_is_earned()
    {
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        const int firstPurse = 110; // with what the boars carried
        Assert.Contains(Shop.Goods.Keys, item => item.ItemType == ItemType.Usable && item.PriceWithDiscounts <= firstPurse);
    }

    [Fact]
    public void Far_from_towns_the_merchant_has_something_better_for_whoever_wears_the_best_of_them()
    {
        foreach (var member in Party.Current.AllPlayers)
            member.Level = 17;
        Journey.Current.ChangePlace("Place_BigTown", changeMusic: false);
        var town = Shop.Goods.Keys.ToList();
        foreach (var member in Party.Current.Players.Values)
        {
            while (town.MaxBy(item => Usefulness.AdvisedGainOf(item, member)) is { } best && Usefulness.AdvisedGainOf(best, member) > 0)
                member.Equip(best.Copy(), Usefulness.SlotFor(best, member));
        }

        Purse.Current.GainGold(20_000);
        Journey.Current.ChangePlace("Place_TempleOfBrokenBalance", changeMusic: false);
        var better = Better();
        Assert.InRange(better.Count, 2, 5);
        Assert.Contains(better, static item => item.PriceWithDiscounts <= Gold);
        Assert.Equal(better, Better()); // he has no bag without a bottom

        static List<Item> Better() => [.. Shop.Goods.Keys.Where(static item => Usefulness.HelpedBy(item).Count > 0)];
    }

    [Theory]
    [InlineData("Place_OrientingVillage")]
    [InlineData("Place_ExpandriaCastle")]
    [InlineData("Place_CrystalCaverns")]
    public void Far_shops_have_things_of_their_own_for_whoever_gets_there(string place)
    {
        Journey.Current.ChangePlace(place, changeMusic: false);
        foreach (var member in Party.Current.AllPlayers)
            member.Level = Journey.Current.CurrentPlace!.Level; // it exists
        var goods = Shop.Goods.Keys.ToList();
        Journey.Current.ChangePlace("Place_BigTown", changeMusic: false);
        Assert.InRange(goods.Except(Shop.Goods.Keys).Count(), 3, 5);
    }

    [Fact]
    public void The_merchant_has_something_new_in_each_of_the_first_new_rounds()
    {
        List<int> carried = [];
        for (var round = 0; round <= 3; round++)
        {
            SaveManager.Instance.CampaignSave!.NewGamePlus = round; // there is a campaign
            carried.Add(GameLibrary.Instance.Items.Count(static item => item.AvailableAtMerchant));
        }

        Assert.Equal(carried.Distinct().Order(), carried);
    }

    [Theory]
    [InlineData(5, MallTab.Equipment)] // buys nothing
    [InlineData(45, MallTab.Consumables)]
    [InlineData(500, MallTab.Equipment)]
    public void The_shop_opens_where_the_party_can_pay_for_something(int gold, MallTab tab)
    {
        Purse.Current.SpendGold(Gold - gold);
        OpenShop();
        Assert.Equal(tab, MallScreen.Instance?.CurrentSubState);
    }

    [Fact]
    public void Goods_begin_with_what_helps_the_party_most_and_supplies_with_food()
    {
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>().Single();
        var gains = Enumerable.Range(0, goods.Count).Select(index => Party.Current.Players.Values.Sum(member => Usefulness.GainOf(goods.GetItem(index)!, member))).ToList();
        Assert.True(gains[0] > 0);
        Assert.Equal(gains.OrderDescending(), gains);
        shop.ChangeTab(2);
        Assert.Equal(ItemType.Usable, goods.GetItem(0)?.ItemType);
        Assert.True(goods.GetItem(0)?.Price <= goods.GetItem(1)?.Price);
        Assert.NotEqual(ItemType.Usable, goods.GetItem(goods.Count - 1)?.ItemType);

        shop.HighlightItemLocal(goods.Count - 1);
        Assert.Contains(Helper.NumberToHuman(goods.GetItem(goods.Count - 1)!.PriceWithDiscounts), shop.Object.FindNamed("Button-Buy")!.Get<SimpleButton>().Text); // both are there
    }

    [Fact]
    public void Arrows_choose_among_the_goods()
    {
        var shop = OpenShop();
        _game.Strike(Key.Right);
        Assert.Equal(1, shop.PurchaseItemIndex);
        _game.Strike(Key.Down);
        Assert.Equal(5, shop.PurchaseItemIndex);
        _game.Strike(Key.Up);
        _game.Strike(Key.Up); // above the goods lie the tabs
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection?.Find<MallTabButton>());
        _game.Strike(Key.Right);
        _game.Strike(Key.Enter);
        Assert.Equal(2, shop.Tab);
    }

    [Fact]
    public void From_the_buttons_keys_come_back_to_the_thing_that_was_chosen()
    {
        var shop = OpenShop();
        shop.ChangeTab(2);
        _game.Strike(Key.Right); // shows the focus
        foreach (var name in (string[])["Button-Inventory", "Button-Buy"])
        {
            ControllerSelector.Instance.MoveTo(shop.Object.FindNamed(name)!.Get<SimpleButton>());
            _game.Strike(Key.Left);
            Assert.Equal((0, true), (shop.PurchaseItemIndex, ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<GoodsList>() is not null));
        }
    }

    [Fact]
    public void Something_to_wear_is_bought_for_the_one_it_helps_most_or_whoever_is_chosen()
    {
        var shop = OpenShop();
        var robe = shop.Custom!.Items.Keys.First(static item => item.ItemType == ItemType.Armor && Usefulness.HelpedBy(item).Count > 1); // it is a shop
        shop.SelectItem(robe);
        var helped = Usefulness.HelpedBy(robe);
        Assert.Equal(helped[0], shop.WearerOf(robe));
        Assert.Contains(helped[0].CharacterName(1), _game.Read("Button-Buy"));
        _game.Press("For 2");
        Assert.Equal(helped[1], shop.WearerOf(robe));
        _game.Strike(Key.Escape);
        OpenShop().SelectItem(robe);
        Assert.Equal(helped[0], shop.WearerOf(robe)); // whoever was only looked at is forgotten
        _game.Press("For 2");
        var other = shop.WearerOf(robe)!; // one was chosen
        _game.Press("Button-Buy");
        _game.Press("Button-Ok");
        Assert.Equal((robe, 0, 5000 - robe.PriceWithDiscounts), (other.Armor, Held(robe.Name), Gold));

        shop.SelectItem(robe);
        _game.Press("Button-IntoBag");
        _game.Press("Button-Ok");
        Assert.Equal(1, Held(robe.Name));
    }

    [Fact]
    public void Whoever_buys_something_worse_for_somebody_is_told_so()
    {
        var shop = OpenShop();
        var robe = shop.Custom!.Items.Keys.First(static item => item.ItemType == ItemType.Armor && Usefulness.HelpedBy(item).Count > 0); // it is a shop
        shop.SelectItem(robe);
        var wearer = shop.WearerOf(robe)!;
        foreach (var isWorn in new[] { false, true })
        {
            if (isWorn)
                wearer.Equip(robe.Copy(), 0);
            _game.Press("Button-Buy");
            _game.Advance(0.3f);
            Assert.Equal(isWorn, _game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(label => label.PlainText.Contains($"Not better for {wearer.CharacterName(1)}", StringComparison.Ordinal)));
            Assert.Equal(isWorn ? "Button-Cancel" : "Button-Ok", ControllerSelector.Instance.CurrentSelection?.Name);
            _game.Press("Button-Cancel");
            _game.Advance(0.3f);
        }
    }

    [Fact]
    public void Whoever_has_a_free_place_for_it_needs_no_room_in_the_bag()
    {
        var shop = OpenShop();
        var robe = shop.Custom!.Items.Keys.First(static item => item.ItemType == ItemType.Armor && Usefulness.HelpedBy(item).Exists(static member => member.Armor is null));
        foreach (var item in GameLibrary.Instance.Items.Where(item => item != robe).Take(20))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        shop.SelectItem(robe);
        var wearer = shop.WearerOf(robe)!;
        _game.Press("Button-Buy");
        Assert.Contains(_game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.PlainText.Contains($"{robe.ItemName(1)} for {wearer.CharacterName(1)}", StringComparison.Ordinal));
        _game.Press("Button-Ok");
        Assert.Equal((robe, 0, 5000 - robe.PriceWithDiscounts), (wearer.Armor, Held(robe.Name), Gold));
    }

    [Fact]
    public void With_full_bags_something_better_is_put_on_and_the_old_thing_goes_to_the_stash()
    {
        var old = TestGame.Thing("Itchy Jumper");
        Party.Current.GetAlivePlayers().ForEach(member => member.Equipment.EquipItem(old, 0, load: false, fromInventory: false));
        var shop = OpenShop();
        var better = shop.Custom!.Items.Keys.First(static item => item.ItemType == ItemType.Armor && Usefulness.HelpedBy(item).Count > 0); // a shop has some
        foreach (var item in GameLibrary.Instance.Items.Where(item => item != better && item != old).Take(20))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        shop.SelectItem(better);
        var wearer = shop.WearerOf(better)!; // it helps somebody
        _game.Press("Button-Buy");
        _game.Press("Button-Ok");
        Assert.Equal((better, 0, 1), (wearer.Armor, Held(old.Name), Bag.Current.ItemStash.GetValueOrDefault(old)));
    }

    [Fact]
    public void Neither_a_full_bag_nor_an_empty_purse_buys_anything()
    {
        var shop = OpenShop();
        shop.ChangeTab(2);
        SaveManager.Instance.SharedSave.Gold = 10;
        shop.SelectItem(TestGame.Thing("Bread Roll"));
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok"); // of the way to the gold merchant
        SaveManager.Instance.SharedSave.Gold = 5000;

        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.Name != "Bread Roll").Take(20))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        shop.BuyButtonPressed();
        Assert.Equal(Texts.Current.Get("Inventory_Full_Blocked_Text"), _game.Scene.Root.AllBelow<PopupAlert>().Last().Object.AllBelow<Label>().First(static label => label.Text.Length > 30).Text);
        Assert.Equal((0, 5000), (Held("Bread Roll"), Gold));
    }

    [Fact]
    public void A_sale_asks_and_what_is_unique_stays()
    {
        var shop = OpenShop();
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Three-Handed Sword")));
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Buy"));

        var price = TestGame.Thing("Carrot").SellPrice;
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Carrot")));
        _game.Press("Button-Bulk");
        _game.Press("Button-Cancel");
        Assert.Equal((12, 5000), (Held("Carrot"), Gold));
        _game.Press("Button-Bulk");
        _game.Press("Button-Ok");
        Assert.Equal((2, 5000 + (10 * price)), (Held("Carrot"), Gold));
    }

    [Fact]
    public void The_stash_takes_and_gives_without_a_question()
    {
        var stash = _game.OpenScreen<NewShopScreen>(PanelStates.Stash);
        stash.ShowStashInfo(0);
        _game.Press("Button-Bulk");
        Assert.Equal((2, 10), (Held("Carrot"), Bag.Current.ItemStash[TestGame.Thing("Carrot")]));
        stash.ShowInfo(0);
        _game.Press("Button-Buy");
        Assert.Equal((3, 9), (Held("Carrot"), Bag.Current.ItemStash[TestGame.Thing("Carrot")]));
        Assert.Equal(0, stash.PurchaseItemIndex);
        _game.Drag(stash.Object.FindNamed("Slot 1")!.FindNamed("Icon")!, stash.Object.FindNamed("Good 8")!); // parts of the screen
        Assert.Equal((2, 10), (Held("Carrot"), Bag.Current.ItemStash[TestGame.Thing("Carrot")]));
    }

    [Fact]
    public void A_whole_visit_by_keyboard()
    {
        OpenShop();
        _game.Strike(Key.E);
        _game.Strike(Key.E); // supplies
        _game.Strike(Key.D); // the second of the goods
        var shop = ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).Single();
        Assert.Equal((2, 1), (shop.Tab, shop.PurchaseItemIndex));
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        _game.Strike(Key.Space); // yes
        _game.Advance(0.3f);
        Assert.True(Gold < 5000);
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Keys_choose_whom_a_thing_is_for_and_lead_back_to_it()
    {
        OpenShop();
        var shop = ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).Single();
        shop.ShowInfo(1);
        ControllerSelector.Instance.Reset();
        _game.Frame();
        var (thing, faces) = (shop.PurchaseItemIndex, shop.Object.AllBelow<ShopAdvice>().Single().Buttons.Select(static face => face.Name).ToList());
        _game.Strike(Key.C); // without leaving the thing
        Assert.Equal((thing, faces[1]), (shop.PurchaseItemIndex, shop.Object.AllBelow<ShopAdvice>().Single().Chosen?.Name));

        Go(Key.D, "Button-Buy");
        thing = shop.PurchaseItemIndex; // at the end of the line
        Go(Key.W, faces[0]);
        Go(Key.D, faces[1]);
        Assert.Equal(faces[1], shop.Object.AllBelow<ShopAdvice>().Single().Chosen?.Name);
        Go(Key.S, "Button-Buy");
        Go(Key.A, ControllerSelector.Instance.Buttons[thing].Name);
        Assert.Equal(thing, shop.PurchaseItemIndex);

        void Go(Key key, string goal)
        {
            for (var i = 0; i < 5 && ControllerSelector.Instance.CurrentSelection?.Name != goal; i++)
            {
                _game.Strike(key);
                _game.Advance(0.3f);
            }

            Assert.Equal(goal, ControllerSelector.Instance.CurrentSelection?.Name);
        }
    }

    [Fact]
    public void A_sale_brings_goods_within_reach()
    {
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>().Single();
        SaveManager.Instance.SharedSave.Gold = goods.GetItem(0)!.PriceWithDiscounts - 1; // the cheapest
        shop.UpdateScreen();
        Assert.Equal((ButtonLook.Brown, "ui-tag-grey"), Looks());
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Bathrobe")));
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        shop.ShowInfo(0);
        Assert.Equal((ButtonLook.Green, "ui-tag-gold"), Looks());
        shop.ShowInfo(1);
        Assert.Equal("ui-tag", Looks().Tag);

        (string Button, string Tag) Looks() => (
            shop.Object.FindNamed("Button-Buy")!.Get<SimpleButton>().Look, // both are there
            goods.Object.FindNamed("Good 1")!.FindNamed("Price")!.Get<Sprite>().Picture);
    }
}
