namespace FiveChairs.Screens;

// The ways back to life, at a gravestone.
public sealed partial class MasterManager
{
    /// <summary>Names every way back that is open, and none that isn't.</summary>
    private void OfferResurrection(PlayerCharacter member)
    {
        var revival = new Revival(member);
        var cost = revival.Cost;
        var item = cost > 0 ? Revival.WakingItem : null;
        var isForListening = cost > 0 && AdManager.Offers(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect);
        if (cost > 0 && item is null && !isForListening && Party.Current.PlayersAlive() == 0 && !Revival.CanPayForOne())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        var isForAll = Revival.CanPayForAll();
        var question = item is null && revival.IsPayable
            ? Texts.Current.Get(cost == 0 ? "Resurrect_Free" : "Resurrect_Question", Texts.DefaultSheet, member.CharacterName(1), Helper.NumberToHuman(cost))
            : Texts.Current.Get("Resurrect_How", Texts.DefaultSheet, member.CharacterName(1));
        if (revival.IsPayable && revival.Health < member.MaxHP)
            question += "\n" + Texts.Current.Get("Resurrect_Health", Texts.DefaultSheet, Helper.NumberToHuman(revival.Health));
        var startsWithNo = cost > 0; // whoever presses the same key as after every fight spends nothing
        if (item is null && isForAll && !isForListening)
        {
            PopupQuestion.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question, StartsWithNo = startsWithNo, Agreed = () => Resurrect(revival) });
            return;
        }

        List<Popup.Way> ways = [];
        if (item is not null)
            ways.Add(new(item.ItemName(1), ButtonLook.Green, () => Wake(revival, item)));
        if (revival.IsPayable)
            ways.Add(new(item is null ? Texts.Current.Get("Question_Yes") : $"[icon_gold] {Helper.NumberToHuman(cost)}", ButtonLook.Green, () => Resurrect(revival)));
        if (isForListening)
            ways.Add(new($"[icon_listen] {Texts.Current.Get("Gacha_Chest_Free_Open")}", ButtonLook.Yellow, () => _ = ListenFor(revival)));
        // Some gold must not be worse than none: the way of those who have none is open, too.
        if (!isForAll)
            ways.Add(new(Texts.Current.Get("Resurrect_All_Button"), ButtonLook.Blue, static () => GameOverScreen.AskToGoOn(otherwise: static () => { })));
        PopupWays.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question + Remark(), Ways = ways, StartsWithNo = startsWithNo });

        string Remark()
        {
            if (isForAll)
                return "";
            var remark = Texts.Current.Get(revival.IsPayable ? "Resurrect_NotAll" : "MasterManager_Ressurrect_OutOfGold");
            if (item is null && revival.Bargain is { } bargain)
                remark += "\n" + Texts.Current.Get("Resurrect_Merchant", Texts.DefaultSheet, bargain.ItemName(1), Helper.NumberToHuman(bargain.PriceWithDiscounts));
            return $"\n[5B3430]{remark}";
        }
    }

    private async Task ListenFor(Revival revival)
    {
        if (AdManager.Current is { } ads && (await ads.Show(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect)).IsCompleted && revival.Treat())
            RenewMenu();
    }

    private void Wake(Revival revival, Item item)
    {
        if (revival.Use(item))
            RenewMenu();
    }

    internal void Resurrect(Revival revival)
    {
        if (revival.Pay())
            RenewMenu();
        else if (!revival.IsPayable)
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("MasterManager_Ressurrect_OutOfGold"));
    }

    private void RenewMenu()
    {
        if (Party.Current.PlayersAlive() != 1 && Screens.CurrentPanelState != PanelStates.DungeonMasterMenu)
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
        Purse.Current.GainGold(1000);
        if (GameLibrary.Instance.FindItem("Wake-Up Pancake") is { } pancake)
            Bag.Current.AddItemToInventory(pancake, 2);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                foreach (var member in Party.Current.Players.Values)
                    member.ApplyDamage(9999, "", false, true, null, null);
                GameManager.Instance.DelayedAction(static () => Instance?.Chair(Party.Current.Players.Values[0].SeatIndex), 2);
            },
            1.5f);
    }
}
