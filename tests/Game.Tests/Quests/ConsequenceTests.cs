/*
 * Checks that answers given in one quest are remembered and shape later ones: who stands in a
 * fight, who helps, and which quest comes next. QuestBook.Current holds the answers and completed
 * quests, and the tests either play up to an answer or enter it there directly. Several tests run
 * two games one after the other on the same MemoryDisk, so that only what was saved reaches the
 * second. PlayUntil and Until drive the game on until a condition holds.
 */
namespace FiveChairs.Game.Tests;

public class ConsequenceTests
{
    /// <summary>
    /// Looked up at each use, as a test may start a second game with another manager.
    /// </summary>
    private static BattleManager Battle => BattleManager.Instance!; // a campaign runs

    private static IEnumerable<Quest> Quests => GameLibrary.Instance.GetAllQuests();

    /// <summary>
    /// Each row gives the quest that asks, the number of its answers, and the quest that has to be
    /// open afterwards whichever answer was given.
    /// </summary>
    [Theory]
    [InlineData("C1MQ10_Slay", 2, "C1MQ05_Dungeon")]
    [InlineData("C2MQ07_Option", 2, "C3MQ01_Travel")]
    [InlineData("C3MQ08_Option", 2, "C4MQ01_Bribe")]
    [InlineData("C4MQ05_Travel", 2, "C4MQ06_Slay")]
    [InlineData("C5MQ07_Option", 4, "C5MQ08_Battle")]
    [InlineData("C6MQ00_Seat", 3, "C6MQ01_Battle")]
    [InlineData("E1C2MQ01_Travel", 2, "E1C3MQ01_Collect")]
    [InlineData("E2C5MQ01", 2, "E2C9MQ09")]
    [InlineData("E3C1MQ01_Travel", 2, "E3C1MQ02_Dungeon")]
    public void Every_answer_leads_on_to_the_next_quest_and_is_met_again(string asking, int answers, string next)
    {
        List<string> met = [];
        for (var answer = 0; answer < answers; answer++)
        {
            // A new game for each answer, so that nothing remembered from the last one can count
            // again.
            using var game = new TestGame().RollFreely().StartAdventure();
            game.OnlyAnswer = answer;
            SaveManager.Instance.SharedSave.Gold = 5000;
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest(asking)!);
            // Both are needed: the asking quest must be over, and the next one must have its
            // conditions met.
            game.PlayUntil(() => QuestBook.Current.CurrentQuest is null && Place.CheckQuestPrerequisites(GameLibrary.Instance.GetQuest(next)!), next);
            // Exactly one consequence in the whole content may be remembered. None would mean that
            // the answer is never met again, two that answers run into each other.
            var consequence = Assert.Single(Quests.SelectMany(static quest => quest.Consequences), static one => QuestBook.Current.Remembers(one.Chosen));
            met.Add(consequence.Chosen);
        }

