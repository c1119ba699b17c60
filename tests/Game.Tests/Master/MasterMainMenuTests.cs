/*
 * Runs a TestGame and checks what the dungeon master's menu offers, where its buttons stand, which
 * of them has the focus, and how mouse and keys open and leave it. A test starts a game, writes
 * quests, gold, places or deaths straight into the shared singletons, and then enters the menu
 * through ScreenHelper. Screen, Offers and Names read those singletons afresh at each access, so
 * their answer depends on the last trigger or frame. That is why tests that change what is on
 * offer go back to Background and trigger DungeonMasterMenu again before they look.
 */
namespace FiveChairs.Game.Tests;

public class MasterMainMenuTests
{
    private static GameManager Session => GameManager.Instance;

    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    /// <summary>
    /// Hidden buttons are left out, so an offer that isn't open yet is simply missing here. The
    /// list is a new one at each access, but the buttons in it are the live ones.
    /// </summary>
    private static List<MasterMenuButton> Offers =>
        ScreenHelper.Instance.GetScreen("Panel-Master")!.AllBelow<MasterMenuButton>(hiddenToo: false).ToList();

    /// <summary>
    /// Cuts the seven characters of "Button-" off each name, so "Button-Map" becomes "Map". A
    /// button with a shorter name would make the range throw.
    /// </summary>
    private static string Names => string.Join(' ', Offers.Select(static button => button.Name["Button-".Length..]));

    [Fact]
    public void Every_offer_can_be_entered_and_left_by_mouse_and_by_keyboard()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // until then the first quest begins by itself
        Assert.Equal("Quests Battle Map Crafting Enchanter Inn", Names); // a new party isn't shown everything at once
        SaveManager.Instance.CampaignSave.CompletedQuests.AddRange(["C1MQ01_Slay", "C1MQ02_Slay"]);
        // The finished quests went straight into the save, so the menu is left and entered again
        // before the names are compared.
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Frame();
        Assert.Equal("Quests Battle Map Tavern Crafting Enchanter Stash Inn", Names);
        // Fixed before the loop, because Offers counts visible buttons and the menu is closed and
        // opened again in each round. Only the index is carried over.
        var count = Offers.Count;
        for (var i = 0; i < count; i++)
        {
            var name = Offers[i].Name;
            game.Press(name);
            // The tavern has an exit button of its own. The other screens are closed by a button
            // of the same name.
            Leave(name, game => game.Press(name == "Button-Tavern" ? "Tavern_Exit_Button" : "Close button"));

            // Without a focus the next key only shows it, so the walk by keyboard starts at a
            // known button in each round.
            ControllerSelector.Instance.Close(exit: false);
            game.Strike(Key.Space); // shows the focus, on the first
            // With eight offers the walk from one end to the other takes seven moves, so count is
            // enough. Running out of moves or losing the focus just ends the loop; the assertion
            // after it decides.
            for (var moves = 0; moves < count && ControllerSelector.Instance.CurrentSelection is { } focused && focused.Name != name; moves++)
            {
                // Goes by the position on the screen and not by the index in the list: a target
                // further right needs D, one further left A.
                game.Strike(Offers[i].Position.X > focused.Position.X ? Key.D : Key.A);
                game.Advance(0.35f);
            }

            Assert.Equal(name, ControllerSelector.Instance.CurrentSelection?.Name);
            game.Strike(Key.Space);
            Leave(name, static game => game.Strike(Key.Escape));
            Assert.Equal("Button-Quests", ControllerSelector.Instance.CurrentSelection?.Name); // the first again
        }

