using System.Numerics;

namespace FiveChairs.Screens;

// The merchant's stall: each of the goods shows whom it would help. The left side turns over to the party's bag.
public sealed partial class NewShopScreen
{
    private const float TurnSeconds = 0.2f;
    private const float SmallButtonWidth = (SideWidth - 5) / 2;
    private const float SmallButtonHeight = -122.5f;

    private static readonly Vector2 ThingSize = new(34, 34);
    private static readonly GoodsLayout Stall = new(new(-268, -143.5f, 302, 217), 4, new(65, 67), new(69.5f, 72), HasPrices: true, HasAdvice: true);
    private static readonly Rect StallPage = new(RightSide - (SideWidth / 2), -74.5f, SideWidth, 168);

    private readonly PurseForecast _purse = new(new(SideWidth, 13), Skin.BodyText) { Position = new(RightSide, -140) };
    private ShopAdvice? _advice;
    private SimpleButton? _intoBag;
    private BagHeading? _heading;
    private readonly Line _order = new() { FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk, Pivot = new(1, 0.5f), Position = new(33, 84), Size = new(70, 17) };
    private int _lastGood;

    /// <summary>Buys what was shown for somebody without putting it on.</summary>
    public void BuyForBag()
    {
        if (_goods.SelectedItem is not { } item)
            return;
        TellOfButton("buy_button_pressed", item);
        (Custom as ShopSpecialization)?.BuyForBag(item);
    }

    public PlayerCharacter? WearerOf(Item item) => _advice is not null && item.IsEquippable ? _advice.Wearer : null;

    private void AddStall()
    {
        _itemStats?.Position = StallPage.Centre;
        _wearer?.Position = (StallPage.Size / 2) - new Vector2(41, 18);
        _advice = _root.Add(new ShopAdvice(StallPage.Size) { Position = StallPage.Centre });
        _advice.WearerChanged += () => ShowButtons(_goods.SelectedItem, Origin);
        _buttons?.Position = new(RightSide, -93);
        _intoBag = _root.Add(new SimpleButton("Shop_IntoBag", this, nameof(BuyForBag))
        {
            Name = "Button-IntoBag", Look = ButtonLook.Brown, Size = new(SmallButtonWidth, 22), Position = new(RightSide - ((SmallButtonWidth + 5) / 2), SmallButtonHeight),
        });
        _root.Add(_purse);
        _root.Add(_order);
        var room = Stall.Room;
        _bag?.Position = room.Centre;
        _bag?.Add(Skin.Frame(Skin.Page, room.Width, room.Height)).Object.Attach(new HitBox());
        _heading = _bag?.Add(new BagHeading(room.Width - 30) { Position = new(0, (room.Height / 2) - 17) });
        Inventory = new PartyInventory(6, new(44), new(47.5f)) { Position = new(-2.5f * 47.5f, (room.Height / 2) - 54) };
    }

    /// <returns>Whether it tells whom the thing would help.</returns>
    private bool Advise(Item? item, ShopCustomization.ItemOrigin origin)
    {
        var isAdvised = _advice is not null && Custom is not null && origin == ShopCustomization.ItemOrigin.ItemView && item is { IsEquippable: true };
        _advice?.Active = isAdvised;
        _itemStats?.Active = !isAdvised;
        if (isAdvised)
            _advice!.Show(item!, Custom!.HelpedBy(item!)); // asked above
        return isAdvised;
    }

    private void ShowStallButtons(Item? item, ShopCustomization.ItemOrigin origin)
    {
        var isForSale = item is not null && origin == ShopCustomization.ItemOrigin.ItemView;
        var hasChoice = isForSale && WearerOf(item!) is not null;
        _intoBag?.Active = hasChoice;
        _order.Active = isForSale && (item!.IsEquippable || Merchant.Current.HasMobileShop); // there is one
        _order.Text = ShopSpecialization.Heading(_goods.Items);
        _foldButton?.Size = new(hasChoice ? SmallButtonWidth : SideWidth, 22);
        _foldButton?.Position = new(RightSide + (hasChoice ? (SmallButtonWidth + 5) / 2 : 0), SmallButtonHeight);
        _foldButton?.Text = _bag is { Active: true } ? Texts.Current.Get("Shop_Goods") : $"{Texts.Current.Get("Shop_Bag")}  {Bag.Current.ItemInventory.Count}";
        _heading?.Update(); // something may have been sold
        _purse.Show(isForSale ? item : null);
    }

    private void TurnOver(bool isOpen)
    {
        if (_bag is null || _bag.Active == isOpen)
            return;
        (_bag.Active, _goods.Active) = (isOpen, !isOpen);
        _heading?.Update();
        var side = isOpen ? _bag : _goods.Object;
        side.StopTweens();
        side.Scale = new(0.05f, 1);
        side.ScaleTo(Vector2.One, TurnSeconds, realTime: true);
        if (isOpen)
        {
            _lastGood = Math.Max(0, PurchaseItemIndex);
            ShowStashInfo(0);
        }
        else
        {
            ShowInfo(_lastGood);
        }

        ControllerSelector.Instance.Reset();
    }
}
