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
        var bargain = item is null ? revival.Bargain : null;
        var isForListening = cost > 0 && AdManager.Offers(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect);
        if (cost > 0 && (item ?? bargain) is null && !isForListening && Party.Current.PlayersAlive() == 0 && !Revival.CanPayForOne())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        // Who is asked again can't go on without the fallen, and won't pay.
        var isAskedAgain = member.IsLeftBehind && PartyCare.IsBeaten;
        member.IsLeftBehind = true;
        var isForAll = Revival.CanPayForAll();
        var question = item is null && bargain is null && revival.IsPayable
            ? Texts.Current.Get(cost == 0 ? "Resurrect_Free" : "Resurrect_Question", Texts.DefaultSheet, member.CharacterName(1), Helper.NumberToHuman(cost))
            : Texts.Current.Get("Resurrect_How", Texts.DefaultSheet, member.CharacterName(1));
        if (revival.IsPayable && (item ?? bargain) is { } other)
            question += "\n" + Texts.Current.Get("Resurrect_Compare", Texts.DefaultSheet, Helper.NumberToHuman(revival.Health), other.ItemName(1), Helper.NumberToHuman(revival.HealthBy(other)));
        else if (revival.IsPayable && revival.Health < member.MaxHP)
            question += "\n" + Texts.Current.Get("Resurrect_Health", Texts.DefaultSheet, Helper.NumberToHuman(revival.Health));
        // Whoever goes on pressing the same key as after every fight spends no gold.
        if (item is null && bargain is null && isForAll && !isForListening && !isAskedAgain)
        {
            PopupQuestion.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question + Remark(), StartsWithNo = cost > 0, Answered = GoOn, Agreed = () => Resurrect(revival, revival.Pay) });
            return;
        }

        // The first has the focus if it costs no gold. Otherwise "Later" has it, and the keys come to the dearest last.
        // Asked again, the way of those without gold has it, or the last one for gold that nobody would miss: that way everybody loses experience.
        // A beaten party doesn't wait for the merchant: he raises one, that way everybody.
        List<Popup.Way> ways = [];
        if (item is not null)
            ways.Add(new(item.ItemName(1), ButtonLook.Green, () => Wake(revival, item)));
        if (isForListening)
            ways.Add(new($"[icon_listen] {Texts.Current.Get("Gacha_Chest_Free_Open")}", ButtonLook.Yellow, () => _ = ListenFor(revival)));
        var isFree = cost == 0 || item is not null || (isForListening && !PartyCare.IsBeaten);
        if (revival.IsPayable)
            ways.Add(new(item is null && bargain is null ? Texts.Current.Get("Question_Yes") : $"[icon_gold] {Helper.NumberToHuman(cost)}", ButtonLook.Green, () => Resurrect(revival, revival.Pay)));
        if (bargain is not null)
            ways.Add(new($"{bargain.ItemName(1)}\n[icon_gold] {Helper.NumberToHuman(bargain.PriceWithDiscounts)}", ButtonLook.Green, () => Wake(revival, bargain)));
        var lastForGold = ways.Count - 1;
        // Some gold must not be worse than none: the way of those who have none is open, too.
        if (!isForAll || isAskedAgain || (isForListening && PartyCare.IsBeaten))
            ways.Add(new(Texts.Current.Get("Resurrect_All_Button"), ButtonLook.Blue, static () => GameOverScreen.AskToGoOn(otherwise: static () => { })));
        PopupWays.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = question + Remark(), Ways = ways, StartsWithNo = !isFree && !isAskedAgain && (revival.IsPayable || bargain is not null), Focused = isFree ? 0 : isAskedAgain && Revival.IsTrifle ? lastForGold : ways.Count - 1, Answered = GoOn });

        // Without the fallen something else comes next.
        void GoOn(bool isRaised)
        {
            if (!isRaised && Party.Current.PlayersAlive() > 0)
                RenewMenu();
        }

        string Remark()
        {
            List<string> remarks = [];
            if (!isForAll)
                remarks.Add(Texts.Current.Get(revival.IsPayable ? "Resurrect_NotAll" : "MasterManager_Ressurrect_OutOfGold"));
            if (bargain is not null)
                remarks.Add(Texts.Current.Get("Resurrect_Merchant", Texts.DefaultSheet, bargain.ItemName(1), Helper.NumberToHuman(bargain.PriceWithDiscounts)));
            if (Wardrobe.Advice is { Length: > 0 } advice)
                remarks.Add(advice);
            return string.Concat(remarks.Select(static remark => $"\n[5B3430]{remark}"));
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

    internal void Resurrect(Revival revival, Func<bool> pay)
    {
        if (pay())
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
    private static void ShowGravestone() => ShowGravestone("Place_Meadows", pancakes: 2);

    /// <summary>The same where only the merchant has pancakes.</summary>
    [Setup("gravestone-merchant")]
    private static void ShowBargain() => ShowGravestone("Place_BigTown", pancakes: 0);

    private static void ShowGravestone(string place, int pancakes)
    {
        BattleSetups.SeatParty(place, level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        GameManager.Instance.CurrentCampaign = GameLibrary.Instance.Campaigns[0]; // shops ask for it
        Purse.Current.GainGold(1000);
        if (pancakes > 0 && GameLibrary.Instance.FindItem("Wake-Up Pancake") is { } pancake)
            Bag.Current.AddItemToInventory(pancake, pancakes);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                foreach (var member in Party.Current.Players.Values)
                    member.ApplyDamage(9999, armorPiercing: true);
                GameManager.Instance.AfterFrames(static () => Instance?.Chair(Party.Current.Players.Values[0].SeatIndex), 2);
            },
            1.5f);
    }
}
