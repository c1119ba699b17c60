/*
 * Drives the wide shop screen, both as shop and as stash, by presses, drags and passing frames,
 * and checks what becomes of gold, worn things, bag and stash. xUnit makes a new instance of the
 * class for each test and disposes it afterwards, so each one starts from the campaign in the
 * field below, with 500 gold, one Bathrobe and two Carrots. A sale or a purchase is asked about
 * first and takes effect with Button-Ok, while the stash moves things at once.
 */
namespace FiveChairs.Game.Tests;

public sealed class WideShopTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaignWith(500, ("Bathrobe", 1), ("Carrot", 2));

    /// <summary>
    /// Read anew at each use, so after NextPlayer it is somebody else; keep the result in a
    /// variable to compare members.
    /// </summary>
    private static PlayerCharacter Member => MasterManager.Instance!.SelectedPlayer!; // the campaign has a party

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_is_worn_can_be_sold_and_stays_on_until_the_answer()
    {
        var robe = TestGame.Thing("Bathrobe");
        Member.Equip(robe, 0);
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        shop.SetSelected(SlotType.Armor, 0);
        shop.BuyButtonPressed();
        // The press has only asked the question, so the robe must still be worn here.
        Assert.Equal(robe, Member.Armor);
        _game.Frame();
        _game.Press("Button-Cancel");
        Assert.Equal((robe, 500), (Member.Armor, Gold));
        // Cancel has left robe and gold as they were, so the same choice can be offered again
        // without selecting the slot a second time.
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        Assert.Equal((null, 500 + robe.SellPrice), (Member.Armor, Gold));
        // Looks at the keys, so even an entry with a count of zero would fail: the sold robe must
        // not land in the bag on its way off.
        Assert.DoesNotContain(robe, Bag.Current.ItemInventory.Keys);
    }

    [Fact]
    public void Whoever_comes_by_the_status_bar_shops_for_somebody()
    {
        MasterManager.Instance!.LastSelectedChair = Helper.GetFirstEmptyChair(); // nobody was looked at yet
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        _game.Advance(0.5f);
        WindowForm.Change();
        Assert.NotNull(MasterManager.Instance.SelectedPlayer);
    }

    [Fact]
    public void What_no_merchant_buys_says_so_in_the_bag_and_on_somebody()
    {
        Bag.Current.AddItemToInventory(TestGame.Thing("Travel Lute"), 1);
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        Choose("Travel Lute");
        Assert.True(SaysSo());
        // Puts the lute on the member, so the same words are now looked for at a worn thing in the
        // trinket slot.
        shop.StashUseItem();
        shop.SetSelected(SlotType.Trinket, 0);
        Assert.True(SaysSo());
        // The counter-check: the robe can be sold, so the words must go away again and not stay
        // from the lute.
        Choose("Bathrobe");
        Assert.False(SaysSo());

        // Looks the index up at each call, because it may change when the lute leaves the bag.
        void Choose(string name) => shop.ShowStashInfo(shop.Inventory.GetItemIndex(TestGame.Thing(name)));

        bool SaysSo()
        {
            // The frame lets the screen write its labels before they are read.
            _game.Frame();
            return shop.Object.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text.EndsWith(Texts.Current.Get("Shop_Sell_Never"), StringComparison.Ordinal));
        }
    }

    [Fact]
    public void The_stash_takes_worn_things_at_once_and_a_chosen_good_frees_the_slot()
    {
        Member.Equip(TestGame.Thing("Bathrobe"), 0);
        var stash = _game.OpenScreen<NewShopScreenWide>(PanelStates.StashWide);
        stash.SetSelected(SlotType.Armor, 0);
        _game.Press("Button-Buy");
        Assert.Null(Member.Armor);
        // One press was enough: unlike the shop, the stash asks nothing before it takes the robe.
        Assert.Equal(1, Bag.Current.ItemStash[TestGame.Thing("Bathrobe")]);

        // First a slot of the bag is chosen, then the first of the goods. The button has to follow
        // the later choice: if the slot still counted, carrots would go into the stash and it
        // would not be empty.
        stash.SetSelected(SlotType.Stash, 0);
        stash.ShowInfoButton(0);
        _game.Advance(0.3f);
        _game.Press("Button-Buy"); // takes the robe rather than putting the carrots away
        Assert.Empty(Bag.Current.ItemStash);
    }

    [Fact]
    public void The_choice_stays_when_another_member_is_shown()
    {
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        var goods = shop.Object.AllBelow<GoodsList>(hiddenToo: false).Single();
        var first = Member;
        // Gives another member something worn, which might draw the choice away from the goods
        // when members change.
        Party.Current.AllPlayers.First(member => member != first).Equip(TestGame.Thing("Rusty Rapier"), 0);
        shop.ShowInfoButton(2);
        var chosen = goods.SelectedItem;
        // Neither this click nor the change of member may replace what was noted in the line
        // above.
        shop.Inventory.InventorySlots[^1].Button.Click(); // an empty one
        shop.NextPlayer();
        Assert.NotEqual(first, Member);
        Assert.Equal(chosen, goods.SelectedItem);

        // The choice at 99 has to come back to 0 with the next change of member instead of being
        // carried over.
        shop.SetSelected(SlotType.Trinket, 99);
        shop.PreviousPlayer();
        Assert.True(shop.IsSelected(SlotType.Trinket, 0));
    }

    [Fact]
    public void Goods_are_bought_when_let_go_over_the_member_and_food_is_eaten_there()
    {
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        var figure = shop.Object.FindNamed("Figure");
        // Takes the cheapest weapon so that 500 gold are enough for it, and selects it first
        // because the drag starts at the icon of what is selected.
        shop.SelectItem(shop.Custom!.Items.Keys.Where(static item => item.ItemType == ItemType.Weapon).MinBy(static item => item.PriceWithDiscounts)!); // it sells weapons
        _game.Frame();
        _game.Drag(shop.Object.FindNamed("Drag")!.FindNamed("Icon")!, figure); // parts of the screen
        _game.Press("Button-Ok");
        Assert.True(Gold < 500);

        _game.Advance(0.5f);
        var carrot = TestGame.Thing("Carrot");
        var slot = shop.Inventory.InventorySlots[shop.Inventory.GetItemIndex(carrot)];
        _game.Drag(slot.Foreground.Object, figure);
        Assert.Equal(PanelStates.ShopWide, ScreenHelper.Instance.CurrentPanelState); // whoever is full keeps the mouth shut
        // With 1 as the target the carrot has something to heal, so the same drag that did nothing
        // before now leads to a question.
        Member.HpTarget = 1;
        _game.Advance(0.5f);
        _game.Drag(slot.Foreground.Object, figure);
        _game.Press("Button-Ok");
        _game.Advance(0.1f);
        // Of the two carrots at the start one was eaten, 2 - 1 = 1, so the refused drag has cost
        // none. The slot keeps its carrot and stays selected.
        Assert.Equal(1, Bag.Current.ItemInventory[carrot]);
        Assert.True(shop.IsSelected(SlotType.Stash, shop.Inventory.GetItemIndex(carrot)));
    }

    [Fact]
    public void What_is_dragged_from_the_stash_to_the_party_goes_into_the_bag_whatever_was_chosen_before()
    {
        var robe = TestGame.Thing("Bathrobe");
        // The campaign starts with a robe in the bag. Without this the count at the end could not
        // show that the one from the stash arrived.
        Bag.Current.RemoveAllSpecificItemsFromInventory(robe);
        Bag.Current.AddItemToStash(robe, 1);
        var stash = _game.OpenScreen<NewShopScreenWide>(PanelStates.StashWide);
        // An armor slot is chosen on purpose: the drag must go by the thing under the pointer and
        // not by this choice.
        stash.SetSelected(SlotType.Armor, 0);
        _game.Advance(0.5f);
        _game.Drag(stash.Object.AllBelow<GoodsList>(hiddenToo: false).Single().ButtonOf(0)!.Object, stash.Object.FindNamed("Figure"));
        Assert.Empty(Bag.Current.ItemStash);
        Assert.Equal(1, Bag.Current.ItemInventory[robe]);
    }

    /// <summary>
    /// The button and the list of goods both take the robe, and the price is the same at either.
    /// </summary>
    [Theory]
    [InlineData("Button-Buy")]
    [InlineData("ItemList")]
    public void A_thing_from_the_bag_is_sold_where_it_is_let_go(string place)
    {
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        var robe = TestGame.Thing("Bathrobe");
        _game.Advance(0.5f); // the window opens
        _game.Drag(shop.Inventory.InventorySlots[shop.Inventory.GetItemIndex(robe)].Foreground.Object, shop.Object.FindNamed(place));
        _game.Press("Button-Ok");
        Assert.Equal(500 + robe.SellPrice, Gold);
    }

    [Fact]
    public void What_belongs_on_the_workbench_says_so_when_somebody_gets_it()
    {
        var stone = GameLibrary.Instance.Items.Find(static item => item.ItemType == ItemType.CraftScroll)!; // there are some
        Bag.Current.AddItemToInventory(stone, 1);
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.StashWide);
        _game.Drag(shop.Inventory.InventorySlots[shop.Inventory.GetItemIndex(stone)].Foreground.Object, shop.Object.FindNamed("Figure"));
        Assert.Equal(Texts.Current.Get("Stash_ForWorkshop"), _game.Read("Effect"));
        // The stone was turned away with a message, so it must still be in the bag and not lost by
        // the drag.
        Assert.Equal(1, Bag.Current.ItemInventory[stone]);
    }

    [Fact]
    public void The_other_stalls_are_a_step_away_and_lead_back()
    {
        _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide);
        _game.Press("Button-Stalls");
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
        // The stalls must open at a tab other than Items, and a valid one.
        Assert.DoesNotContain(MallScreen.Instance!.CurrentState, new[] { MallTab.Items, MallTab.Invalid }); // it is open
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.ShopWide, ScreenHelper.Instance.CurrentPanelState);
    }
}
