/*
 * Builds the wide screen in Wake and fills its goods, stats, keys and buttons from the current
 * choice. Two goods lists share one room, one laid out with prices for the shop and one without
 * for the stash. ShowGoods fills the list in use, filtered by tab only in the shop. ShowStats
 * divides what is known of an item between the table, the page and the bars, while ShowButtons
 * sets the trade buttons and the key tags. The base class is called first in the overrides of
 * Wake, EachFrame, UpdateStash and FollowDrag.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Goods in the middle, the chosen one and the bag at the right; below the figure, what would change for it.
public sealed partial class NewShopScreenWide
{
    private const float Right = 208;
    private const float RightWidth = 148;
    private const float HeadingHeight = 99;

    private static readonly GoodsLayout Goods = new(new(-98, -149, 218, 236), 3, new(61, 68), new(64.5f, 74.5f), HasPrices: true);
    /// <summary>
    /// Four steps of 48.4 take 193.6, nearly the same as the shop's three of 64.5, so both lists
    /// fill the same room equally.
    /// </summary>
    private static readonly GoodsLayout Chest = new(new(-98, -149, 218, 236), 4, new(45), new(48.4f), HasPrices: false);
    /// <summary>
    /// The place in this array and in TabNames is the tab's number in GoodsTabs, so the order of
    /// all three has to agree.
    /// </summary>
    private static readonly string[] TabPictures = ["item-sword", "item-ring", "item-potion"];
    private static readonly string[] TabNames = ["Mall_Equipment_Button", "Mall_Trinkets_Button", "Mall_Consumables_Button"];

    private static readonly string[] OtherStalls = ["Mall_Unlocks_Button", "Mall_Offers_Button", "Mall_Gold_Button"];

    private readonly ShopSurroundings _surroundings = new();
    private readonly List<SimpleButton> _tabButtons = [];
    private readonly KeyTag[] _tabKeys = [new(4), new(4)];
    private readonly Line _listTitle = new() { FontSize = Skin.HeadingText, Pivot = new(0, 0.5f), Position = new(-96, HeadingHeight), Size = new(148, 15) };
    private TradeButtons? _buttons;
    private BagHeading? _heading;
    private SimpleButton? _stallsButton;
    private FittingTable? _table;
    private VitalBars? _bars;

    public override void Wake()
    {
        base.Wake();
        Add(_surroundings);
        _shop = Root.Add(new GoodsList(this, Goods));
        _stash = Root.Add(new GoodsList(this, Chest));
        for (var i = 0; i <= GoodsTabs.Last; i++)
            AddTab(i);
        Root.Add(_listTitle);
        _stallsButton = Root.Add(new SimpleButton("", this, nameof(ShowOtherStalls))
        {
            Name = "Button-Stalls", Look = ButtonLook.Brown, Size = Skin.SquareButton, Position = new(220, 129.5f),
        });
        _stallsButton.Add(new Sprite("rating_star", new(15, 15)) { Depth = 2, Position = new(0, 1.5f) });
        _stallsButton.Add(new NewBundlesIndicator { Position = new(11, 11) });
        _stallsButton.Object.Attach(new Hint(static () => ("", Helper.Listed(OtherStalls.Select(static key => Texts.Current.Get(key))))));
        _table = Root.Add(new FittingTable(166, 4, hasDifference: false) { Position = new(-196, -102) });
        _bars = Root.Add(new VitalBars(StatsLayout.Wide, hasExperience: false) { Active = false });
        ItemStats = Root.Add(new ItemStatsDisplay(new(RightWidth + 8, 81)) { IsBare = true, Position = new(Right, 71.5f) });
        _buttons = Root.Add(new TradeButtons(this, RightWidth) { Position = new(Right, 13) });
        _heading = Root.Add(new BagHeading(RightWidth) { Position = new(Right, -12.5f) });
        // The bag begins two steps of 30.6 left of the column's centre, which puts the middle one
        // of its five slots at 208.
        Inventory = new PartyInventory(5, new(29.4f, 26.6f), new(30.6f, 27.7f)) { Position = new(Right - 61.2f, -34.5f) };
        Root.Add(new SceneObject("Bag")).Add(Inventory);
        // The highlight methods named here are the bag's own, so it is passed as their target
        // instead of the screen.
        Inventory.Init("", "", nameof(PartyInventory.HighlightItem), nameof(PartyInventory.RemoveHighlight), Inventory,
            (slot, index) => StashItemDrag.AddTo(slot, this, SlotType.Stash, index));
        Inventory.KeepFocusFromBelow();
        (UseButton.Look, UseButton.Size) = (ButtonLook.Brown, new(RightWidth, 18));
        Root.Add(UseButton).Position = new(Right, -144);
    }

    public override void EachFrame()
    {
        base.EachFrame();
        // Asked anew in each frame, so a value set for Active elsewhere lasts only until the next
        // one.
        _buttons?.Active = IsChoiceDescribed;
    }

    public override void UpdateStash()
    {
        base.UpdateStash();
        _heading?.Update();
    }

    public override void FollowDrag(Item? item, Vector2 place)
    {
        base.FollowDrag(item, place);
        // Anything but food passes null, so the bars foresee nothing for it.
        _bars?.Foresee(IsFood(item) ? item : null);
    }

    /// <summary>The merchant has more than things: friends, treasures, bundles.</summary>
    public void ShowOtherStalls()
    {
        // Read before the mall is opened, so the choice below rests on how things stood at the
        // press.
        var hasNews = BackendManager.Current?.Bundles.News is not null;
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        if (hasNews)
            IMall.Current?.OpenToUnseenBundle();
        else
            IMall.Current?.ChangeTab(MallTab.Unlocks);
    }

    private void ShowGoods()
    {
        if (Custom is not { } custom)
            return;
        List.Show(custom, item => !IsShop || _tabs.ItemMatchesTab(item), []);
        // The buttons were added in the order of the tabs, so a button's index is its tab.
        for (var i = 0; i < _tabButtons.Count; i++)
            _tabButtons[i].Look = i == _tabs.Current ? ButtonLook.Yellow : ButtonLook.Brown;
        // In the shop a warning, if there is one, takes the place of the tab's name.
        _listTitle.Text = IsShop && ShopSpecialization.Warning is { Length: > 0 } warning ? warning
            : Texts.Current.Get(IsShop ? TabNames[_tabs.Current] : "Bubbles_Dm_Menu_Item_Stash");
    }

    // What would change stands below the figure, and whoever could eat it shows how hungry he is.
    protected override void ShowStats(Item? item, ItemComparison? comparison)
    {
        // The table comes first, since its IsEmpty decides the page. If it has rows, the page
        // keeps to the description; otherwise the base shows the item, without the comparison,
        // which the table has already been given.
        _table?.Show(item, Selected, comparison);
        if (item is not null && _table is { IsEmpty: false })
            ItemStats.ShowSpecialInfo(item, item.Description ?? "");
        else
            base.ShowStats(item, comparison: null);
        _bars?.Active = IsFood(item);
        _bars?.Show(Selected);
    }

    // As long as one of the goods is chosen, the keys that lead to the neighbours lead to the other goods.
    private void ShowKeys()
    {
        Title?.AreKeysTaken = IsShop && SelectedType == SlotType.None;
        // Without a title this is false, and both tags are shown with no key.
        var leadsToGoods = Title is { AreKeysTaken: true };
        _tabKeys[0].Show(leadsToGoods ? InputEvents.TabLeft : "", new(-1, -15));
        _tabKeys[1].Show(leadsToGoods ? InputEvents.TabRight : "", new(13, -15));
    }

    private void ShowButtons()
    {
        if (Custom is null)
            return;
        ShowKeys();
        _buttons?.Show(Custom, SelectedItem ?? List.SelectedItem, Origin);
        // Has to follow Show, which gets the same button to fill. Only a held thing's refusal is
        // written here, not that of one of the goods.
        if (SelectedItem is { } held && Custom.Refusal(Origin, held) is { Length: > 0 } refusal)
            _buttons?.Main.Text = refusal; // the page has no room for it
    }

    private void AddTab(int tab)
    {
        // The three stand 22.5 apart, at 64, 86.5 and 109.
        var button = Root.Add(new SimpleButton("", this, nameof(ChangeTab), tab)
        {
            Name = $"Tab {tab + 1}", Size = new(20, 20), Position = new(64 + (22.5f * tab), HeadingHeight),
        });
        button.Add(new Sprite(TabPictures[tab], new(14, 14)) { Depth = 2, Position = new(0, 1) });
        button.Object.Attach(new Hint(() => ("", Texts.Current.Get(TabNames[tab]))));
        _tabButtons.Add(button);
        // Tab 0 gets tag 0 and tab 2 gets tag 1; the middle one has none, as the keys lead to the
        // left and right.
        if (tab != 1)
            button.Add(_tabKeys[tab / 2]); // the first and the last
    }
}
