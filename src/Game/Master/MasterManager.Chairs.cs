/*
 * Handles a pressed chair at the table and brings dead members back, for an item from the bag or
 * for gold. The seat in question is kept in LastSelectedChair, which is set before the creation
 * screen or the sheet is triggered. For a dead member, control runs from Chair to
 * OfferResurrection, and from there to OfferForGold where there is no choice between item and
 * gold. The popups act through callbacks, which can end in Wake or Resurrect; both finish with
 * RenewMenu once the member has been helped.
 */
namespace FiveChairs.Game;

public sealed partial class MasterManager
{
    /// <summary>Somebody pressed a chair: an empty one asks for a member, a dead member for help, anyone else shows the character sheet.</summary>
    public void Chair(int index)
    {
        if (!GameManager.Instance.IsCampaignLoaded)
            return;
        // A feared member fails this pattern just as an empty chair does, so both take the way to
        // the creation of a character.
        if (GameManager.Instance.Players[index] is not { IsFeared: false } member)
        {
            if (!IsAvailable && Screens.CurrentPanelState != PanelStates.Tavern)
                return;
            LastSelectedChair = index;
            Screens.Trigger(PanelStates.CreateCharacter);
            return;
        }

        // While IsAvailable is false, a dead member falls through to the next branch, so in battle
        // mode a press can still open its sheet.
        if (member.IsDead && IsAvailable)
        {
            OfferResurrection(member);
        }
        else if (ShowPlayerSheet && (_isAvailable || IsInBattleMode))
        {
            LastSelectedChair = index;
            Screens.Trigger(Helper.SheetState);
        }

        // Sent for each seated member who isn't feared, even when neither branch above opened
        // anything; the empty chair has returned before.
        Messenger.Send(new MessageChoosePlayer(index));
    }

    /// <summary>Opens the sheet of a party member, or the creation of the first.</summary>
    /// <returns>False while the table shows no players.</returns>
    public bool OpenSheet()
    {
        if (!Screens.IsPanelActive("Panel-HUD"))
            return false;
        var players = GameManager.Instance.Players;
        if (players.Count == 0)
        {
            LastSelectedChair = 1;
            Screens.Trigger(PanelStates.CreateCharacter);
            return true;
        }

        // The last choice may have nobody in it, since Chair also stores the index of an empty
        // seat before a character is created there.
        if (!players.ContainsKey(LastSelectedChair))
            SelectFirstSeat();
        Screens.Trigger(Helper.SheetState);
        return true;
    }

    /// <summary>The cheapest thing in the bag that raises the fallen.</summary>
    internal static Item? WakingItem => GameManager.Instance.ItemInventory.Keys
        .Where(static item => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0)
        .MinBy(static item => item.Price);

    private void OfferResurrection(PlayerCharacter member)
    {
        var session = GameManager.Instance;
        var cost = GameManager.ResurrectCost(member.Level, member.PassiveLessResurrectCost);
        // Who costs nothing needs no item used up, and without an item there is nothing to choose:
        // both cases go on with the plain question.
        if (cost == 0 || WakingItem is not { } item)
        {
            OfferForGold(member, cost);
            return;
        }

        PopupThreewayQuestion.Show(new()
        {
            Title = Texts.Current.Get("Resurrect_Title"),
            Message = Texts.Current.Get("Resurrect_How", Texts.DefaultSheet, member.CharacterName(1)),
            HasStars = false,
            OkButtonText = item.ItemName(1),
            MidButtonText = $"[icon_gold] {Helper.NumberToHuman(cost)}",
            AnsweredThree = (button, _) =>
            {
                // The second button has already shown the price, so it pays without asking again.
                // When nobody stands and the gold doesn't reach for all, it goes through
                // OfferForGold instead, which ends the game or warns first.
                if (button == 1)
                    Wake(member, item);
                else if (button == 2 && (session.PlayersAlive() > 0 || session.HaveEnoughGoldToResurrectAll()))
                    Resurrect(member, cost);
                else if (button == 2)
                    OfferForGold(member, cost);
            },
        });
    }

    private void Wake(PlayerCharacter member, Item item)
    {
        // Meanwhile it may have gone another way.
        if (!member.IsDead || !GameManager.Instance.ItemInventory.ContainsKey(item))
            return;
        item.UseItem(member, member, showFX: true);
        RenewMenu();
    }

    /// <summary>
    /// Has three outcomes, tested in this order: game over when nobody stands and the gold isn't
    /// enough even for one, a warning with another way out when it isn't enough for all, else a
    /// yes-or-no question. A cost of 0 skips the first test, so a free resurrection is still
    /// offered to a party without gold.
    /// </summary>
    private void OfferForGold(PlayerCharacter member, int cost)
    {
        var session = GameManager.Instance;
        if (cost > 0 && session.PlayersAlive() == 0 && !session.HaveEnoughGoldToResurrect())
        {
            Screens.Trigger(PanelStates.GameOver);
            return;
        }

        var question = Texts.Current.Get("Resurrect_Question", Texts.DefaultSheet, member.CharacterName(1), Helper.NumberToHuman(cost));
        if (session.PlayersAlive() == 0 && !session.HaveEnoughGoldToResurrectAll())
        {
            OfferWayForAll(member, cost, question);
            return;
        }

        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Resurrect_Title"),
            Message = question,
            Answered = yes =>
            {
                if (yes)
                    Resurrect(member, cost);
            },
        });
    }

    // Some gold must not be worse than none: the way of those who have none is open, too.
    private void OfferWayForAll(PlayerCharacter member, int cost, string question) => PopupThreewayQuestion.Show(new()
    {
        Title = Texts.Current.Get("Resurrect_Title"),
        Message = $"{question}\n[5B3430]{Texts.Current.Get("Resurrect_NotAll")}",
        HasStars = false,
        MidButtonText = Texts.Current.Get("Resurrect_All_Button"),
        AnsweredThree = (button, _) =>
        {
            if (button == 1)
                Resurrect(member, cost);
            else if (button == 2)
                GameOverScreen.AskToGoOn(otherwise: static () => { });
        },
    });

    /// <summary>
    /// The gold goes first: if SpendGold refuses, the member stays dead and the player is asked
    /// about getting more. RenewMenu comes last because it counts who is alive, this member
    /// included.
    /// </summary>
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
        // With two standing and another panel open, nothing happens; with one standing, or with
        // the menu open, it goes on.
        if (GameManager.Instance.PlayersAlive() != 1 && Screens.CurrentPanelState != PanelStates.DungeonMasterMenu)
            return;
        // The first one back on its feet can use the menu again, and with each further one its advice may change.
        ToggleMenu();
        // Background here means that the first call closed an open menu, so a second one opens it
        // anew. A menu that was closed is open by now and is left alone.
        if (Screens.CurrentPanelState == PanelStates.Background)
            ToggleMenu();
    }

    /// <summary>Nobody stands, and there is a pancake in the bag.</summary>
    [Setup("gravestone")]
    private static void ShowGravestone()
    {
        BattleSetups.SeatParty("Place_Meadows", level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        if (GameLibrary.Instance.FindItem("Wake-Up Pancake") is { } pancake)
            GameManager.Instance.AddItemToInventory(pancake, 2);
        // The steps are nested so that the chair is pressed after the damage has struck: Chair
        // offers help to a dead member, not to a living one. It takes a seat number, hence
        // SeatIndex and not the position in the list.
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