        // Checks that the press led out of the menu before it tries to come back; otherwise a dead
        // button would pass. Rest gets no input, since it has to return to the menu by itself
        // within the same limit as the others.
        void Leave(string name, Action<TestGame> leave)
        {
            game.Advance(0.3f);
            Assert.True(Screen != PanelStates.DungeonMasterMenu, $"{name} opens nothing");
            if (Screen != PanelStates.Rest)
                leave(game);
            game.Until(static () => Screen == PanelStates.DungeonMasterMenu, $"the way back from {name}", 5);
            game.Advance(0.7f);
        }
    }

    /// <summary>
    /// The menu is never triggered here: the screen is still Background when the chair is opened.
    /// So the chair has to show its button without anything that opening the menu might have
    /// prepared.
    /// </summary>
    [Fact]
    public void A_friend_can_be_helped_up_before_the_menu_was_ever_open()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Session.CreateNewGame(0);
        game.Until(static () => Party.Current.Players.Count == 2 && MasterManager.Instance is { IsAvailable: true }, "the party", 5);
        Assert.Equal(PanelStates.Background, Screen);
        var fallen = Party.Current.Players.Values[0];
        fallen.Die();
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        game.Advance(0.5f);
        game.Press("Button-1");
        Assert.False(fallen.IsDead);
    }

    /// <summary>
    /// He falls twice. The first time the advice has to appear; the second time, after he was
    /// helped up through his chair, it has to stay away.
    /// </summary>
    [Fact]
    public void Whoever_has_never_helped_a_friend_up_is_told_how()
    {
        using var game = new TestGame().StartCampaign();
        var fallen = Party.Current.Players.Values[0];
        fallen.Die();
        game.Until(() => IsTold, "the advice", 5);
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        game.Advance(0.5f);
        game.Press("Button-1");
        fallen.Die();
        game.Advance(1);
        Assert.False(IsTold);
    }

    /// <summary>
    /// Compares the key of the label and not its text, so the wording can change without breaking
    /// the tests.
    /// </summary>
    private static bool IsTold =>
        ScreenHelper.Instance.GetScreen("Panel-Master")!.AllBelow<Label>(hiddenToo: false).Any(static label => label.Key == MasterManager.FirstGrave);

    [Theory]
    [InlineData(100, "Back")] // of a chair
    [InlineData(0, "Button-Quests")] // nobody is asked for gold that he hasn't got
    public void The_focus_begins_at_a_friend_who_can_be_helped_up(int gold, string focused)
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        SaveManager.Instance.SharedSave.Gold = gold;
        // Gold, level and death are all set before the menu is entered again, as the focus is
        // expected to suit them from the start. For this member of level 3 a purse of 100 has to
        // be enough, and an empty one leads to the first button of the row instead.
        var fallen = Party.Current.Players.Values[1];
        fallen.Level = 3;
        fallen.ApplyDamage(9999, armorPiercing: true);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(0.5f);
        Assert.Equal(focused, ControllerSelector.Instance.CurrentSelection?.Name);
    }

    /// <summary>
    /// The sorted columns are compared with the sorted values of the enum, so an offer that is
    /// missing from the columns fails, and so does one that stands there twice.
    /// </summary>
    [Fact]
    public void Every_offer_has_a_picture_and_a_place_in_the_row()
    {
        // The name of the picture is derived from the enum: SecretEncounter needs
        // "master_secretencounter". A new offer fails here until it has its picture.
        Assert.All(Enum.GetNames<MasterOffer>(), static offer => Assert.True(DrawnPictures.Has($"master_{offer.ToLowerInvariant()}"), $"There is no picture master_{offer.ToLowerInvariant()}"));
        // An encounter is offered with two or three others, in a row of their own.
        Assert.Equal(Enum.GetValues<MasterOffer>().Where(static offer => offer != MasterOffer.SecretEncounter), MasterMainMenu.Columns.SelectMany(static column => column).Order());
    }

    /// <summary>
    /// Enter can open the menu from the table, but it also moves a conversation on. With a remark
    /// on show and a story waiting behind it, the key has to go to the story.
    /// </summary>
    [Fact]
    public void Whoever_reads_on_while_a_remark_holds_up_the_story_opens_no_menu()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // The remark has to be on show before the story is added, or nothing would hold the story
        // up and the key would meet another situation.
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        game.Until(static () => ChatBalloon.Shown is not null, "the remark");
        TestGame.Chat.AddChat([Script.Line("SE05_Duel_Initial_2", "SecretEncounters")]);
        game.Strike(Key.Enter);
        Assert.Equal(PanelStates.Background, Screen);
        game.Until(static () => ChatManager.Instance!.IsInChat, "the story", 0.2f);
    }

    [Fact]
    public void In_winter_snow_lies_on_the_buttons()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        // Shows that the snow found later comes with the change of date and wasn't there all
        // along.
        Assert.Equal(0, Covered());
        game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        game.Advance(61);
        // How many buttons are covered is left open: one is enough, and more than there are can't
        // be.
        Assert.InRange(Covered(), 1, Offers.Count);

        // Enters the menu anew before it counts. Each visible button needs a child called "Snow",
        // shown or not; without one the count throws.
        static int Covered()
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            return Offers.Count(static button => button.Object.Child("Snow")!.IsActiveInScene);
        }
    }

    [Fact]
    public void Buttons_keep_their_places_as_the_story_goes_on_and_wherever_the_party_goes()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        // Holds the place where each kind of offer was first seen. Later looks are compared with
        // it, and it only grows.
        var places = new Dictionary<string, System.Numerics.Vector2>();
        // Six kinds at the beginning; each of the three quests then has to bring exactly one more,
        // which makes 7, 8 and 9.
        Look(6);
        foreach (var quest in (string[])["C1MQ01_Slay", "C1MQ02_Slay", "C1MQ02_Slay_FollowUp"])
        {
            SaveManager.Instance.CampaignSave.CompletedQuests.Add(quest);
            Look(places.Count + 1);
        }

        // Another place may offer less, but it may neither move a button nor bring a kind that
        // wasn't seen before.
        foreach (var place in (string[])["Place_Meadows", "Place_Farm", "Place_Forest", "Place_AirDocks"])
        {
            Journey.Current.ChangePlace(place, changeMusic: false);
            Look(places.Count);
        }

        // No two kinds share a place, and with one common Y they all stand in a single row.
        Assert.Equal(places.Count, places.Values.Distinct().Count());
        Assert.Single(places.Values.Select(static place => place.Y).Distinct());

        void Look(int kinds)
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Frame();
            foreach (var button in Offers)
            {
                // Rest and Inn count as one kind. If one place offers the inn and another a rest,
                // both buttons have to stand on the same spot.
                var name = button.Offer == MasterOffer.Rest ? nameof(MasterOffer.Inn) : button.Offer.ToString();
                // A kind that is new is stored by the assignment and so compared with itself,
                // which always holds. From the second look on, the stored place is what counts.
                Assert.Equal(button.Position, places.TryGetValue(name, out var before) ? before : places[name] = button.Position);
            }

            Assert.Equal(kinds, places.Count);
        }
    }

    /// <summary>
    /// A menu that was asked for must survive another screen getting in between, and open soon
    /// after the party is back at the table. Once the player folds it away himself, it has to stay
    /// away.
    /// </summary>
    [Fact]
    public void Nobody_sits_before_an_empty_table_that_he_has_not_emptied()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Session.OpenMenuSoon();
        ScreenHelper.Instance.Trigger(PanelStates.Stash); // it came just as the menu was to open
        game.Advance(3);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Advance(0.1f);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        MasterManager.Instance!.ToggleMenu();
        game.Advance(5);
        Assert.Equal(PanelStates.Background, Screen);
    }

    [Fact]
    public void Escape_folds_the_menu_away_and_only_then_asks_about_leaving()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        game.Advance(1);
        // The steps build on each other: each key meets the screen that the one before it left.
        // The same Escape gives Background while the menu is open and a Popup when it is already
        // folded away.
        foreach (var (key, screen) in new[] { (Key.Escape, PanelStates.Background), (Key.Enter, PanelStates.DungeonMasterMenu), (Key.Escape, PanelStates.Background), (Key.Escape, PanelStates.Popup) })
        {
            game.Strike(key);
            game.Advance(0.5f);
            Assert.Equal(screen, Screen);
        }
    }

    [Fact]
    public void The_focus_is_seen_only_by_whoever_uses_keys()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        game.Press("Button-Map");
        game.Advance(1);
        game.Press("Close button");
        game.Advance(1);
        // The map was opened and closed by mouse alone, so no button may show its frame, although
        // the menu has been entered again.
        Assert.DoesNotContain(Offers, IsFramed);
        // Unlike Space, which only shows the focus, an arrow key shows it and moves it in one
        // strike: from Quests to Battle.
        game.Strike(Key.Right);
        game.Frame();
        Assert.Equal("Button-Battle", Assert.Single(Offers, IsFramed).Name); // right of the first

        // A button without a "Focus" child counts as not framed, since the pattern doesn't match
        // null.
        static bool IsFramed(MasterMenuButton button) => button.Object.Child("Focus") is { Active: true };
    }

    [Fact]
    public void The_arrow_at_an_empty_table_brings_the_menu_back()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        // Takes the pointer to the origin, so that the first half is about keys alone.
        Devices.Current.MovePointer(default);
        game.Advance(1);
        game.Strike(Key.Escape);
        game.Advance(1.2f);
        Assert.Equal(PanelStates.Background, Screen);
        var arrow = SceneSubPanels.Instance!.Object.Child("Invitation")!;
        Assert.True(arrow.Child("Focus")?.Active); // keys can press it, too
        game.Strike(Key.S); // down
        game.Advance(0.1f);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        // Folds the menu away again, so that the second half can bring it back by mouse.
        MasterManager.Instance!.ToggleMenu();
        game.Advance(1.2f);
        // Ten units off the arrow's own position, which still has to count as being on it. Moving
        // the pointer also has to take the frame for keys away.
        Devices.Current.MovePointer(arrow.ScenePosition - new System.Numerics.Vector2(0, 10));
        game.Frame();
        Assert.False(arrow.Child("Focus")!.Active);
        // Press and release get a frame each, so that the game can see the button go down and come
        // up.
        Devices.Current.PushPointer(PointerButton.Left, true);
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
    }

    /// <summary>As after an ambush that somebody didn't survive.</summary>
    [Fact]
    public void The_tip_about_graves_gives_way_to_what_he_says_at_once()
    {
        using var game = new TestGame().StartCampaign();
        foreach (var member in Party.Current.Players.Values)
            member.Die();
        game.Until(() => Reads("Master_TapOnGrave"), "the advice", 5);
        // Whatever is being said has to end first. Otherwise the next wait could be satisfied by
        // an old balloon before the new remark is shown.
        game.Until(static () => ChatBalloon.Shown is null, "silence");
        TestGame.Chat.Remark(new() { Key = "Map_Halfway", Sheet = Texts.DefaultSheet });
        game.Until(static () => ChatBalloon.Shown is not null, "his words");
        Assert.False(Reads("Master_TapOnGrave"));

        // Looks for the key among the visible labels only, so a tip that is still there but hidden
        // counts as gone.
        bool Reads(string key) => game.Scene.Root.Child("Panel-Master")!.AllBelow<Label>(hiddenToo: false).Any(label => label.Key == key);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_to_make_something_is_led_to_the_shop_for_the_parts_and_then_to_the_workshop(bool isWide)
    {
        using var game = new TestGame().StartCampaign();
        GameManager.IsPC = isWide;
        Purse.Current.GainGold(5000);
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        // The level is set first, because MaxHP is read afterwards to fill up the health.
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 12;
            member.HpTarget = member.MaxHP;
        }

        Journey.Current.ChangePlace("Place_OrientingVillage", changeMusic: false);
        var quest = GameLibrary.Instance.GetQuest("E1C4MQ01_Craft")!.Copy(); // of three silks, in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        quest.QuestAlert = false;
        Journey.Current.AddRecipeUnlocked("Kimono");
        var silk = TestGame.Thing("Spider Silk");
        // One silk in the stash and none in the bag leaves two of three to be bought, so the way
        // leads to the shop. Two more in the bag make 1 + 2 = 3, and the workshop is next.
        Bag.Current.ItemStash[silk] = 1; // the workshop takes it from there
        Assert.Equal(Helper.ShopState, Continue());
        Bag.Current.AddItemToInventory(silk, 2);
        Assert.Equal(PanelStates.Crafting, Continue());

        // Takes the way of a player who opens the quest's page and begins its task, and returns
        // the screen where that ends.
        static PanelStates Continue()
        {
            ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
            ScreenHelper.Instance.GetScreen<QuestScreen>()!.BeginTask();
            return ScreenHelper.Instance.CurrentPanelState;
        }
    }

    /// <summary>Looking at the sheet is enough: the point may be kept.</summary>
    [Fact]
    public void A_new_star_moves_until_somebody_looks_at_the_sheet()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var member = Party.Current.Players.Values[0];
        member.LevelUp();
        game.Advance(0.5f);
        var star = HUD.Instance!.PlayerHUDs[member.SeatIndex].LevelUp;
        Assert.False(star.IsStill);
        // Opens the sheet and leaves it with Escape without choosing anything, so the star has to
        // come to rest through the look alone.
        MasterManager.Instance!.Chair(member.SeatIndex);
        game.Advance(0.5f);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.True(star is { IsActiveInScene: true, IsStill: true });
    }

    /// <summary>Humans have a skill point at level 1.</summary>
    [Fact]
    public void Whoever_can_learn_from_the_start_has_a_star_as_soon_as_the_lesson_is_over()
    {
        using var game = new TestGame().StartCampaign();
        var (human, elf) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        // The races are set by hand, so that the two members differ in what the star depends on.
        human.CharacterRace = GameLibrary.Instance.GetRaceByName("Race-Human");
        elf.CharacterRace = GameLibrary.Instance.GetRaceByName("Race-Elf");
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ00_Slay")!);
        // The races were assigned directly, so the change is announced before the stars are read.
        Party.Current.TellOfChange();
        Assert.False(Star(human).IsActiveInScene);
        QuestBook.Current.CurrentQuest = null;
        QuestBook.Current.AddQuestCompleted("C1MQ00_Slay");
        // The level is compared as well: it is still 1, so the star can't come from a rise in
        // level.
        Assert.Equal((1, true, false), (human.Level, Star(human).IsActiveInScene, Star(elf).IsActiveInScene));

        static SceneObject Star(PlayerCharacter member) => HUD.Instance!.PlayerHUDs[member.SeatIndex].LevelUp.Object;
    }

    /// <summary>
    /// With everybody dead the first focus has to fall on the chair of the first member. Chairs are
    /// looked up by SeatIndex and compared by identity, so another chair that looks the same would
    /// fail.
    /// </summary>
    [Fact]
    public void A_beaten_party_has_a_gravestone_in_focus_not_the_empty_chair()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
            member.IsDead = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        ControllerSelector.Instance.Close(exit: false);
        game.Strike(Key.Space);
        Assert.Same(Party.Current.Chairs[Party.Current.Players.Values[0].SeatIndex], ControllerSelector.Instance.CurrentSelection?.Object.Parent);
    }

    [Fact]
    public void Holding_an_arrow_key_ends_at_the_end_of_the_row()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        foreach (var key in (Key[])[Key.Left, Key.Right])
        {
            // Twelve strikes are more than the row has buttons, so the focus would run out of it
            // if the end didn't hold.
            for (var i = 0; i < 12; i++)
            {
                game.Strike(key);
                game.Advance(0.3f);
            }

            Assert.IsType<MasterMenuButton>(ControllerSelector.Instance.CurrentSelection);
        }

        // Up leads back to the row, also from beside it.
        foreach (var chair in Party.Current.Players.Values.Select(static member => Party.Current.Chairs[member.SeatIndex]))
        {
            // Puts the focus straight on the button that hangs on this chair, whatever its index
            // among all the buttons.
            ControllerSelector.Instance.MoveSelector(ControllerSelector.Instance.Buttons.ToList().FindIndex(button => button.Object.Parent == chair), initial: false);
            // Three strikes each way from a chair may reach other chairs or what lies beside them,
            // but never the row.
            foreach (var key in (Key[])[Key.Left, Key.Left, Key.Left, Key.Right, Key.Right, Key.Right])
            {
                game.Strike(key);
                game.Advance(0.3f);
                Assert.IsNotType<MasterMenuButton>(ControllerSelector.Instance.CurrentSelection);
            }

            game.Strike(Key.Up);
            game.Advance(0.3f);
            Assert.IsType<MasterMenuButton>(ControllerSelector.Instance.CurrentSelection);
        }
    }

    [Fact]
    public void Gates_open_with_their_quests_or_in_a_new_round_but_the_taverns_only_with_its_quest()
    {
        using var game = new TestGame().StartCampaign();
        var campaign = Session.CurrentCampaign!;
        // One quest guards all three gates, so a single entry in the save opens or shuts them
        // together.
        campaign.MapBtnQuest = campaign.StashBtnQuest = campaign.TavernBtnQuest = "C1MQ01_Slay";
        var save = SaveManager.Instance.CampaignSave!;
        Assert.Equal("Quests Battle Crafting Enchanter Inn", Reopen());
        save.CompletedQuests.Add("C1MQ01_Slay");
        Assert.Equal("Quests Battle Map Tavern Crafting Enchanter Stash Inn", Reopen());
        // Without the quest, the new round alone has to open the map and the stash, while the
        // tavern stays shut.
        save.CompletedQuests.Clear();
        save.NewGamePlus = 1;
        Journey.Current.CurrentPlace!.Name = "Place_BigTown"; // at home the tavern is open in a new round
        Assert.Equal("Quests Battle Map Crafting Enchanter Stash Search Inn", Reopen());

        string Reopen()
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Frame();
            return Names;
        }
    }
}
