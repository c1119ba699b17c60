/*
 * Plays quests from the taking to the reward and checks what can come between: defeat, flight, a
 * full bag, a window closed halfway, a chain given up, and what the notice board and the game
 * master's menu offer meanwhile. The quests come from the game's content or are made on the spot,
 * where Place settles their name and places. A typical test makes its quests known to the library,
 * takes one through QuestBook and lets PlayUntil act for the player until a condition holds. Tests
 * of leaving and coming back use Open with a MemoryDisk, which outlives the game that wrote to it.
 */
namespace FiveChairs.Game.Tests;

public class QuestTests
{
    /// <summary>
    /// Place uses it both as the origin and as the place of delivery, so a quest made there leads
    /// back to where it was taken.
    /// </summary>
    private const QuestPlaces Home = QuestPlaces.Place_SpawnPointVillage;

    // Nobody finds either of them by chance.
    private const string Treasure = "Three-Handed Sword";
    private const string Slip = "Errata Slip";

    private static GameManager Session => GameManager.Instance;

    /// <summary>
    /// Counts only what is in the bag, not in the stash. A thing that isn't there has no entry,
    /// which gives 0.
    /// </summary>
    private static int Held(string item) => Bag.Current.ItemInventory.GetValueOrDefault(GameLibrary.Instance.FindItem(item)!); // in the content

    /// <summary>One of each kind.</summary>
    public static TheoryData<Quest> Kinds => new((Quest[])
    [
        new() { QuestType = QuestType.Slay, What = "Boar", HowMany = 2 },
        new() { QuestType = QuestType.Collect, What = "Lettuce", HowMany = 2, MonstersThatDrop = ["Rat"] },
        new() { QuestType = QuestType.Rescue, What = "Cat" },
        new() { QuestType = QuestType.Escort, What = "Cat" },
        new() { QuestType = QuestType.Deliver, What = "Cat" },
        new() { QuestType = QuestType.Travel },
        new() { QuestType = QuestType.Battle, BattleNames = ["Goblin", "Rat"] },
        new() { QuestType = QuestType.Bribe, HowMany = 5 },
        new() { QuestType = QuestType.Option },
        new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat", "Goblin"] }] },
    ]);

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Every_kind_can_be_taken_done_and_delivered_and_pays_once(Quest template)
    {
        // Place changes the template itself. Kinds makes new quests whenever it is read, so
        // nothing that is set here lasts in it.
        Place(template, "Errand");
        template.PrizeItemName = Slip; // no fight leaves one behind
        using var game = new TestGame().StartAdventure(template);
        // Just what the Bribe among the kinds asks for.
        SaveManager.Instance.SharedSave.Gold = 5;
        var paid = 0;
        // Counts the payments and not the sum, so a reward that is paid twice gives 2 whatever its
        // amount. Gold from other sources, such as fights, has another SourceType and is left out.
        StatsCenter.Events.GoldGainedEvent += gain => paid += gain is { SourceType: "quest_reward", Amount: > 0 } ? 1 : 0;
        QuestBook.Current.TakeQuest(template);
        // The completion alone is not enough: the panel has to be back at the background too, so
        // that what follows the completion is over before payments and prizes are counted.
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand") && ScreenHelper.Instance.CurrentPanelState == PanelStates.Background, "delivery");
        Assert.Equal((1, 1), (paid, Held(Slip)));
        Assert.Null(QuestBook.Current.CurrentQuest);
        Assert.InRange(Held("Lettuce"), 0, 1); // two are handed over; the last fight may have brought one more
    }

