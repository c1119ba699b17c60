namespace FiveChairs.Game.Tests;

public class MasterMainMenuTests
{
    private static GameManager Session => GameManager.Instance;

    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    private static List<MasterMenuButton> Offers =>
        ScreenHelper.Instance.GetScreen("Panel-Master")!.AllBelow<MasterMenuButton>(hiddenToo: false).ToList();

    private static string Names => string.Join(' ', Offers.Select(static button => button.Name["Button-".Length..]));

    [Fact]
    public void Every_offer_can_be_entered_and_left_by_mouse_and_by_keyboard()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // until then the first quest begins by itself
        Assert.Equal("Quests Battle Map Crafting Enchanter Inn", Names); // a new party isn't shown everything at once
        SaveManager.Instance.CampaignSave.CompletedQuests.AddRange(["C1MQ01_Slay", "C1MQ02_Slay"]);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Frame();
        Assert.Equal("Quests Battle Map Tavern Crafting Enchanter Stash Inn", Names);
        var count = Offers.Count;
        for (var i = 0; i < count; i++)
        {
            var name = Offers[i].Name;
            game.Press(name);
            Leave(name, game => game.Press(name == "Button-Tavern" ? "Tavern_Exit_Button" : "Close button"));

            ControllerSelector.Instance.Close(exit: false);
            game.Strike(Key.Space); // shows the focus, on the first
            for (var moves = 0; moves < count && ControllerSelector.Instance.CurrentSelection is { } focused && focused.Name != name; moves++)
            {
                game.Strike(Offers[i].Position.X > focused.Position.X ? Key.D : Key.A);
                game.Advance(0.35f);
            }

            Assert.Equal(name, ControllerSelector.Instance.CurrentSelection?.Name);
            game.Strike(Key.Space);
            Leave(name, static game => game.Strike(Key.Escape));
            if (name != "Button-Inn") // whoever has slept goes on
                Assert.Equal(name, ControllerSelector.Instance.CurrentSelection?.Name);
        }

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

    [Fact]
    public void Every_offer_has_a_picture_and_a_place_in_the_row_and_the_row_fits_the_table()
    {
        Assert.All(Enum.GetNames<MasterOffer>(), static offer => Assert.True(DrawnPictures.Has($"master_{offer.ToLowerInvariant()}"), $"There is no picture master_{offer.ToLowerInvariant()}"));
        // An encounter is offered with two or three others, in a row of their own.
        Assert.Equal(Enum.GetValues<MasterOffer>().Where(static offer => offer != MasterOffer.SecretEncounter), MasterMainMenu.Columns.SelectMany(static column => column).Order());
        Assert.InRange((MasterMainMenu.Columns.Count * (MasterMenuButton.TokenSize.X + MasterMainMenu.Gap)) - MasterMainMenu.Gap, 0, Units.Width);
    }

    [Fact]
    public void In_winter_snow_lies_on_the_buttons()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        Assert.Equal(0, Covered());
        game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        game.Advance(61);
        Assert.InRange(Covered(), 1, Offers.Count);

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
        var places = new Dictionary<string, System.Numerics.Vector2>();
        Look(6);
        foreach (var quest in (string[])["C1MQ01_Slay", "C1MQ02_Slay", "C1MQ02_Slay_FollowUp"])
        {
            SaveManager.Instance.CampaignSave.CompletedQuests.Add(quest);
            Look(places.Count + 1);
        }

        foreach (var place in (string[])["Place_Meadows", "Place_Farm", "Place_Forest", "Place_AirDocks"])
        {
            Journey.Current.ChangePlace(place, changeMusic: false);
            Look(places.Count);
        }

        Assert.Equal(places.Count, places.Values.Distinct().Count());
        Assert.Single(places.Values.Select(static place => place.Y).Distinct());

        void Look(int kinds)
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Frame();
            foreach (var button in Offers)
            {
                var name = button.Offer == MasterOffer.Rest ? nameof(MasterOffer.Inn) : button.Offer.ToString();
                Assert.Equal(button.Position, places.TryGetValue(name, out var before) ? before : places[name] = button.Position);
            }

