/*
 * Carries out purchases and sales for the merchant, each in two steps: check and ask, then confirm
 * after a yes. The confirming methods check again where the state may have changed, move gold and
 * things, report to StatsCenter and refresh the screen. Ask holds _purchaseInProgress for as long
 * as the question is open.
 */
namespace FiveChairs.Screens;

public sealed partial class ShopSpecialization
{
    private void PurchaseItem(Item item, int count)
    {
        var texts = Texts.Current;
        var cost = item.PriceWithDiscounts * count;
        if (!Bag.Current.CanAddItemToInventory(item))
        {
            PopupAlert.Show(new() { Title = texts.Get("Inventory_Full_Blocked_Title"), Message = texts.Get("Inventory_Full_Blocked_Text") });
            return;
        }

        if (!Purse.Current.CanAfford(cost))
        {
            Helper.ShowGetMoreGoldQuestion(texts.Get("Shop_OutOfGold"));
            return;
        }

        Ask("Enchanter_BuyItem_Title", texts.Get("Enchanter_BuyItem")
            .Replace("[item]", Thing(item, count), StringComparison.Ordinal)
            .Replace("[X]", Money(cost), StringComparison.Ordinal), yes =>
        {
            if (yes)
                ConfirmPurchaseItem(item, count, cost);
            // Runs after yes and no alike, so the item is chosen again either way.
            ShopRef.SelectItem(item);
        });
    }

    /// <summary>
    /// The bag is checked before SpendGold on purpose: the test stops at a full bag, so no gold is
    /// taken for a thing that has no room.
    /// </summary>
    private void ConfirmPurchaseItem(Item item, int count, int cost)
    {
        // Neither the purse nor the bag may have changed meanwhile.
        if (!Bag.Current.CanAddItemToInventory(item) || !Purse.Current.SpendGold(cost))
            return;
        ShopRef.SomethingWasBought = true;
        Bag.Current.AddItemToInventory(item, count);
        StatsCenter.PartyGainedNewItem(item, count);
        StatsCenter.BoughtItem(item);
        StatsCenter.Item(item, "vendor", false);
        StatsCenter.PartyUsedGold(new(cost, "buy_from_vendor", item.Name, count));
        StatsCenter.MallStoreEvent("purchase_completed", item.ItemId, "gold", $"{cost}");
        ShopRef.UpdateScreen();
        // Comes after UpdateScreen, because the flight ends at the bag slot that now shows the
        // item.
        ShopRef.ShowGain(item);
    }

    private void SellItem(Item item, int count)
    {
        if (!item.CanBeSold || count < 1)
            return;
        // Worked out once, so the party receives just the sum named in the question.
        var price = item.SellPrice * count;
        Ask("Shop_Sell_Title", Texts.Current.Get("Shop_Sell_Message", parameters: [Thing(item, count), Money(price)]), yes =>
        {
            // Counted anew at the answer: if fewer than count are left by then, nothing is sold.
            if (yes && ShopRef.Held(item) >= count)
                ConfirmSellItem(item, count, price);
        }, isCareful: item is { IsRare: true } or { IsLegendary: true } or { IsInstrument: true });
    }

    private void ConfirmSellItem(Item item, int count, int price)
    {
        ShopRef.TakeAway(item, count);
        Purse.Current.GainGold(price);
        StatsCenter.SoldItem(item);
        StatsCenter.Item(item, "vendor", true);
        StatsCenter.PartyGainedGold(new(price, "sold_item", item.Name, count));
        // The index that UpdateInventory returns is shown first; if CheckIfLastAndSelect moves the
        // selection, the new one is shown instead.
        ShopRef.ShowStashInfo(ShopRef.Inventory.UpdateInventory());
        if (ShopRef.Inventory.CheckIfLastAndSelect())
            ShopRef.ShowStashInfo(ShopRef.Inventory.SelectedIndex);
        ShopRef.UpdateScreen(); // the party can pay for more now
    }

    private void Ask(string titleKey, string message, Action<bool> answered, bool isCareful = false)
    {
        _purchaseInProgress = true;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(titleKey),
            Message = message,
            IsCareful = isCareful,
            Answered = yes =>
            {
                // Cleared before the answer is handled, so that the handler may start another
                // trade or question.
                _purchaseInProgress = false;
                answered(yes);
            },
        });
    }

    private static string Thing(Item item, int count) => $"[3D6F5C]{(count > 1 ? Texts.Current.Get("Several_Things", Texts.DefaultSheet, count, item.ItemName(count)) : item.ItemName(1))}[-]";

    private static string Money(int amount) => $"[icon_gold] {Helper.NumberToHuman(amount)}";
}
