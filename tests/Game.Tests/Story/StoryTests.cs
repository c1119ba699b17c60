namespace FiveChairs.Game.Tests;

public sealed class StoryTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely();
    private readonly MemoryDisk _disk = new();

    private static GameManager Session => GameManager.Instance;

    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!; // the campaign is open

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_opening_ends_with_free_chairs_for_the_players_own_party()
    {
        Begin();
        var hits = new HashSet<int>();
        var hp = 0;
        Watch(static () => Save.IntroShown, () =>
        {
            if (Party.Current.Players[2] is not { } knight || !MasterManager.Instance!.IsInBattleMode)
                return;
            Assert.Equal(99, knight.Level);
            var beast = MonsterManager.Current.GetAllMonsters(includingDead: true)[0];
            Assert.True(beast.MaxHP > 4 * knight.AttackMax, "one lucky blow must not end the scene");
            hits.Add(hp == 0 ? 0 : hp - knight.HpTarget);
            hp = knight.HpTarget;
            if (ChatManager.Instance!.IsInChat)
                Assert.Equal(beast.MaxHP, beast.HpTarget); // he is told of his sword before he can use it
        });
        Assert.Equal([0, 1], hits.Order()); // the whole story ends on this number
        ExpectFreeTable();
        _game.Until(static () => SceneSubPanels.Instance!.Object.FindBelow<LocationNameAnimation>() is null, "the name of the place to go", 12);
        Assert.False(SaveManager.Instance.HasShownTutorial || Save.TutorialShown);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(7)]
    [InlineData(14)]
    [InlineData(30)]
    [InlineData(45)]
    public void The_opening_can_be_skipped_at_any_moment(float seconds)
    {
        Begin();
        var end = Clock.Current.Game + seconds;
        Watch(() => Save.IntroShown || Clock.Current.Game > end);
        if (!Save.IntroShown)
            _game.Press("Story_Skip_Button");
        ExpectFreeTable();
        _game.Advance(20);
        ExpectFreeTable();
    }

    [Fact]
    public void Escape_asks_before_it_skips_the_opening_also_while_all_is_black()
    {
        Begin();
        _game.Until(static () => Session.IsInStartCutScene && Blackness.Current.Alpha == 1, "the black", 3);
        _game.Strike(Key.Escape);
        _game.Advance(0.5f);
        Assert.True(Session.IsInStartCutScene);
        Assert.True(ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.Object.Get<Panel>().Depth > Blackness.Current.Object.Get<Panel>().Depth);
        _game.Strike(Key.A);
        _game.Strike(Key.Enter);
        ExpectFreeTable();
    }

    [Fact]
    public void Whoever_reads_during_the_opening_closes_his_window_without_skipping_it_and_is_paid_for_no_guest()
    {
        Begin();
        Watch(static () => ChatManager.Instance!.IsInChat);
        Assert.True(CanSkip());
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        _game.Advance(0.5f);
        Assert.False(CanSkip());
        Assert.Empty(SaveManager.Instance.SharedSave.Achievements.Progress);
        _game.Strike(Key.Escape);
        _game.Advance(0.4f);
        Assert.False(CanSkip()); // a slow double click on the window's cross would hit it
        _game.Advance(0.2f);
        Assert.True(CanSkip());

        bool CanSkip() => _game.Scene.Root.Child(SkipButton.ObjectName)?.FindBelow<SimpleButton>(hiddenToo: false) is not null;
    }

    [Fact]
    public void The_guest_of_the_opening_shows_nobody_his_sheet()
    {
        Begin();
        Watch(static () => ChatManager.Instance!.IsInChat);
        Ask(PanelStates.Background);
        Watch(() => _game.Scene.Find<PlayerBattleScreen>() is { IsChoosing: true });
        Ask(PanelStates.BattleMode);

        void Ask(PanelStates state)
        {
            _game.Strike(Key.C);
            _game.Advance(0.5f);
            Assert.Equal(state, ScreenHelper.Instance.CurrentPanelState);
            MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex); // the table is there
            _game.Advance(0.5f);
            Assert.Equal(state, ScreenHelper.Instance.CurrentPanelState);
        }
    }

    [Fact]
    public void An_opening_that_was_left_halfway_plays_again()
    {
        Begin();
        Watch(static () => MasterManager.Instance!.IsInBattleMode);
        Session.ExitGame(save: true);
        _game.Advance(1);
        Assert.Null(_game.Scene.Root.FindNamed("Story dark", hiddenToo: false));
        Assert.True(SceneSubPanels.Instance!.MasterPanel!.IsActiveInScene);
        var left = SaveManager.Instance.GetCampaignSave(0)!; // just left
        Assert.Equal((false, 0), (left.IntroShown, left.TableCharacters.Count));
        Session.ContinueGame(0, left);
        _game.Advance(3);
        Assert.Equal((true, 99), (Session.IsInStartCutScene, Party.Current.Players[2]?.Level));
        Assert.False(PaperStage.Instance!.IsLaid); // the guest has the table for himself
        _game.Press("Story_Skip_Button");
        ExpectFreeTable();
        Assert.True(PaperStage.Instance.IsLaid);
    }

    [Theory]
    [InlineData("C3MQ07", "Place_BigTown")]
    [InlineData("C6MQ01_Battle_FollowUp2", Journey.MenuPlace)]
    public void Save_and_leave_leaves_a_scene_too_and_it_begins_again_later(string name, string place)
    {
        _game.StrikeDownAll();
        _game.StartGame(_disk);
        Session.CreateNewGame(0);
        _game.Advance(1);
        Save.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(place);
        var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // the campaign's
        (quest.QuestState, quest.InitialChatOver, QuestBook.Current.CurrentQuest) = (QuestState.Started, true, quest);
        _game.Advance(1);
        var gold = SaveManager.Instance.SharedSave.Gold;
        quest.ArrivingAt(place);
        _game.Until(static () => ChatManager.Instance!.IsInChat, "the scene", 10);

        _game.Strike(Key.Escape);
        _game.Advance(0.5f);
        Assert.True(IsAskedToSkip());
        _game.Press("Button-Cancel");
        _game.Advance(0.5f);
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        _game.Advance(0.5f);
        _game.Press("System_SaveAndQuit_Button");
        _game.Advance(0.5f);
        Assert.False(IsAskedToSkip());
        _game.Press("Button-Ok");
        _game.Advance(1);
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, Session.IsCampaignLoaded));

        var offers = 0;
        ScreenHelper.Instance.StateChanged += state => offers += state == PanelStates.DungeonMasterMenu && CutsceneManager.Instance!.CanSkip ? 1 : 0;
        Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
        Assert.Equal(QuestState.Started, QuestBook.Current.CurrentQuest?.QuestState);
        _game.PlayUntil(static () => Session.IsInCutScene && ChatManager.Instance!.IsInChat, "the scene once more", 20);
        Assert.Equal((gold, 0), (SaveManager.Instance.SharedSave.Gold, offers));
        _game.Press("Story_Skip_Button");
        _game.PlayUntil(() => QuestBook.Current.IsQuestCompleted(name), "the end");

        static bool IsAskedToSkip() => Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text == Texts.Current.Get("Story_Skip_Button") && label.Object.FindAbove<Popup>() is not null);
    }

    [Fact]
    public void The_first_fight_is_won_and_everybody_keeps_what_it_taught()
    {
        BeginLesson();
        Watch(static () => MasterManager.Instance!.IsInBattleMode);
        Assert.Empty(NPCScreen.Instance!.ShownFigures); // they stand on the table now
        var isToldOfLoan = false;
        Watch(static () => Save.TutorialShown, () => isToldOfLoan |= TestGame.Said?.Contains("It was on loan", StringComparison.Ordinal) == true);
        Assert.True(isToldOfLoan);
        Assert.True(SaveManager.Instance.HasShownTutorial);
        Assert.Equal(QuestState.Delivered, QuestBook.Current.CurrentQuest?.QuestState);
        Assert.Equal(2, Party.Current.PlayersAlive());
        Assert.All(Party.Current.Players.Values, static member => Assert.Equal((0, 0), (member.Conditions.Count, member.UsedSkillPoints)));
        _game.PlayUntil(static () => QuestBook.Current.IsInitialQuestCompleted(), "reward");
        Assert.Empty(MonsterManager.Current.GetAllMonsters(includingDead: true));
    }

    [Fact]
    public void The_keys_stand_on_what_the_lesson_speaks_of_and_nobody_misses_its_end()
    {
        BeginLesson();
        foreach (var member in Party.Current.Players.Values)
            member.Equip(TestGame.Thing("Rusty Rapier"), 0);
        HashSet<string> taught = [];
        Watch(static () => Save.TutorialShown, () =>
        {
            if (_game.Scene.Find<PlayerBattleScreen>() is not { IsChoosing: true } || ControllerSelector.Instance.Initialized)
                return;
            _game.Strike(Key.Space); // shows the focus
            if (ControllerSelector.Instance.CurrentSelection is not { } command || !taught.Add(command.Name))
                return;
            Assert.True(ButtonHints.Current.IsOn(command.Object));
            if (command.Name == "Attack button")
                Assert.Contains("sword", _game.Scene.Root.Child(MasterNote.ObjectName)?.FindBelow<Label>(hiddenToo: false)?.PlainText, StringComparison.Ordinal);
            foreach (var man in MonsterManager.Current.GetAllMonsters(includingDead: false))
                man.TakeDamage(9999, armorPiercing: true, null);
            Assert.Equal(4, MonsterManager.Current.MonstersAlive);
        });
        Assert.Equal(["Attack button", "Skill button 1", "UseItems button"], taught.Order());
    }

    [Fact]
    public void The_enter_key_eats_the_carrot_though_there_is_more_in_the_bag()
    {
        BeginLesson();
        Bag.Current.AddItemToInventory(GameLibrary.Instance.GetItem("Snowball", doNotReturnPlaceHolder: false)!, 10);
        Watch(static () => InBag("Carrot") > 0);
        Watch(() => _game.Scene.Find<PlayerBattleScreen>() is { IsChoosing: true });
        for (var strikes = 0; InBag("Carrot") > 0; strikes++)
        {
            Assert.True(strikes < 10);
            _game.Strike(Key.Enter);
            _game.Advance(0.5f);
        }

        Assert.Equal(10, InBag("Snowball"));

        static int InBag(string name) => Bag.Current.ItemInventory.Where(pile => pile.Key.Name == name).Sum(static pile => pile.Value);
    }

    [Fact]
    public void Somebody_who_can_be_poisoned_learns_what_that_is()
    {
        BeginLesson();
        var party = Party.Current.GetPlayersByInitiative();
        party[0].PassiveSkill = GameLibrary.Instance.GetPlayerByName("Player-Labrat")!.PassiveSkill; // poison doesn't work on a lab coat
        Watch(() => party[1].HasCondition(Condition.ConditionType.Poison));
    }

    [Fact]
    public void The_enter_key_alone_leads_from_the_first_word_to_the_first_reward()
    {
        Begin();
        Strike(static () => QuestBook.Current.IsInitialQuestCompleted());

        void Strike(Func<bool> isDone)
        {
            for (var strikes = 0; !isDone(); strikes++)
            {
                Assert.True(strikes < 500, $"{ScreenHelper.Instance.CurrentPanelState}, {TestGame.Said}");
                if (ScreenHelper.Instance.CurrentPanelState == PanelStates.CreateCharacter)
                    _game.Press("Confirm"); // any friend will do
                else
                    _game.Strike(ScreenHelper.Instance.CurrentPanelState == PanelStates.CharacterSheet ? Key.Escape : Key.Enter);
                _game.Advance(0.5f); // faster, nobody would be believed to have read an answer
            }
        }
    }

    [Fact]
    public void A_first_fight_that_was_left_halfway_begins_anew_and_a_finished_one_goes_on_after_it()
    {
        BeginLesson(_disk);
        Watch(static () => MasterManager.Instance!.IsInBattleMode);
        Leave();
        Assert.Equal((Journey.MenuPlace, 2, null), (Journey.Current.Place, Party.Current.PlayersAlive(), QuestBook.Current.CurrentQuest));
        _game.Advance(2);
        _game.Press("Button-Quests");
        Watch(static () => Save.TutorialShown);
        Leave();
        Assert.Equal(GameManager.FirstPlace, Journey.Current.Place);
        _game.PlayUntil(static () => QuestBook.Current.IsInitialQuestCompleted(), "reward");

        void Leave()
        {
            Session.ExitGame(save: true);
            _game.Advance(1);
            var told = _game.Scene.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText).ToList();
            Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
            _game.Frame();
            Assert.Contains(told, static text => text.StartsWith($"{Texts.Current.Get(Journey.Current.Place, "Places")}, ", StringComparison.Ordinal));
        }
    }

    [Theory]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(15)]
    [InlineData(22)]
    public void Whoever_skips_the_first_fight_has_lost_and_won_nothing(float seconds)
    {
        BeginLesson();
        var before = Party.Current.Players.Values.Select(static member => (member.HpTarget, member.MpTarget, member.UsedSkillPoints, member.Position)).ToList();
        var end = Clock.Current.Game + seconds;
        Watch(() => Clock.Current.Game > end);
        Assert.False(Save.TutorialShown);
        _game.Press("Story_Skip_Button");
        _game.Advance(0.1f);
        Assert.Equal(before, Party.Current.Players.Values.Select(static member => (member.HpTarget, member.MpTarget, member.UsedSkillPoints, member.Position)));
        Assert.Equal((true, false, 0), (Save.TutorialShown, SaveManager.Instance.HasShownTutorial, Bag.Current.ItemInventory.Count));
        Assert.Empty(MonsterManager.Current.GetAllMonsters(includingDead: true));
        _game.PlayUntil(static () => QuestBook.Current.IsInitialQuestCompleted(), "next job");
    }

    [Fact]
    public void The_lesson_waits_in_the_handbook_and_changes_nobody()
    {
        BeginLesson();
        _game.Press("Story_Skip_Button"); // only the words
        _game.Until(static () => ChatManager.Instance!.IsChoosing, "the question whether to learn", 1);
        _game.Advance(0.1f);
        Assert.False(_game.Scene.Root.FindNamed("Story_Skip_Button")!.IsActiveInScene);
        _game.Scene.Find<ChatBalloonOption>()!.SelectOption(1);
        _game.PlayUntil(static () => QuestBook.Current is { CanRepeatLesson: true }, "a free evening");
        _game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu, after the title of the first chapter");
        Party.Current.Players.Values[0].HpTarget = 7;
        Party.Current.Players.Values.ToList().ForEach(static member => member.Skills.Find(static skill => !skill.IsPassive)!.LearntLevel = 1); // their own
        var (before, isToldOfLoan) = (Know(), false);
        for (var time = 0; time < 2; time++)
        {
            ScreenHelper.Instance.Trigger(PanelStates.Handbook);
            ScreenHelper.Instance.GetScreen<PlayersHandbook>()!.OpenChapter(1);
            _game.Advance(0.5f);
            if (time == 0)
                _game.Press("Handbook_Lesson_Button");
            else
                new List<Key> { Key.S, Key.W, Key.D, Key.Enter }.ForEach(key => _game.Strike(key));
            _game.Advance(0.1f);
            Assert.True(Session.IsInCutScene, $"{time}: {ControllerSelector.Instance.CurrentSelection?.Name}");
            _game.PlayUntil(static () => MasterManager.Instance!.IsInBattleMode, "removal men");
            Watch(static () => !Session.IsInCutScene, () => isToldOfLoan |= _game.Scene.Root.Child(MasterNote.ObjectName)?.FindBelow<Label>(hiddenToo: false)?.PlainText.Contains("loan", StringComparison.Ordinal) == true);
            _game.Advance(2);
            Assert.Equal((before, false), (Know(), isToldOfLoan));
            Assert.Equal((true, PanelStates.DungeonMasterMenu), (QuestBook.Current.CanRepeatLesson, ScreenHelper.Instance.CurrentPanelState));
        }

        static string Know() => string.Join(' ', Party.Current.Players.Values.Select(static member => $"{member.HpTarget} {member.MpTarget} {member.Experience + member.GainedXP} {member.UsedSkillPoints}")
            .Append($"{SaveManager.Instance.SharedSave.Gold} {Bag.Current.ItemInventory.Values.Sum()}"));
    }

    [Fact]
    public void After_a_long_evening_somebody_comes_to_the_door_once()
    {
        _game.StartCampaign();
        Assert.False(IsSomebodyHere());
        SaveManager.Instance.SharedSave.LifeTimePlayed = 4 * 60 * 60;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Assert.False(IsSomebodyHere()); // the rewards may still be counted
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.5f);
        Assert.Contains("Three hours", TestGame.Said, StringComparison.Ordinal);
        Watch(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.MallScreen);
        ScreenHelper.Instance.GetScreen<MallScreen>()!.Close();
        Assert.False(IsSomebodyHere());
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);

        bool IsSomebodyHere()
        {
            StatsCenter.EndedQuest(new Quest(), "delivered", false);
            _game.Advance(6);
            return ChatManager.Instance!.IsInChat;
        }
    }

    [Fact]
    public void Notes_are_written_once()
    {
        _game.StartCampaign();
        var thing = _game.Scene.Root.Add(new SimpleButton("Attack button"));
        Assert.Contains("fist", Text(), StringComparison.Ordinal);
        Assert.Null(Text());

        string? Text()
        {
            CutsceneManager.Instance!.Run(ButtonHints.Current.Attack());
            _game.Advance(0.5f);
            var note = _game.Scene.Root.Child(MasterNote.ObjectName)!;
            Assert.True(thing.IsAlive());
            var text = note.FindBelow<Label>(hiddenToo: false)?.PlainText;
            ButtonHints.Current.Remove();
            _game.Advance(0.5f);
            Assert.Null(_game.Scene.Root.Child(MasterNote.ObjectName));
            return text;
        }
    }

    private void Begin()
    {
        _game.StartGame(_disk);
        Session.CreateNewGame(0, withOpening: true);
        _game.Frame();
    }

    private void BeginLesson(MemoryDisk? disk = null)
    {
        if (disk is null)
        {
            _game.StartCampaign();
        }
        else
        {
            _game.StartGame(disk);
            Session.CreateNewGame(0);
            _game.Advance(2);
        }

        Save.TutorialShown = false;
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ00_Slay")!);
        _game.PlayUntil(static () => Session.IsInCutScene, "removal men");
    }

    // Reads, agrees to everything, and hits whoever stands in front.
    private void Watch(Func<bool> isDone, Action? look = null)
    {
        for (var frames = 0; !isDone(); frames++)
        {
            Assert.True(frames < 60 * 300, "The scene never ends.");
            if (frames % 20 == 0)
                Act();
            look?.Invoke();
            _game.Frame();
        }
    }

    private void Act()
    {
        if (_game.Scene.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } answers)
            answers.SelectOption(0);
        else if (ChatManager.Instance is { IsInChat: true } talk)
            talk.GoToNextChat();
        else if (HUD.Instance?.TerrainEffectHud is { IsDescriptionOpen: true } terrain)
            terrain.CloseDescription();
        else if (_game.Scene.Find<PlayerBattleScreen>() is { IsChoosing: true })
            Messenger.Send(new MessageChooseMonster(MonsterManager.Current.GetFirstTargetableMonster()!.SeatIndex));
    }

    private void ExpectFreeTable()
    {
        _game.Advance(2);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal((Journey.MenuPlace, false, 0), (Journey.Current.Place, Session.IsInCutScene, Party.Current.Players.Count));
        Assert.Equal([false, true, false, true, false], Party.Current.Chairs.Select(static chair => chair.Active));
        Assert.DoesNotContain("Place_SteamFlats", Save.PlacesVisited.Keys);
        Assert.Empty(MonsterManager.Current.GetAllMonsters(includingDead: true));
        Assert.Null(ChatBalloon.Shown);
        Assert.Equal(0, Blackness.Current.Alpha);
        Assert.True(Session.IsMasterEnabled && SceneSubPanels.Instance!.MasterPanel!.IsActiveInScene);
        Assert.True(FreeChair(1));
        Assert.True(ControllerSelector.Instance.Initialized); // the keys go on at once

        static bool FreeChair(int chair) => Party.Current.Chairs[chair].AllBelow<HitBox>().All(static box => box.IsEnabled);
    }
}
