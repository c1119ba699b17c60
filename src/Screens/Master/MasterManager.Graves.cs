namespace FiveChairs.Screens;

// Friends on the floor.
public sealed partial class MasterManager
{
    /// <summary>The advice for whoever has never pressed one.</summary>
    public const string FirstGrave = "Master_RaiseFriend";

    public static bool KnowsGraves => SaveManager.Shared?.Limits.Contains(FirstGrave) == true;

    private void OfferResurrection(PlayerCharacter member)
    {
        SaveManager.Shared?.Limits.AddOnce(FirstGrave);
        if (Party.Current.PlayersAlive() == 0 && !Revival.CanPayForOne())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        var (texts, cost) = (Texts.Current, Revival.CostOf(member));
        List<Popup.Way> ways = [new($"{texts.Get("Resurrect_Button")} [icon_gold] {Helper.PriceOnButton(cost)}", ButtonLook.Green, () => Pay(member))];
        if (cost > 0 && Revival.IsForListening)
            ways.Add(new($"[icon_listen] {texts.Get("Gacha_Chest_Free_Open")}", ButtonLook.Yellow, () => _ = Listen(member)));
        var message = texts.Get("Resurrect_How", Texts.DefaultSheet, member.CharacterName(1)) + (cost > 0 ? HelpFromBag(member, ways) : "");
        PopupWays.Show(new() { Title = texts.Get("Resurrect_Title"), Message = message, Ways = ways });
    }

    /// <summary>A line on what in the bag raises the member, too, and the way to his sheet, where he gets it. Nothing when there is no such thing.</summary>
    public string HelpFromBag(PlayerCharacter member, List<Popup.Way> ways)
    {
        if (Revival.WakingItem is not { } item)
            return "";
        ways.Add(new(Texts.Current.Get("System_CharacterSheet"), ButtonLook.Blue, () =>
        {
            Screens.Trigger(PanelStates.DungeonMasterMenu); // whoever has been raised comes back to it
            ShowSheet(member.SeatIndex);
        }));
        return $"\n[5B3430]{Texts.Current.Get("Resurrect_Item", Texts.DefaultSheet, member.CharacterName(1), item.ItemName(1))}[-]";
    }

    private void Pay(PlayerCharacter member)
    {
        if (Revival.Pay(member))
            Welcome();
        else
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("MasterManager_Ressurrect_OutOfGold"), offersFight: true);
    }

    private async Task Listen(PlayerCharacter member)
    {
        if (await Revival.Listen(member))
            Welcome();
    }

    // The first one back on its feet can use the menu again, and each further one keeps watch, too.
    private void Welcome()
    {
        if (Party.Current.PlayersAlive() != 1)
        {
            Screens.GetScreen<MasterMainMenu>()?.ShowRisk();
            return;
        }

        ToggleMenu();
        if (Screens.CurrentPanelState == PanelStates.Background)
            ToggleMenu();
    }

    /// <summary>Nobody stands; there is gold for some, and a pancake in the bag.</summary>
    [Setup("gravestone")]
    private static void ShowGravestone()
    {
        BattleSetups.SeatParty("Place_Meadows", level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        GameManager.Instance.CurrentCampaign = GameLibrary.Instance.Campaigns[0];
        Purse.Current.GainGold(1000);
        Bag.Current.AddItemToInventory(GameLibrary.Instance.FindItem("Wake-Up Pancake")!, 1); // part of the content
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
