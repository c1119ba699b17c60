/*
 * Lists furniture by the place it stands in, and buys, upgrades, puts up or takes away pieces
 * through GoodieManager. Goods yields a category row for each visible place and, below the one in
 * _openCategory, its pieces; Toggle changes that field. The main button buys as long as a piece
 * has a price and otherwise toggles it. Two extra buttons lead to the room and toggle a piece that
 * can still be upgraded; AddExtra adds them and Chosen lays them out for the selected good.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Furniture without going round the room: a category for each place, one of them open.</summary>
public sealed class MallFurnitureTab : MallStall
{
    private const float Gap = 4;

    /// <summary>
    /// The order here is the order of the categories. Union drops a place that the room names
    /// again, so none is listed twice.
    /// </summary>
    private static readonly GoodieSlot[] MainPlaces =
    [
        GoodieSlot.LeftBack, GoodieSlot.CenterRug, GoodieSlot.LeftForeground, GoodieSlot.RightBack, GoodieSlot.RightMiddle,
        GoodieSlot.RightForeground, GoodieSlot.CenterTable, GoodieSlot.LeftWallItem, GoodieSlot.CenterTableItemLeft,
    ];

    private readonly SimpleButton _room = new("Mall_Furniture_Room") { Name = "Button-Room", Look = ButtonLook.Brown };
    private readonly SimpleButton _put = new("Furniture_Select") { Name = "Button-Put", Look = ButtonLook.Brown };
    /// <summary>
    /// Null when all categories are closed.
    /// </summary>
    private GoodieSlot? _openCategory;
    /// <summary>
    /// Kept from AddExtra, because Chosen lays the buttons out anew for each choice.
    /// </summary>
    private Vector2 _extraPlace;
    private float _extraWidth;

    private static GoodieManager? Furniture => GoodieManager.Instance;

    protected override float ExtraHeight => 26;

    public override void Activated()
    {
        // The list and the open category come before base.Activated, so that Goods finds both
        // ready from then on.
        Furniture?.RefreshList();
        _openCategory = Places.FirstOrDefault();
        base.Activated();
    }

    // Whatever else there is in the room comes last.
    private static IEnumerable<GoodieSlot> Places => MainPlaces.Union((TableLayers.Room?.Find<Room>()?.Selectors ?? []).Select(static place => place.Slot))
        .Where(static slot => Furniture?.GoodieSlotVisible(slot) == true);

    protected override IEnumerable<MallGood> Goods()
    {
        foreach (var slot in Places)
        {
            // A placeholder counts as an empty place, so the row names no piece.
            var chosen = Furniture?.GetActiveGoodieForSlot(slot) is { IsPlaceholder: false } piece ? piece.TranslatedName : "";
            // The slot's name serves as the Id, which Toggle parses back.
            yield return new($"{slot}", Furniture?.GetDefaultGoodieForSlot(slot)?.TranslatedName ?? "", chosen) { IsCategory = true };
            if (slot != _openCategory)
                continue;
            foreach (var offered in Furniture?.GetGoodiesForSlot(slot).FindAll(Furniture.GoodieVisible) ?? [])
                yield return Describe(offered);
        }
    }

    public void SeeRoom()
    {
        // The piece is taken from the selection before the panel changes, and shown once the other
        // screen has been triggered.
        var piece = Selected is { } good ? Furniture?.GetGoodie(good.Id) : null;
        ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);
        if (piece is not null)
            ScreenHelper.Instance.GetScreen<GoodieShopScreen>()?.LookAt(piece);
    }

    /// <summary>What can still be improved is put into the room and taken away here.</summary>
    public void Put()
    {
        if (Selected is { } good && Furniture?.GetGoodie(good.Id) is { } piece && Furniture.Toggle(piece))
            Refresh(); // the button has the focus, and stays
    }

    protected override void AddExtra(Vector2 place, float width)
    {
        (_extraPlace, _extraWidth) = (place, width);
        _room.SetClickDelegate(nameof(SeeRoom), this);
        _put.SetClickDelegate(nameof(Put), this);
        Add(_room);
        Add(_put);
    }

    protected override void Chosen(MallGood good)
    {
        var piece = Furniture?.GetGoodie(good.Id);
        // Only an unlocked piece that still has a price needs this button: its main button sells
        // the upgrade. Without a price the main button toggles the piece itself.
        _put.Active = piece is not null && Furniture?.IsGoodieUnlocked(piece) == true && Furniture.PriceOf(piece) is not null;
        // With a width of 200 each half is (200 - 4) / 2 = 98 wide, and the centres lie (98 + 4) /
        // 2 = 51 to either side, which leaves the gap of 4 between them. Alone, the room button
        // takes the full 200.
        var half = new Vector2((_extraWidth - Gap) / 2, 23);
        _room.Size = _put.Active ? half : half with { X = _extraWidth };
        _room.Position = _extraPlace - new Vector2(_put.Active ? (half.X + Gap) / 2 : 0, 0);
        (_put.Size, _put.Position) = (half, _extraPlace + new Vector2((half.X + Gap) / 2, 0));
        _put.Label?.Key = piece is not null && Furniture?.IsGoodieActive(piece) == true ? "Furniture_Unselect" : "Furniture_Select";
    }

    protected override void Toggle(string category)
    {
        // Throws on a text that is no slot, so category Ids must stay the slot names that Goods
        // writes.
        var slot = Enum.Parse<GoodieSlot>(category);
        var isOpening = _openCategory != slot;
        // One field holds the open category, so opening one closes the other, and a click on the
        // open one closes it.
        _openCategory = isOpening ? slot : null;
        StatsCenter.MallStoreEvent(isOpening ? "furniture_category_open" : "furniture_category_close", $"{slot}".ToLowerInvariant(), "", "");
    }

    protected override (string Caption, string Look) ButtonFor(MallGood good)
    {
        if (Furniture?.GetGoodie(good.Id) is not { } piece)
            return ("", "");
        // A price means there is something left to buy: the next level of an unlocked piece, or
        // the piece itself.
        if (Furniture.PriceOf(piece) is { } price)
        {
            var key = Furniture.IsGoodieUnlocked(piece) ? "Mall_Store_Furniture_UpgradeCost" : "Mall_Store_Furniture_UnlockCost";
            return (Texts.Current.Get(key, parameters: Helper.DiamondsOnButton(price)), LookOfPrice(price));
        }

        return Furniture.IsGoodieActive(piece)
            ? (Texts.Current.Get("Furniture_Unselect"), ButtonLook.Red)
            : (Texts.Current.Get("Furniture_Select"), ButtonLook.Green);
    }

    protected override async Task<bool> Use(MallGood good)
    {
        if (Furniture?.GetGoodie(good.Id) is not { } piece || BackendManager.Current is not { } manager)
            return false;
        // A piece with a price is bought and not toggled by this button.
        if (Furniture.PriceOf(piece) is { } price)
        {
            StatsCenter.MallStoreEvent("buy_button_pressed", piece.Name.ToLowerInvariant(), "", "");
            return await Confirm(GoodieShopScreen.NameOfPurchase(piece), price) && await manager.Furniture.Purchase(piece);
        }

        return Furniture.Toggle(piece);
    }

    private static MallGood Describe(Goodie piece)
    {
        var (effect, next) = piece.GetDescriptionTexts();
        var isOwned = Furniture?.IsGoodieUnlocked(piece) == true;
        // An unlocked piece shows its level where a locked one shows its price.
        return new(piece.Name, piece.TranslatedName, piece.TranslatedDescription, isOwned ? piece.LevelText : Diamonds(piece.Price))
        {
            Picture = piece.IconName,
            Effect = next is null ? effect : $"{effect}\n{next}",
            Bonus = Furniture?.IsGoodieActive(piece) == true ? "[icon_symbol_tick]" : "",
        };
    }

    [Setup("mall-furniture")]
    private static void Show() => MallScreen.ShowTab(MallTab.Furniture);
}
