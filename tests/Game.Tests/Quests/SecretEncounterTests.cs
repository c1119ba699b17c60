/*
 * Runs secret encounters in a simulated game, through their steps to the prize, including wrong
 * answers, lost fights and a game closed midway. Some tests register an encounter named "Test"
 * through Begin or Know, others use encounters of the content. They drive the game until a
 * condition holds, then compare gold, items, panels and the save. State is reached through shared
 * instances, so a TestGame has to be started before the library, bag or quest book is touched.
 */
using static FiveChairs.Game.SecretEncounter;

namespace FiveChairs.Game.Tests;

public class SecretEncounterTests
{
    private static GameManager Session => GameManager.Instance;

    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!; // a campaign runs

    private static Item Lettuce => GameLibrary.Instance.FindItem("Lettuce")!; // in the content

    [Fact]
    public void Every_encounter_of_the_campaign_comes_to_an_end()
    {
        using var game = new TestGame().StartAdventure();
        foreach (var encounter in GameLibrary.Instance.SecretEncounters)
        {
            // Index counts steps from zero while the script keys count from one, so a riddle in
            // third place is looked up as Ongoing_3_Option. Two to four answers pass, both ends
            // included.
            Assert.All(encounter.SubEncounters.Index().Where(static step => step.Item.SecretEncounterType is SecretEncounterType.Riddle or SecretEncounterType.Options),
                step => Assert.InRange(Script.Read($"{encounter}_Ongoing_{step.Index + 1}_Option", "SecretEncounters").Count, 2, 4));
            QuestBook.Current.CreateSecretEncounter(encounter.Name);
            game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is null, $"end of {encounter}");
            game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "game master's menu");
            Assert.False(MasterManager.Instance!.InSecretEncounter);
        }

        // An empty library would skip the loop and pass unnoticed, so at least one completion must
        // have reached the save.
        Assert.NotEmpty(Save.SecretEncountersCompleted);
    }

    [Fact]
    public void Steps_pay_what_they_promise_and_a_right_answer_hands_over_what_was_asked_for()
    {
        using var game = Begin(
            new() { SecretEncounterType = SecretEncounterType.Treasure, PrizeItem = "100 [Gold]" },
            new() { SecretEncounterType = SecretEncounterType.Treasure, PrizeItem = "[XP] 40" },
            new() { SecretEncounterType = SecretEncounterType.Riddle, Amount = 0, PrizeItem = "Errata Slip" },
            new() { SecretEncounterType = SecretEncounterType.Battle, Monsters = ["Rat"], PrizeItem = "Three-Handed Sword", Amount = 1 });
        // The trigger asks for two heads across inventory and stash, and the inventory alone has
        // too few. Of 1 + 3 heads two are handed over, first the one carried and then one from the
        // stash, which leaves the 0 and 2 asserted below.
        Bag.Current.AddItemToInventory(Lettuce, 1);
        Bag.Current.AddItemToStash(Lettuce, 3);
        SaveManager.Instance.SharedSave.Gold = 0;
        Assert.True(QuestBook.Current.HasSecretEncounter());
        // SubIndex counts from zero, so 3 is the fourth step: both treasures and the riddle have
        // paid, and the fight is only beginning. The sums are checked here so that nothing earned
        // by fighting can mix in.
        game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is { SubIndex: 3 }, "fight");
        Assert.InRange(Party.Current.Players.Values.Sum(static member => member.Experience + member.GainedXP), 40, 44); // some learn more
        Assert.Equal((100, 0, 2), (SaveManager.Instance.SharedSave.Gold, Bag.Current.ItemInventory.GetValueOrDefault(Lettuce), Bag.Current.ItemStash[Lettuce]));

        game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is null, "end");
        Assert.Equal((1, 1), (Held("Errata Slip"), Held("Three-Handed Sword")));
        Assert.Contains("Test", Save.SecretEncountersCompleted);
        // Two heads are still in the stash, enough for the trigger, so it is completion and not
        // want of lettuce that withholds the encounter.
        Assert.False(QuestBook.Current.HasSecretEncounter());
    }

    [Fact]
    public void An_encounter_that_still_lacks_something_hides_no_other_of_its_place()
    {
        using var game = Begin(new SubSecretEncounter { SecretEncounterType = SecretEncounterType.Riddle });
        GameLibrary.Instance.Add([new SecretEncounter
        {
            Name = "First", Place = GameLibrary.FallbackPlace, SecretTrigger = new() { SeTriggerType = SecretEncounterTriggerType.ItemInInventory, What = "Errata Slip", Amount = 1 },
        }]);
        // Inserted after Begin has run, "First" lands ahead of "Test" at the same place. Its slip
        // is not carried, so the search has to pass over it and go on to the encounter whose two
        // heads are there.
        GameLibrary.Instance.Campaigns[0].EncounterNames.Insert(0, "First");
        Bag.Current.AddItemToInventory(Lettuce, 2);
        Assert.True(QuestBook.Current.HasSecretEncounter());
        Assert.Equal("Test", QuestBook.Current.CurrentSecretEncounter?.Name);
    }

    [Fact]
    public void A_wrong_answer_costs_gold_each_time_until_the_right_one_is_found()
    {
        using var game = Begin(new SubSecretEncounter { SecretEncounterType = SecretEncounterType.Riddle, Amount = 5, Penalty = Penalty.LoseGold, CanTryAgain = true });
        SaveManager.Instance.SharedSave.Gold = 12;
        QuestBook.Current.CreateSecretEncounter("Test");
        // Each wrong answer takes five: 12 becomes 7, then 2. The third finds fewer than five left
        // and takes nothing, so the balance stays at 2.
        foreach (var left in (int[])[7, 2, 2])
        {
            // A negative Selection marks a question not yet answered, so the same one is not
            // answered twice. While there is no balloon the pattern fails on null and the wait
            // goes on.
            game.Until(static () => Answers is { Selection: < 0 }, "question");
            Answers?.SelectOption(0);
            game.Advance(0.2f);
            Assert.Equal(left, SaveManager.Instance.SharedSave.Gold);
        }

        game.Until(static () => Answers is { Selection: < 0 }, "question");
        Answers?.SelectOption(5);
        game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is null, "end");
    }

    [Fact]
    public void After_a_wrong_answer_the_next_one_is_in_focus()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.CreateSecretEncounter("SE08_OtherTable");
        game.PlayUntil(static () => Answers is { Selection: < 0 }, "question");
        Answers!.SelectOption(0);
        game.Advance(0.2f);
        // Read returns false and so never ends the wait; it only moves the chat on at each check
        // that finds no unanswered question.
        game.Until(static () => Answers is { Selection: < 0 } || Read(), "question once more");
        game.Until(static () => ControllerSelector.Instance.CurrentSelection is not null, "focus");
        Assert.Same(Answers!.Rows[1].Button, ControllerSelector.Instance.CurrentSelection);

        static bool Read()
        {
            ChatManager.Instance!.GoToNextChat();
            return false;
        }
    }

    /// <summary>Also on the way to a fight that is meant to be lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_fight_waits_until_somebody_can_fight_again(bool isDoomedLater)
    {
        using var game = Begin(new SubSecretEncounter { SecretEncounterType = SecretEncounterType.Battle, Monsters = ["Rat"], CanTryAgain = true });
        // Both cases run through the same assertions, so a started quest with CantWinFight must
        // not change how the encounter's own defeat ends.
        if (isDoomedLater)
            QuestBook.Current.CurrentQuest = new() { Name = "Doom", QuestType = QuestType.Battle, BattleNames = ["Rat"], CantWinFight = true, QuestState = QuestState.Started };
        // The callback ignores its argument and fells every living member, so the fight is lost
        // once the party gets a command. It has to be in place before the encounter starts.
        game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        QuestBook.Current.CreateSecretEncounter("Test");
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState is PanelStates.Defeat or PanelStates.GameOver, "defeat");
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Advance(5);
        Assert.Equal((false, PanelStates.DungeonMasterMenu), (BattleManager.Instance!.InBattle, ScreenHelper.Instance.CurrentPanelState));
        Assert.NotNull(QuestBook.Current.CurrentSecretEncounter);

        game.StrikeDownAll();
        // Somebody must be alive for the second attempt. The menu is already the current panel, so
        // Background comes first to have it entered anew before its button is pressed.
        Party.Current.AllPlayers.ForEach(static member => member.Resurrect(100));
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Press("Button-SecretEncounter");
        game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is null, "victory");
        Assert.Contains("Test", Save.SecretEncountersCompleted);
    }

    [Theory]
    [InlineData(BattleOutcome.Won, 1, 2)] // the fight, then the story
    [InlineData(BattleOutcome.Fled, 0, 0)]
    [InlineData(BattleOutcome.Lost, 0, 0)]
    public void A_duel_is_celebrated_when_it_is_won_and_else_can_be_fought_again(BattleOutcome outcome, int prizes, int panels)
    {
        using var game = new TestGame().StartAdventure();
        if (outcome == BattleOutcome.Fled)
            game.Command(static member => member.StartRun());
        else if (outcome == BattleOutcome.Lost)
            game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        QuestBook.Current.CreateSecretEncounter("SE05_Duel");
        var (celebrations, celebrates) = (0, false);
        game.PlayUntil(static () => QuestBook.Current.CurrentSecretEncounter is null && ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "end", watch: () =>
        {
            var now = ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory;
            // Counts entries into the Victory panel, not the checks that see it: Victory, Victory,
            // Background, Victory adds up to 2. For that, celebrates keeps what the previous check
            // saw.
            celebrations += now && !celebrates ? 1 : 0;
            celebrates = now;
        });
        Assert.Equal((outcome, panels, prizes), (BattleManager.Instance!.Outcome, celebrations, Held("Parade Sabre")));
        Assert.Equal(prizes == 1, QuestBook.Current.IsSecretEncounterCompleted("SE05_Duel"));
        Assert.False(ScreenHelper.Instance.GetScreen("Panel-Master")!.FindNamed("Button-SecretEncounter")!.Active);
    }

    [Fact]
    public void The_game_master_offers_nothing_before_it_is_over_also_when_somebody_still_remarks_on_the_fight()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.CreateSecretEncounter("SE05_Duel");
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "victory");
        var remark = ChatBalloon.Create(new() { Text = "I feel taller." });
        game.Until(
            static () =>
            {
                // Close is repeated at each check, since one call need not lead straight to the
                // table: a won duel shows the victory panel twice.
                ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Close();
                return ScreenHelper.Instance.CurrentPanelState == PanelStates.Background;
            },
            "the table");
        // Twenty steps of 0.1 are checked one by one, which also catches a menu that shows up
        // briefly and goes again.
        for (var time = 0; time < 20; time++)
        {
            game.Advance(0.1f);
            Assert.Equal((PanelStates.Background, false), (ScreenHelper.Instance.CurrentPanelState, MasterManager.Instance!.IsAvailable));
        }

        remark.Destroy();
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu");
        Assert.Null(QuestBook.Current.CurrentSecretEncounter);
    }

    /// <summary>The party has done its errand, or is on its way to a fight that has a prize.</summary>
    [Theory]
    [InlineData(QuestState.Completed)]
    [InlineData(QuestState.Started)]
    public void Its_fight_brings_nothing_that_belongs_to_the_quest(QuestState state)
    {
        using var game = Begin(new SubSecretEncounter { SecretEncounterType = SecretEncounterType.Battle, Monsters = ["Rat"] });
        // The quest's foe is a Goblin and the encounter's a Rat, so the fight won here is not the
        // quest's. In neither state may the quest's prize or goal line slip into this victory.
        QuestBook.Current.CurrentQuest = new() { Name = "Errand", QuestType = QuestType.Battle, BattleNames = ["Goblin"], FollowUpName = "Next", PrizeItemName = "Three-Handed Sword", QuestState = state };
        QuestBook.Current.CreateSecretEncounter("Test");
        game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "victory");
        game.Advance(4); // all lines are there
        // Absence proves little before the lines have appeared, hence the wait above.
        Assert.DoesNotContain(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.PlainText.Contains(Texts.Current.Get("Victory_QuestGoal"), StringComparison.Ordinal));
        Assert.Equal(0, Held("Three-Handed Sword"));
    }

    [Fact]
    public void A_question_stays_in_sight_beside_its_answers()
    {
        using var game = new TestGame().StartAdventure();
        var answers = ChatBalloonOption.Create(() => ["Sorry!", "Who are you?", "Dawn was nice"], DoNotUseForQuesting: true, fakeoptions: false, Script.Line("SE05_Duel_Initial_2", "SecretEncounters"));
        game.Advance(0.5f);
        var balloon = ChatBalloon.Shown!.GetBalloon(); // holds the question
        Assert.False(answers.Bounds.Overlaps(Rect.Around(balloon.Object.ScenePosition, balloon.Size)));
    }

    [Fact]
    public void The_window_can_be_closed_at_any_moment_and_nothing_is_paid_twice_or_lost()
    {
        var disk = new MemoryDisk();
        List<MemoryDisk> saves;
        // The block closes the first game before the loop opens others, since they work through
        // the same shared instances.
        using (var game = Open(disk))
        {
            Session.CreateNewGame(0);
            game.PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "game master's menu");
            QuestBook.Current.CreateSecretEncounter("Test");
            saves = game.PlayAndClose(disk, IsOver);
        }

        for (var moment = 0; moment < saves.Count; moment += 4)
        {
            using var game = Open(saves[moment]);
            Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun before
            game.PlayUntil(IsOver, $"end after moment {moment}");
            // A count of 0 means a prize was lost, 2 that it was paid twice. The moment stands on
            // both sides so that a failure names it.
            Assert.Equal((1, 1, moment), (Held("Errata Slip"), Held("Three-Handed Sword"), moment));
        }

        // That no encounter is current is also true before one begins, so completion has to be in
        // the save too, and the menu back.
        static bool IsOver() => QuestBook.Current.CurrentSecretEncounter is null && Save.SecretEncountersCompleted.Contains("Test")
            && ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu;

        static TestGame Open(MemoryDisk disk)
        {
            var game = new TestGame().RollFreely();
            game.StrikeDownAll();
            game.StartGame(disk);
            Cheats.PlayersAlwaysGoFirst = true;
            // Know writes to the running game's library, so it follows StartGame. "Test" is added
            // by hand and not read from the disk, so each game opened on a save has to be told of
            // it before ContinueGame.
            Know(
                new() { SecretEncounterType = SecretEncounterType.Battle, Monsters = ["Rat"], PrizeItem = "Errata Slip", Amount = 1 },
                new() { SecretEncounterType = SecretEncounterType.Treasure, PrizeItem = "[XP] 5" });
            GameLibrary.Instance.GetSecretEncounter("Test")!.PrizeItemName = "Three-Handed Sword"; // known by now
            return game;
        }
    }

    /// <summary>
    /// Counts the inventory only, not the stash, and gives 0 for an item that is not held.
    /// </summary>
    private static int Held(string item) => Bag.Current.ItemInventory.GetValueOrDefault(GameLibrary.Instance.FindItem(item)!); // in the content

    /// <summary>
    /// Looks the balloon up anew at each use, so after a wrong answer it finds the question that is
    /// up now, and null while there is none.
    /// </summary>
    private static ChatBalloonOption? Answers => Scene.Current.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>();

    // It begins at home, for two heads of lettuce.
    private static TestGame Begin(params SubSecretEncounter[] steps)
    {
        var game = new TestGame().StartAdventure();
        Know(steps);
        return game;
    }

    private static void Know(params SubSecretEncounter[] steps)
    {
        var encounter = new SecretEncounter
        {
            Name = "Test", Place = GameLibrary.FallbackPlace, CanFail = true, SubEncounters = [.. steps],
            SecretTrigger = new() { SeTriggerType = SecretEncounterTriggerType.ItemInInventoryOrStash, What = "Lettuce", Amount = 2 },
        };
        // Add makes the encounter known to the library by name, and the entry in the first
        // campaign's list lets it be offered there. Index 0 puts it before the names already
        // listed.
        GameLibrary.Instance.Add([encounter]);
        GameLibrary.Instance.Campaigns[0].EncounterNames.Insert(0, "Test");
    }
}
