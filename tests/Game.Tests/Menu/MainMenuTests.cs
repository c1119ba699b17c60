/*
 * Checks the main menu and the ways from it into a game and back: new game, continue, load,
 * delete, New Game+ and quit. Most tests use real key strokes and advance the clock between them,
 * because popups need time to appear and to accept an answer. Tests of the last evening play a
 * first game on a MemoryDisk, close its window and start a second one on the same disk. The menu
 * then shows the saved party without having loaded the campaign.
 */
namespace FiveChairs.Game.Tests;

public class MainMenuTests
{
    [Fact]
    public void Keyboard_alone_starts_a_game_and_leaves_it()
    {
        var disk = new MemoryDisk();
        using var game = new TestGame().StartGame(disk);
        game.Advance(0.5f);
        game.Strike(Key.Enter); // New Game
        Assert.True(GameManager.Instance.IsCampaignLoaded);
        game.Advance(8);
        // Escape raises a question whose focus is not on "yes"; A moves it there and Enter
        // confirms.
        game.Strike(Key.Escape); // the opening can wait
        game.Advance(0.2f);
        game.Strike(Key.A);
        game.Strike(Key.Enter);
        game.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);

        GameManager.Instance.ExitGame(save: true);
        game.Frame();
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal(FileState.Ok, SaveManager.Instance.GetCampaignSaves()[0].FileState);
        game.Strike(Key.Space); // only shows the focus
        // With a save on the disk, the first choice is to continue and no longer to begin anew.
        Assert.Equal("Menu_Continue_Button", ControllerSelector.Instance.CurrentSelection?.Label?.Key);
    }

    [Fact]
    public void Menu_with_the_last_party_waits_for_nothing_that_only_play_needs()
    {
        var disk = new MemoryDisk();
        using (var first = new TestGame().RollFreely().StartGame(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            first.Advance(2);
            // Ends the evening as a player would, by closing the window. Nothing is saved by hand;
            // the second game must find the party on the disk all the same.
            Devices.Current.Window.Close();
        }

        var content = new ContentFolder(TestGame.ContentFolder);
        var menu = MenuLibrary.Load(content);
        // The big library is loaded only when somebody asks for its value, so IsValueCreated tells
        // later whether the menu has done so.
        var library = new Lazy<GameLibrary>(() => GameLibrary.Load(content, menu));
        using var game = new TestGame().RollFreely();
        game.Scene.Provide(menu);
        // Both libraries have to be provided before StartGame, so that the game uses these and the
        // test can watch them.
        game.Scene.ProvideLater(library);
        game.StartGame(disk).Advance(0.5f);
        // The two members already sit at the table, drawn from the save and the small menu library
        // alone.
        Assert.Equal(2, Party.Current.Chairs.Sum(static chair => chair.AllBelow<PlayerCharacter>().Count()));
        game.Strike(Key.Left);
        game.Strike(Key.Enter);
        game.Advance(0.5f);
        Assert.NotNull(game.Scene.Root.FindNamed("Achievement 1", hiddenToo: false));
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        // Even the visit to the achievements and back may not have loaded the big library.
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, library.IsValueCreated));

        game.Strike(Key.Right);
        game.Strike(Key.Enter);
        game.Advance(0.1f);
        // From here on a game is running, so what the menu could do without must be there: each
        // member's race has its passive skill, and the skills are filled in.
        Assert.All(Party.Current.AllPlayers, static member => Assert.NotNull(member.CharacterRace?.PassiveSkill));
        Assert.All(Party.Current.AllPlayers, static member => Assert.NotEmpty(member.Skills));
        // Asked last, since the content may only report problems once both libraries have been
        // read.
        Assert.Empty(content.Problems);
    }

    [Fact]
    public void Who_died_in_the_last_evening_has_a_gravestone()
    {
        var disk = new MemoryDisk();
        using (var first = new TestGame().RollFreely().StartGame(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            first.Advance(2);
            // One of the two dies before the window closes, which leaves one figure and one
            // gravestone to be found in the chairs.
            Party.Current.Players.Values[0].Die();
            Devices.Current.Window.Close();
        }

        using var game = new TestGame().RollFreely().StartGame(disk);
        game.Advance(0.5f);
        Assert.Single(Party.Current.Chairs, static chair => chair.FindBelow<PlayerCharacter>() is not null);
        Assert.Single(Party.Current.Chairs, static chair => chair.AllBelow<Sprite>().Any(static sprite => sprite.Picture.StartsWith("tabletop_playerdeath", StringComparison.Ordinal)));
    }

    [Fact]
    public void Enter_goes_on_where_the_last_evening_ended_and_its_friends_sit_there_already()
    {
        var disk = new MemoryDisk();
        using (var first = new TestGame().RollFreely().StartGame(disk))
        {
            GameManager.Instance.CreateNewGame(1);
            first.Advance(2);
            Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
            Devices.Current.Window.Close();
        }

        using var game = new TestGame().RollFreely().StartGame(disk);
        game.Advance(0.5f);
        Assert.Equal("place-forest", ScreenHelper.Instance.GetScreen<RoomBackground>()!.Place);
        Assert.Equal([1, 3], Taken());
        // The figures in the chairs are only for show; the party itself stays empty until the game
        // is loaded.
        Assert.Equal(0, Party.Current.Players.Count);
        game.Strike(Key.Enter);
        game.Advance(0.1f);
        Assert.Equal(("Place_Forest", 2), (Journey.Current.Place, Party.Current.Players.Count));
        // Loading has to replace the menu's figures. If they stayed, the result would be 1, 1, 3,
        // 3.
        Assert.Equal([1, 3], Taken()); // nobody sits on anybody's lap

        GameManager.Instance.ExitGame(save: true);
        game.Advance(0.1f);
        ScreenHelper.Instance.GetScreen<MainMenu>()!.LoadGame();
        // The only save goes, and with it the menu must forget the party and return to the room it
        // shows without one.
        ScreenHelper.Instance.GetScreen<LoadGameScreen>()!.DeleteSave(1);
        game.Advance(0.2f);
        game.Press("Button-Ok");
        game.Advance(1);
        Assert.Empty(Taken());
        Assert.Equal("place-throneroom", ScreenHelper.Instance.GetScreen<RoomBackground>()!.Place);

        // Gives a chair's index once for each figure in it, so an empty chair is left out and a
        // doubly taken one appears twice.
        static IEnumerable<int> Taken() => Party.Current.Chairs.SelectMany((chair, i) => chair.AllBelow<PlayerCharacter>().Select(_ => i));
    }

    [Fact]
    public void A_finished_campaign_can_begin_again_from_the_menu()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Set directly instead of playing the campaign to its end; leaving the game with a save
        // then lets the menu offer the second round.
        SaveManager.Instance.CampaignSave!.NewGamePlusAvailable = true; // a campaign is open
        GameManager.Instance.ExitGame(save: true);
        game.Advance(0.5f);
        Assert.Equal("New Game+", game.Read("GamePlus_Available_Title"));
        game.Press("GamePlus_Available_Title");
        game.Advance(0.2f);
        game.Press("Button-Ok");
        game.Until(static () => GameManager.NewGamePlusRound == 1, "the second round", 5);
        game.Advance(0.1f);
        Assert.True(HasTrophy());
        GameManager.Instance.ExitGame(save: true);
        game.Advance(0.5f);
        // The trophy belongs to the running round and may not stay on the table in the menu. The
        // offer is gone as well, since the second round has only just begun.
        Assert.False(HasTrophy());
        Assert.Null(game.Scene.Root.FindNamed("GamePlus_Available_Title", hiddenToo: false));

        static bool HasTrophy() => SceneSubPanels.Instance!.Object.AllBelow<Sprite>(hiddenToo: false).Any(static sprite => sprite.Picture == "ngtrophy_1");
    }

    [Fact]
    public void New_game_never_goes_on_with_an_old_one()
    {
        using var game = new TestGame().RollFreely().StartGame();
        // Fills all slots, so that a new game can only begin by overwriting one. The duration of
        // 50 marks the old saves.
        for (var slot = 0; slot < SaveManager.CampaignSlotCount; slot++)
        {
            GameManager.Instance.CreateNewGame(slot);
            game.Advance(1);
            SaveManager.Instance.CampaignSave!.CampaignDuration = 50;
            GameManager.Instance.ExitGame(save: true);
        }

        ScreenHelper.Instance.GetScreen<MainMenu>()!.NewGame();
        game.Advance(0.3f);
        game.Strike(Key.Enter);
        Assert.Equal((false, PanelStates.Popup), (GameManager.Instance.IsCampaignLoaded, ScreenHelper.Instance.CurrentPanelState));
        game.Advance(0.2f);
        // Only 0.2 has passed since the popup came, so this Enter must be ignored. After 0.4 more
        // the answer counts.
        game.Strike(Key.Enter); // nobody can have read that yet
        Assert.Equal((false, PanelStates.Popup), (GameManager.Instance.IsCampaignLoaded, ScreenHelper.Instance.CurrentPanelState));
        game.Advance(0.4f);
        game.Strike(Key.A); // from "keep it"
        game.Strike(Key.Enter);
        game.Advance(1);
        // Just the one second since the start. Had the old save gone on, it would be 51.
        Assert.Equal(1, SaveManager.Instance.CampaignSave?.CampaignDuration);
    }

    [Fact]
    public void Whoever_leaves_a_fight_meets_the_game_master_in_the_menu()
    {
        using var game = new TestGame().RollFreely().StartGame();
        GameManager.Instance.CreateNewGame(0);
        game.Advance(1);
        // The fight is set up by hand with the first monster of the current place, so the test
        // needs no quest and no journey.
        MonsterManager.Current.AddMonster(Journey.Current.CurrentPlace!.GetMonsters()[0]);
        BattleManager.Instance!.StartBattle(0);
        game.Advance(3);
        Assert.False(SceneSubPanels.Instance!.MasterPanel!.Active);
        GameManager.Instance.ExitGame(save: true);
        game.Advance(0.5f);
        // The fight hid the game master's panel and never came to its end, so leaving the game has
        // to bring it back.
        Assert.True(SceneSubPanels.Instance.MasterPanel.Active);
    }

    [Fact]
    public void Escape_offers_to_quit_only_where_that_is_possible()
    {
        using var game = new TestGame().StartGame();
        // No Quit has been set yet, so there is nothing to offer and Escape leaves the menu as it
        // is.
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);

        var quit = 0;
        GameManager.Instance.Quit = () => quit++;
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Advance(0.3f);
        game.Strike(Key.Enter); // "no" has the focus
        Assert.Equal(0, quit);
        // The same question again, but this time A moves the focus away from "no" before Enter.
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        game.Strike(Key.A);
        game.Strike(Key.Enter);
        Assert.Equal(1, quit);
    }

    [Fact]
    public void Deleting_a_slot_asks_first()
    {
        using var game = new TestGame().StartGame();
        SaveManager.Instance.CreateNewSave(1);
        // The save gets a place, because a slot without one is treated as free.
        SaveManager.Instance.CampaignSave!.Place = GameManager.FirstPlace;
        SaveManager.Instance.ReallySaveCampaignToDisk();
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
        var screen = ScreenHelper.Instance.GetScreen<LoadGameScreen>()!;
        screen.DeleteSave(0);
        Assert.Equal(PanelStates.LoadGame, ScreenHelper.Instance.CurrentPanelState); // nothing to delete

        screen.DeleteSave(1);
        game.Advance(0.2f);
        // Enter alone takes the answer that has the focus, which keeps the save; only A and Enter
        // delete it.
        game.Strike(Key.Enter);
        Assert.True(SaveManager.Instance.HasSaveWithIndex(1));
        screen.DeleteSave(1);
        game.Advance(0.2f);
        game.Strike(Key.A);
        game.Strike(Key.Enter);
        Assert.False(SaveManager.Instance.HasSaveWithIndex(1));
    }

    /// <summary>To the last one the menu's first button leads.</summary>
    [Fact]
    public void Whoever_loads_a_game_finds_the_focus_on_another_than_the_last()
    {
        using var game = new TestGame().StartGame();
        var saves = SaveManager.Instance;
        // A day passes after each save, so slot 0 is the oldest, then 2, and 1 the newest. With 1
        // also the last played, the focus belongs on 2, the newest of the others; neither the
        // first slot nor the newest one would pass.
        foreach (var slot in new[] { 0, 2, 1 })
        {
            saves.CreateNewSave(slot);
            saves.CampaignSave!.Place = GameManager.FirstPlace; // just made
            saves.ReallySaveCampaignToDisk();
            saves.UnloadSave();
            game.Calendar.Pass(TimeSpan.FromDays(1));
        }

        saves.SharedSave.LastPlayedSaveGameIndex = 1;
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
        game.Advance(0.5f);
        Assert.Equal(2, ControllerSelector.Instance.CurrentSelection?.GetDataHolder()?.IntParamValue);
    }

    [Fact]
    public void Slot_without_a_place_can_be_used_again()
    {
        using var game = new TestGame().StartGame();
        // Written without a place, as nothing sets one here. Choosing the slot must then begin a
        // new story in it, not try to load it.
        SaveManager.Instance.CreateNewSave(0);
        SaveManager.Instance.ReallySaveCampaignToDisk();
        SaveManager.Instance.UnloadSave();
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
        ScreenHelper.Instance.GetScreen<LoadGameScreen>()!.ChooseButton(0);
        Assert.Equal(Journey.MenuPlace, SaveManager.Instance.CampaignSave?.Place); // there the story opens
    }
}
