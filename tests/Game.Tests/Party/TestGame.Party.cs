namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    public static T Screen<T>()
        where T : class => ScreenHelper.Instance.GetScreen<T>()!; // part of every game

    /// <summary>A campaign far enough for the whole table, with five seated, as many waiting as asked for, and gold.</summary>
    public TestGame StartWithParty(int guests = 3, int gold = 100_000)
    {
        StartCampaign();
        var (session, library, campaign) = (GameManager.Instance, GameLibrary.Instance, SaveManager.Instance.CampaignSave!);
        campaign.InitialQuestCompleted = true;
        campaign.CompletedQuests.AddOnce(session.CurrentCampaign!.PartyUnlockQuest);
        Party.Current.EnableAvailableChairs(false);
        SaveManager.Shared!.Gold = gold;
        while (Party.Current.AllPlayers.Count < 5 + guests)
        {
            var person = library.PlayerTypes.Find(static p => Recruiting.IsOffered(p, null))!; // ten people, thirteen classes
            var type = library.PlayerClasses.Find(static c => Recruiting.IsOffered(c, null))!;
            if (Party.Current.Players.Count < 5)
                Party.Current.CreateNewPlayer(person, type, library.PlayerRaces[0], Helper.GetFirstEmptyChair(), brannoc: false);
            else
                Party.Current.CreateResetNewPlayer(person, type, library.PlayerRaces[0], [], Party.Current.TavernPlayers.Count, 3, 0);
        }

        Frame();
        return this;
    }

    /// <summary>Opens screens in this order, for whom this seat stands.</summary>
    public void OpenScreens(int seat, params PanelStates[] screens)
    {
        MasterManager.Instance!.LastSelectedChair = seat;
        foreach (var screen in screens)
            ScreenHelper.Instance.Trigger(screen);
        Advance(0.3f);
    }
}
