namespace FiveChairs.Screens;

// The ways back to life, at a gravestone.
public sealed partial class MasterManager
{
    /// <summary>The cheapest thing in the bag that raises the fallen.</summary>
    internal static Item? WakingItem
    {
        get
        {
            Item? cheapest = null;
            foreach (var item in GameManager.Instance.ItemInventory.Keys) // asked in each frame: no query
            {
                if (item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0 && !(cheapest?.Price <= item.Price))
                    cheapest = item;
            }

            return cheapest;
        }
    }

    /// <summary>What the merchant here has against death, when that is cheaper than the usual way and within the party's means.</summary>
    private static Item? BargainAgainst(int cost) => GameManager.Instance is { HasMobileShop: false } session // he alone knows what he carries
        ? ShopSpecialization.Goods.Keys
            .Where(item => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0 && item.PriceWithDiscounts < cost && session.CanAfford(item.PriceWithDiscounts))
            .MinBy(static item => item.PriceWithDiscounts)
        : null;

    /// <summary>Names every way back that is open, and none that isn't.</summary>
    private void OfferResurrection(PlayerCharacter member)
    {
        var session = GameManager.Instance;
        var cost = GameManager.ResurrectCost(member.Level, member.PassiveLessResurrectCost);
        var item = cost > 0 ? WakingItem : null;
        if (cost > 0 && item is null && session.PlayersAlive() == 0 && !session.HaveEnoughGoldToResurrect())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        var isPayable = session.CanAfford(cost);
        var isForAll = session.HaveEnoughGoldToResurrectAll();
        var question = item is null && isPayable
            ? Texts.Current.Get(cost == 0 ? "Resurrect_Free" : "Resurrect_Question", Texts.DefaultSheet, member.CharacterName(1), Helper.NumberToHuman(cost))
            : Texts.Current.Get("Resurrect_How", Texts.DefaultSheet, member.CharacterName(1));
        if (item is null && isForAll)
        {
            PopupQuestion.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question, Agreed = () => Resurrect(member, cost) });
            return;
        }

        List<Popup.Way> ways = [];
        if (item is not null)
            ways.Add(new(item.ItemName(1), ButtonLook.Green, () => Wake(member, item)));
        if (isPayable)
            ways.Add(new(item is null ? Texts.Current.Get("Question_Yes") : $"[icon_gold] {Helper.NumberToHuman(cost)}", ButtonLook.Green, () => Resurrect(member, cost)));
        // Some gold must not be worse than none: the way of those who have none is open, too.
        if (!isForAll)
            ways.Add(new(Texts.Current.Get("Resurrect_All_Button"), ButtonLook.Blue, static () => GameOverScreen.AskToGoOn(otherwise: static () => { })));
        PopupWays.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question + Remark(), Ways = ways });

        string Remark()
        {
            if (isForAll)
                return "";
            var remark = Texts.Current.Get(isPayable ? "Resurrect_NotAll" : "MasterManager_Ressurrect_OutOfGold");
            if (item is null && BargainAgainst(cost) is { } bargain)
                remark += "\n" + Texts.Current.Get("Resurrect_Merchant", Texts.DefaultSheet, bargain.ItemName(1), Helper.NumberToHuman(bargain.PriceWithDiscounts));
            return $"\n[5B3430]{remark}";
        }
    }

    private void Wake(PlayerCharacter member, Item item)
    {
        // Meanwhile it may have gone another way.
        if (!member.IsDead || !GameManager.Instance.ItemInventory.ContainsKey(item))
            return;
        item.UseItem(member, member, showFX: true);
        RenewMenu();
    }

    internal void Resurrect(PlayerCharacter member, int cost)
    {
        if (!GameManager.Instance.SpendGold(cost))
        {
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("MasterManager_Ressurrect_OutOfGold"));
            return;
        }

        StatsCenter.PartyUsedGold(new(cost, "resurect", "resurect", 1));
        MediaLibrary.PlayAudio("resurrect");
        member.IsDead = false;
        member.FullHeal();
        RenewMenu();
    }

    private void RenewMenu()
    {
        if (GameManager.Instance.PlayersAlive() != 1 && Screens.CurrentPanelState != PanelStates.DungeonMasterMenu)
            return;
        // The first one back on its feet can use the menu again, and with each further one its advice may change.
        ToggleMenu();
        if (Screens.CurrentPanelState == PanelStates.Background)
            ToggleMenu();
    }

    /// <summary>Nobody stands; there is a pancake in the bag, and gold for one.</summary>
    [Setup("gravestone")]
    private static void ShowGravestone()
    {
        BattleSetups.SeatParty("Place_Meadows", level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        GameManager.Instance.GainGold(1000);
        if (GameLibrary.Instance.FindItem("Wake-Up Pancake") is { } pancake)
            GameManager.Instance.AddItemToInventory(pancake, 2);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                foreach (var member in GameManager.Instance.Players.Values)
                    member.ApplyDamage(9999, "", false, true, null, null);
                GameManager.Instance.DelayedAction(static () => Instance?.Chair(GameManager.Instance.Players.Values[0].SeatIndex), 2);
            },
            1.5f);
    }
}
