namespace FiveChairs.Screens;

public sealed partial class MasterManager
{
    // The guest of the opening has none. Other scenes leave the party as it was before, so nobody changes clothes; in their fights one may read.
    private bool HaveMembersSheets => !GameManager.Instance.IsInCutScene || (IsInBattleMode && !GameManager.Instance.IsInStartCutScene);

    /// <summary>Whoever isn't in the adventure yet, or sits in the tavern, can still become somebody else; of the dead only those who pay for it.</summary>
    public static bool CanEditSelected => QuestBook.Current.FormingInitialParty
        ? Instance?.SelectedPlayer is not { IsDead: true }
        : Instance is { LastSelectedChair: >= Constants.MaxPlayerCharacters };

    /// <summary>Somebody pressed a chair: an empty one asks for a member, a dead member for help, anyone else shows the character sheet.</summary>
    public void Chair(int index)
    {
        if (!GameManager.Instance.IsCampaignLoaded || IsAsked)
            return;
        if (Party.Current.Players[index] is not { IsFeared: false } member)
        {
            if (!IsAvailable && Screens.CurrentPanelState != PanelStates.Tavern)
                return;
            LastSelectedChair = index;
            Screens.Trigger(PanelStates.CreateCharacter);
            return;
        }

        if (member.IsDead && IsAvailable)
        {
            OfferResurrection(member);
        }
        else if (HaveMembersSheets && ShowPlayerSheet && (IsFree || IsInBattleMode) && Scene.Current.Find<PlayerBattleScreen>()?.IsAnsweredBy(index) != true)
        {
            ShowSheet(index);
        }

        Messenger.Send(new MessageChoosePlayer(index));
    }

    private void ShowSheet(int index)
    {
        LastSelectedChair = index;
        Screens.Trigger(Helper.SheetState);
    }

    // The answers would lie over whatever opens.
    private static bool IsAsked => ITalk.Current is { IsChoosing: true };

    /// <summary>Opens the sheet of a party member, or the creation of the first.</summary>
    /// <returns>False while the table shows no players, or only the guest of the opening.</returns>
    public bool OpenSheet()
    {
        if (!Screens.IsPanelActive("Panel-HUD") || !HaveMembersSheets || IsAsked)
            return false;
        var players = Party.Current.Players;
        if (players.Count == 0)
        {
            LastSelectedChair = 1;
            Screens.Trigger(PanelStates.CreateCharacter);
            return true;
        }

        SelectSomebody();
        Screens.Trigger(Helper.SheetState);
        return true;
    }
}
