/*
 * Checks the talk at the table: where balloons stand, who speaks, and which keys and clicks read
 * on or give an answer. Lines go to TestGame.Chat and appear as a ChatBalloon. Questions are asked
 * through Chat.Choose, whose result tells IsDone and Data, or as a ChatBalloonOption, whose
 * Selection stays -1 until something is chosen. The tests of places wait some tenths of a second
 * and then compare rectangles from FigureBounds. In the tests of input the waits are part of what
 * is checked, since the same key may be ignored, bring the focus or answer, depending on when it
 * falls.
 */
namespace FiveChairs.Game.Tests;

public class BalloonTests
{
    [Fact]
    public void A_balloon_covers_nobody_who_speaks_and_stays_in_the_window()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // Everybody in the party speaks once, then the master, a guest on either side, the master
        // again and a monster, so each kind of speaker has its turn.
        List<Chat> lines =
        [
            .. Party.Current.Players.Values.Select(member => Line(Speaker.Player, index: member.SeatIndex)),
            Line(Speaker.Master), Line(Speaker.NPCLeft, "npc_a"), Line(Speaker.NPCRight, "npc_b"), Line(Speaker.Master), Line(Speaker.Monster, "goblin"),
        ];
        var window = Rect.Around(default, Devices.Current.Window.CanvasSize);
        foreach (var line in lines)
        {
            TestGame.Chat.AddChat([line]);
            game.Advance(0.5f);
            var balloon = ChatBalloon.Shown!;
            var body = FigureBounds.OfPictures(balloon.GetBalloon().Object);
            // The overlap with the window equals the balloon itself only if no part of it sticks
            // out.
            Assert.Equal(body, body.Overlap(window));
            var covered = body.Overlap(FigureBounds.OfBody(balloon.ShownOptions.Speaker!));
            // An area of zero still lets the balloon touch its speaker along an edge.
            Assert.Equal(0, covered.Width * covered.Height);
            game.ReadOn();
        }
    }

    [Fact]
    public void A_monster_that_speaks_hides_no_other()
    {
        using var game = new TestGame().StartFight("DornelGanster1_Tutorial", "DornelGanster2_Tutorial", "DornelGanster3_Tutorial", "DornelGanster4_Tutorial");
        var monsters = MonsterManager.Current.GetAllMonsters(includingDead: false);
        Assert.Equal(4, monsters.Count);
        foreach (var speaker in monsters)
        {
            var head = FigureBounds.OfBody(speaker.Object);
            // Made directly and not through the chat, with the middle of the head's upper edge as
            // its target. It is destroyed before the next monster speaks, so the balloons can't
            // push each other about.
            var balloon = ChatBalloon.Create(new() { Text = "He licks that lamp every morning. It's poison now.", Speaker = speaker.Object, Target = new(head.Centre.X, head.Top) });
            game.Advance(0.5f);
            var body = FigureBounds.OfPictures(balloon.GetBalloon().Object);
            // The speaker is among these monsters too, so its own balloon mustn't cover it either.
            Assert.All(monsters, monster => Assert.False(body.Overlaps(FigureBounds.OfBody(monster.Object))));
            balloon.Object.DestroyNow();
        }
    }

    [Fact]
    public void The_game_master_who_makes_room_for_monsters_is_named_and_points_at_none()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        SceneSubPanels.Instance!.HasRoomForMaster = false;
        TestGame.Chat.AddChat([Line(Speaker.Master)]);
        game.Advance(0.3f);
        var balloon = ChatBalloon.Shown!;
        // Without room for the master there is no figure to point at. The tail goes, and a label
        // has to say who speaks.
        Assert.False(balloon.GetTail().Active);
        Assert.Contains(balloon.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText == "Game master");
    }

    [Fact]
    public void A_remark_makes_way_for_what_the_master_offers()
    {
        using var game = new TestGame().StartCampaign();
        QuestBook.Current.AddQuestCompleted("C1MQ00_Slay");
        Journey.Current.ChangePlace("Place_SpawnPointVillage"); // two rows of offers
        game.Advance(2);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // Once on the left and once on the right. The balloon is there first and the offers open
        // afterwards, so it has to give way while it is already shown.
        foreach (var x in (float[])[-114, 114])
        {
            var balloon = ChatBalloon.Create(new() { Text = "Could we camp?", Target = new(x, -75) }); // a head just under the offers
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Advance(1);
            var covered = FigureBounds.OfPictures(balloon.GetBalloon().Object).Overlap(FigureBounds.OfPictures(ScreenHelper.Instance.GetScreen("Panel-Master")!));
            Assert.Equal(0, covered.Width * covered.Height);
            balloon.Object.DestroyNow();
            ScreenHelper.Instance.Trigger(PanelStates.Background);
        }
    }

    [Fact]
    public void A_remark_leaves_the_die_in_sight()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        foreach (var member in Party.Current.Players.Values)
        {
            game.Advance(3);
            // Sets the next die before the throw that uses it. The card with the die is up before
            // the remark is made, so here the balloon must find a free place from the start.
            game.Dice.Add(13);
            member.ShowThrow("Body", member.SavingThrow(AttributeRollType.Body, 2));
            game.Advance(0.3f);
            var card = FigureBounds.OfPictures(game.Scene.Root.AllBelow<FightStrip>().Single().ShownCard!);
            TestGame.Chat.AddChat([Line(Speaker.Player, index: member.SeatIndex)]);
            game.Advance(0.3f);
            // The name tells at which seat the balloon covered the card.
            Assert.False(card.Overlaps(FigureBounds.OfPictures(ChatBalloon.Shown!.GetBalloon().Object)), member.Name);
            game.ReadOn();
        }
    }

    [Fact]
    public void A_remark_makes_way_for_a_die_that_comes_later()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var member = Party.Current.Players.Values[0];
        TestGame.Chat.AddChat([Line(Speaker.Player, index: member.SeatIndex)]);
        game.Advance(0.3f);
        var before = Body();
        game.Dice.Add(13);
        member.ShowThrow("Body", member.SavingThrow(AttributeRollType.Body, 2));
        game.Advance(0.3f);
        var card = FigureBounds.OfPictures(game.Scene.Root.AllBelow<FightStrip>().Single().ShownCard!);
        // Proves that the card really came where the balloon had been. Without this the next check
        // could pass although nothing had moved.
        Assert.True(Covers(before));
        Assert.False(Covers(Body()));

        bool Covers(Rect body) => card.Overlaps(body);

        static Rect Body() => FigureBounds.OfPictures(ChatBalloon.Shown!.GetBalloon().Object);
    }

    /// <summary>
    /// Both orders are needed: either the balloon finds the name already there, or the name appears
    /// when the balloon has its place.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_remark_leaves_the_name_of_a_terrain_in_sight(bool isNamedFirst)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var terrain = HUD.Instance!.TerrainEffectHud;
        if (isNamedFirst)
            Name();
        // Replaces the text of this key with a very long one, so that the balloon grows large
        // enough to come near the name.
        game.UseLines("Chat_LevelUp_1,Could one of them perhaps stay at home and wash all of those dishes that we left there in the morning because we were late and they were still so very heavy?,");
        TestGame.Chat.AddChat([new() { Key = "Chat_LevelUp_1", Sheet = "Chat", Speaker = Speaker.Player, Index = Party.Current.Players.Values[0].SeatIndex }]);
        game.Advance(0.3f);
        if (!isNamedFirst)
            Name();
        // NameInSight has to have a value here, so the test also fails if the name isn't shown at
        // all.
        Assert.False(terrain.NameInSight!.Value.Overlaps(FigureBounds.OfPictures(ChatBalloon.Shown!.GetBalloon().Object)));

        void Name()
        {
            terrain.AddEffect(GameLibrary.Instance.TerrainEffects[0]);
            game.Advance(0.3f);
        }
    }

    [Fact]
    public void A_remark_leaves_all_commands_in_sight_though_they_still_unfold()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Advance(1);
        var bar = TestGame.Menu.Object.FindBelow<StripCard>()!;
        bar.Size = new(244, bar.Size.Y); // of somebody with many skills
        bar.Position = new(0, bar.Position.Y);
        // Starts to unfold just before the balloon is made. The balloon has to reckon with the
        // room the bar will take, not with what it takes at that moment.
        bar.Unfold();
        var balloon = ChatBalloon.Create(new() { Text = "This shirt was silk! My ribs were also quite nice!", Target = new(114, -75) });
        game.Advance(0.5f);
        Assert.False(bar.SceneBounds.Overlaps(FigureBounds.OfPictures(balloon.GetBalloon().Object)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_remark_leaves_the_name_of_the_first_dice_in_sight(int speaker)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        game.UseLines("Chat_LevelUp_1,Five lines of words that somebody at the table says just before all of them throw their first dice and while they look for those that rolled under the table again and again,");
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Bat")!);
        // Said before the fight begins, so the balloon is already up when the title of the first
        // dice appears.
        TestGame.Chat.AddChat([new() { Key = "Chat_LevelUp_1", Sheet = "Chat", Speaker = Speaker.Player, Index = Party.Current.Players.Values[speaker].SeatIndex }]);
        BattleManager.Instance!.StartBattle(0);
        var strip = game.Scene.Find<FightStrip>()!; // part of every fight
        game.Until(() => strip.ShownTitle is not null, "the first dice", 10);
        game.Advance(0.3f); // the balloon has its size
        Assert.False(FigureBounds.OfPictures(strip.ShownTitle!).Overlaps(FigureBounds.OfPictures(ChatBalloon.Shown!.GetBalloon().Object)));
    }

    [Fact]
    public void The_confirm_key_reads_on_while_commands_are_open()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.Chat.AddChat([Line(Speaker.Player)]);
        game.Advance(3);
        Assert.NotNull(TestGame.Said);
        game.Strike(Key.Enter);
        game.Advance(0.2f);
        // The key went to the talk and not to the commands: the line is gone while the menu is
        // still open.
        Assert.Null(TestGame.Said);
        Assert.True(TestGame.Menu.IsActiveInScene);
    }

    [Fact]
    public void Members_take_turns_to_speak()
    {
        using var game = new TestGame().StartCampaign();
        var party = Party.Current;
        List<SceneObject?> speakers = [.. Enumerable.Range(0, 4).Select(_ => TestGame.Chat.GetChatBalloonOptions(Line(Speaker.Player)).Speaker)];
        // Compares each speaker with the one before. Nobody may speak twice in a row, which is
        // less than saying that everybody gets a turn.
        Assert.All(speakers.Zip(speakers.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));

        var (dead, alive) = (party.Players.Values[0], party.Players.Values[1]);
        dead.IsDead = true;
        // With the first member dead, the turn falls to the same living one three times, although
        // nobody otherwise speaks twice in a row.
        for (var i = 0; i < 3; i++)
            Assert.Equal(alive.Object, TestGame.Chat.GetChatBalloonOptions(Line(Speaker.Player)).Speaker);
        // A line that names its speaker by seat keeps to that seat, even if its owner is dead.
        // Only lines without one look for somebody alive.
        Assert.Equal(dead.Object, TestGame.Chat.GetChatBalloonOptions(Line(Speaker.Player, index: dead.SeatIndex)).Speaker);
        alive.IsDead = true;
        // With nobody left alive, the master's panel speaks instead of the party.
        Assert.Equal(SceneSubPanels.Instance!.MasterPanel, TestGame.Chat.GetChatBalloonOptions(Line(Speaker.Player)).Speaker);
    }

    [Fact]
    public void Answers_show_their_signs_and_wait_to_be_chosen()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame(); // the table is laid
        var list = ChatBalloonOption.Create(() => ["Yes [choice_thumbup]", "No[choice_thumbdown]", "Perhaps"], DoNotUseForQuesting: true, fakeoptions: false);
        game.Advance(0.2f);
        // The name in brackets becomes the picture and disappears from the text, with or without a
        // space before it. An answer without brackets gets the empty sprite.
        Assert.Equal(["choice_thumbup", "choice_thumbdown", Helper.EmptySprite], list.Rows.Select(row => row.OptionSprite.Picture));
        Assert.Equal([-142, 0, 142], list.Rows.Select(row => row.Position.X)); // what stands on the table stays in sight
        Assert.Equal("No", game.Read("Option 2"));
        Assert.Equal(-1, list.Selection);
        game.Press("Option 2"); // meant for the line before
        game.Frame();
        Assert.Equal(-1, list.Selection);
        game.Advance(0.3f);
        // The same press as before, now half a second after the answers came, and this time it
        // counts.
        game.Press("Option 2");
        game.Frame();
        Assert.Equal(1, list.Selection);
        Assert.False(MasterManager.Instance!.IsAvailable);
        // The choice is noted in Selection, but the list stays and keeps the master unavailable.
        Assert.False(list.IsDestroyed);
    }

    [Fact]
    public void Settings_over_answers_that_nobody_has_read_have_a_focus_and_so_have_the_answers_afterwards()
    {
        using var game = new TestGame().StartCampaign();
        ChatBalloonOption.Create(static () => ["Left", "Right"], DoNotUseForQuesting: true, fakeoptions: false);
        game.Advance(0.5f);
        // Opened after half a second, before any key has brought a focus to the answers. The
        // settings must find a focus of their own, and closing them must not leave the answers
        // without one.
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Advance(0.5f);
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection);
        game.Strike(Key.Escape);
        game.Advance(2.5f);
        Assert.Equal("Option 1", ControllerSelector.Instance.CurrentSelection?.Name);
    }

    /// <summary>So does one that falls just as the focus comes: it was meant for what was there before.</summary>
    [Fact]
    public void The_first_key_after_the_mouse_shows_the_focus_and_answers_nothing()
    {
        using var game = new TestGame().StartCampaign();
        var answer = TestGame.Chat.Choose(static () => ["Left", "Right"], question: null);
        game.Advance(3);
        game.Strike(Key.Enter);
        // Three seconds were enough to read the answers, yet this key only brings the focus. The
        // next one, 0.3 seconds later, is the first that answers.
        Assert.Equal(("Option 1", false), (ControllerSelector.Instance.CurrentSelection?.Name, answer.IsDone));
        game.Advance(0.3f);
        game.Strike(Key.Enter);
        Assert.True(answer.IsDone);
    }

    [Theory]
    [InlineData(false, 0.7f)]
    [InlineData(true, 0.7f)]
    [InlineData(false, 0.3f)] // while they still grow
    [InlineData(true, 0.3f)]
    [InlineData(false, 0.3f, 0.3f)] // and is let go later
    public void An_arrow_that_comes_before_the_focus_means_the_answer_beside_the_first(bool readsOn, float soon, float held = 0)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame(); // the table is laid
        if (readsOn)
            game.Strike(Key.Enter);
        var answer = TestGame.Chat.Choose(static () => ["Left", "Right", "Back"], question: null);
        game.Advance(soon);
        // Pressed when no answer has the focus yet. It has to be remembered and applied to the
        // first answer as soon as the focus comes.
        Devices.Current.PushKey(Key.D, true);
        game.Advance(held);
        game.Frame();
        Devices.Current.PushKey(Key.D, false);
        // The waits add up to 0.8 seconds in each case, for example 0.3 + 0.3 + 0.2, so the
        // confirm key falls at about the same moment however long the arrow was held.
        game.Advance(0.8f - soon - held);
        game.Strike(Key.Enter);
        // Exactly one step from the first answer. An arrow that counted twice would end on "Back",
        // which is 2.
        Assert.Equal((true, 1), (answer.IsDone, answer.Data));
    }

    [Fact]
    public void An_arrow_that_is_still_held_from_before_means_no_answer()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // Goes down half a second before the question exists, unlike in the test above, and is
        // still down when the answers appear. It must not move the focus to the second one.
        Devices.Current.PushKey(Key.D, true);
        game.Advance(0.5f);
        TestGame.Chat.Choose(static () => ["Left", "Right"], question: null);
        game.Advance(0.4f);
        Devices.Current.PushKey(Key.D, false);
        game.Advance(2.5f);
        Assert.Equal("Option 1", ControllerSelector.Instance.CurrentSelection?.Name);
    }

    [Fact]
    public void A_lone_answer_is_seen_before_it_is_given()
    {
        using var game = new TestGame().StartCampaign();
        var answer = TestGame.Chat.Choose(static () => ["Pay 60"], question: null);
        game.Advance(0.7f);
        game.Strike(Key.Enter);
        // With a single answer the first key could decide at once. It brings the focus instead, so
        // that the price is seen before it is paid.
        Assert.Equal(("Option 1", false), (ControllerSelector.Instance.CurrentSelection?.Name, answer.IsDone));
        game.Advance(0.3f);
        game.Strike(Key.Enter);
        Assert.True(answer.IsDone);
    }

    [Fact]
    public void After_a_dialog_the_same_answer_shines_and_can_be_pressed()
    {
        using var game = new TestGame().StartCampaign();
        var answer = TestGame.Chat.Choose(static () => ["Left", "Right"], question: null);
        game.Advance(1.5f);
        game.Strike(Key.S);
        game.Strike(Key.Escape); // asks whether to leave
        game.Advance(1);
        game.Strike(Key.Enter); // no
        game.Advance(0.4f);
        // The second answer had the focus before the dialog and must have it again. If the focus
        // went back to the first, the key below would give 0 instead of 1.
        Assert.Equal("Option 2", ControllerSelector.Instance.CurrentSelection?.Name);
        game.Strike(Key.Enter);
        Assert.Equal((true, 1), (answer.IsDone, answer.Data));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_reads_on_by_one_key_or_by_clicks_in_one_place_decides_nothing_unseen(bool clicks)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame(); // the table is laid
        // This list is made just to learn where the first answer will stand, and is destroyed at
        // once. The clicks below all fall on that place.
        var list = Ask();
        var place = list.Rows[0].Object.ScenePosition;
        list.Object.DestroyNow();
        TestGame.Chat.AddChat([Line(Speaker.Master)]);
        game.Advance(0.5f);
        Tap(); // reads on
        list = Ask();
        game.Frame();
        Tap(); // while they still grow
        // With the tenth of a second inside Tap, the taps come 0.7 seconds apart. Each must find
        // no focus and choose nothing, although together they last longer than the calm pause that
        // follows.
        for (var i = 0; i < 3; i++)
        {
            game.Advance(0.6f);
            Tap(); // still in a hurry
            Assert.Null(ControllerSelector.Instance.CurrentSelection); // what shines can be pressed
        }

        Assert.Equal(-1, list.Selection);
        // Now 1.2 seconds without a tap, counting the tenth at the end of the last one. That is
        // calm enough: the answers have their full size, one has the focus, and the next tap
        // decides.
        game.Advance(1.1f);
        Assert.All(list.Rows, static row => Assert.Equal(1, row.Scale.X));
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection);
        Tap();
        Assert.Equal(0, list.Selection);

        ChatBalloonOption Ask() => ChatBalloonOption.Create(static () => ["Left", "Right"], DoNotUseForQuesting: false, fakeoptions: false);

        void Tap()
        {
            if (clicks)
            {
                Devices.Current.MovePointer(place);
                Devices.Current.PushPointer(PointerButton.Left, true);
                // A frame between press and release, so that the game sees the button down.
                game.Frame();
                Devices.Current.PushPointer(PointerButton.Left, false);
            }
            else
            {
                game.Strike(Key.Enter);
            }

            game.Advance(0.1f);
        }
    }

    [Fact]
    public void An_answer_decides_which_quest_follows()
    {
        using var game = new TestGame().StartCampaign();
        var book = QuestBook.Current;
        // A quest that isn't in the library, with just the follow-ups given here. The answer is
        // used as an index into them.
        Quest Current(params string[] answers) => book.CurrentQuest = new() { Name = "Crossroads", FollowUpOptions = [.. answers] };
        // Goes straight to SelectOption, past the waiting that keys and clicks are subject to.
        void Choose(int answer, bool fake = false) => ChatBalloonOption.Create(() => ["Left", "Right"], DoNotUseForQuesting: false, fake).SelectOption(answer);

        var quest = Current("C1MQ01_Slay");
        // Announced beforehand, as the wrong choice reports both. Answer 1 has no follow-up in a
        // list of one, and the current quest stays as it is.
        game.Expected.AddRange(["Invalid option in ", "Nothing follows quest Crossroads"]);
        Choose(1);
        Assert.Same(quest, book.CurrentQuest);

        Current("C1MQ01_Slay", "C1MQ02_Slay");
        Choose(1);
        Assert.Equal(("C1MQ02_Slay", QuestState.Started), (book.CurrentQuest!.Name, book.CurrentQuest.QuestState));
        Assert.True(book.IsQuestCompleted("Crossroads"));
        // The quest that follows is a copy of the library's, so playing it leaves the library's
        // own untouched.
        Assert.NotSame(GameLibrary.Instance.GetQuest("C1MQ02_Slay"), book.CurrentQuest);

        // Undoes the completion by the case before, so that the last case starts with the quest
        // open again.
        book.RemoveQuestCompleted("Crossroads");
        quest = Current();
        Choose(0, fake: true);
        // A fake choice without any follow-up still delivers the quest, and the list is gone a
        // frame later.
        Assert.Equal(QuestState.Delivered, quest.QuestState);
        game.Frame();
        Assert.Null(game.Scene.Root.Child(ChatBalloonOption.ObjectName));
    }

    [Fact]
    public void Leaving_the_game_ends_all_talk()
    {
        using var game = new TestGame().StartCampaign();
        TestGame.Chat.AddChat([Line(Speaker.NPCLeft, "goblin"), Line(Speaker.Master)]);
        game.Frame();
        // Lines and answers are open together when the game is left, so the exit has to clear away
        // both.
        ChatBalloonOption.Create(() => ["Yes"], DoNotUseForQuesting: true, fakeoptions: false);
        GameManager.Instance.ExitGame(save: false);
        game.Advance(1);
        Assert.Null(TestGame.Said);
        Assert.False(TestGame.Chat.IsInChat);
        Assert.Null(game.Scene.Root.Child(ChatBalloonOption.ObjectName));
        Assert.All([GoToNextChat.PanelName, NPCScreen.PanelName], panel => Assert.False(ScreenHelper.Instance.IsPanelActive(panel)));
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void The_game_master_shows_his_mood_then_talks()
    {
        using var game = new TestGame().StartCampaign();
        var face = DungeonMasterAnimationController.Instance!;
        var line = Line(Speaker.Master);
        line.Mood = DungeonMasterAnimationController.StringToMood("angry");
        TestGame.Chat.AddChat([line]);
        // The face changes in the same call that adds the line, before any frame has passed.
        Assert.Equal("tabletop_dm_angry", face.Get<Sprite>().Picture);
        game.Advance(0.4f);
        Assert.Equal(DungeonMasterAnimationController.DmMood.Angry, face.Mood);
        game.Advance(0.2f);
        // The mood holds for 0.4 seconds and has given way to talking by 0.6. Once the line is
        // read, the face comes to rest.
        Assert.Equal(DungeonMasterAnimationController.DmMood.Talking, face.Mood);
        game.ReadOn();
        Assert.True(face.IsAtRest);
        // An unknown or empty name gives no mood instead of an exception.
        Assert.Null(DungeonMasterAnimationController.StringToMood("hungry"));
        Assert.Null(DungeonMasterAnimationController.StringToMood(""));
    }

    [Fact]
    public void A_click_anywhere_or_the_confirm_key_reads_on()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        var talk = TestGame.Chat.AddChat([Line(Speaker.Master), Line(Speaker.Master)]);
        game.Advance(5);
        Devices.Current.PressAt(new(-200, -100));
        game.Advance(5);
        // Left counts the lines not yet read, including the one shown: 2 at first, 1 after the
        // click, and none after the key.
        Assert.Equal(1, talk.Left);
        game.Strike(Key.Enter);
        game.Advance(0.2f);
        Assert.True(talk.IsDone);
        Assert.False(ScreenHelper.Instance.IsPanelActive(GoToNextChat.PanelName));
    }

    [Theory]
    [InlineData(PanelStates.Map, 1, PanelStates.Map)]
    [InlineData(PanelStates.Background, 0.2f, PanelStates.Background)] // the key was meant for the screen before
    [InlineData(PanelStates.Background, 1, PanelStates.Popup)]
    public void Escape_in_a_talk_asks_about_leaving_only_who_could_mean_it(PanelStates under, float after, PanelStates expected)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(under);
        game.Advance(1);
        var talk = TestGame.Chat.AddChat([Line(Speaker.Master), Line(Speaker.Master)]);
        game.Advance(after);
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.Equal(expected, ScreenHelper.Instance.CurrentPanelState);
        // Over the map the key reads on, so one of the two lines is left. At the table it never
        // takes a line, whether it is ignored or opens the question about leaving.
        Assert.Equal(under == PanelStates.Map ? 1 : 2, talk.Left);
    }

    [Theory]
    [InlineData("Button-PHB")]
    [InlineData("Gold")]
    public void A_question_also_waits_behind_a_book_from_which_somebody_looked_at_the_settings(string button)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        var answer = TestGame.Chat.Choose(static () => ["Yes", "No"], question: null);
        game.Advance(1);
        game.Press(button);
        game.Advance(1);
        var book = ScreenHelper.Instance.CurrentPanelState;
        StatusBar.Instance!.PressSettings(); // as by a pad
        game.Advance(1);
        game.StrikeCalmly(Key.Escape);
        // Each escape closes one layer: first the settings, back to the book, then the book, back
        // to the table. Neither may reach the question underneath.
        Assert.Equal(book, ScreenHelper.Instance.CurrentPanelState);
        game.StrikeCalmly(Key.Escape);
        Assert.Equal((PanelStates.Background, false), (ScreenHelper.Instance.CurrentPanelState, answer.IsDone));
    }

    /// <summary>Its words would lie over that, and take its keys and clicks.</summary>
    [Theory]
    [InlineData("Button-DailyChallenge", false)]
    [InlineData("Button-PHB", false)]
    [InlineData("Button-PHB", true)]
    public void Talk_waits_behind_what_is_opened_meanwhile(string button, bool isQuestion)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Talk? talk = null;
        if (isQuestion)
            ChatBalloonOption.Create(static () => ["Yes", "No"], DoNotUseForQuesting: true, fakeoptions: false);
        else
            talk = TestGame.Chat.AddChat([Line(Speaker.Master), Line(Speaker.Master)]);
        game.Advance(1);
        game.Press(button);
        game.Advance(0.5f);
        Assert.NotEqual(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        // Lines and answers both hang at the root under a fixed name, so the same checks serve
        // either case.
        var words = game.Scene.Root.Child(isQuestion ? ChatBalloonOption.ObjectName : ChatBalloon.ObjectName)!.Get<Panel>();
        Assert.Equal(0, words.Alpha); // half of them would look out from behind it
        // Both keys belong to what was opened. The first must not read on or answer, and the
        // second closes the screen and brings the words back at full alpha.
        game.Strike(Key.Enter);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal(1, words.Alpha);
        if (talk is null)
            return;
        // Neither key took a line while the talk was hidden. Afterwards two strikes in quick
        // succession read just one line, from 2 to 1.
        Assert.Equal(2, talk.Left);
        game.Strike(Key.Enter);
        game.Strike(Key.Enter);
        game.Advance(0.2f);
        Assert.Equal(1, talk.Left);
    }

    /// <summary>
    /// The words are the same for everybody, since the tests care about who speaks and when. With
    /// an index of -1 the chat picks the member itself; a seat index names one.
    /// </summary>
    private static Chat Line(Speaker speaker, string picture = "", int index = -1) =>
        new() { Key = "Chat_HPLow_1", Sheet = "Chat", Speaker = speaker, NPCSprite = picture, Index = index };
}
