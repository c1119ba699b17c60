/*
 * Checks what StoryProgress makes of the completed quests and the current one, namely chapter,
 * pages, next quest and its place, and what the ProgressStrip on the notice board writes of it.
 * The long test is a single story: it keeps adding to the same list of completed quests, so each
 * step rests on those before it and cannot be moved alone.
 */
namespace FiveChairs.Game.Tests;

public class StoryProgressTests
{
    [Fact]
    public void A_page_is_counted_when_the_party_is_told_of_it()
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.CompletedQuests.Add("C1MQ02_Slay");
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C1MQ02_Slay_FollowUp")!.Copy();
        // The quest that brings the page is completed, but its follow-up is still in the book, so
        // the count stays at 0 until that is gone.
        Assert.Equal(0, StoryProgress.PagesFound.Found);
        QuestBook.Current.CurrentQuest = null;
        Assert.Equal(1, StoryProgress.PagesFound.Found);
    }

    [Fact]
    public void The_notice_board_tells_chapter_and_pages_and_where_the_story_goes_on()
    {
        using var game = new TestGame().StartCampaign();
        var saves = SaveManager.Instance.CampaignSave!;
        saves.InitialQuestCompleted = true;
        saves.CompletedQuests.AddOnce("C1MQ00_Slay");
        Assert.Equal((1, 0, "C1MQ01_Slay", "Place_SpawnPointVillage"), Now());

        // The first two letters of a name pick the quests, so this finishes both chapters at once
        // and leaves the story at the start of the third.
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest.Name[..2] is "C1" or "C2"))
            saves.CompletedQuests.AddOnce(quest.Name);
        Assert.Equal((3, 3, "C3MQ01_Travel"), (Now().Chapter, Now().Pages, Now().Next)); // “Three pages home.”
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        Assert.Contains(game.Scene.Root.FindBelow<ProgressStrip>()!.Object.AllBelow<Label>(), static label => label.Text == "Chapter 3. Pages found: 3 of 13");

        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C3MQ01_Travel")!.Copy();
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
        // Once the quest is started, the place is the one it leads to.
        Assert.Equal("Place_BigTown", Now().Place);
        Assert.Equal(["Chapter 3. Pages found: 3 of 13", "Last time: Fire is dry again. It’s dark behind you."], Read()); // its title stands above

        // A further adventure has a story of its own.
        saves.CompletedQuests.Add("E2C1MQ01_Unlock");
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("E2C4MQ01_Slay")!.Copy();
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
        Assert.Equal(["Adventure: The Small Print", $"Last time: {GameLibrary.Instance.GetQuest("E2C1MQ01_Unlock")!.MastersEnd}"], Read());
        QuestBook.Current.CurrentQuest = null; // it goes on with the next quest
        Assert.Equal(["Adventure: The Small Print", $"Last time: {GameLibrary.Instance.GetQuest("E2C1MQ01_Unlock")!.MastersEnd}", "Next: Welcome, That’s One Coin (The Air Docks)"], Read());
        Journey.Current.ChangePlace("Place_BigTown", changeMusic: false); // unless the main story's hangs above
        // Goes to the front of the list, so the adventure's quest stays the last one completed.
        // The main story is shown again because of the place, not because of the order.
        saves.CompletedQuests.Insert(0, "C3MQ01_Travel");
        Assert.Equal("Chapter 3. Pages found: 3 of 13", Read().First());
        ScreenHelper.Instance.Trigger(PanelStates.Background);

        // The last words are somebody else's, a list; the game master has some of his own.
        saves.CompletedQuests.AddRange(["C3MQ05_Dungeon", "C3MQ06_Rescue", "C3SQ01_Craft"]);
        Assert.Equal("Norbert is free. Brannoc’s waiting at the statue.", StoryProgress.LastTime);
        // The pattern takes names with C first and M third, such as C3MQ06_Rescue. None of these
        // may lack closing words, or there would be nothing to tell of last time.
        Assert.DoesNotContain(GameLibrary.Instance.GetAllQuests(), static quest => quest is { IsCampaignQuest: true, Name: ['C', _, 'M', ..], MastersEnd: "" });

        // After the end there is one more fight.
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest.Name != "EndGameQ09_Fight"))
            saves.CompletedQuests.AddOnce(quest.Name);
        Assert.Equal((6, 13, "EndGameQ09_Fight", "Place_RedWastes"), Now());

        saves.CompletedQuests.AddOnce("EndGameQ09_Fight");
        // With nothing left to do there is no progress at all, rather than one with an empty
        // quest.
        Assert.Null(StoryProgress.Now);

        IEnumerable<string> Read()
        {
            QuestBook.Current.CurrentQuest?.QuestAlert = false;
            // Going to the background first makes the menu open anew, so the strip is written from
            // the current state.
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
            // Exactly one strip must be visible, or Single throws. The texts are fetched only when
            // the result is enumerated, so use it before anything changes.
            return game.Scene.Root.AllBelow<ProgressStrip>(hiddenToo: false).Single().Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text);
        }

        // Without progress this gives zeros and nulls, so a comparison fails with readable values
        // instead of an exception.
        static (int Chapter, int Pages, string Next, string Place) Now() =>
            StoryProgress.Now is { } progress ? (progress.Chapter, progress.Pages, progress.Next.Name, progress.Place) : default;
    }
}
