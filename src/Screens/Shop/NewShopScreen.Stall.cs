/*
 * Lays out the stall and swaps its left side between the goods and the party's bag. AddStall is
 * called from Wake and makes the Inventory that the rest of the class uses. TurnOver does the swap
 * and moves the choice along, calling ShowStashInfo or ShowInfo, which call TurnOver themselves.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The merchant's stall. Its left side turns over to the party's bag.
public sealed partial class NewShopScreen
{
    private const float TurnSeconds = 0.2f;

    private static readonly Vector2 ThingSize = new(34, 34);
    private static readonly GoodsLayout Stall = new(new(-268, -143.5f, 302, 217), 4, new(65, 67), new(69.5f, 72), HasPrices: true);
    private static readonly Rect StallPage = new(RightSide - (SideWidth / 2), -84.5f, SideWidth, 178);

    private BagHeading? _heading;
    private readonly Line _warning = new()
    {
        FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk,
        Pivot = new(1, 0.5f), Position = new(33, 84), Size = new(70, 17),
    };
    private int _lastGood;

    private void AddStall()
    {
        _itemStats?.Position = StallPage.Centre;
        _wearer?.Position = (StallPage.Size / 2) - new Vector2(41, 18);
        _buttons?.Position = new(RightSide, -103);
        _foldButton?.Position = new(RightSide, -132.5f);
        _root.Add(_warning);
        var room = Stall.Room;
        _bag?.Position = room.Centre;
        _bag?.Add(Skin.Frame(Skin.Page, room.Width, room.Height)).Object.Attach(new HitBox());
        _heading = _bag?.Add(new BagHeading(room.Width - 30) { Position = new(0, (room.Height / 2) - 17) });
        Inventory = new PartyInventory(6, new(44), new(47.5f)) { Position = new(-2.5f * 47.5f, (room.Height / 2) - 54) };
    }

    private void ShowStallTexts()
    {
        _warning.Text = ShopSpecialization.Warning;
        // The button names the side it leads to, not the one that is shown.
        _foldButton?.Text = _bag is { Active: true } ? Texts.Current.Get("Shop_Goods") : $"{Texts.Current.Get("Shop_Bag")}  {Bag.Current.ItemInventory.Count}";
        _heading?.Update(); // something may have been sold
    }

    private void TurnOver(bool isOpen)
    {
        // This also ends the mutual calls: the flags are set before ShowStashInfo or ShowInfo
        // comes back here, so the inner call returns at once.
        if (_bag is null || _bag.Active == isOpen)
            return;
        (_bag.Active, _goods.Active) = (isOpen, !isOpen);
        var side = isOpen ? _bag : _goods.Object;
        side.StopTweens();
        side.Scale = new(0.05f, 1);
        side.ScaleTo(Vector2.One, TurnSeconds, realTime: true);
        if (isOpen)
        {
            // Has to be read before ShowStashInfo, which deselects the goods. With none chosen, -1
            // becomes 0.
            _lastGood = Math.Max(0, PurchaseItemIndex);
            ShowStashInfo(0);
        }
        else
        {
            // If an outer ShowInfo asked for the turn, it selects its own index after this one.
            ShowInfo(_lastGood);
        }

        ControllerSelector.Instance.Reset();
    }
}
