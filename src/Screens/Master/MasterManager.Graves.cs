namespace FiveChairs.Screens;

// The ways back to life, at a gravestone.
public sealed partial class MasterManager
{
    private void OfferResurrection(PlayerCharacter member)
    {
        var way = new Revival(member);
        var (ways, focused) = (way.Ways, way.Focused);
        if (ways is [Toll.Experience] && Party.Current.PlayersAlive() == 0 && !Revival.CanPayForOne())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        member.IsLeftBehind = true;
        PopupWays.Show(new()
        {
            Title = Texts.Current.Get("Resurrect_Title"),
            Message = QuestionAbout(way),
            Ways = ways.ConvertAll(toll => HelpUp(way, toll)),
            Focused = ways.FindIndex(toll => toll == focused),
            Answered = _ =>
            {
                if (Party.Current.PlayersAlive() > 0)
                    RenewMenu(); // without the fallen something else comes next
            },
        });
    }

    private static string QuestionAbout(Revival way)
    {
        var (texts, name, other) = (Texts.Current, way.Member.CharacterName(1), Revival.WakingItem ?? way.Bargain);
        if (way.Cost == 0)
            return texts.Get("Resurrect_Free", Texts.DefaultSheet, name);
        var question = texts.Get("Resurrect_How", Texts.DefaultSheet, name);
        if (way.IsPayable)
        {
            question += "\n" + (other is null ? texts.Get("Resurrect_Health", Texts.DefaultSheet, Helper.NumberToHuman(way.Health))
                : texts.Get("Resurrect_Compare", Texts.DefaultSheet, Helper.NumberToHuman(way.Health), other.ItemName(1), Helper.NumberToHuman(way.HealthBy(other))));
        }

        string[] remarks =
        [
            Revival.CanPayForAll() ? "" : texts.Get(way.IsPayable ? "Resurrect_NotAll" : "MasterManager_Ressurrect_OutOfGold"),
            way.Ways.Contains(Toll.Bargain) ? texts.Get("Resurrect_Merchant", Texts.DefaultSheet, other?.ItemName(1), Helper.NumberToHuman(way.Price)) : "",
            Wardrobe.Advice,
        ];
        return question + string.Concat(remarks.Where(static remark => remark.Length > 0).Select(static remark => $"\n[5B3430]{remark}"));
    }

    /// <summary>The button that brings the member back to the table, and says what it takes.</summary>
    /// <param name="then">What comes next, whether or not it stands.</param>
    public static Popup.Way HelpUp(Revival way, Toll toll, Action? then = null)
    {
        var texts = Texts.Current;
        return toll switch
        {
            Toll.Patience => new($"[icon_listen] {texts.Get("Gacha_Chest_Free_Open")}", ButtonLook.Yellow, Begin),
            Toll.Thing => new(Revival.WakingItem?.ItemName(1) ?? "", ButtonLook.Green, Begin),
            Toll.GoldForAll => new(texts.Get("Resurrect_AllForGold", Texts.DefaultSheet, Helper.NumberToHuman(Revival.PriceForAll)), ButtonLook.Green, Begin),
            Toll.Bargain => new($"{way.Bargain?.ItemName(1)}\n[icon_gold] {Helper.NumberToHuman(way.Price)}", ButtonLook.Green, Begin),
            Toll.Experience => new(texts.Get("Resurrect_All_Button"), ButtonLook.Blue, static () => GameOverScreen.AskToGoOn(otherwise: static () => { })),
            _ => new(texts.Get("Quest_Fallen_Button") + (way.Cost > 0 ? $" [icon_gold]{Helper.NumberToHuman(way.Cost)}" : ""), ButtonLook.Green, Begin),
        };

        void Begin() => _ = Take();

        async Task Take()
        {
            if (await way.Take(toll))
                Instance?.RenewMenu();
            then?.Invoke();
        }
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
