/*
 * Plays through visits to the shop and the stash on real screens: buying, selling, storing, moving
 * by keys and pointer, and what a place has on offer. Each test starts from a campaign with known
 * gold and a known bag, opens the shop through OpenShop and then either calls the screen or sends
 * input through the game. Frames and time must pass in between, because popups and focus react
 * only as the game runs. Results are read from the shared save, the current bag and the visible
 * controls.
 */
namespace FiveChairs.Game.Tests;

public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// Tests count on these numbers and on their order: the carrots lie in the first slot of the
    /// bag, and there are enough of them for one sale of ten.
    /// </summary>
    private readonly TestGame _game = new TestGame().StartCampaignWith(5000, ("Carrot", 12), ("Three-Handed Sword", 1), ("Bathrobe", 1));

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    public void Dispose() => _game.Dispose();

    private NewShopScreen OpenShop()
    {
        _game.OpenScreen<MallScreen>(PanelStates.MallScreen);
        // Only the visible form is looked for, and Single fails if there is none or more than one.
        return ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).Single();
    }

    /// <summary>
    /// Counts the bag alone, not the stash, and gives 0 for what is not there.
    /// </summary>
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
        // Two presses and one yes buy a single roll; had the second press opened another question
        // or paid by itself, gold and count would differ.
        Assert.Equal((1, 5000 - price), (Held("Bread Roll"), Gold));
        Assert.Equal(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);

        shop.BuyBulkButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        // A bulk purchase takes ten: 1 + 10 = 11 rolls, paid at the same price each.
        Assert.Equal((11, 5000 - (11 * price)), (Held("Bread Roll"), Gold));
    }

    [Fact]
    public void Keys_reach_the_last_line_of_things_in_every_column_and_come_back()
    {
        // A higher level brings more goods onto the shelf, enough that the list has to scroll.
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>(hiddenToo: false).First();
        // Rounds up, so a line that is not full counts too: 17 goods in four columns make 5 lines.
        var lines = (goods.Count + 3) / 4;
        // With fewer lines nothing would scroll, and the test would pass without having tried it.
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
    public void What_the_quest_needs_is_chosen_and_so_in_sight()
    {
        var quest = GameLibrary.Instance.GetQuest("C1MQ10_Slay_FollowUpOption2")!.Copy(); // a lettuce, last on the shelf
        quest.QuestState = QuestState.Started;
        // The quest has to be set before the shop opens and its tab is shown, since that is when
        // the needed thing is chosen.
        QuestBook.Current.CurrentQuest = quest;
        Party.Current.Players.Values[0].Level = 8; // many things
        var shop = OpenShop();
        shop.ChangeTab(2);
        var goods = shop.Object.AllBelow<GoodsList>(hiddenToo: false).First();
        // Nobody has selected anything yet: changing to the tab alone put the choice on what the
        // quest needs.
        Assert.Equal("Lettuce", goods.SelectedItem?.Name);
        shop.ShowInfo(1);
        shop.ChangeTab(0);
        shop.ChangeTab(2);
        // A choice of one's own outweighs the quest's: coming back to the tab finds index 1, not
        // the lettuce.
        Assert.Equal(1, goods.SelectedIndex); // whoever comes back finds what he chose
        shop.ChangeForm();
        _game.Advance(1);
        // The other form has a list of its own, so the goods must be looked up again instead of
        // reusing the old variable.
        goods = TestGame.Screen<NewShopScreenWide>().Object.AllBelow<GoodsList>(hiddenToo: false).First();
        Assert.Equal((1, 0), (goods.SelectedIndex, MathF.Round(goods.Share, 1))); // so does the other form
    }

    [Fact]
    public void What_no_merchant_buys_says_so()
    {
        Bag.Current.AddItemToInventory(TestGame.Thing("Travel Lute"), 1);
        var shop = OpenShop();
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Travel Lute")));
        Assert.Equal(Texts.Current.Get("Shop_Sell_Never"), _game.Read("Note"));
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Bathrobe")));
        // The counter-check: a thing that can be sold must not carry the same note.
        Assert.NotEqual(Texts.Current.Get("Shop_Sell_Never"), _game.Read("Note"));
    }

    [Fact]
    public void The_gold_of_the_first_quest_buys_something_where_it_is_earned()
    {
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        const int firstPurse = 110; // with what the boars carried
        // Only things to use count, at the price the party would really pay.
        Assert.Contains(Shop.Goods.Keys, item => item.ItemType == ItemType.Usable && item.PriceWithDiscounts <= firstPurse);
    }

    [Theory]
    [InlineData("Place_OrientingVillage")]
    [InlineData("Place_ExpandriaCastle")]
    [InlineData("Place_CrystalCaverns")]
    public void Far_shops_have_things_of_their_own_for_whoever_gets_there(string place)
    {
        Journey.Current.ChangePlace(place, changeMusic: false);
        // Shops hide things above the party's level, so the members are raised to the level of the
        // place. They keep it for the second shop, and the difference below comes from the places
        // alone.
        foreach (var member in Party.Current.AllPlayers)
            member.Level = Journey.Current.CurrentPlace!.Level; // it exists
        // The list has to be taken before the move, because Shop.Goods follows the current place.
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

        // Distinct and Order leave the list unchanged only if each count is greater than the one
        // before. 5, 7, 7, 9 would become 5, 7, 9 and fail.
        Assert.Equal(carried.Distinct().Order(), carried);
    }

    [Fact]
    public void The_shop_opens_on_equipment_and_each_tab_is_as_it_was_left()
    {
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>().Single();
        Assert.Equal(MallTab.Equipment, MallScreen.Instance?.CurrentSubState);
        Assert.Equal(Shop.Goods.Keys.Where(static item => GoodsTabs.ItemBelongsToTab(item) == 0), goods.Items); // in the catalogue's order

        shop.ChangeTab(2);
        shop.ShowInfo(goods.Count - 1);
        // Remembers how far the list is scrolled with the last thing chosen; the tab must restore
        // this as well as the choice.
        var share = goods.Share;
        shop.ChangeTab(0);
        shop.ChangeTab(2);
        Assert.Equal((goods.Count - 1, share), (shop.PurchaseItemIndex, goods.Share));
        _game.Strike(Key.Escape);
        OpenShop();
        // The tabs remember their state within a visit, but a new visit begins with the equipment
        // again.
        Assert.Equal(MallTab.Equipment, MallScreen.Instance?.CurrentSubState);
    }

    /// <summary>Somebody points here and there, chooses things on both sides by mouse and keys, and buys or sells whatever the page beside the button tells of.</summary>
    [Theory]
    [InlineData(PanelStates.MallScreen)]
    [InlineData(PanelStates.ShopWide)]
    public void What_a_button_says_is_what_it_does_with_the_thing_on_the_page_beside_it(PanelStates form)
    {
        // A mixed bag, with the lute as something no merchant buys, so that the button also gets
        // into states where it must not be used.
        foreach (var name in (string[])["Lucky Sock", "Copper Ring", "Pot Lid", "Bread Knife", "Lettuce", "Snowball", "Travel Lute"])
            Bag.Current.AddItemToInventory(TestGame.Thing(name), 2);
        _game.RollFreely();
        ScreenHelper.Instance.Trigger(form);
        var root = ((Component)ScreenHelper.Instance.Object.AllBelow<GoodsList>(hiddenToo: false).First().Screen).Object;
        HashSet<string> deals = [];
        for (var step = 0; step < 300; step++)
        {
            // The same gold at each step keeps things affordable and lets the change be compared
            // with a single price further down.
            SaveManager.Instance.SharedSave.Gold = 50_000;
            _game.Advance(0.3f);
            // Gathered anew at each step, since deals and the opened bag change which slots are
            // visible.
            List<SceneObject> places = [.. root.AllBelow<SlotRefHelper>(hiddenToo: false).Select(static slot => slot.Object)];
            if (root.FindNamed("Button-Inventory") is { } bag)
                places.Add(bag);
            switch (Dice.Rules.Next(0, 4))
            {
                case 0:
                    _game.Strike(Dice.Rules.Pick([Key.Up, Key.Down, Key.Left, Key.Right]));
                    break;
                case 1:
                    Click(Dice.Rules.Pick(places));
                    break;
                default:
                    // Pointing without a click is the more interesting case: the page then shows
                    // another thing than the one chosen, and the button must not act on the wrong
                    // one.
                    Point(Dice.Rules.Pick(places));
                    break;
            }

            // It is away as long as the pointer rests on something else than what was chosen.
            if (root.FindNamed("Button-Buy", hiddenToo: false)?.Get<SimpleButton>() is not { IsEnabled: true } button || Dice.Rules.Next(0, 2) > 0)
                continue;
            // Read before the click, because afterwards the question is open and the deal may
            // change the page. The first word of the button is the kind of deal, the last one the
            // price.
            var (said, thing) = (Markup.Strip(button.Text).Split(' ', StringSplitOptions.RemoveEmptyEntries), _game.Read("ItemName"));
            Click(button.Object);
            _game.Advance(0.3f);
            var question = string.Join(' ', _game.Scene.Root.AllBelow<PopupQuestion>(hiddenToo: false)
                .SelectMany(static popup => popup.Object.AllBelow<Label>(hiddenToo: false)).Select(static label => label.PlainText));
            // Each word on the button and the name of the thing must turn up in the question, so
            // page, button and question speak of the same deal.
            Assert.All(said.Append(thing), words => Assert.Contains(words, question));
            var isSale = said[0] == "Sell";
            deals.Add(said[0]);
            // Sales are always confirmed. Purchases are cancelled once three or fewer slots are
            // free, or the bag would fill up and refuse the later ones.
            _game.Press(isSale || Bag.Current.FreeInventorySlots > 3 ? "Button-Ok" : "Button-Cancel");
            // Prices may be written with a thousands separator: 1,200 is read as 1200.
            var price = int.Parse(said[^1], System.Globalization.NumberStyles.AllowThousands, System.Globalization.CultureInfo.InvariantCulture);
            // 0 stands for a cancelled question; otherwise the gold must have changed by exactly
            // the price that was named.
            Assert.Contains(Gold - 50_000, new[] { 0, isSale ? price : -price });
        }

        // Ensures that chance has led to both kinds of deals, or one side would have gone
        // unchecked.
        Assert.Equal(["Buy", "Sell"], deals.Order());

        void Point(SceneObject place)
        {
            Devices.Current.MovePointer(place.ScenePosition);
            _game.Frame();
            _game.Frame();
        }

        // Pressing and releasing need a frame each, so that the game sees them as two events.
        void Click(SceneObject place)
        {
            Point(place);
            Devices.Current.PushPointer(PointerButton.Left, true);
            _game.Frame();
            Devices.Current.PushPointer(PointerButton.Left, false);
            _game.Frame();
        }
    }

    [Fact]
    public void Only_whoever_has_turned_to_the_bag_has_seen_what_is_new_there()
    {
        var robe = TestGame.Thing("Bathrobe");
        // The second visit comes after the bag was left open. Even then opening the shop alone
        // must not count as having seen the new robe.
        for (var visit = 0; visit < 2; visit++)
        {
            StatsCenter.PartyGainedNewItem(robe, 1);
            OpenShop();
            Assert.True(NewItems.Current?.Contains(robe));
            _game.Press("Button-Inventory"); // and leaves it open
            _game.Strike(Key.Escape);
            Assert.False(NewItems.Current?.Contains(robe));
        }
    }

    [Fact]
    public void Arrows_choose_among_the_goods()
    {
        var shop = OpenShop();
        _game.Strike(Key.Right);
        Assert.Equal(1, shop.PurchaseItemIndex);
        _game.Strike(Key.Down);
        // The goods stand in four columns, so one step down adds four: 1 becomes 5.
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
            // Puts the focus on the button directly, so that only the way back depends on the
            // keys.
            ControllerSelector.Instance.MoveTo(shop.Object.FindNamed(name)!.Get<SimpleButton>());
            _game.Strike(Key.Left);
            // Both halves matter: the choice is still the first thing, and the focus really lies
            // inside the list of goods again.
            Assert.Equal((0, true), (shop.PurchaseItemIndex, ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<GoodsList>() is not null));
        }
    }

    [Fact]
    public void Keys_lead_from_the_bag_to_its_buttons_and_back()
    {
        // With exactly two things in the bag, index 1 is the last, and the next step to the right
        // has to leave the slots for the button.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(TestGame.Thing("Bathrobe"), 1);
        Bag.Current.AddItemToInventory(TestGame.Thing("Carrot"), 1);
        var shop = OpenShop();
        shop.ToggleInventory();
        _game.StrikeCalmly(Key.Right, Key.Right);
        Assert.Equal(1, shop.Inventory.SelectedIndex);
        _game.StrikeCalmly(Key.Right);
        Assert.Equal("Button-Buy", ControllerSelector.Instance.CurrentSelection?.Name);
        _game.StrikeCalmly(Key.Left);
        // The way back ends at the slot that was left, not at the first one.
        Assert.Equal(shop.Inventory.InventorySlots[1].Button, ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void Neither_a_full_bag_nor_an_empty_purse_buys_anything()
    {
        var shop = OpenShop();
        shop.ChangeTab(2);
        // Too little for a roll, so the button leads to the offer of more gold instead of a
        // purchase.
        SaveManager.Instance.SharedSave.Gold = 10;
        shop.SelectItem(TestGame.Thing("Bread Roll"));
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok"); // of the way to the gold merchant
        // Enough gold again, so that the next refusal can only be due to the bag.
        SaveManager.Instance.SharedSave.Gold = 5000;

        // Rolls are left out because the count of them at the end must be 0.
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.Name != "Bread Roll").Take(20))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        shop.BuyButtonPressed();
        // The alert holds several labels; the length of more than 30 characters picks the message
        // itself.
        Assert.Equal(Texts.Current.Get("Inventory_Full_Blocked_Text"), _game.Scene.Root.AllBelow<PopupAlert>().Last().Object.AllBelow<Label>().First(static label => label.Text.Length > 30).Text);
        Assert.Equal((0, 5000), (Held("Bread Roll"), Gold));
    }

    [Fact]
    public void A_sale_asks_and_what_is_unique_stays()
    {
        var shop = OpenShop();
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Three-Handed Sword")));
        // The button does not sell a unique thing, and Press throws when there is nothing it can
        // press.
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Buy"));

        var price = TestGame.Thing("Carrot").SellPrice;
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Carrot")));
        _game.Press("Button-Bulk");
        _game.Press("Button-Cancel");
        // Cancelling leaves both the carrots and the gold as they were.
        Assert.Equal((12, 5000), (Held("Carrot"), Gold));
        _game.Press("Button-Bulk");
        _game.Press("Button-Ok");
        // Ten of the twelve carrots are sold, so 2 remain, each paid at the price read before the
        // sale.
        Assert.Equal((2, 5000 + (10 * price)), (Held("Carrot"), Gold));
    }

    [Fact]
    public void The_stash_takes_and_gives_without_a_question()
    {
        // The stash uses the same screen as the shop. Here ShowStashInfo shows a thing from the
        // bag, and ShowInfo one from the stash.
        var stash = _game.OpenScreen<NewShopScreen>(PanelStates.Stash);
        stash.ShowStashInfo(0);
        _game.Press("Button-Bulk");
        // The bulk button moves ten of the twelve carrots at once, and no popup has to be
        // answered.
        Assert.Equal((2, 10), (Held("Carrot"), Bag.Current.ItemStash[TestGame.Thing("Carrot")]));
        stash.ShowInfo(0);
        _game.Press("Button-Buy");
        Assert.Equal((3, 9), (Held("Carrot"), Bag.Current.ItemStash[TestGame.Thing("Carrot")]));
        // The stack in the stash is not used up, so it stays chosen after one carrot was taken.
        Assert.Equal(0, stash.PurchaseItemIndex);
        // Drags from the bag onto a place far behind the only stack; one carrot still joins the
        // others, giving 2 and 10.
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
        // Two strokes of E lead from the first tab to index 2, and D from the first thing to the
        // second.
        Assert.Equal((2, 1), (shop.Tab, shop.PurchaseItemIndex));
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        // Space on a chosen thing only opens the question; the gold is spent with the second
        // stroke.
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        _game.Strike(Key.Space); // yes
        _game.Advance(0.3f);
        Assert.True(Gold < 5000);
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_sale_brings_goods_within_reach()
    {
        Party.Current.Players.Values[0].Level = 8;
        var shop = OpenShop();
        var goods = shop.Object.AllBelow<GoodsList>().Single();
        // One coin short of the first thing, so that any sale makes up the difference.
        SaveManager.Instance.SharedSave.Gold = goods.GetItem(0)!.PriceWithDiscounts - 1; // it has goods
        // The gold was changed without the screen's knowledge, so it has to be told to draw itself
        // again.
        shop.UpdateScreen();
        Assert.Equal((ButtonLook.Brown, "ui-tag-grey"), Looks());
        shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing("Bathrobe")));
        // The same method sells here, because the page shows a thing from the bag.
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        shop.ShowInfo(0);
        Assert.Equal((ButtonLook.Green, "ui-tag-gold"), Looks());
        shop.ShowInfo(1);
        // With another thing chosen, the first tag loses its gold but does not turn grey, since
        // the thing is still affordable.
        Assert.Equal("ui-tag", Looks().Tag);

        (string Button, string Tag) Looks() => (
            shop.Object.FindNamed("Button-Buy")!.Get<SimpleButton>().Look, // both are there
            goods.Object.FindNamed("Good 1")!.FindNamed("Price")!.Get<Sprite>().Picture);
    }
}
