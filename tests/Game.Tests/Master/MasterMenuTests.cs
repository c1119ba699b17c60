/*
 * Checks which offers MasterMenu makes and which one it marks, without looking at any buttons.
 * Each test arranges quest, place and party and compares the result with Offered, which builds a
 * new MasterMenu at each access and so shows the state of that moment. Visit sets up a small world
 * of two places for tests that need to know exactly what a place has; the others start a campaign
 * and use quests from the content.
 */
namespace FiveChairs.Game.Tests;

public class MasterMenuTests
{
    private const string Home = "Place_SpawnPointVillage";

    /// <summary>
    /// The pattern with var always matches and merely gives the new menu a name within the
    /// expression. The marked offer gets an exclamation mark, as in "Quests! Map Stash Inn".
    /// </summary>
    private static string Offered => new MasterMenu() is var menu ? string.Join(' ', menu.Offers.Select(offer => offer == menu.Marked ? $"{offer}!" : $"{offer}")) : "";

    [Theory]
    [InlineData("C1MQ01_Slay")]
    [InlineData("C1MQ03_Collect")]
    public void Where_the_quest_hunts_the_fight_is_marked(string name)
    {
        using var game = new TestGame().StartCampaign();
        var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        // The party goes to the very place the quest names, so the fight there serves the quest.
        Journey.Current.ChangePlace(quest.WherePlaceName, changeMusic: false);
        quest.QuestAlert = false;
        Assert.Contains("Battle!", Offered, StringComparison.Ordinal);
    }

    /// <summary>Whatever else the party lacks.</summary>
    [Theory]
    [InlineData(QuestState.Started, true, Home, "Quests! Map Crafting Stash Inn")] // there is news
    [InlineData(QuestState.Started, false, Home, "Quests! Map Crafting Stash Inn")] // its page tells what to do here
    [InlineData(QuestState.Started, false, "Elsewhere", "Quests Map! Crafting Stash Inn")]
    [InlineData(QuestState.Completed, false, "Elsewhere", "Quests! Map Crafting Stash Inn")] // to be paid
    public void What_goes_on_with_the_quest_is_marked(QuestState state, bool isNews, string goal, string offered)
    {
        using var game = Visit(new() { HaveInn = true, HaveCrafting = true });
        // With one point of health left and an inn at hand, rest would be a good reason for a
        // mark, yet the quest has to come first.
        foreach (var member in Party.Current.Players.Values)
            member.HpTarget = 1;
        // A goal other than Home becomes the farm, where the party isn't. Delivery is always at
        // home, so the completed quest can be paid on the spot and Quests is marked instead of
        // Map.
        var quest = new Quest { WherePlace = goal == Home ? QuestPlaces.Place_SpawnPointVillage : QuestPlaces.Place_Farm, DeliveryPlace = QuestPlaces.Place_SpawnPointVillage, QuestState = state };
        QuestBook.Current.CurrentQuest = quest;
        quest.QuestAlert = isNews;
        Assert.Equal(offered, Offered);
    }

    [Fact]
    public void Between_two_quests_nothing_is_marked()
    {
        using var game = Visit(new() { HaveInn = true });
        Assert.Equal("Map Stash Inn", Offered);
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = false; // in play
        Assert.Equal("Quests! Map Stash Inn", Offered);
    }

    [Fact]
    public void Whoever_counts_the_first_quest_as_done_can_leave_the_room_where_it_begins()
    {
        using var game = new TestGame().StartCampaign();
        var saves = SaveManager.Instance.CampaignSave!; // just begun
        saves.TutorialShown = false;
        QuestBook.Current.CurrentQuest = null;
        // The party is put where the first quest begins, with no quest running. Opening the map
        // then has to bring it to the village and note the tutorial as shown.
        Journey.Current.ChangePlace(Journey.MenuPlace, changeMusic: false);
        QuestBook.Current.MarkAsDone(GameLibrary.Instance.GetQuest("C1MQ00_Slay")!); // in the content
        Assert.Contains("Map", Offered, StringComparison.Ordinal);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Frame();
        Assert.Equal((Home, true), (Journey.Current.Place, saves.TutorialShown)); // it goes on there next time, too
    }

    [Fact]
    public void Something_that_befalls_the_party_leaves_little_choice()
    {
        using var game = Visit(new() { HaveInn = true, HaveCrafting = true });
        TableState.Current?.InSecretEncounter = true;
        Assert.Equal("SecretEncounter Rest", Offered);
    }

    /// <summary>
    /// Both members are dead. At home the map is all that is left to them, and elsewhere there is
    /// no offer at all.
    /// </summary>
    [Fact]
    public void The_fallen_can_only_leave_home()
    {
        using var game = Visit(new() { HaveInn = true });
        Party.Current.Players.Values[0].Die();
        Party.Current.Players.Values[1].Die();
        Assert.Equal("Map", Offered);
        Journey.Current.ChangePlace("Elsewhere", changeMusic: false);
        Assert.Equal("", Offered);
    }

    /// <summary>Two at home after their first quest.</summary>
    private static TestGame Visit(PlaceElements here)
    {
        var game = new TestGame();
        game.PlayThrough(0);
        game.Member();
        game.Member("Oswin");
        Place[] places = [new() { Name = Home, Elements = here }, new() { Name = "Elsewhere" }];
        // Fights and the mobile shop are switched off in both places, so they don't turn up in the
        // expected lines.
        foreach (var place in places)
            place.Elements.CanBattle = place.Elements.HaveMobileShop = false;
        // The places have to be known before the party can be sent to one of them by name.
        TestGame.Know(places);
        GameManager.Instance.CurrentCampaign?.InitialPlace = Home;
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Journey.Current.ChangePlace(Home, changeMusic: false);
        return game;
    }
}