        // If two answers left the same trace, a later quest couldn't tell them apart.
        Assert.Distinct(met);
    }

    /// <summary>Who stands there, how healthy the first one is, and who helps.</summary>
    [Theory]
    [InlineData("C5MQ08_Battle", "", "Deno Fevil Invigilator Invigilator Invigilator", 1, "")]
    [InlineData("C5MQ08_Battle", "C5MQ07_Gold", "Deno Fevil Invigilator Invigilator", 1, "")]
    [InlineData("C5MQ08_Battle", "C5MQ07_Fight", "Deno Fevil Invigilator Invigilator Invigilator", 0.85f, "")]
    [InlineData("C5MQ08_Battle", "C5MQ07_Page", "Deno Fevil Invigilator Invigilator Invigilator", 1, "npc_brannoc")]
    [InlineData("C4MQ07_Battle", "C3MQ08_Go C4MQ05_Travel_Option_2", "Toxic scavenger", 1, "")]
    [InlineData("C4MQ07_Battle", "C3MQ08_Explain C4MQ05_Travel_Option_1", "Toxic scavenger Warranty Robot Rat Trap", 0.8f, "npc_islander")]
    [InlineData("C6MQ01_Battle", "C6MQ00_Seat_Option_3", "Eye Lord", 1, "npc_dennis")]
    public void A_fight_owes_its_looks_to_what_was_decided_before_the_game_was_closed(string fight, string chosen, string monsters, float health, string friend)
    {
        // The only thing that both games share. The first is disposed before the second starts, so
        // the fight can rest only on what was written here.
        var disk = new MemoryDisk();
        using (var game = new TestGame().RollFreely())
        {
            game.StartGame(disk);
            GameManager.Instance.CreateNewGame(0);
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
            var save = SaveManager.Instance.CampaignSave!;
            save.InitialQuestCompleted = true;
            // An empty text gives no entries, so that row plays the fight with nothing decided.
            foreach (var choice in chosen.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // Answers are counted from 1 in names and from 0 in calls: C4MQ05_Travel_Option_2
                // becomes the quest C4MQ05_Travel with answer 1. Names without an option, such as
                // C5MQ07_Gold, are entered as completed quests.
                if (choice.Split("_Option_") is [var quest, var answer])
                    QuestBook.Current.RememberAnswer(quest, int.Parse(answer) - 1);
                else
                    QuestBook.Current.AddQuestCompleted(choice);
            }

            game.Advance(0.1f);
            Devices.Current.Window.Close();
        }

        using (var game = new TestGame().RollFreely())
        {
            game.StartGame(disk);
            // Slot 0, the one in which the first game was created.
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest(fight)!);
            game.PlayUntil(static () => Battle.InBattle, "fight");
            var foes = MonsterManager.Current.GetAllMonsters(includingDead: false);
            // Highest level first; foes of the same level keep the order in which the manager
            // lists them. The names in the rows have to follow this.
            Assert.Equal(monsters, string.Join(' ', foes.OrderByDescending(static foe => foe.Level).Select(static foe => foe.Name)));
            // The pattern always matches and only gives the highest level a name, so the 0 is
            // never used. The first foe of that level is measured, and the cast keeps the division
            // from being cut to 0 or 1.
            Assert.Equal(health, foes.Max(static foe => foe.Level) is var top ? (float)foes.Find(foe => foe.Level == top)!.HpTarget / foes.Find(foe => foe.Level == top)!.MaxHP : 0, 0.01f);
            Assert.Equal(friend, string.Join(' ', Battle.Friends.Select(static one => one.Name)));
        }
    }

    [Theory]
    [InlineData("C5MQ07_Page", true)] // he throws
    [InlineData("C5MQ07_Lunch", false)] // he has sandwiches
    public void A_friend_helps_in_each_round_and_goes_home_after_the_fight(string chosen, bool hurts)
    {
        using var game = new TestGame().RollFreely().StartAdventure();
        QuestBook.Current.AddQuestCompleted(chosen);
        // With everybody under cover, any harm to the foes comes from the friend.
        game.Command(static member => member.StartCover(endTurn: true)); // nobody else hurts anybody
        var hungry = Party.Current.Players.Values[0];
        // At half health, so that healing has room to show.
        hungry.SetHealth(hungry.MaxHP / 2, instant: true);
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C5MQ08_Battle")!);
        var acts = 0;
        // Added before the game plays on, so that the first act isn't missed.
        BattleEvents.Current.FriendActs += _ => acts++;
        game.PlayUntil(() => acts > 0, "help");
        // Gives the throw or the sandwich time to take effect before health is compared.
        game.Advance(0.4f);
        var foes = MonsterManager.Current.GetAllMonsters(includingDead: false);
        // The damage to all foes is summed and held against a tenth of the largest one's health.
        // For the friend who heals, the same comparison has to be false.
        Assert.Equal(hurts, foes.Sum(static foe => foe.MaxHP - foe.HpTarget) > 0.1f * foes.Max(static foe => foe.MaxHP)); // his first throw counts; they share it
        Assert.Equal(!hurts, hungry.HpTarget > hungry.MaxHP / 2);
        // From here on the party strikes to kill, since under cover it would not end the fight.
        game.StrikeDownAll();
        game.PlayUntil(static () => !Battle.InBattle, "end of the fight");
        Assert.Empty(Battle.Friends);
    }

    [Fact]
    public void Nobody_pays_for_getting_up_where_the_last_words_raise_everybody()
    {
        var disk = new MemoryDisk();
        using (var game = Open(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            Cheats.PlayersAlwaysGoFirst = true;
            game.StrikeDownAll();
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C6MQ01_Battle")!);
            game.PlayUntil(static () => Battle.InBattle, "fight");
            // Somebody has to be dead at the victory, otherwise there would be nobody to raise.
            Party.Current.Players.Values[^1].Die();
            game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "victory");
            Assert.NotEmpty(Fallen());
            // Yields the disk for the second game while this one plays on. So both ways are tried:
            // hearing the last words to the end here, and leaving at the rewards and continuing
            // below.
            disk = TestGame.Close(disk); // some leave over the rewards
            // Also stops at the menu, so if nobody was raised the next line says so instead of the
            // wait running out.
            game.PlayUntil(static () => !Fallen().Any() || ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the last words");
            Assert.Empty(Fallen());
        }

        using (var game = Open(disk))
        {
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
            // The fight is saved as already won, so it isn't played again.
            Assert.Equal(("C6MQ01_Battle", QuestState.Delivered), (QuestBook.Current.CurrentQuest?.Name, QuestBook.Current.CurrentQuest?.QuestState));
            Assert.Empty(Fallen());
        }

        // Not stored but looked up anew at each call, so it shows who is dead at that moment.
        static IEnumerable<PlayerCharacter> Fallen() => Party.Current.Players.Values.Where(static member => member.IsDead);
    }

    [Fact]
    public void The_last_quest_of_a_chapter_leads_to_a_moment_for_the_next()
    {
        using var game = new TestGame().StartCampaign().SilenceMerchant();
        var campaign = SaveManager.Instance.CampaignSave!;
        campaign.InitialQuestCompleted = true;
        // All that comes before the chapter's last errand, which is then set up as completed and
        // only has to be handed in.
        campaign.CompletedQuests.AddRange(["C1MQ00_Slay", "C1MQ01_Slay", "C1MQ02_Slay", "C1MQ02_Slay_FollowUp", "C1MQ03_Collect", "C1MQ10_Slay", "C1MQ10_Slay_FollowUpOption1", "C1MQ05_Dungeon"]);
        Journey.Current.ChangePlace("Place_Farm", changeMusic: false);
        // A copy, so that the changed state doesn't stay on the quest in the library.
        var errand = GameLibrary.Instance.GetQuest("C1MQ06_Deliver")!.Copy(); // part of the campaign
        (errand.QuestState, errand.InitialChatOver) = (QuestState.Completed, true);
        QuestBook.Current.CurrentQuest = errand;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        MasterManager.Instance!.Quest();
        var seen = false;
        // At most 60 looks, half a second of game time apart, so it gives up after 30 seconds.
        for (var i = 0; i < 60 && !seen; i++)
        {
            game.Advance(0.5f);
            // Looks before pressing Enter, because a key pressed first could close the moment
            // unseen.
            seen = game.Scene.Root.AllBelow<GreatMoment>(hiddenToo: false).Any(static moment => moment.Object.AllBelow<Label>().Any(static label => label.PlainText == "Chapter 2: Wet Fire"));
            if (!seen)
                game.Strike(Key.Enter);
        }

        Assert.True(seen);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu", 10);
    }

    [Fact]
    public void Giving_a_quest_up_takes_its_answer_back()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C6MQ00_Seat")!);
        QuestBook.Current.RememberAnswer("C6MQ00_Seat", 0);
        // A second answer to the same quest replaces the first, so only option 3 is remembered.
        QuestBook.Current.RememberAnswer("C6MQ00_Seat", 2);
        Assert.Equal((false, true), (QuestBook.Current.Remembers("C6MQ00_Seat_Option_1"), QuestBook.Current.Remembers("C6MQ00_Seat_Option_3")));
        QuestBook.Current.AbandonQuest();
        Assert.False(QuestBook.Current.Remembers("C6MQ00_Seat_Option_3"));
    }

    [Fact]
    public void A_saved_party_needn_t_go_back_for_a_quest_that_came_into_the_story_later()
    {
        var disk = new MemoryDisk();
        using (var game = Open(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            game.Advance(1);
            // Completes the later quest without C6MQ00_Seat, as in a save from before that one
            // existed.
            SaveManager.Instance.CampaignSave!.CompletedQuests.Add("C6MQ01_Battle");
            Devices.Current.Window.Close();
        }

        using (var game = Open(disk))
        {
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
            // Loading fills in the earlier quest as completed but invents no answer for it, so
            // later quests find nothing chosen.
            Assert.True(QuestBook.Current.IsQuestCompleted("C6MQ00_Seat"));
            Assert.Empty(SaveManager.Instance.CampaignSave!.Answers);
        }
    }

    /// <summary>
    /// Starts a game on the given disk. The caller owns it and disposes it before opening the next
    /// one.
    /// </summary>
    private static TestGame Open(MemoryDisk disk)
    {
        var game = new TestGame().RollFreely();
        game.StartGame(disk);
        return game;
    }
}
