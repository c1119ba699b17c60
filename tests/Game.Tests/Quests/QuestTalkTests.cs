/*
 * Tests what is said around a quest: which rows of a text table make up its script, who is shown
 * beside the quest panel, and how talk, failure, payment and travel follow on one another. Many
 * tests build a quest named Q with Begin, which also supplies its texts, then click through the
 * talk with Read or let PlayUntil play on until a condition holds. The state of the game is
 * reached through static entry points such as QuestBook.Current, so each test starts a TestGame of
 * its own first and disposes it at the end.
 */
namespace FiveChairs.Game.Tests;

public class QuestTalkTests
{
    private static Quest Current => QuestBook.Current.CurrentQuest!; // every test takes one

    [Fact]
    public void A_script_has_its_lines_up_to_the_first_missing_one_and_those_that_only_some_remember()
    {
        // Q_Initial_3 is missing, so the script ends after "two" and number 4 is not reached. The
        // key Q_Initial_1_Cat_1 is made of LocalizationKey, AdKey and a number; its line is left
        // out until the quest in TriggerName is completed.
        using var game = Begin(
            new() { AdditionalDialogues = [new() { LocalizationKey = "Q_Initial_1", AdKey = "Cat", TriggerName = "Earlier" }] },
            "Q_Initial,Story,npc_farmer,,,",
            "Q_Initial_1,one,,,,", "Q_Initial_2,two,,NPCLeft,,", "Q_Initial_4,never,,,,", "Q_Initial_1_Cat_1,purr,,,,",
            "Q_Middle_1,no header,,,,");
        Assert.Equal(["one", "two"], Read(game));
        Assert.Equal(("Story", "npc_farmer"), (Current.Story, Current.StorySpeaker));

        // Fulfils the trigger of the extra line. When Startup tells the talk again, "purr" comes
        // right after the line whose key it extends, not at the end.
        QuestBook.Current.AddQuestCompleted("Earlier");
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Current.Startup();
        Assert.Equal(["one", "purr", "two"], Read(game));
        // In this state the talk is looked up under Q_Middle. That has a first line here but no
        // header row, so nothing is said and the story of the beginning stays.
        Current.QuestState = QuestState.Completed;
        Current.ShowChatAndUpdateQuestState();
        Assert.Empty(Read(game));
        Assert.Equal("Story", Current.Story);
    }

    [Fact]
    public void Friends_know_what_is_in_the_bag_and_what_somebody_wears()
    {
        using var game = new TestGame();
        game.UseContent();
        var kimono = GameLibrary.Instance.FindItem("Kimono")!; // a quest wants it
        Assert.Equal("", Remarks());
        Bag.Current.AddItemToStash(kimono, 1);
        Assert.Equal("ThingElsewhere", Remarks());
        // The test doesn't take away the kimono in the stash, yet ThingElsewhere no longer
        // applies: what is in the bag goes first.
        Bag.Current.AddItemToInventory(kimono, 1);
        Assert.Equal("ThingInBag", Remarks());

        // Joins the trigger types of the extra dialogues that apply at this moment; the quest need
        // not be taken for it. Two that applied at once would give two words, so each assertion
        // also proves that no other remark applies.
        static string Remarks() => string.Join(' ', GameLibrary.Instance.GetQuest("E1C4MQ01_Craft")!.AdditionalDialogues
            .Where(static more => more.UseAdditionalDialogue).Select(static more => more.TriggerType));
    }

    [Theory]
    [InlineData("npc_farmer", "NPCLeft", 1)]
    [InlineData("npc_farmer", "NPCRight", 1)] // and not at both sides
    [InlineData("", "NPCRight", 0)] // the game master tells it
    public void Only_who_tells_the_story_over_the_quest_panel_stays_beside_it(string teller, string side, int figures)
    {
        // The sprite in the header row is the teller of the story, the one in the next row speaks
        // the line on the given side. When the farmer is both, he stays as one figure; when the
        // header names nobody, he leaves with his line.
        using var game = Begin(new(), $"Q_Initial,Story,{teller},,,", $"Q_Initial_1,one,npc_farmer,{side},,");
        Read(game);
        game.Advance(1);
        Assert.Equal((PanelStates.QuestMenu, "Story"), (ScreenHelper.Instance.CurrentPanelState, ChatBalloon.Shown?.ShownOptions.Text));
        Assert.Equal(figures, NPCScreen.Instance!.ShownFigures.Count()); // part of the table
    }

