/*
 * Follows a campaign through its life: begun, left, continued, and left again in awkward moments
 * such as the opening or a battle. The tests act through GameManager or the buttons, let game time
 * pass with Advance or Until, and then look at the shared state of party, journey, bag, screens
 * and background. Much of that state is reached through static members and outlives a single
 * campaign, so several tests start or continue one after leaving to see that nothing was left
 * over.
 */
namespace FiveChairs.Game.Tests;

public class CampaignTests
{
    [Fact]
    public void A_new_game_seats_two_friends_in_the_village_and_a_fight_is_one_press_away()
    {
        using var game = new TestGame().StartCampaign();
        var session = GameManager.Instance;
        Assert.Equal("Place_SpawnPointVillage", Journey.Current.Place);
        Assert.Equal(2, Party.Current.PlayersAlive());
        Assert.All(Party.Current.Players.Values, member => Assert.True(Party.Current.GetCharacterChair(member)!.IsActiveInScene));
        // Two of the five chairs are in use, at positions 1 and 3; the others stay inactive until
        // a quest earns them.
        Assert.Equal([false, true, false, true, false], Party.Current.Chairs.Select(chair => chair.Active));
        Assert.False(session.IsInCutScene);

        game.Press("Button-Battle");
        Assert.Equal(PanelStates.CreateBattleMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Leaving_clears_the_table_and_the_next_campaign_starts_fresh()
    {
        using var game = new TestGame().StartCampaign();
        var session = GameManager.Instance;
        // Something to leave behind: the next campaign has to start with an empty bag.
        Bag.Current.AddItemToInventory(GameLibrary.Instance.Items[0], 3);
        game.Advance(2); // what greets the newcomers is over
        // Counts what hangs on the chairs with two friends seated. The next campaign must come to
        // the same number; anything not cleared away on leaving would raise it.
        var chairs = Party.Current.Chairs.Sum(chair => chair.Children.Count);
        session.ExitGame(save: false);
        game.Advance(2);
        Assert.Equal((PanelStates.MainMenu, Journey.MenuPlace, 0), (ScreenHelper.Instance.CurrentPanelState, Journey.Current.Place, Party.Current.Players.Count));
        Assert.All(Party.Current.Chairs, chair => Assert.True(chair.Active));

        session.CreateNewGame(1);
        game.Advance(3);
        Assert.Equal(chairs, Party.Current.Chairs.Sum(chair => chair.Children.Count));
        Assert.Equal((2, 0), (Party.Current.Players.Count, Bag.Current.ItemInventory.Count));
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Leaving_during_the_opening_leaves_the_keys_working()
    {
        using var game = new TestGame().RollFreely().StartGame();
        GameManager.Instance.CreateNewGame(0);
        game.Advance(0.1f); // the room is just being covered
        // Makes sure that the exit falls into the opening; otherwise the checks below would prove
        // nothing about it.
        Assert.True(GameManager.Instance.IsInStartCutScene);
        GameManager.Instance.ExitGame(save: true);
        game.Advance(3);
        // The opening is cut short here, so leaving has to see to it that the keys work in the
        // menu.
        Assert.True(InputManager.InputEnabled);
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, GameManager.Instance.IsInCutScene));
    }

    [Fact]
    public void Leaving_in_the_middle_of_a_battle_clears_the_table()
    {
        using var game = new TestGame().StartFight("Rat");
        GameManager.Instance.ExitGame(save: true);
        game.Advance(2);
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-PlayerBattle"));
        Assert.True(GameManager.Instance.IsMasterEnabled);
        // Dead monsters are counted too, since they would also be in the way of the next campaign.
        Assert.Empty(MonsterManager.Current.GetAllMonsters(includingDead: true));

        GameManager.Instance.CreateNewGame(1);
        game.Advance(2);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Pressing_the_game_master_closes_and_opens_his_menu()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // before that it stays open
        // The states are in the order of the presses: the menu is open at first, so the first
        // press closes it and the second opens it again.
        foreach (var state in new[] { PanelStates.Background, PanelStates.DungeonMasterMenu })
        {
            game.Press("game-master");
            Assert.Equal(state, ScreenHelper.Instance.CurrentPanelState);
            game.Advance(0.5f);
        }
    }

    [Fact]
    public void A_full_slot_is_left_alone()
    {
        using var game = new TestGame().StartCampaign();
        var first = SaveManager.Instance.CampaignSave;
        GameManager.Instance.CreateNewGame(0);
        // The same object is still loaded, so the campaign in the slot was neither replaced nor
        // read anew.
        Assert.Same(first, SaveManager.Instance.CampaignSave);
    }

    [Fact]
    public void Of_several_moves_in_a_row_the_last_one_is_shown()
    {
        using var game = new TestGame().StartCampaign();
        List<string> shown = [];
        DrawBackground.BackgroundChanged += shown.Add;
        foreach (var place in new[] { "Place_Forest", "Place_Swamp", "Place_Cave" })
            Journey.Current.ChangePlace(place);
        // The first move starts a change of background, and the two others arrive while it runs.
        // The swamp is overtaken by the cave and so never shown. The extra five seconds would
        // bring a late third picture to light.
        game.Until(() => !DrawBackground.ChangingBackground, "the change");
        game.Advance(5);
        Assert.Equal(["Background_Forest", "Background_Cave"], shown);
        Assert.Equal("Place_Cave", SaveManager.Instance.CampaignSave!.Place);
    }

    [Fact]
    public void A_campaign_that_goes_on_where_the_menu_stands_shows_that_place()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_PaintartVillage");
        game.Until(static () => !DrawBackground.ChangingBackground, "the village");
        GameManager.Instance.ExitGame(save: true);
        game.Advance(3);
        Assert.Equal("Background_Paintart", DrawBackground.Instance?.Shown); // that of the last evening
        var campaign = SaveManager.Instance.GetCampaignSaves()[0].Data!; // just saved
        // The journey already stands at this place while the menu is open, but the picture is
        // still that of Paintart. Continuing therefore changes the picture without changing the
        // place, and a check for a new place name alone would leave the old picture up.
        campaign.Place = Journey.MenuPlace;
        GameManager.Instance.ContinueGame(0, campaign);
        game.Advance(3);
        Assert.Equal(Place.DefaultImage, DrawBackground.Instance?.Shown);
    }

    [Fact]
    public void The_chairs_come_with_the_quest_that_earns_them()
    {
        using var game = new TestGame().StartCampaign();
        var session = GameManager.Instance;
        // Inactive chairs don't count as empty: two are taken, three aren't there yet, and -1 says
        // that there is none to sit on.
        Assert.Equal(-1, Helper.GetFirstEmptyChair());
        QuestBook.Current.AddQuestCompleted(session.CurrentCampaign!.PartyUnlockQuest);
        // Gives the chairs time to appear after the quest.
        game.Advance(3);
        Assert.All(Party.Current.Chairs, chair => Assert.True(chair.Active));
        Assert.Equal(2, Helper.GetFirstEmptyChair());

        // One member leaves the group and is brought back with -1 in place of a number; afterwards
        // key 2 has to be taken and nobody may be left in the tavern.
        Party.Current.RemoveCharacterFromGroup(1, 0);
        Party.Current.AddCharacterToGroup(-1, 0);
        Assert.True(Party.Current.Players.ContainsKey(2));
        Assert.Empty(Party.Current.TavernPlayers);
    }
}
