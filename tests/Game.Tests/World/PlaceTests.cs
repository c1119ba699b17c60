/*
 * Checks what a place shows and offers: whether it is new, its description, its ways out, its
 * quests, its secrets and its monsters. Most of this is worked out from the campaign save, the
 * journey and the current quest at the moment of asking, so the tests change one of these and ask
 * the same place again. Some use places of the game's content, others build a small Place of their
 * own. The campaign is started first, because it supplies the save and the journey.
 */
namespace FiveChairs.Game.Tests;

public class PlaceTests
{
    [Fact]
    public void A_place_that_the_party_only_heard_of_is_on_the_map_and_still_new()
    {
        using var game = new TestGame().StartCampaign();
        var journey = Journey.Current;
        journey.HearOf("Place_Desert");
        // Hearing of it a second time must not count as a visit.
        journey.HearOf("Place_Desert");
        Assert.True(journey.IsPlaceVisible("Place_Desert") && journey.IsPlaceNew("Place_Desert"));
        journey.ChangePlace("Place_Desert", changeMusic: false);
        // Nor may hearsay after the visit make the place new again.
        journey.HearOf("Place_Desert");
        Assert.False(journey.IsPlaceNew("Place_Desert"));
    }

    [Fact]
    public void A_page_that_is_back_changes_what_is_said_of_a_place()
    {
        using var game = new TestGame().StartCampaign();
        var farm = GameLibrary.Instance.GetPlace("Place_Farm", returnDefaultIfNull: false)!;
        // Kept for comparison: the same object must give another description once the quest is
        // completed, without being loaded again.
        var before = farm.Description;
        QuestBook.Current.AddQuestCompleted("C1MQ06_Deliver");
        Assert.NotEqual(before, farm.Description);
    }

    [Fact]
    public void Ways_open_with_their_quests_and_are_listed_road_first()
    {
        using var game = new TestGame().StartCampaign();
        var place = new Place
        {
            AirConnections = [new() { Destination = "Place_Desert" }],
            RoadConnections = [new() { Destination = "Place_Forest", UnlockQuest = "Clear the road" }, new() { Destination = "Place_Meadows" }],
        };
        // Forest is still closed by its quest. Meadows comes before Desert although the air
        // connections are set first, because roads are listed before flights; WayOut gives the
        // first of them.
        Assert.Equal(["Place_Meadows", "Place_Desert"], place.ConnectedTo.Select(way => way.PlaceName));
        Assert.Equal("Place_Meadows", place.WayOut);

        QuestBook.Current.AddQuestCompleted("Clear the road");
        Assert.Equal([TravelMethod.ByRoad, TravelMethod.ByRoad, TravelMethod.ByAir], place.ConnectedTo.Select(way => way.TravelMethod));
        // Among the roads the order in which they were written is kept, so Forest now stands
        // before Meadows.
        Assert.Equal(["Place_Forest", "Place_Meadows"], place.GetNearbyPlaces(TravelMethod.ByRoad).Select(near => near.Name));
    }

    [Theory]
    [InlineData(false, true, true, true, false)] // of two quests one is missing
    [InlineData(true, true, false, false, true)] // one is enough, and nothing else counts
    [InlineData(true, false, false, true, false)] // but that one it takes
    public void Quests_ask_for_what_came_before(bool or, bool first, bool second, bool encounter, bool offered)
    {
        using var game = new TestGame().StartCampaign();
        // C is in none of the rows, so the first row, which asks for all, fails with A and B
        // completed. With OrCheck A alone is enough, even without the encounter, while the
        // encounter alone is not.
        var quest = new Quest { OrCheck = or, PreRequisites = ["A", "B", "C"], SePreRequisites = ["Genie"] };
        var save = SaveManager.Instance.CampaignSave!;
        save.CompletedQuests = [.. first ? ["A"] : Array.Empty<string>(), .. second ? ["B"] : Array.Empty<string>()];
        save.SecretEncountersCompleted = encounter ? ["Genie"] : [];
        Assert.Equal(offered, Place.CheckQuestPrerequisites(quest));

        // Only the row that asks for all goes on: C completes its list and the quest is offered,
        // until a season that isn't on closes it again.
        if (or)
            return;
        save.CompletedQuests.Add("C");
        Assert.True(Place.CheckQuestPrerequisites(quest));
        quest.SeasonalEvent = "Christmas"; // which isn't on
        Assert.False(Place.CheckQuestPrerequisites(quest));
    }

    [Fact]
    public void Secrets_make_a_place_searchable_and_count_as_part_of_it()
    {
        using var game = new TestGame().StartCampaign();
        var template = new Place { Name = "Attic", Secrets = [new() { SecretKey = "Box" }, new() { SecretKey = "Letter" }] };
        // Enter returns a place of its own: the secrets make that one searchable and leave the
        // template as it was.
        var attic = template.Enter();
        Assert.True(attic.Elements.CanSearch);
        Assert.False(template.Elements.CanSearch);
        Assert.Equal(0, attic.QuestCompletedPercentage);
        Journey.Current.AddSecretFound("Box");
        // One of two secrets found makes 1 / 2 = 0.5.
        Assert.Equal(0.5f, attic.QuestCompletedPercentage);
        // With nothing to find or do, a place counts as complete, not as 0.
        Assert.Equal(1, new Place { Name = "Cupboard" }.QuestCompletedPercentage);
    }

    [Fact]
    public void The_current_quest_brings_its_target_along()
    {
        using var game = new TestGame().StartCampaign();
        var meadows = GameLibrary.Instance.GetPlace("Place_Meadows", returnDefaultIfNull: false)!; // a place of the game
        var usual = meadows.GetMonsters().Count;
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Slay, What = "Night Dragon", WherePlace = QuestPlaces.Place_Meadows };
        // The target doesn't live here, so it is added to the usual monsters.
        Assert.Equal(usual + 1, meadows.GetMonsters().Count);
        QuestBook.Current.CurrentQuest.What = "Boar"; // lives here anyway
        // The Boar is among the usual ones already and must not be listed twice. The same quest
        // object was changed, so the list is made anew at each call.
        Assert.Equal(usual, meadows.GetMonsters().Count);
    }

    [Fact]
    public void Where_all_monsters_are_met_nobody_fights_a_friend_or_a_loose_leg()
    {
        using var game = new TestGame().StartCampaign();
        var met = new Place { CanFightAllEnemiesInEnemiesList = true }.Enter().Monsters;
        // Shows that the list was filled at all; without this the two checks below would also pass
        // on an empty one.
        Assert.Contains("King Cookie", met);
        Assert.DoesNotContain("Loyal Wolf", met);
        Assert.DoesNotContain("King Cookie Leg Left", met);
    }
}