    [Fact]
    public void Whoever_tries_again_only_goes_where_the_words_led()
    {
        // Only the second row fills the teleport column. After a failure the rows that lead
        // nowhere are skipped, so "there" alone is left of four lines.
        using var game = Begin(new(), "Q_Initial,Story,,,,", "Q_Initial_1,long,,,,", "Q_Initial_2,there,,,Place_Forest,", "Q_Initial_3,longer,,,,", "Q_Initial_4,last,,,,");
        Assert.Equal(["long", "there", "longer", "last"], Read(game));
        Current.QuestState = QuestState.Failed;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Current.Startup();
        Assert.Equal(["there"], Read(game)); // the last word may answer somebody
        Assert.Equal("Place_Forest", Journey.Current.Place);
    }

    [Theory]
    [InlineData("C2MQ03_Battle", "C2MQ03_Battle_BattleStart_1")] // not "He'd sink", of Brannoc, while the ferryman does
    [InlineData("C2MQ06_Battle", "C2MQ06_Battle_BattleStart_1")] // not "READ it?", which answers somebody
    [InlineData("C6SQ01_Escort")] // not "Walk him there", on the spot
    public void Whoever_tries_again_on_the_spot_hears_no_answer_to_what_nobody_asks(string name, params string[] lines)
    {
        using var game = new TestGame().StartAdventure();
        // When the party has to act in a fight, its living members strike themselves down, so the
        // first try is lost.
        game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest(name)!); // in the content
        // With QuestAlert off as well, the news of the failure is no longer pending when the
        // second try begins to be recorded.
        game.PlayUntil(static () => Current is { QuestState: QuestState.Failed, QuestAlert: false }, "failure");
        // Takes the place of the command above, so that the second try is won.
        game.StrikeDownAll();
        HashSet<string> said = [];
        game.PlayUntil(static () => Current.QuestState is QuestState.Completed or QuestState.Delivered, "second try", watch: () => said.Add(TestGame.Said ?? ""));
        // Lists the keys as Initial_1, BattleStart_1, Initial_2 and so on up to number 5. Only
        // those that the quest's sheet has and that were said in the second try are compared, so a
        // line that should have been skipped shows up as a surplus. For the escort nothing at all
        // may be left.
        var script = Enumerable.Range(1, 5).SelectMany(number => new[] { $"{name}_Initial_{number}", $"{name}_BattleStart_{number}" });
        Assert.Equal(lines, script.Where(key => Texts.Current.Has(key, Current.Sheet) && said.Contains(Texts.Current.Get(key, Current.Sheet))));
    }

    [Fact]
    public void Whoever_asks_for_a_quest_before_the_table_tells_of_it_hears_it_once()
    {
        using var game = Begin(new(), "Q_Initial,Story,,,,", "Q_Initial_1,one,,,,", "Q_Initial_2,two,,,,", "Aside,aside,,,,");
        Read(game);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        TestGame.Chat.Remark(new() { Key = "Aside", Sheet = "FiveChairs" });
        game.Until(static () => TestGame.Said == "aside", "a remark");
        Current.Startup(); // its talk waits for the end of the remark
        // Asks for the same talk a second time, after Startup. Only one of the two requests may be
        // carried out, or Read would find "one" and "two" twice.
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.Until(static () => TestGame.Said != "aside", "the remark's end");
        Assert.Equal(["one", "two"], Read(game));
    }

    [Fact]
    public void A_friend_at_the_table_says_a_line_in_his_own_words()
    {
        // The speaker Player marks a line of the party. A row whose key adds the name of a
        // member's kind replaces it: the goth sits at the table and the surfer doesn't, so neither
        // the common line nor the surfer's is heard.
        using var game = Begin(new(), "Q_Initial,Story,,,,", "Q_Initial_1,anybody's,,Player,,", "Q_Initial_1_goth,the goth's,,,,", "Q_Initial_1_surfer,nobody's,,,,");
        Assert.Equal(["the goth's"], Read(game));
    }

    [Fact]
    public void A_line_can_lead_the_party_elsewhere()
    {
        using var game = Begin(new(), "Q_Initial,Story,,,,", "Q_Initial_1,here,,,Place_Nowhere,", "Q_Initial_2,there,,,Place_Forest,", "Q_Initial_3,then,,,,");
        // A place that doesn't exist is reported with this message and the talk goes on where the
        // party stands.
        game.Expected.Add("PLACE NOT FOUND");
        List<string> places = [];
        Read(game, () => places.Add(Journey.Current.Place));
        // The place is noted while each line is shown. At "here" and "there" the party is still in
        // the village, and only at "then" is it in the forest: a line leads away when it is left,
        // not when it appears.
        Assert.Equal(["Place_SpawnPointVillage", "Place_SpawnPointVillage", "Place_Forest"], places);
    }

    [Fact]
    public void An_answer_can_be_chosen_again_after_a_failure()
    {
        using var game = Begin(
            new() { QuestType = QuestType.Option, FollowUpOptions = ["Q_Left", "Q_Right"], WherePlace = QuestPlaces.Place_Forest },
            "Q_Option,?,,,,", "Q_Option_1,left,,,,", "Q_Option_2,right,,,,");
        // Both name Q as the quest before them and are found by their names, so they must be known
        // before the question is answered.
        TestGame.Know(
            new Quest { Name = "Q_Left", PreviousQuestName = "Q", QuestType = QuestType.Bribe, HowMany = 1000, WherePlace = QuestPlaces.Place_Forest },
            new Quest { Name = "Q_Right", PreviousQuestName = "Q", QuestType = QuestType.Travel, WherePlace = QuestPlaces.Place_Forest, DeliveryPlace = QuestPlaces.Place_Forest });
        // The first answer leads to a bribe of 1000, which is more than the party can pay, so that
        // way fails. Playing on from there must reach the other answer, although one was already
        // chosen.
        game.PlayUntil(static () => Current is { Name: "Q_Left", QuestState: QuestState.Failed }, "failure");
        game.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("Q_Right") && QuestBook.Current.CurrentQuest is null, "the other way");
        Assert.True(QuestBook.Current.IsQuestCompleted("Q"));
        Assert.False(QuestBook.Current.IsQuestCompleted("Q_Left"));
    }

    [Fact]
    public void Whoever_comes_back_with_enough_gold_pays_and_is_not_asked_where_it_is()
    {
        using var game = Begin(new() { QuestType = QuestType.Bribe, HowMany = 300, WherePlace = QuestPlaces.Place_Forest }, "Q_Failed,Poor,,,,", "Q_Failed_1,no gold?,,,,");
        SaveManager.Instance.SharedSave.Gold = 100;
        // 300 wanted less 100 at hand leaves 200. The fare for two adds 20, which makes 220; a
        // fare of 0 leaves it out.
        Assert.Equal((220, 200), (Current.MissingGold(), Current.MissingGold(fare: 0))); // two go there
        game.PlayUntil(static () => Current.QuestState == QuestState.Failed, "failure");
        SaveManager.Instance.SharedSave.Gold = 300;
        List<string?> said = [];
        // Watches from before the payment to the end, as the question about missing gold could
        // otherwise come and go unseen.
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest is null, "delivery", watch: () => said.Add(TestGame.Said));
        Assert.DoesNotContain("no gold?", said);
    }

    [Fact]
    public void The_gold_is_asked_for_by_whoever_gets_it()
    {
        // The king tells the story, but the row Q_Due names the clerk. Once the question opens,
        // text and figure must come from that row. The gold is due in the village where the quest
        // begins, so no journey lies between talk and question.
        using var game = Begin(
            new() { QuestType = QuestType.Bribe, HowMany = 300, WherePlace = QuestPlaces.Place_SpawnPointVillage },
            "Q_Initial,Story,npc_king,,,", "Q_Initial_1,pay there,npc_king,NPCLeft,,", "Q_Due,three hundred,npc_clerk,,,");
        SaveManager.Instance.SharedSave.Gold = 300;
        game.PlayUntil(static () => TestGame.Chat.IsChoosing, "the question");
        game.Advance(0.5f);
        Assert.Equal(("three hundred", "npc_clerk"), (TestGame.Said, NPCScreen.Instance!.Left.Picture)); // part of the table
    }

    [Fact]
    public void Nobody_turns_to_the_game_master_before_he_has_paid_also_when_somebody_still_remarks_on_the_place()
    {
        using var game = Begin(new() { QuestType = QuestType.Bribe, HowMany = 300, WherePlace = QuestPlaces.Place_Forest });
        SaveManager.Instance.SharedSave.Gold = 300;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_Forest");
        game.Until(static () => !ITable.IsPlaceChanging, "the forest");
        // As long as this balloon hangs, the arrival must not yet ask for the gold, and ToggleMenu
        // must not open the menu in the meantime either. Once it is destroyed, the question has to
        // come within a second.
        var remark = ChatBalloon.Create(new() { Text = "So many trees." });
        Current.ArrivingAt("Place_Forest");
        game.Advance(1);
        MasterManager.Instance!.ToggleMenu();
        Assert.Equal((PanelStates.Background, false), (ScreenHelper.Instance.CurrentPanelState, TestGame.Chat.IsChoosing));
        remark.Destroy();
        game.Until(static () => TestGame.Chat.IsChoosing, "the question", 1);
        var isOffered = false;
        // Checks each change of panel and keeps a hit, since a menu that opens for only a moment
        // during the payment would be missed by a look at the end.
        ScreenHelper.Instance.StateChanged += state => isOffered |= state == PanelStates.DungeonMasterMenu && QuestBook.Current.CurrentQuest is { IsPaying: true };
        MasterManager.Instance.IsAvailable = true;
        GameManager.Instance.OpenMenuSoon(); // as after an ambush on the way
        game.Advance(1);
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu");
        Assert.False(isOffered);
    }

    [Fact]
    public void Whoever_spoke_from_the_other_side_hears_the_answer_and_what_the_party_asks_in_turn()
    {
        // The two lines differ only in case, so that "MINE" at the question proves that the last
        // words stay, not the first. The party's "really?" has no sprite: it must neither add a
        // figure nor drive away the one it is put to.
        using var game = Begin(
            new() { QuestType = QuestType.Travel, WherePlace = QuestPlaces.Place_SpawnPointVillage },
            "Q_Middle,Story,,,,", "Q_Middle_1,mine,npc_mapmaker,NPCLeft,,", "Q_Middle_2,MINE,npc_mapmaker_red,NPCRight,,", "Q_Option,[fakeoption] Whose?,,,,", "Q_Option_1,left,,,,", "Q_Option_2,right,,,,",
            "Q_End,Over,,,,", "Q_End_1,really?,,Player,,", "Q_End_2,mine,npc_mapmaker,NPCLeft,,");
        game.PlayUntil(static () => TestGame.Chat.IsChoosing, "the question");
        game.Advance(0.5f);
        Assert.Equal(("MINE", 2), (TestGame.Said, NPCScreen.Instance!.ShownFigures.Count())); // part of the table
        game.PlayUntil(static () => TestGame.Said == "really?", "the party's own question");
        Assert.Equal(2, NPCScreen.Instance.ShownFigures.Count());
        game.PlayUntil(static () => !TestGame.Chat.IsInChat, "end");
        Assert.Empty(NPCScreen.Instance.ShownFigures);
    }

    [Fact]
    public void Whoever_has_slain_enough_hears_of_it_before_the_next_quest_begins()
    {
        using var game = Begin(
            new() { QuestType = QuestType.Slay, What = "Boar", HowMany = 1, FollowUpName = "Q_Next", WherePlace = QuestPlaces.Place_SpawnPointVillage, DeliveryPlace = QuestPlaces.Place_SpawnPointVillage },
            "Q_Initial,Story,,,,", "Q_Middle,Done,,,,", "Q_Middle_1,well fought,,,,", "Q_End,Over,,,,", "Q_End_1,here is more,,,,");
        TestGame.Know(new Quest { Name = "Q_Next", PreviousQuestName = "Q", QuestType = QuestType.Travel, WherePlace = QuestPlaces.Place_Forest });
        game.Advance(0.5f);
        // Sets the count instead of fighting: one boar of one wanted fulfils the quest.
        Current.CurrentHowMany = 1;
        List<string> said = [];
        // Enters each text once, in the order of its first appearance, however long it stays. The
        // words of Q_Middle and Q_End must both have been shown by the time Q_Next is the current
        // quest.
        game.PlayUntil(static () => Current.Name == "Q_Next", "next quest", watch: () => said.AddRange(TestGame.Said is { } text && !said.Contains(text) ? [text] : []));
        Assert.Equal(["well fought", "here is more"], said);
    }

    /// <summary>
    /// Starts an adventure with a quest that is taken already. The rows follow the columns of the
    /// header below, so a row without sprite, speaker, teleport and mood ends in four commas. Name
    /// and origin given by the caller are overwritten: the texts are found by keys that begin with
    /// Q. Texts and quest have to be known before TakeQuest, which begins the talk. The caller
    /// disposes the game.
    /// </summary>
    private static TestGame Begin(Quest quest, params string[] texts)
    {
        var game = new TestGame().StartAdventure();
        game.UseTexts("FiveChairs", ["key,en,sprite,speaker,teleport,mood", .. texts]);
        game.Expected.AddRange(["Interface.csv", "Quest already completed"]);
        (quest.Name, quest.OriginPlace) = ("Q", QuestPlaces.Place_SpawnPointVillage);
        TestGame.Know(quest);
        QuestBook.Current.TakeQuest(quest);
        return game;
    }

    /// <summary>
    /// Clicks through the talk and returns its texts in order. A text is entered when it differs
    /// from the last one, so a line that stays for several steps counts once, but so would two
    /// equal lines in a row. After 300 steps it gives up and returns what it has, so an endless
    /// talk fails the comparison instead of hanging. The watch runs before the click that leaves
    /// the line and sees the game as it is while the line is shown.
    /// </summary>
    private static List<string> Read(TestGame game, Action? watch = null)
    {
        var said = new List<string>();
        game.Advance(0.1f);
        for (var steps = 0; steps < 300 && TestGame.Chat.IsInChat; steps++)
        {
            if (TestGame.Said is { } text && said.LastOrDefault() != text)
            {
                said.Add(text);
                watch?.Invoke();
            }

            TestGame.Chat.GoToNextChat();
            game.Advance(0.1f);
        }

        return said;
    }

    [Fact]
    public void Escape_leaves_the_quest_panel_for_the_game_masters_menu()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ01_Slay")!);
        game.PlayUntil(static () => ScreenHelper.Instance.IsPanelActive("Panel-Quest"), "quest panel");
        game.Strike(Key.Escape);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 1);
    }

    [Theory]
    [InlineData(0, "C1MQ00_Slay_Initial_1")]
    [InlineData(1, "C1MQ00_Slay_Initial_1_again")]
    public void Veterans_hear_other_words_than_beginners(int round, string key)
    {
        using var game = new TestGame().StartCampaign();
        // The round is looked up when the script is read, so no quest has to be taken: round 0
        // gives the plain key, round 1 the one that ends in "_again".
        SaveManager.Instance.CampaignSave!.NewGamePlus = round;
        Assert.Equal(key, Script.Read("C1MQ00_Slay_Initial", GameLibrary.Instance.GetQuest("C1MQ00_Slay")!.Sheet)[0].Key);
    }
}
