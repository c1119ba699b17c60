/*
 * Holds the stalls of the shop in four streets and shows one of them at a time. Wake builds the
 * window, the buttons and every stall, switched off; Activated picks the stall to begin with, and
 * ChangeTab is the one way to another, whether a button, a key or a set-up asks. First turns a
 * street into its first stall, StreetOf a stall into its street, and Has tells what may be opened
 * without a campaign or featured offers. The three stalls for items are one NewShopScreen under
 * three keys.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Everything that is for sale under one awning. The large buttons choose a street, those below a stall in it.
/// </summary>
public sealed class MallScreen : GameScreen, IMall
{
    public static ScreenRow Row => new("Panel-MallScreen", ScreenList.SheetDepth, static () => [new MallScreen()], PanelStates.MallScreen)
    {
        Holds = HeldTalk.All,
    };

    /// <summary>The stalls stand over the mall, so that they hear the keys before it does.</summary>
    public const int StallDepth = 63;

    private static readonly Vector2 WindowPlace = new(0, -10);

    private readonly SceneObject _root = new("Mall");
    /// <summary>
    /// Filled by AddStall in the order of Wake. Step walks that order, and ChangeTab takes its
    /// substitute from it, so moving a stall there changes both.
    /// </summary>
    private readonly Dictionary<MallTab, Component> _tabs = [];
    private readonly List<MallTabButton> _streets = [];
    /// <summary>
    /// The buttons of all streets together; ChangeTab shows those of the open street.
    /// </summary>
    private readonly List<MallTabButton> _buttons = [];
    private readonly NewShopScreen _shop = new(isEmbedded: true);

    // Beside what costs diamonds.
    private readonly Line _noMoney = new("Mall_NoMoney")
    {
        FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk, Position = new(202, 108), Size = new(104, 20),
    };
    private Component? _currentTab;
    private FormButton? _formButton;
    /// <summary>
    /// Outlives Deactivated, so that the next visit can return to it.
    /// </summary>
    private MallTab _lastStall = MallTab.Items;

    /// <summary>None before it was first opened.</summary>
    public static MallScreen? Instance => IMall.Current as MallScreen;

    /// <summary>
    /// The open street, or Invalid while the mall is closed.
    /// </summary>
    public MallTab CurrentState { get; private set; } = MallTab.Invalid;

    /// <summary>
    /// The open stall within that street; ChangeTab sets both together.
    /// </summary>
    public MallTab CurrentSubState { get; private set; } = MallTab.Invalid;

    /// <summary>What leads to the other stalls, for the focus of the open one.</summary>
    public IEnumerable<SimpleButton> TabButtons =>
        _streets.Concat(_buttons).Where(static button => button is { IsActiveInScene: true, ButtonEnabled: true }).Select(static button => button.Button)
            .Concat(_formButton is { IsActiveInScene: true } form ? [form] : []);

    private static BundlesService? Bundles => BackendManager.Current?.Bundles;

    /// <summary>
    /// Without a backend the count is null, and null &gt; 0 is false.
    /// </summary>
    private static bool HasFeatured => Bundles?.OfferedUnder(BundleDataKeys.Featured).Count > 0;

    private static bool HasCampaign => GameManager.Instance.IsCampaignLoaded;

    public override void Wake()
    {
        Scene.Current.Provide<IMall>(this);
        Add(new Shade());
        Add(new ShopSurroundings());
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("", 564, 294, this, nameof(Close)) { Position = WindowPlace });
        window.Ribbon.Active = false;
        // Comes before AddAwning, which lifts this button above the awning.
        _formButton = window.AddForms(this, nameof(ChangeForm), isWide: false);
        AddAwning(window);
        AddStreet(MallTab.Items, "Mall_Items_Button", "item-sword");
        // The same component goes in under three keys; AddStall puts it into the scene only once.
        AddStall(_shop, MallTab.Equipment, "Mall_Equipment_Button");
        AddStall(_shop, MallTab.Trinkets, "Mall_Trinkets_Button");
        AddStall(_shop, MallTab.Consumables, "Mall_Consumables_Button");
        AddStreet(MallTab.Unlocks, "Mall_Unlocks_Button", "rating_star");
        AddStall(new MallArticlesTab(hasTreasures: false), MallTab.Characters, "Mall_Characters_Button");
        AddStall(new MallArticlesTab(hasTreasures: true), MallTab.UnlockItems, "Mall_Treasures_Button");
        AddStall(new MallAdventuresTab(), MallTab.Adventures, "Mall_Adventures_Button");
        AddStall(new MallFurnitureTab(), MallTab.Furniture, "Mall_Furniture_Button");
        AddStreet(MallTab.Premium, "Mall_Offers_Button", "bundle");
        AddStall(new MallPremiumTab(BundleDataKeys.Featured), MallTab.Featured, "Mall_Featured_Button");
        AddStall(new MallPremiumTab(BundleDataKeys.Premium), MallTab.Bundles, "Mall_Bundles_Button");
        AddStall(new MallDiamondsTab(), MallTab.Diamonds, "Mall_Diamond_Plural_Button");
        AddStreet(MallTab.Exchange, "Mall_Gold_Button", "icon_gold");
        // The only stall of its street, so the empty caption leaves out a button.
        AddStall(new MallGoldExchange(), MallTab.Gold, "");
        _root.Add(_noMoney);
        // Side by side within the shortest: around the streets stand the stall and its words.
        var (last, end) = (_streets[^1].Button, new Vector2((_streets[^1].Button.Size.X / 2) - 1.5f, -6));
        // The last street button is 102 wide, so the right tag lies at 51 - 1.5 = 49.5 from its
        // middle and the left one 17.5 before that, at 32.
        KeyTag.AddForPad(last, InputEvents.TabRight, end);
        KeyTag.AddForPad(last, InputEvents.TabLeft, end - new Vector2(17.5f, 0));
        // The shop counts its tabs from 0, and ChangeTab subtracts the same offset again.
        // Equipment, Trinkets and Consumables must therefore follow each other in MallTab in the
        // shop's order.
        _shop.TabChanged += tab => ChangeTab(MallTab.Equipment + tab);
    }

    public override void Activated()
    {
        base.Activated();
        if (!ScreenHelper.Instance.IsReplacing) // another form of the window is the same visit
            StatsCenter.MallStoreEvent("mall_open", "", "", "");
        MasterManager.Instance?.SelectSomebody();
        // Sets which buttons are enabled before a stall is chosen. Both states are still Invalid
        // here, so no tab opens yet.
        ShowOffers();
        Bundles?.BundlesUpdated += ShowOffers;
        // Has to be set before ChangeTab switches the stall on. The item shop is not asked, as
        // only a MallStall has this.
        if (IsReturnedTo && _tabs.GetValueOrDefault(_lastStall) is MallStall left)
            left.KeepsChoice = true;
        // Whoever opens it may ask for another one right after.
        ChangeTab(ScreenHelper.Instance.RealPreviousPanelState switch
        {
            PanelStates.GoodieShop => MallTab.Furniture,
            PanelStates.DailyChallenge => _lastStall, // looked up how to earn what is too dear
            _ when IsReturnedTo => _lastStall,
            _ => MallTab.Equipment,
        });
        WindowOpening.Open(_root);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        if (!ScreenHelper.Instance.IsReplacing)
            StatsCenter.MallStoreEvent("mall_close", "", "", "");
        Bundles?.BundlesUpdated -= ShowOffers;
        // Must be read before the next line resets the states.
        _lastStall = CurrentSubState;
        CurrentState = CurrentSubState = MallTab.Invalid;
        // The stall goes off with the mall, and the field is cleared, so the next visit starts
        // from none.
        _currentTab?.Active = false;
        _currentTab = null;
        Bundles?.UpdateIfNewBundlesSeen();
    }

    /// <summary>The cross at the corner leaves like the keys do.</summary>
    public override void Close()
    {
        // A stall that is a screen of its own decides how to leave; with the others the mall
        // itself goes back.
        if (_currentTab is GameScreen stall)
            stall.Close();
        else
            GoBack();
    }

    /// <summary>The merchant's goods beside one member's equipment, with the same one chosen.</summary>
    public void ChangeForm() => _shop.ChangeForm();

    /// <summary>
    /// A street exists if its first stall does. Without a campaign Premium stays open, since First
    /// then gives Diamonds, while Items is shut; Featured needs a campaign and an offer as well.
    /// </summary>
    public bool Has(MallTab tab) => _tabs.ContainsKey(First(tab)) && (HasCampaign || !NeedsCampaign(tab)) && (tab != MallTab.Featured || HasFeatured);

    /// <summary>Opens a stall; without one, whatever there is.</summary>
    public void ChangeTab(MallTab tab)
    {
        // Invalid and anything outside the enum's range is ignored, so callers may pass the state
        // of a closed mall.
        if (tab is < 0 or >= MallTab.Invalid)
            return;
        // From here on it is a stall and not a street. Without a campaign a wish for Equipment
        // fails Has, as do Trinkets and Consumables, and the first key that passes is Characters.
        var wanted = First(tab);
        if (!Has(wanted))
            wanted = _tabs.Keys.FirstOrDefault(Has, MallTab.Invalid);
        var stall = _tabs.GetValueOrDefault(wanted);
        (CurrentState, CurrentSubState) = (StreetOf(wanted), wanted);
        _streets.ForEach(street => street.Highlight(CurrentState));
        // Only the item shop has a second form, and the words about missing diamonds stand beside
        // the other streets.
        _formButton?.Active = CurrentState == MallTab.Items;
        _noMoney.Active = CurrentState != MallTab.Items;
        foreach (var button in _buttons)
        {
            // All rows lie at the same height, so those of the other streets must be hidden.
            button.Active = StreetOf(button.ButtonType) == CurrentState;
            button.Highlight(wanted);
        }

        // Between Equipment and Trinkets the component stays the same, and switching it off would
        // close and reopen the shop.
        if (stall != _currentTab)
            _currentTab?.Active = false;
        _currentTab = stall;
        // The shop learns its tab before it is switched on, so it doesn't open with the old one.
        if (stall == _shop)
            _shop.ChangeTab(wanted - MallTab.Equipment);
        stall?.Active = true;
        StatusBar.Instance?.UpdateButtons(); // a sale's clock runs beside the offers
    }

    /// <summary>
    /// Without news it opens the equipment, or whatever replaces it.
    /// </summary>
    public void OpenToUnseenBundle() => ChangeTab(Bundles?.News is null ? MallTab.Equipment : MallTab.Featured);

    /// <summary>To the next stall, or the one before; the last one's neighbour is the first.</summary>
    public void Step(int way)
    {
        // Only what can be opened is counted. With ten stalls open, a step of 1 from the last
        // gives (9 + 1 + 10) % 10 = 0, and -1 from the first gives 9; adding the count keeps the
        // remainder from going below zero.
        List<MallTab> open = [.. _tabs.Keys.Where(Has)];
        ChangeTab(open[(open.IndexOf(CurrentSubState) + way + open.Count) % open.Count]);
    }

    /// <summary>What stands first in a street.</summary>
    private static MallTab First(MallTab tab) => tab switch
    {
        MallTab.Premium when !HasCampaign => MallTab.Diamonds,
        MallTab.Premium => HasFeatured ? MallTab.Featured : MallTab.Bundles,
        MallTab.Unlocks => MallTab.Characters,
        MallTab.Exchange => MallTab.Gold,
        MallTab.Items => MallTab.Equipment,
        _ => tab,
    };

    /// <summary>
    /// Undoes First: each stall leads to its street, and a street or Invalid stays as it is.
    /// </summary>
    private static MallTab StreetOf(MallTab tab) => tab switch
    {
        MallTab.Featured or MallTab.Diamonds or MallTab.Bundles => MallTab.Premium,
        MallTab.Characters or MallTab.UnlockItems or MallTab.Adventures or MallTab.Furniture => MallTab.Unlocks,
        MallTab.Gold => MallTab.Exchange,
        MallTab.Equipment or MallTab.Trinkets or MallTab.Consumables => MallTab.Items,
        _ => tab,
    };

    /// <summary>
    /// Diamonds, gold and everything under Unlocks can be had without a campaign. First relies on
    /// this when it sends Premium to Diamonds.
    /// </summary>
    private static bool NeedsCampaign(MallTab tab) =>
        tab is MallTab.Items or MallTab.Featured or MallTab.Bundles or MallTab.Equipment or MallTab.Trinkets or MallTab.Consumables;

    private void AddStreet(MallTab street, string captionKey, string picture)
    {
        // The four streets stand at -216, -112, -8 and 96; at 102 wide each leaves 2 to the next.
        var button = new MallTabButton(this, street, captionKey, picture, new(102, 24)) { Position = new(-216 + (104 * _streets.Count), 108) };
        _root.Add(button);
        // Linked before it is added, while the last in the list is still its left neighbour. The
        // first street has none.
        Link(_streets.LastOrDefault(), button);
        _streets.Add(button);
    }

    // Whatever is offered by now can be opened, and the way to what nobody has seen is marked.
    private void ShowOffers()
    {
        // Runs at each opening and whenever the bundles change while the mall is open.
        foreach (var button in _streets.Concat(_buttons))
        {
            button.ButtonEnabled = Has(button.ButtonType);
            // The sign is on the street as well as on the stall, because the stall's button is
            // hidden while another street is open.
            button.IsNew = button.ButtonType is MallTab.Premium or MallTab.Featured && Bundles?.News is not null;
        }

        // With the mall just opening both states are Invalid, and ChangeTab returns at once. When
        // the last featured offer goes, the state is Premium, and First now leads to Bundles.
        if (!Has(CurrentSubState))
            ChangeTab(CurrentState); // its last offer is gone
    }

    // Each street's buttons stand in a row; a single stall needs none.
    private void AddStall(Component stall, MallTab tab, string captionKey)
    {
        if (captionKey.Length > 0)
        {
            // Counts the buttons this street already has, so each street starts again at the left:
            // -230.5, -155.5, -80.5 and so on. A width of 73.5 leaves 1.5 between them.
            var place = _buttons.Count(button => StreetOf(button.ButtonType) == StreetOf(tab));
            var button = new MallTabButton(this, tab, captionKey, "", new(73.5f, 20)) { Position = new(-230.5f + (75 * place), 83) };
            _root.Add(button);
            // Searched before the new button is in the list, or it would find itself.
            Link(_buttons.FindLast(before => StreetOf(before.ButtonType) == StreetOf(tab)), button);
            _buttons.Add(button);
        }

        // The shop comes here three times and must get its panel and its place in the scene only
        // once. It is switched off first, as ChangeTab alone decides which stall is on.
        if (!_tabs.ContainsValue(stall))
        {
            stall.Active = false;
            stall.Object.Attach(new Panel { Depth = StallDepth });
            _root.Add(stall);
        }

        // Outside the condition, so that each key finds the shared shop; a key given twice throws.
        _tabs.Add(tab, stall);
    }

    // Sideways the focus stays in its row: the nearest button may stand in the other one.
    private static void Link(MallTabButton? left, MallTabButton right)
    {
        if (left is null)
            return;
        // Sets both directions for one pair, so the outer ends of a row get no link here.
        FocusWay.From(left.Button).Right = right.Button;
        FocusWay.From(right.Button).Left = left.Button;
    }

    private void AddAwning(WindowFrame window)
    {
        window.Add(new Sprite("ui-awning", new(576, 42)) { Position = new(0, 151), Depth = 3 });
        var sign = window.Add(Skin.Frame("ui-sign", 118, 30));
        (sign.Position, sign.Depth) = (new(0, 152), 4);
        sign.Add(new Line("Mall_Title") { FontSize = Skin.TitleText, Position = new(0, 1), Size = new(110, 24), Depth = 5 }.OnPicture());
        // The closer and the form button lie where the awning does, so they are lifted above its
        // depth of 3 and the sign's 4 and 5.
        if (window.Closer is { } closer)
            WidgetTools.RaiseDepths(closer.Object, 6);
        if (_formButton is { } form)
            WidgetTools.RaiseDepths(form.Object, 6);
    }

    /// <summary>For set-ups: a stall, and enough diamonds.</summary>
    internal static void ShowTab(MallTab tab) => BagSetups.Show(PanelStates.MallScreen, () =>
    {
        // The diamonds come before the stall opens, so that its prices are drawn with them in the
        // purse.
        Purse.Current.GainHardCurrency(262);
        IMall.Current?.ChangeTab(tab);
    });

    [Setup("shop")]
    private static void Show() => BagSetups.Show(PanelStates.MallScreen);

    /// <summary>Any thing on the stall: <c>--scene "shop:Bath Sponge"</c>.</summary>
    [Setup("shop:")]
    private static void ShowThing(string name) => BagSetups.Show(PanelStates.MallScreen, () =>
    {
        // A misspelt name ends the set-up with a message instead of an empty shop.
        var item = GameLibrary.Instance.FindItem(name) ?? throw new ArgumentException($"There is no item \"{name}\"; see content/items");
        // Only a visible shop is found, so the item stall must be open, or First throws.
        var shop = ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).First();
        // Level, new game and place are set to suit the item before UpdateScreen runs, and the
        // item is selected only after that.
        Party.Current.AllPlayers[0].Level = item.ItemLevel;
        SaveManager.Campaign?.NewGamePlus = item.NewGameLevelUnlock;
        // An item for all shops needs no journey. For others the party goes to the first place
        // whose seller matches; if there is none, it stays.
        if (item.SoldAt != SoldAtShop.All && GameLibrary.Instance.Places.Find(place => place.Elements.SellerType == item.SoldAt) is { } seller)
            Journey.Current.ChangePlace(seller.Name, changeMusic: false);
        shop.UpdateScreen();
        shop.SelectItem(item);
    });

    [Setup("shop-sale")]
    private static void ShowSale() => BagSetups.Show(PanelStates.MallScreen, static () =>
    {
        var shop = ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).First();
        // The stash view comes first, and the bulk button is pressed within it.
        shop.ShowStashInfo(6);
        shop.BuyBulkButtonPressed();
    });

    /// <summary>The party's things, to be sold.</summary>
    [Setup("shop-bag")]
    private static void ShowBag() => BagSetups.Show(PanelStates.MallScreen, static () =>
        ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).First().ShowStashInfo(6));

    [Setup("shop-supplies")]
    private static void ShowSupplies() => BagSetups.Show(PanelStates.MallScreen, static () => IMall.Current?.ChangeTab(MallTab.Consumables));
}
