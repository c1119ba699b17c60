/*
 * Plays through the quests of the campaign in two ways. The first test only keeps the books: it
 * marks quests as completed and asks the map whether their places can be reached, with IsOffered,
 * Following and Reachable as its rules. The second really plays quests to their end, with Help
 * stepping in where the game wouldn't get on alone. Both work on the current campaign save, so
 * what one quest leaves there is seen by the next.
 */
namespace FiveChairs.Game.Tests;

public class CampaignRoadTests
{
    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!;

    /// <summary>
    /// Takes every quest as soon as a board offers it, and goes where it leads by what the map shows: nothing may stay
    /// out of reach. Of several answers one is taken, and in a second journey the last.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_quest_comes_up_and_every_place_can_be_reached(bool lastAnswer)
    {
        using var game = new TestGame().StartCampaign();
        MonsterManual.Current!.Entries.ForEach(static entry => entry.KillCount = MonsterManual.TopLimit); // the party has fought all the way
        var library = GameLibrary.Instance;
        Save.SecretEncountersCompleted.AddRange(library.SecretEncounters.Select(static encounter => encounter.Name)); // and looked left and right
        SaveManager.Instance.SharedSave.MagazineContentUnlocked.AddRange(library.PlayerClasses.Select(static type => type.MagazineArticlePreRequisite));
        // Places the party has been to; a quest is only offered if its origin is among them, so
        // this set grows as the journey goes on.
        var seen = new HashSet<string> { Journey.Current.Place };
        var taken = new HashSet<string>();
        // The search starts from the top each round, because a completed quest may open one that
        // stands earlier in the list. Each round adds at least one name to taken, and the loop
        // ends when nothing more is offered.
        while (library.GetAllQuests().Find(quest => !taken.Contains(quest.Name) && IsOffered(quest, seen)) is { } next)
        {
            for (var quest = next; quest is not null; quest = Following(quest, lastAnswer))
            {
                QuestBook.Current.CurrentQuest = quest;
                foreach (var place in new[] { quest.OriginPlaceName, quest.WherePlaceName, quest.DeliveryPlaceName })
                {
                    // Only a place that exists but isn't shown on the map is excused. A name
                    // without a place gives null, which doesn't match the pattern, and so fails
                    // below if it can't be reached.
                    var isAway = library.GetPlace(place, returnDefaultIfNull: false) is { ShowOnMap: false };
                    // The quest is already the current one here, so the map is asked as it stands
                    // during that quest.
                    Assert.True(isAway || Reachable().Contains(place), $"{quest.Name} needs {place}, which can't be reached");
                    seen.Add(place);
                    Save.PlacesVisited.TryAdd(place, 1);
                }

                taken.Add(quest.Name);
                Save.CompletedQuests.Add(quest.Name);
            }

            QuestBook.Current.CurrentQuest = null;
        }

        // A run takes one answer of several, so quests that are an answer somewhere may be left
        // over. Seasonal quests are excused as well, since IsOffered turns them down.
        var answers = library.GetAllQuests().SelectMany(quest => quest.FollowUpOptions).ToHashSet();
        Assert.Empty(library.GetAllQuests().Where(quest => !taken.Contains(quest.Name) && !answers.Contains(quest.Name)
            && quest.SeasonalEvent.Length == 0 && quest.Name != "C1MQ00_Slay").Select(quest => quest.Name));
        Assert.Empty(library.Places.Where(place => place.ShowOnMap && !Reachable().Contains(place.Name)).Select(place => place.Name));
        Assert.Contains(GameManager.Instance.CurrentCampaign!.EndQuest, taken);
    }

    /// <summary>By the rules of its kind, with all its talk, to its reward. Dungeons are played by their own tests.</summary>
    [Fact]
    public void Every_quest_can_be_played_from_its_first_word_to_its_reward()
    {
        using var game = new TestGame().RollFreely().StartAdventure();
        // Starts only quests without a predecessor. The list is copied before playing begins.
        foreach (var quest in GameLibrary.Instance.GetAllQuests().Where(static quest => quest is { PreviousQuestName: "", SeasonalEvent: "", What: not "tutorial" }).ToList())
        {
            // Gold, bag, level and health are set anew for each quest, so its outcome doesn't hang
            // on what the last one used up.
            SaveManager.Instance.SharedSave.Gold = 5000;
            Bag.Current.ItemInventory.Clear();
            foreach (var member in Party.Current.Players.Values)
            {
                member.Level = 60; // whoever strikes first
                member.FullHeal();
            }

            QuestBook.Current.TakeQuest(quest);
            // The wait ends when no quest is current, so a follow-up that takes over at once has
            // to be finished as well.
            game.PlayUntil(static () => QuestBook.Current.CurrentQuest is null, $"end of {quest.Name}", watch: Help);
            Assert.Contains(quest.Name, Save.CompletedQuests);
        }

        // Closes the crafting panel, then acts only on a started quest whose first talk is over.
        // Dungeons and credits are declared done; a craft quest gets one item per call while its
        // count is too low, so with HowMany 3 and a count of 2 one more is added.
        static void Help()
        {
            if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Crafting)
                ScreenHelper.Instance.Trigger(PanelStates.Background);
            if (QuestBook.Current.CurrentQuest is not { QuestState: QuestState.Started, InitialChatOver: true } quest)
                return;
            if (quest.QuestType is QuestType.Dungeon or QuestType.Credits)
            {
                quest.QuestCompleteAndDelivered();
                quest.ShowChatAndUpdateQuestState();
            }
            else if (quest is { QuestType: QuestType.Craft, Item: { } made } && quest.CurrentHowMany < quest.HowMany)
            {
                Bag.Current.AddItemToInventory(made, 1);
            }
        }
    }

    private static bool IsOffered(Quest quest, HashSet<string> seen) =>
        quest is { HideInQuestMenu: false, SeasonalEvent: "" } && seen.Contains(quest.OriginPlaceName) && Place.CheckQuestPrerequisites(quest);

    /// <summary>
    /// The pattern needs at least two options: of A, B and C it takes A, or C for the last answer.
    /// With one or none the plain follow-up counts, and a null from GetQuest ends the chain.
    /// </summary>
    private static Quest? Following(Quest quest, bool lastAnswer) =>
        GameLibrary.Instance.GetQuest(quest.FollowUpOptions is [var first, .., var last] ? (lastAnswer ? last : first) : quest.FollowUpName);

    // From home, by all that is open and shown.
    private static HashSet<string> Reachable()
    {
        var found = new HashSet<string> { GameLibrary.FallbackPlace };
        // Add returns false for a place already found, so each is queued once and roads that run
        // in a circle still come to an end.
        for (var queue = new Queue<string>(found); queue.TryDequeue(out var name);)
        {
            foreach (var way in GameLibrary.Instance.GetPlace(name, returnDefaultIfNull: false)!.ConnectedTo)
            {
                if (Journey.Current.IsPlaceVisible(way.PlaceName) && found.Add(way.PlaceName))
                    queue.Enqueue(way.PlaceName);
            }
        }

        return found;
    }
}