            Assert.Equal(kinds, places.Count);
        }
    }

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
    public void Whoever_leaves_a_screen_with_one_press_too_many_keeps_the_menu()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.Stash);
        game.Advance(1);
        for (var i = 0; i < 4; i++)
        {
            game.Strike(Key.Escape);
            game.Advance(0.3f);
            Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        }

        game.Advance(0.25f);
        game.Strike(Key.Escape); // this one is meant, by somebody who saw the menu hop
        game.Advance(0.3f);
        Assert.Equal(PanelStates.Popup, Screen);
        game.Press("Button-Cancel");
        game.Advance(0.5f);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        Assert.NotEmpty(Offers);
    }

    [Fact]
    public void The_arrow_at_an_empty_table_brings_the_menu_back()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        Devices.Current.MovePointer(default);
        game.Frame();
        MasterManager.Instance!.ToggleMenu();
        game.Advance(1.2f);
        Assert.Equal(PanelStates.Background, Screen);
        var arrow = SceneSubPanels.Instance!.Object.Child("Invitation")!;
        Assert.True(arrow.Child("Focus")?.Active); // keys can press it, too
        game.Strike(Key.S); // down
        game.Advance(0.1f);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        MasterManager.Instance!.ToggleMenu();
        game.Advance(1.2f);
        Devices.Current.MovePointer(arrow.ScenePosition - new System.Numerics.Vector2(0, 10));
        game.Frame();
        Assert.False(arrow.Child("Focus")!.Active);
        Devices.Current.PushPointer(PointerButton.Left, true);
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
    }

    [Fact]
    public void A_party_that_can_hardly_stand_is_told_to_rest_first()
    {
        using var game = new TestGame().StartCampaign().SilenceMerchant();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        Assert.Equal("Button-Quests", Hinted());
        foreach (var member in Party.Current.Players.Values)
            member.SetHealth(1, instant: true);
        Assert.Equal("Button-Inn", Hinted());
        foreach (var fallen in Party.Current.Players.Values.Skip(1))
            (fallen.IsDead, fallen.Level) = (true, 30); // most of the party's health is theirs
        Assert.Equal("Button-Inn", Hinted());
        Party.Current.Players.Values[0].FullHeal(); // no bed helps the other
        Assert.Equal("Button-Quests", Hinted());

        string Hinted()
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Advance(1);
            return Assert.Single(Offers, static button => button.Highlight).Name;
        }
    }

    [Theory]
    [InlineData(1, "Master_TapOnGrave")] // for nothing
    [InlineData(6, "Master_GoHome")]
    public void After_a_defeat_the_way_out_is_named(int level, string tip)
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
            member.Level = level;
        Party.Current.Players.Values[1].IsDead = true;
        SaveManager.Instance.SharedSave.Gold = 0;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.Key == tip);
        Assert.Equal(level == 1 ? [] : ["Button-Map"], Offers.Where(static button => button.Highlight).Select(static button => button.Name)); // nobody goes before the others stand
        game.Press("Button-Map");
        Assert.Equal(Journey.Current.DefaultPlace, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Whoever_leaves_a_friend_at_the_bar_hears_of_it_while_a_chair_is_free(int guests, bool isNamed)
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        SaveManager.Instance.CampaignSave!.CompletedQuests.AddRange(["C1MQ01_Slay", "C1MQ02_Slay"]); // opens the tavern
        if (guests > 0)
            Party.Current.RemoveCharacterFromGroup(2, 0);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        game.Advance(0.3f);
        game.Strike(Key.Escape);
        game.Advance(1);
        Assert.Equal(isNamed, game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.Key == "Master_FriendWaits"));
    }

    /// <summary>As after an ambush that somebody didn't survive.</summary>
    [Fact]
    public void His_advice_gives_way_to_what_he_says_at_once()
    {
        using var game = new TestGame().StartCampaign();
        Party.Current.Players.Values[0].Die();
        game.Until(() => Reads("Master_TapOnGrave"), "the advice", 5);
        game.Until(static () => ChatBalloon.Shown is null, "silence");
        TestGame.Chat.Remark(new() { Key = "Map_Halfway", Sheet = Texts.DefaultSheet });
        game.Until(static () => ChatBalloon.Shown is not null, "his words");
        Assert.False(Reads("Master_TapOnGrave"));

        bool Reads(string key) => game.Scene.Root.Child("Panel-Master")!.AllBelow<Label>(hiddenToo: false).Any(label => label.Key == key);
    }

    /// <summary>With the one key that follows the gold.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_has_to_make_something_is_led_to_the_shop_for_the_parts_and_then_to_the_workshop(bool isWide)
    {
        using var game = new TestGame().StartCampaign();
        GameManager.IsPC = isWide;
        Purse.Current.GainGold(5000);
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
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
        Bag.Current.ItemStash[silk] = 1; // the workshop takes it from there
        Assert.Equal(Helper.ShopState, Continue());
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        Assert.Equal(["Button-Enchanter"], Offers.Where(static button => button.Highlight).Select(static button => button.Name));

        ControllerSelector.Instance.Close(exit: false);
        game.Strike(Key.Space); // shows the focus
        game.Strike(Key.Space);
        game.Advance(1);
        Assert.Equal(Helper.ShopState, ScreenHelper.Instance.CurrentPanelState);
        for (var strikes = 0; strikes < 12 && ScreenHelper.Instance.CurrentPanelState != PanelStates.DungeonMasterMenu; strikes++)
        {
            game.Strike(Key.Space); // buys, and says yes
            game.Advance(1);
        }

        Assert.Equal(2, Bag.Current.ItemInventory[silk]);
        Assert.Equal(["Button-Crafting"], Offers.Where(static button => button.Highlight).Select(static button => button.Name));
        Assert.Equal("Button-Crafting", ControllerSelector.Instance.CurrentSelection?.Name);
        Assert.Equal(PanelStates.Crafting, Continue());

        static PanelStates Continue()
        {
            ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
            ScreenHelper.Instance.GetScreen<QuestScreen>()!.BeginTask();
            return ScreenHelper.Instance.CurrentPanelState;
        }
    }

    /// <summary>Looking at the sheet is enough: the point may be kept.</summary>
    [Fact]
    public void A_new_level_is_spoken_of_until_somebody_looks_at_the_sheet()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var member = Party.Current.Players.Values[0];
        Assert.False(IsToldOf());
        member.LevelUp();
        game.Advance(0.5f);
        Assert.True(IsToldOf());
        var star = HUD.Instance!.PlayerHUDs[member.SeatIndex].LevelUp;
        Assert.False(star.IsStill);
        MasterManager.Instance!.Chair(member.SeatIndex);
        game.Advance(0.5f);
        Assert.False(IsToldOf());
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.True(star is { IsActiveInScene: true, IsStill: true });

        static bool IsToldOf() => new MasterMenu().Advice == "Master_TapOnStar";
    }

    /// <summary>Humans have a skill point at level 1.</summary>
    [Fact]
    public void Whoever_can_learn_from_the_start_has_a_star_as_soon_as_the_lesson_is_over()
    {
        using var game = new TestGame().StartCampaign();
        var (human, elf) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        human.CharacterRace = GameLibrary.Instance.GetRaceByName("Race-Human");
        elf.CharacterRace = GameLibrary.Instance.GetRaceByName("Race-Elf");
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ00_Slay")!);
        Party.Current.TellOfChange();
        Assert.False(Star(human).IsActiveInScene);
        QuestBook.Current.CurrentQuest = null;
        QuestBook.Current.AddQuestCompleted("C1MQ00_Slay");
        Assert.Equal((1, true, false), (human.Level, Star(human).IsActiveInScene, Star(elf).IsActiveInScene));
        Assert.Equal("Master_TapOnStar", new MasterMenu().Advice);

        static SceneObject Star(PlayerCharacter member) => HUD.Instance!.PlayerHUDs[member.SeatIndex].LevelUp.Object;
    }

    [Fact]
    public void With_the_fallen_raised_nothing_sends_the_party_home_any_more()
    {
        using var game = new TestGame().StartCampaign().SilenceMerchant();
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        var errand = GameLibrary.Instance.GetQuest("C1MQ02_Slay")!.Copy(); // right here
        errand.QuestState = QuestState.Started;
        QuestBook.Current.CurrentQuest = errand;
        var fallen = Party.Current.Players.Values[1];
        fallen.IsDead = true;
        SaveManager.Instance.SharedSave.Gold = 1000;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        Assert.DoesNotContain(Offers, static button => button.Highlight); // the gravestone comes first
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        game.Press("Button-1");
        game.Advance(0.5f);
        Assert.Equal((PanelStates.DungeonMasterMenu, false), (ScreenHelper.Instance.CurrentPanelState, fallen.IsDead));
        Assert.Contains(Offers, static button => button.Highlight);
        Assert.DoesNotContain(Offers, static button => button.Highlight && button.Name == "Button-Map");
    }

    /// <summary>Also when there is neither gold nor anybody left to open the bag.</summary>
    [Theory]
    [InlineData("Button-1", 0, 0)]
    [InlineData("Button-1", 1000, 0)]
    [InlineData("Button-2", 1000, 1)]
    public void A_gravestone_offers_what_lies_in_the_bag(string choice, int gold, int pancakesLeft)
    {
        using var game = new TestGame().StartCampaign();
        foreach (var member in Party.Current.Players.Values)
            (member.Level, member.IsDead) = (6, true);
        SaveManager.Instance.SharedSave.Gold = gold;
        var pancake = TestGame.Thing("Wake-Up Pancake");
        Bag.Current.AddItemToInventory(pancake, 1);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        var fallen = Party.Current.Players.Values[0];
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        game.Advance(0.3f);
        var told = new Revival(fallen).HealthBy(pancake);
        game.Press(choice);
        game.Advance(0.5f);
        Assert.True(pancakesLeft > 0 || fallen.HpTarget == told);
        Assert.Equal((false, pancakesLeft, PanelStates.DungeonMasterMenu), (fallen.IsDead, Bag.Current.ItemInventory.GetValueOrDefault(pancake), Screen));
        Assert.NotEmpty(Offers);
    }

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

    /// <summary>Before anything that leads on, as long as somebody can be raised.</summary>
    [Fact]
    public void Holding_an_arrow_key_ends_at_the_end_of_the_row()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        foreach (var key in (Key[])[Key.Left, Key.Right])
        {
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
            ControllerSelector.Instance.MoveSelector(ControllerSelector.Instance.Buttons.ToList().FindIndex(button => button.Object.Parent == chair), initial: false);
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
    public void The_focus_goes_from_one_gravestone_to_the_next_and_then_to_what_leads_on()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
            (member.Level, member.IsDead) = (1, true); // beginners get up for nothing
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        foreach (var member in Party.Current.Players.Values)
        {
            ControllerSelector.Instance.Close(exit: false);
            game.Strike(Key.Space); // shows the focus
            Assert.Same(Party.Current.Chairs[member.SeatIndex], ControllerSelector.Instance.CurrentSelection?.Object.Parent);
            game.Strike(Key.Space);
            game.Press("Button-1");
            game.Advance(0.5f);
            Assert.False(member.IsDead);
        }

        ControllerSelector.Instance.Close(exit: false);
        game.Strike(Key.Space);
        Assert.IsType<MasterMenuButton>(ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void Gates_open_with_their_quests_or_in_a_new_round_but_the_taverns_only_with_its_quest()
    {
        using var game = new TestGame().StartCampaign();
        var campaign = Session.CurrentCampaign!;
        campaign.MapBtnQuest = campaign.StashBtnQuest = campaign.TavernBtnQuest = "C1MQ01_Slay";
        var save = SaveManager.Instance.CampaignSave!;
        Assert.Equal("Quests Battle Crafting Enchanter Inn", Reopen());
        save.CompletedQuests.Add("C1MQ01_Slay");
        Assert.Equal("Quests Battle Map Tavern Crafting Enchanter Stash Inn", Reopen());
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