    [Theory]
    [InlineData(QuestType.Escort)]
    [InlineData(QuestType.Deliver)]
    [InlineData(QuestType.Rescue)]
    [InlineData(QuestType.Battle)]
    [InlineData(QuestType.Waves)]
    [InlineData(QuestType.Slay)]
    public void Whoever_wants_to_run_hears_whether_the_quest_fails(QuestType type)
    {
        // One quest is filled for all the kinds: Battle has its BattleNames and Waves its Waves,
        // while What is a boar for those who slay and a cat for those who have somebody to lead,
        // bring or free.
        var errand = new Quest { QuestType = type, What = type == QuestType.Slay ? "Boar" : "Cat", HowMany = 2, BattleNames = ["Rat"], Waves = [new() { Monsters = ["Rat"] }] };
        Place(errand, "Errand");
        using var game = new TestGame().StartCampaign();
        // The party is to act first, so that the menu for the flight opens before a monster has
        // struck.
        Cheats.PlayersAlwaysGoFirst = true;
        TestGame.Know(errand);
        QuestBook.Current.TakeQuest(errand);
        game.PlayUntil(static () => TestGame.Menu.IsActiveInScene, "fight");
        game.Strike(Key.Digit7);
        // The key has opened the question whether to run. Only a popup that is visible counts, and
        // its labels are searched for the warning that the quest would fail.
        var question = Scene.Current.Root.FindBelow<PopupQuestion>(hiddenToo: false)!.Object.AllBelow<Label>(hiddenToo: false);
        var isTold = question.Any(static label => label.Text.Contains(Texts.Current.Get("Character_Run_Quest"), StringComparison.Ordinal));
        game.Press("Button-Ok");
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the news of the flight", 20);
        game.Advance(0.3f);
        game.Strike(Key.Space);
        game.Until(static () => !BattleManager.Instance!.InBattle, "the end", 5);
        game.Advance(2);
        var quest = QuestBook.Current.CurrentQuest!; // still under way
        // No list says which kinds fail by a flight; the test demands that warning and outcome
        // agree. Where the player was warned, the quest is Failed and its story tells of the
        // flight. Where he wasn't, neither may be so.
        Assert.Equal((isTold, isTold), (quest.QuestState == QuestState.Failed, quest.Story == Texts.Current.Get("Quest_Ran"))); // nobody fell
    }

    [Fact]
    public void A_full_bag_has_room_for_what_a_quest_wants()
    {
        var errand = new Quest { QuestType = QuestType.Collect, What = "Lettuce", HowMany = 2, MonstersThatDrop = ["Rat"] };
        Place(errand, "Errand");
        using var game = new TestGame().StartAdventure(errand);
        // Fills each slot with one piece of a different thing. Lettuce has to be left out: the bag
        // keeps a count for each thing, so the wanted ones would otherwise join an entry that is
        // there already and need no room.
        foreach (var thing in GameLibrary.Instance.Items.Where(static item => item is { Name: not "Lettuce", IsUnique: false }).Take(Bag.InventorySlots))
            Bag.Current.AddItemToInventory(thing, 1);
        QuestBook.Current.TakeQuest(errand);
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand") && ScreenHelper.Instance.CurrentPanelState == PanelStates.Background, "delivery");
        // Something had to make way for the lettuce and lies in the stash now. Once the lettuce is
        // handed over, the bag may have up to two free slots, but it must not have grown beyond
        // its limit.
        Assert.InRange(Bag.Current.ItemInventory.Count, Bag.InventorySlots - 2, Bag.InventorySlots);
        Assert.NotEmpty(Bag.Current.ItemStash);
    }

