/*
 * Starts scenes by name, by arriving somewhere and by travelling, and checks
 * GameManager.IsInCutScene and the state of the quest along the way. One test registers a scene of
 * its own; the others take a quest of the campaign, set it to Started with its first talk over and
 * make it the current one, so that the story goes on from there. After that they let game time
 * pass until the expected state turns up.
 */
namespace FiveChairs.Game.Tests;

public class CutsceneTests
{
    [Fact]
    public void A_quest_plays_its_scene_by_its_exact_name()
    {
        using var game = new TestGame().StartCampaign();
        var scenes = CutsceneManager.Instance!;
        var played = 0;
        scenes.Register("duel", Scene);
        // The message is announced before the call that causes it. Names are compared with their
        // case, so "Duel" finds nothing and no scene begins.
        game.Expected.Add("asks for the scene \"Duel\"");
        scenes.Play(new Quest { What = "Duel" });
        Assert.False(GameManager.Instance.IsInCutScene);
        scenes.Play(new Quest { What = "duel" });
        Assert.True(GameManager.Instance.IsInCutScene);
        // The scene waits for 1 second, so 1.1 is just past its end.
        game.Advance(1.1f);
        Assert.False(GameManager.Instance.IsInCutScene);

        var quest = new Quest { Name = "Duel", QuestType = QuestType.CutScene, What = "duel", WherePlace = QuestPlaces.Place_SpawnPointVillage, QuestState = QuestState.Started };
        (played, QuestBook.Current.CurrentQuest) = (0, quest);
        // The count was set back to 0 above, because the direct call had already raised it.
        // Arriving twice must play the scene once: 1, not 2.
        quest.ArrivingAt(Journey.Current.Place);
        quest.ArrivingAt(Journey.Current.Place);
        Assert.Equal(1, played);
        // Lets the scene run out before a second manager is opened.
        game.Advance(1.1f);

        game.Open<CutsceneManager>();
        game.Frame();
        // The manager opened later must not take the place of the first, which holds the
        // registered scenes.
        Assert.Same(scenes, CutsceneManager.Instance);

        IEnumerator<Wait> Scene()
        {
            // Counts before the first wait, so the number is right as soon as the scene has
            // started, with no time passing.
            played++;
            yield return Wait.Seconds(1);
        }
    }

    [Fact]
    public void Whoever_lost_an_ambush_on_arriving_gets_up_before_the_knight_fights()
    {
        using var game = new TestGame().StartAdventure();
        game.Command(static _ => Party.Current.GetAlivePlayers().ForEach(static member => member.ApplyDamage(99999, armorPiercing: true)));
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_BigTown");
        var quest = GameLibrary.Instance.GetQuest("C3MQ07")!.Copy(); // the campaign's
        (quest.QuestState, quest.InitialChatOver, QuestBook.Current.CurrentQuest) = (QuestState.Started, true, quest);
        BattleManager.Instance!.StartRandomEncounter("Place_BigTown", 0.1f);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState is PanelStates.Defeat or PanelStates.GameOver, "defeat");
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
        // While the whole party lies there, the menu comes up but the scene must hold back, and
        // the quest must neither fail nor be finished.
        Assert.Equal((false, QuestState.Started), (GameManager.Instance.IsInCutScene, quest.QuestState));
        // One member on his feet is enough for the scene to begin.
        Party.Current.AllPlayers[0].Resurrect(100);
        game.PlayUntil(static () => GameManager.Instance.IsInCutScene, "the knight");
    }

    [Fact]
    public void Whoever_comes_to_the_knight_by_the_map_finds_him_ready()
    {
        using var game = new TestGame().RollFreely().StartAdventure();
        SaveManager.Instance.SharedSave.Gold = 500;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.AddPlaceVisited("Place_BigTown");
        // The party has to stand somewhere other than the quest's place, or there would be no way
        // to travel.
        Journey.Current.ChangePlace("Place_HighSchool");
        var quest = GameLibrary.Instance.GetQuest("C3MQ07")!.Copy(); // the campaign's
        (quest.QuestState, quest.InitialChatOver, QuestBook.Current.CurrentQuest) = (QuestState.Started, true, quest);
        game.Advance(3); // the place changes
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.5f);
        ScreenHelper.Instance.GetScreen<MapScreen>()!.StartTravel(); // the quest's place is chosen
        game.Dice.Add(15);
        game.Until(static () => GameManager.Instance.IsInCutScene, "the knight");
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.BattleMode, "his fight", 5);
    }

    /// <summary>
    /// The first number is the option picked at the first question, the second the one picked at
    /// any later question. Row by row: signing asks twice whichever is written, an account that is
    /// already set saves the second question, and option 1 at the first fails the quest after a
    /// single one.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, QuestState.Delivered, 2)]
    [InlineData(0, 1, false, QuestState.Delivered, 2)]
    [InlineData(0, 0, true, QuestState.Delivered, 1)]
    [InlineData(1, 0, false, QuestState.Failed, 1)]
    public void The_guest_book_is_happy_with_anything_but_nothing(int signs, int writes, bool hasAccount, QuestState end, int questions)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        SaveManager.Instance.SharedSave.OrvantaAccount.AccountSet = hasAccount;
        var quest = GameLibrary.Instance.GetQuest("C1SQ06_Sign")!.Copy(); // the campaign's
        (quest.QuestState, quest.InitialChatOver, QuestBook.Current.CurrentQuest) = (QuestState.Started, true, quest);
        quest.ArrivingAt(Journey.Current.Place);
        var asked = 0;
        game.Until(
            () =>
            {
                // A selection below 0 means that nothing was picked yet. Without that test a
                // balloon still on the screen would be answered and counted again at the next
                // look.
                if (game.Scene.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } answers)
                    answers.SelectOption(asked++ == 0 ? signs : writes);
                else
                    ChatManager.Instance?.GoToNextChat();
                return quest.QuestState == end;
            },
            "end",
            60);
        Assert.Equal((questions, false), (asked, GameManager.Instance.IsInCutScene));
        // A failed quest has no reward to wait for, so only the delivered ones go on until they
        // are listed as completed.
        if (end == QuestState.Delivered)
            game.PlayUntil(static () => SaveManager.Campaign!.CompletedQuests.Contains("C1SQ06_Sign"), "reward", 60);
    }
}
