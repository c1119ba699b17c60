/*
 * Lists furniture by place, with pieces only under the one open category, and lets the player buy,
 * select or unselect them. Goods writes slot and piece names as ids; Toggle turns the first back
 * into a slot, while ButtonFor and Use look up the piece by the second. Both ask PriceOf before
 * anything else, so what the button says is what pressing it does.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Furniture without going round the room: a category for each place, one of them open.</summary>
public sealed class MallFurnitureTab : MallStall
{
    /// <summary>
    /// Null while all categories are closed.
    /// </summary>
    private GoodieSlot? _openCategory;

    private static GoodieManager? Furniture => GoodieManager.Instance;

    protected override float ExtraHeight => 26;

    public override void Activated()
    {
        Furniture?.RefreshList();
        _openCategory = Places.FirstOrDefault();
        base.Activated();
    }

    /// <summary>
    /// Worked out anew at each reading; empty without a room or a furniture manager.
    /// </summary>
    private static IEnumerable<GoodieSlot> Places =>
        TableLayers.Room?.Find<Room>()?.Selectors.Select(static place => place.Slot).Where(static slot => Furniture?.GoodieSlotVisible(slot) == true) ?? [];

    protected override IEnumerable<MallGood> Goods()
    {
        foreach (var slot in Places)
        {
            var chosen = Furniture?.GetActiveGoodieForSlot(slot);
            yield return new($"{slot}", Furniture?.GetDefaultGoodieForSlot(slot)?.TranslatedName ?? "", chosen is { IsPlaceholder: false } ? chosen.TranslatedName : "") { IsCategory = true };
            // A closed category shows only its heading.
            if (slot != _openCategory)
                continue;
            foreach (var piece in Furniture?.GetGoodiesForSlot(slot).FindAll(Furniture.GoodieVisible) ?? [])
                yield return Describe(piece);
        }
    }

    public void SeeRoom() => ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);

    protected override void AddExtra(Vector2 place, float width) =>
        Add(new SimpleButton("Mall_Furniture_Room", this, nameof(SeeRoom)) { Look = ButtonLook.Brown, Size = new(width, 23), Position = place });

    protected override void Toggle(MallGood category)
    {
        // Parse throws on an id that names no slot, so this relies on the names that Goods wrote.
        var slot = Enum.Parse<GoodieSlot>(category.Id);
        var isOpening = _openCategory != slot;
        // Pressing the open category closes it and leaves none open; pressing another opens that
        // one and thereby closes the former.
        _openCategory = isOpening ? slot : null;
        StatsCenter.MallStoreEvent(isOpening ? "furniture_category_open" : "furniture_category_close", $"{slot}".ToLowerInvariant(), "", "");
    }

    protected override (string Caption, string Look) ButtonFor(MallGood good)
    {
        if (Furniture?.GetGoodie(good.Id) is not { } piece)
            return ("", "");
        // An owned piece that still has a price offers its upgrade, so selecting and unselecting
        // appear only when PriceOf gives none.
        if (GoodieShopScreen.PriceOf(piece) is { } price)
            return (Texts.Current.Get(Furniture.IsGoodieUnlocked(piece) ? "Mall_Store_Furniture_UpgradeCost" : "Mall_Store_Furniture_UnlockCost", parameters: price), ButtonLook.Green);
        return Furniture.IsGoodieActive(piece) ? (Texts.Current.Get("Furniture_Unselect"), ButtonLook.Red) : (Texts.Current.Get("Furniture_Select"), ButtonLook.Green);
    }

    protected override async Task<bool> Use(MallGood good)
    {
        if (Furniture?.GetGoodie(good.Id) is not { } piece || BackendManager.Current is not { } manager)
            return false;
        if (GoodieShopScreen.PriceOf(piece) is { } price)
        {
            StatsCenter.MallStoreEvent("buy_button_pressed", piece.Name.ToLowerInvariant(), "", "");
            // The order matters: nothing is bought until the player has agreed. Purchase takes
            // only the piece and works out level and price itself.
            if (!await Confirm(GoodieShopScreen.NameOfPurchase(piece), price) || !await manager.Furniture.Purchase(piece))
                return false;
            Furniture.SetGoodieActive(piece);
            return true;
        }

        if (Furniture.IsGoodieActive(piece))
            Furniture.DeactivateGoodieForSlot(piece.Slot);
        else
            Furniture.SetGoodieActive(piece);
        return true;
    }

    private static MallGood Describe(Goodie piece)
    {
        var (effect, next) = piece.GetDescriptionTexts();
        var isOwned = Furniture?.IsGoodieUnlocked(piece) == true;
        // An owned piece shows its level here, any other the price of its first.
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