    [Fact]
    public void What_a_quest_costs_stays_in_sight_until_the_player_pays()
    {
        var errand = new Quest { QuestType = QuestType.Bribe, HowMany = 300 };
        Place(errand, "Errand");
        using var game = new TestGame().StartAdventure(errand);
        SaveManager.Instance.SharedSave.Gold = 500;
        QuestBook.Current.TakeQuest(errand);
        game.PlayUntil(static () => ChatManager.Instance!.IsChoosing, "question");
        game.Advance(1);
        // The save is already at 500 - 300 = 200 while the question is still open. Only the label
        // keeps the 500, until the player has answered. Whoever needs the true sum at this point
        // must read the save and not the label.
        Assert.Equal((200, "500"), (SaveManager.Instance.SharedSave.Gold, StatusBar.Instance!.GoldLabel.Text));
        game.Strike(Key.Space); // shows the focus
        game.Advance(0.3f);
        game.Strike(Key.Space);
        game.Until(static () => StatusBar.Instance!.GoldLabel.Text == "200", "the payment", 1);
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is null, "delivery");
    }

    [Fact]
    public void Who_has_what_is_wanted_already_is_sent_nowhere()
    {
        using var game = new TestGame().StartAdventure();
        Journey.Current.ChangePlace("Place_Bridge");
        Bag.Current.AddItemToInventory(TestGame.Thing("Lettuce"), 1);
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ10_Slay_FollowUpOption2")!); // for a lettuce from the farm, in the content
        // Checks at each step and not only at the end, because a short trip to the farm and back,
        // or a map that opens and closes again, would leave no trace there.
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is null, "delivery", watch: static () =>
        {
            Assert.NotEqual(PanelStates.Map, ScreenHelper.Instance.CurrentPanelState);
            Assert.Equal("Place_Bridge", Journey.Current.Place);
        });
    }

    [Fact]
    public void Who_has_to_make_something_is_told_which_parts_to_buy()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C5SQ04_Craft")!); // a platter, in the content
        var quest = QuestBook.Current.CurrentQuest!;
        // The platter needs a roll and a wedge, and the bag has neither, so one of each is
        // missing. A carrot is no part of it and gives 0 although the bag has none.
        Assert.Equal([1, 1, 0], ((string[])["Bread Roll", "Cheese Wedge", "Carrot"]).Select(name => quest.CountMissing(TestGame.Thing(name))));
        Bag.Current.AddItemToInventory(TestGame.Thing("Bread Roll"), 1);
        Assert.Equal(0, quest.CountMissing(TestGame.Thing("Bread Roll")));
    }

    [Theory]
    [InlineData("C2SQ02_Slay", 2)]
    [InlineData("C2SQ02_Slay", 3)] // in one fight
    [InlineData("E3C1SQ01_Collect", 2)]
    [InlineData("E2C4MQ01_Slay", 3)] // of five
    public void Halfway_through_one_of_those_wanted_comes_by_itself_once(string name, int found)
    {
        using var game = new TestGame().RollFreely().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest(name)!); // in the content
        // The count is touched only after the first words, so that the alert below can only come
        // from the news about the half.
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is { InitialChatOver: true }, "the end of the first words");
        var quest = QuestBook.Current.CurrentQuest!; // just taken
        // A quest that wants a thing counts what is in the bag, while one that wants monsters
        // keeps a counter of its own. UpdateCollectibleCount has to be called after either, so
        // that the quest notices the new count.
        if (quest.Item is { } wanted)
            Bag.Current.AddItemToInventory(wanted, found);
        else
            quest.CurrentHowMany = found;
        quest.UpdateCollectibleCount();
        Assert.True(quest.QuestAlert);
        var story = quest.Story;
        // The first round brings the extra one, so 2 found become 3. The second round asks for the
        // news and counts again; it must still be 3, or the gift would come each time.
        for (var time = 0; time < 2; time++)
        {
            quest.ShowChatAndUpdateQuestState();
            game.PlayUntil(static () => !ChatManager.Instance!.IsStoryAhead, "the end of the news");
            quest.UpdateCollectibleCount();
            Assert.Equal(found + 1, quest.CurrentHowMany);
            Assert.NotEqual(story, quest.Story); // it tells of that only now
        }
    }

    [Fact]
    public void The_first_job_leads_from_the_village_to_the_boars_and_back_by_the_buttons_that_a_player_sees()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.AddQuestCompleted(Session.CurrentCampaign!.InitialQuest); // the first lesson
        SaveManager.Instance.SharedSave.Gold = 40;
        game.Press("Button-Quests");
        game.Advance(0.3f);
        game.Press("CreateQuest_Start_Button");
        game.PlayUntil(static () => IsShown("Panel-Quest"), "way to the boars");
        Assert.True(Journey.Current.IsPlaceVisited("Place_Meadows")); // the map keeps what the party was told of
        game.Press("Action");
        Travel("Place_Meadows");
        // The quest stays Started until enough boars are slain, so this may take several fights.
        while (QuestBook.Current.CurrentQuest is { QuestState: QuestState.Started })
        {
            game.PlayUntil(static () => IsShown("Panel-Quest"), "fight");
            game.Press("Action");
            game.Advance(0.5f);
            // The button doesn't lead to the battle panel each time. If it hasn't, the round
            // starts again from the quest panel instead of pressing buttons that aren't there.
            if (!IsShown("Panel-Battle"))
                continue;
            game.Press("Add");
            game.Press("Start");
            game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState is PanelStates.DungeonMasterMenu or PanelStates.QuestMenu, "end of the fight");
        }

        // The quest is no longer Started here, and the same button of the panel now leads back to
        // whoever gave it.
        game.PlayUntil(static () => IsShown("Panel-Quest"), "way back");
        game.Press("Action");
        Travel("Place_SpawnPointVillage");
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is null, "reward");
        Assert.True(QuestBook.Current.IsQuestCompleted("C1MQ01_Slay"));

        static bool IsShown(string panel) => ScreenHelper.Instance.IsPanelActive(panel);

        // Needs the map to be open. It checks the place as well as the closing of the map, since
        // the panel could also close without a journey.
        void Travel(string place)
        {
            game.Advance(1); // the quest's place is chosen already
            game.Press("Map_Travel_Button");
            game.Until(static () => !IsShown("Panel-Map"), "arrival");
            Assert.Equal(place, Journey.Current.Place);
        }
    }

    [Fact]
    public void The_window_can_be_closed_at_any_moment_and_nothing_is_paid_twice_or_lost()
    {
        var disk = new MemoryDisk();
        List<MemoryDisk> saves;
        using (var game = Begin(disk))
        {
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("Boss")!); // known
            // Holds the disk as it was at successive moments of one game played to its end. Each
            // can be opened as if the window had been closed just then.
            saves = game.PlayAndClose(disk, IsOver);
        }

        // Tries every fourth moment, so 0, 4, 8 and so on; each of them is a whole game that is
        // continued to the end.
        for (var moment = 0; moment < saves.Count; moment += 4)
        {
            using var game = Begin(saves[moment], isNew: false);
            game.PlayUntil(IsOver, $"end after moment {moment}");
            // One of each prize means that nothing was lost or given twice. The moment stands on
            // both sides and can't differ; it is there so that a failure shows which save led to
            // it.
            Assert.Equal((1, 1, moment), (Held(Slip), Held(Treasure), moment));
        }

        // The "or" belongs to the pattern after "is", so Reward has to be completed with either
        // panel.
        static bool IsOver() => QuestBook.Current.IsQuestCompleted("Reward") && ScreenHelper.Instance.CurrentPanelState is PanelStates.Background or PanelStates.DungeonMasterMenu;

        static TestGame Begin(MemoryDisk disk, bool isNew = true)
        {
            // The quests are made known in a continued game just as in a new one, since a save may
            // have one of them under way. Boss leads on to Reward by its name, and each has a
            // prize of its own, so the two counts tell which step was lost or repeated.
            var game = Open(
                disk,
                isNew,
                Place(new() { QuestType = QuestType.Battle, BattleNames = ["Goblin"], FollowUpName = "Reward", PrizeItemName = Slip }, "Boss"),
                Place(new() { QuestType = QuestType.Travel, PreviousQuestName = "Boss", HideInQuestMenu = true, PrizeItemName = Treasure }, "Reward"));
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
            return game;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_among_fights_in_a_row_goes_on_with_the_next_one(bool isInFight)
    {
        var disk = new MemoryDisk();
        using (var game = Begin(isNew: true))
        {
            game.Advance(1);
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("Errand")!); // known
            // The first fight is won at this point. The window then closes either while the panel
            // announces the second one or when the battle itself has begun.
            game.PlayUntil(() => Reads(game, "Fight 2 of 3"), "second fight");
            if (isInFight)
                game.PlayUntil(static () => BattleManager.Instance is { IsUndecided: true }, "first blow");
            Devices.Current.Window.Close();
        }

        using (var game = Begin(isNew: false))
        {
            // The fight that was won before the window closed still counts, so the game goes on
            // with the second one and not with the first.
            game.Until(() => Reads(game, "Fight 2 of 3"), "the same fight", 5);
            game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
            game.PlayUntil(static () => QuestBook.Current.CurrentQuest is { QuestState: QuestState.Failed }, "failure");
            game.StrikeDownAll();
            // Leaving keeps the fights that were won, but losing doesn't: after the defeat the
            // panel announces all three again.
            game.PlayUntil(() => Reads(game, "3 fights in a row"), "all of them anew");
            game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand"), "victory");
        }

        // Both games share the one disk, which is how the second finds the save of the first.
        // Repeat doesn't copy, so the three entries are the same Battle object, and a change to
        // one would show in all.
        TestGame Begin(bool isNew) => Open(disk, isNew, Place(new() { QuestType = QuestType.Waves, Waves = [.. Enumerable.Repeat(new Battle { Monsters = ["Rat"] }, 3)] }, "Errand"));
    }

    [Theory]
    [InlineData("C1MQ01_Slay", "Place_SpawnPointVillage", QuestState.Started)]
    [InlineData("C1MQ05_Dungeon", "Place_Sewer", QuestState.Delivered)] // its last words lead out of there
    public void Whoever_leaves_while_a_quest_is_talked_about_hears_it_later_wherever_the_party_is_then(string name, string place, QuestState state)
    {
        var disk = new MemoryDisk();
        using (var game = Open(disk, isNew: true))
        {
            game.Advance(1);
            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest(name)!); // in the content
            // Brings the last talk about without playing the dungeon: the party is moved there by
            // hand and the quest is closed on the spot. The first words have to be over before
            // that, or the talk found below could still be theirs.
            if (state == QuestState.Delivered)
            {
                game.PlayUntil(static () => QuestBook.Current.CurrentQuest is { InitialChatOver: true }, "the end of the first words");
                ScreenHelper.Instance.Trigger(PanelStates.Background);
                Journey.Current.ChangePlace(place);
                QuestBook.Current.CurrentQuest!.QuestCompleteAndDelivered();
                QuestBook.Current.CurrentQuest!.ShowChatAndUpdateQuestState();
            }

            game.Until(static () => ChatManager.Instance!.IsInChat, "the talk", 5);
            Assert.Equal(place, Journey.Current.Place);
            // Leaves in the middle of the talk, so the next game has to tell it again.
            Devices.Current.Window.Close();
        }

        using (var game = Open(disk, isNew: false))
        {
            game.Advance(1);
            // Takes the party elsewhere before the talk is heard. The last words of the dungeon
            // would lead out of the sewer, but told at the farm they must leave the party where it
            // is.
            Journey.Current.ChangePlace("Place_Farm");
            game.Advance(1);
            ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
            game.Until(static () => ChatManager.Instance!.IsInChat, "the talk", 5);
            game.PlayUntil(static () => !ChatManager.Instance!.IsInChat, "its end");
            Assert.Equal("Place_Farm", Journey.Current.Place);
        }
    }

    [Fact]
    public void The_notice_board_shows_the_main_story_first_and_the_hardest_last()
    {
        using var game = new TestGame().StartAdventure();
        Journey.Current.CurrentPlace!.Name = "Place_ThroneRoom"; // nobody wants anything else here
        TestGame.Know(new[] { 9, 2, 8, 4, 3, 5 }.Select(static level => new Quest { Name = $"Q{level}", ManualLevel = level, HowMany = 1, IsCampaignQuest = level == 9 }));
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Frame();
        var board = ScreenHelper.Instance.GetScreen<QuestCreateScreen>()!;
        // Four of the six quests find room. The story hangs first although its level 9 is the
        // highest, then the others follow by level: 2 and 3 from the lower end, and 8 as the
        // hardest. 4 and 5 are left out. The sign of danger stands only before 9 and 8.
        Assert.Equal(["[icon_threat] Lv. 9", "Lv. 2", "Lv. 3", "[icon_threat] Lv. 8"], board.Notes.Select(static note => note.Object.AllBelow<Label>().Last().Text));

        game.Press("Quest 2");
        game.Press("Quest 2");
        Assert.Equal((1, null), (board.SelectedIndex, QuestBook.Current.CurrentQuest)); // a double click only reads it
        game.Press("CreateQuest_Start_Button");
        Assert.Equal("Q2", QuestBook.Current.CurrentQuest?.Name);
        var running = QuestBook.Current.CurrentQuest;
        // Creating again while a quest is under way must neither replace it nor make a new object
        // of it, hence the comparison by reference.
        board.Create();
        Assert.Same(running, QuestBook.Current.CurrentQuest);
    }

    [Fact]
    public void Whoever_presses_on_takes_no_quest_that_he_has_not_read()
    {
        using var game = new TestGame().StartAdventure(Place(new() { QuestType = QuestType.Travel, IsCampaignQuest = true }, "Errand"));
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        game.Strike(Key.Enter);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.QuestMenu, "the board", 2);
        var opened = game.Scene.Clock.Real;
        // Presses Enter about every 0.3 seconds, as an impatient player would, until the board
        // takes the quest. The limit on the presses ends the test if it never does.
        for (var presses = 0; QuestBook.Current.CurrentQuest is null; presses++)
        {
            Assert.InRange(presses, 0, 10);
            game.Advance(0.3f);
            game.Strike(Key.Enter);
        }

        // The first presses must be ignored and a later one must count. With presses after about
        // 0.3, 0.6, 0.9 and 1.2 seconds, the first two come too early and the third or fourth has
        // to succeed.
        Assert.InRange(game.Scene.Clock.Real - opened, 0.7, 1.3); // it isn't deaf either
    }

    [Fact]
    public void The_story_is_chosen_where_another_adventure_hangs_above_it()
    {
        using var game = new TestGame().StartAdventure(
            Place(new() { QuestType = QuestType.Travel, ManualLevel = 1, IsCampaignQuest = true }, "Elsewhere"),
            Place(new() { QuestType = QuestType.Travel, ManualLevel = 2, IsCampaignQuest = true }, "C4MQ99_Travel"));
        // Marks all the other quests as completed, so that these two are left for the board.
        // Elsewhere has the lower level and hangs first, so a selection that simply began at the
        // top would give 0 instead of 1.
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest.Name is not ("Elsewhere" or "C4MQ99_Travel")))
            SaveManager.Instance.CampaignSave!.CompletedQuests.Add(quest.Name);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Frame();
        Assert.Equal(1, ScreenHelper.Instance.GetScreen<QuestCreateScreen>()!.SelectedIndex);
    }

    [Fact]
    public void An_adventure_as_hard_as_the_story_hangs_below_it_on_a_pin_of_its_own()
    {
        using var game = new TestGame().StartAdventure();
        Journey.Current.ChangePlace("Place_AirDocks");
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest.Name is not ("E1C1MQ01_Unlock" or "C4MQ02_Travel")))
            SaveManager.Instance.CampaignSave!.CompletedQuests.AddOnce(quest.Name);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Frame();
        // The pins are read in the order of the notes, so this checks both at once: the story
        // comes first on the usual pin, and the other adventure follows on the green one.
        Assert.Equal(["pin", "pin-green"], ScreenHelper.Instance.GetScreen<QuestCreateScreen>()!.Notes.Select(static note => note.Pin.Picture));
    }

    [Fact]
    public void Every_quest_has_a_sign()
    {
        using var game = new TestGame().StartCampaign();
        // The quest's name is the message of the assertion, so a failure tells which quest has an
        // icon without a picture.
        Assert.All(GameLibrary.Instance.GetAllQuests(), static quest => Assert.True(DrawnPictures.Has($"{quest.TypeIcon}-1"), quest.Name));
    }

    [Fact]
    public void Board_and_panel_can_be_used_without_a_mouse()
    {
        using var game = new TestGame().StartAdventure(
            Place(new() { QuestType = QuestType.Travel, ManualLevel = 1 }, "Near"), Place(new() { QuestType = QuestType.Travel, ManualLevel = 2 }, "Far"));
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest.Name is not ("Near" or "Far")))
            SaveManager.Instance.CampaignSave!.CompletedQuests.Add(quest.Name);
        SaveManager.Shared!.Gold = 1000; // for the way
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Advance(0.5f);
        // No time passes between the strikes here, so each key has to move the selection at once:
        // down to 1, up to 0 and down to 1 again, which is "Far".
        foreach (var (key, index) in new[] { (Key.S, 1), (Key.W, 0), (Key.S, 1) }) // however quickly
        {
            game.Strike(key);
            Assert.Equal(index, ScreenHelper.Instance.GetScreen<QuestCreateScreen>()!.SelectedIndex);
        }

        game.Strike(Key.Space);
        Assert.Equal("Far", QuestBook.Current.CurrentQuest?.Name);
        game.Advance(0.5f);
        Assert.Equal("Action", ControllerSelector.Instance.CurrentSelection?.Name);
        game.Strike(Key.Space); // meant for the talk before
        Assert.Equal(PanelStates.QuestMenu, ScreenHelper.Instance.CurrentPanelState);
        // The strike before this had no effect, as it came too soon after the panel had opened.
        // Half a second later the same key presses the selected button and opens the map.
        game.Advance(0.5f);
        game.Strike(Key.Space);
        Assert.Equal(PanelStates.Map, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_lost_fight_fails_the_quest_and_it_can_be_tried_again()
    {
        var template = Place(new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat"] }] }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        QuestBook.Current.TakeQuest(template);
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is { QuestState: QuestState.Failed }, "failure");
        // Replaces the command above, which would otherwise strike the party down in the second
        // try as well.
        game.StrikeDownAll();
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand"), "second try");
    }

    [Fact]
    public void Whoever_loses_a_later_fight_in_a_row_is_not_told_to_sleep_before_it()
    {
        var template = Place(new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat"] }] }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        game.Command(static _ =>
        {
            // The same command serves both fights. In the first, each member loses half of his
            // MaxHP and the monsters fall, so the party goes on wounded. In the second, the party
            // falls. Only so is there a reason for the hint about tiredness, which must not be
            // given between fights in a row.
            var isFirst = QuestBook.Current.CurrentQuest is { FightsWon: 0 };
            Party.Current.GetAlivePlayers().ForEach(member => member.ApplyDamage(isFirst ? member.MaxHP / 2 : 99999, armorPiercing: true));
            if (isFirst)
                MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(99999, armorPiercing: true));
        });
        QuestBook.Current.TakeQuest(template);
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Defeat, "defeat");
        // The hint has a placeholder that is filled in when it is shown, so only the text after
        // its last closing brace can be compared. Without a brace the split gives the whole text,
        // and the comparison still holds.
        Assert.DoesNotContain(Hindsight.Advice, static advice => advice.EndsWith(Texts.Current.Get("Defeat_Hint_Tired").Split('}')[^1], StringComparison.Ordinal));
    }

    [Fact]
    public void A_fight_that_cannot_be_won_leads_on_and_nobody_stays_on_the_floor()
    {
        var template = Place(new() { QuestType = QuestType.Battle, BattleNames = ["Rat"], CantWinFight = true }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        QuestBook.Current.TakeQuest(template);
        // The party falls, and yet the quest counts as completed. Neither panel of a defeat may
        // show up at any step on the way, which a look at the end wouldn't reveal.
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand"), "the next page", 60, watch: static () =>
            Assert.False(ScreenHelper.Instance.CurrentPanelState is PanelStates.Defeat or PanelStates.GameOver));
        // All who fell in the fight have to be on their feet again.
        Assert.Equal(Party.Current.Players.Count, Party.Current.PlayersAlive());
    }

    [Fact]
    public void Between_fights_in_a_row_the_game_master_offers_nothing()
    {
        var template = Place(new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat"] }] }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        game.Command(static _ =>
        {
            MasterManager.Instance!.IsAvailable = true; // as after any talk
            MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(99999, armorPiercing: true));
        });
        QuestBook.Current.TakeQuest(template);
        game.PlayUntil(() => Reads(game, "Fight 2 of 2"), "second fight");
        // The command made him available during the first fight. By the time the second one is
        // announced, this has to be taken back, or the player could turn to him between the two.
        Assert.False(MasterManager.Instance!.IsAvailable);
    }

    [Theory]
    [InlineData("C1SQ05_Waves", false)]
    [InlineData("C2MQ03_Battle", true)]
    public void Nor_does_he_between_the_talk_and_a_fight_that_follows_another_one(string name, bool isAmbushed)
    {
        using var game = new TestGame().StartAdventure();
        // Works on a copy, as the state that is set on the next line shouldn't stay on the quest
        // in the library. The quest is entered as started with its first words over, so the test
        // begins right before the arrival.
        var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver, QuestBook.Current.CurrentQuest) = (QuestState.Started, true, quest);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(quest.WherePlaceName);
        // An ambush is a fight that doesn't belong to the quest. The quest's own fight has to
        // follow it without the menu in between; in the other case the arrival itself starts it.
        if (isAmbushed)
            BattleManager.Instance!.StartRandomEncounter(quest.WherePlaceName, 0.1f);
        else
            quest.ArrivingAt(quest.WherePlaceName);
        game.PlayUntil(() => quest.IsAtStake, "fight of the quest");
        var offers = 0;
        // Counts the menu only while the quest is at stake. After the victory it is allowed and
        // even expected, as the last wait shows.
        ScreenHelper.Instance.StateChanged += state => offers += quest.IsAtStake && state == PanelStates.DungeonMasterMenu ? 1 : 0;
        game.PlayUntil(() => !quest.IsAtStake, "victory");
        Assert.Equal(0, offers);
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu");
    }

    [Fact]
    public void Each_fight_in_a_row_tells_which_one_it_is()
    {
        var template = Place(new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat"] }] }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        game.StrikeDownAll();
        QuestBook.Current.TakeQuest(template);
        // Before the first fight the panel tells how many there are, and later which one of them
        // comes next.
        game.PlayUntil(() => Reads(game, "2 fights in a row"), "what lies ahead");
        game.PlayUntil(() => Reads(game, "Fight 2 of 2"), "second fight");
    }

    [Fact]
    public void A_quest_whose_kind_has_no_fight_of_its_own_is_not_won_by_one()
    {
        // Slay isn't decided by a single battle of the quest, but one is forced here after the
        // first words. The quest must still be Started when the menu opens, and only playing on
        // may complete it.
        var template = Place(new() { QuestType = QuestType.Slay, What = "Boar", HowMany = 1, BattleNames = ["Boar"], ForceBattleAfterInitialChat = true }, "Errand");
        using var game = new TestGame().StartAdventure(template);
        QuestBook.Current.TakeQuest(template);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
        Assert.Equal(QuestState.Started, QuestBook.Current.CurrentQuest?.QuestState);
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Errand"), "the real fight");
    }

    [Theory]
    [InlineData(3, 73, 80)]
    [InlineData(1, 25, 33)]
    public void Rewards_follow_from_the_level_of_the_party(int level, int experience, int gold)
    {
        using var game = new TestGame().StartAdventure();
        // The sums depend on the configuration and on the levels, so both are set before the
        // rewards are read.
        game.Scene.Provide(GameConfiguration.Usual);
        Party.Current.AllPlayers.ForEach(member => member.Level = level);
        Assert.Equal((experience, gold), (Quest.ExperienceGained, Quest.GoldGained));
        // The doubling comes before the rounding, so the result may be off by one from twice the
        // rounded value: 73 stands for 72.5 to 73.5, which doubled gives 145 to 147.
        game.Scene.Provide(GameConfiguration.Usual with { Experience = new() { ExperienceOnQuests = 1 } }); // twice as much, before it is rounded
        Assert.InRange(Quest.ExperienceGained, (2 * experience) - 1, (2 * experience) + 1);
    }

    [Fact]
    public void Only_the_last_of_a_chain_pays_for_all_and_who_gives_up_begins_it_anew()
    {
        using var game = new TestGame().StartAdventure(
            Place(new() { QuestType = QuestType.Travel, FollowUpName = "Second", PrizeItemName = Treasure }, "First", Home),
            Place(new() { QuestType = QuestType.Travel, PreviousQuestName = "First", PrizeItemName = Slip }, "Second"));
        SaveManager.Instance.SharedSave.Gold = 0;
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("First")!);
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest?.Name == "Second", "second");
        // First is completed but has paid no gold; its share waits for the end of the chain.
        Assert.Equal((0, true), (SaveManager.Instance.SharedSave.Gold, QuestBook.Current.IsQuestCompleted("First")));
        MasterManager.Instance?.AbandonQuest();
        // Giving up the second quest also takes back the first, so that the chain can be taken
        // from its beginning.
        Assert.False(QuestBook.Current.IsQuestCompleted("First"));

        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("First")!);
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Second"), "end");
        // A quest pays 33 at level 1, so the end of this chain of two pays 66. The attempt that
        // was given up must add nothing.
        Assert.Equal(2 * 33, SaveManager.Instance.SharedSave.Gold);
        Assert.All([Treasure, Slip], static prize => Assert.Contains(GameLibrary.Instance.FindItem(prize)!, Bag.Current.ItemInventory));
    }

    [Fact]
    public void Whoever_would_rather_pay_than_fight_reads_what_the_quest_would_cost_him()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Farm", changeMusic: false);
        var quest = GameLibrary.Instance.GetQuest("C1MQ10_Slay_FollowUpOption2")!.Copy(); // a lettuce
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        (QuestBook.Current.CurrentQuest, quest.QuestAlert) = (quest, false);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Advance(0.5f);
        // The price is taken from the quest's item, discounts included, so the test doesn't depend
        // on what a lettuce costs.
        Assert.True(Reads(game, $"{quest.Item!.PriceWithDiscounts}"));
    }

    /// <summary>
    /// Tells whether the text stands anywhere in a label that is visible now. A part of the label
    /// is enough, but upper and lower case have to match.
    /// </summary>
    private static bool Reads(TestGame game, string text) => game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(label => label.PlainText.Contains(text, StringComparison.Ordinal));

    /// <summary>A new campaign on the disk, or the one that was left there.</summary>
    private static TestGame Open(MemoryDisk disk, bool isNew, params IEnumerable<Quest> quests)
    {
        // Fights are won by default; a test that wants a defeat replaces the command afterwards.
        // The quests are made known after the game has started and before the campaign is created
        // or continued, so that a save with one of them under way can find it. Both ways use
        // campaign slot 0, so isNew may be false only for a disk on which a campaign was begun
        // before. The caller disposes the game.
        var game = new TestGame().RollFreely();
        game.StrikeDownAll();
        game.StartGame(disk);
        TestGame.Know(quests);
        if (isNew)
            Session.CreateNewGame(0);
        else
            Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
        return game;
    }

    /// <summary>
    /// Changes the quest it gets and returns the same object, so that it can stand within a list of
    /// arguments. A name or a place that was set before is overwritten. The quest is taken and
    /// delivered at Home and done at the given place; with Home for that too, no journey is needed.
    /// </summary>
    private static Quest Place(Quest quest, string name, QuestPlaces at = QuestPlaces.Place_Meadows)
    {
        (quest.Name, quest.OriginPlace, quest.WherePlace, quest.DeliveryPlace) = (name, Home, at, Home);
        return quest;
    }
}
