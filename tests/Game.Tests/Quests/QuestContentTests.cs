/*
 * Plays each quest of the library, except the kinds in ToldElsewhere, one after another in a
 * single adventure until the session counts it as completed. Gold, completed quests and the bag
 * are reset before each one, so that none depends on what an earlier one left behind. Failures are
 * gathered and reported together at the end.
 */
namespace FiveChairs.Game.Tests;

public class QuestContentTests
{
    private static readonly QuestType[] ToldElsewhere = [QuestType.CutScene, QuestType.Dungeon, QuestType.Credits];

    /// <summary>With every answer, each chain comes to its end.</summary>
    [Fact]
    public void Every_quest_of_the_campaign_can_be_finished()
    {
        using var game = new TestGame().StartAdventure();
        var session = GameManager.Instance;
        var stuck = new List<string>();
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => !ToldElsewhere.Contains(quest.QuestType)))
        {
            SaveManager.Instance.SharedSave.Gold = 1_000_000;
            SaveManager.Instance.CampaignSave!.CompletedQuests.Clear();
            session.ItemInventory.Clear(); // what finds no room goes to the stash, where it doesn't count
            session.ChangePlace(quest.OriginPlaceName, false, false);
            session.TakeQuest(quest);
            try
            {
                game.PlayUntil(() => session.IsQuestCompleted(quest.Name), $"end of {quest}", 300);
            }
            catch (Exception e)
            {
                stuck.Add(e.Message);
            }
            // Also drops a quest that got stuck, so that it isn't still under way in the next
            // round.
            session.CurrentQuest = null;
            game.Advance(1);
        }

        Assert.True(stuck.Count == 0, string.Join("\n", stuck));
    }
}
