/*
 * Checks a Trip hop by hop, without the map: Ride settles one hop with the die given to it, and
 * Arrive tells whether the party got there. Begin lays out the two hops and 100 gold, and the
 * tests then read gold, place, day and bag from the global state.
 */
namespace FiveChairs.Game.Tests;

public class TripTests
{
    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    private static int Day => SaveManager.Instance.CampaignSave!.CampaignDuration;

    [Theory]
    [InlineData(15, 0, TravelResult.Success, 90, "Near", 2)]
    [InlineData(3, 0, TravelResult.Ambush, 90, "Near", 2)]
    [InlineData(20, 2, TravelResult.SpecialSuccess, 100, "Near", 2)] // a free ride
    [InlineData(20, 3, TravelResult.SpecialSuccess, 90, "Near", 2)] // with a find
    [InlineData(1, 0, TravelResult.SpecialFail, 90, "Home", 1)] // lost
    public void The_die_settles_gold_place_time_and_finds_in_one_moment(int die, int luck, TravelResult result, int gold, string place, int day)
    {
        using var game = new TestGame();
        var trip = Begin(game);
        // The travel die is handed to Ride, so a number queued here is the second roll, which
        // picks the kind of luck on a 20. Other rolls are free.
        game.RollFreely();
        if (luck > 0)
            game.Dice.Add(luck);
        var incident = trip.Ride(die);
        // The first hop costs 10 of the 100 gold. A free ride leaves all 100, while whoever gets
        // lost pays as well, yet stays at home on the first day.
        Assert.Equal((result, gold, place, day), (incident.Result, Gold, Journey.Current.Place, Day));
        Assert.Equal(luck == 3 ? 1 : 0, Bag.Current.ItemInventory.Count);
        if (result == TravelResult.SpecialFail)
            Assert.Equal("SE01_GotLost_Horse", incident.Encounter);
        else
            Assert.Equal(result != TravelResult.Ambush, trip.Arrive(incident));
    }

    [Fact]
    public void Who_has_to_be_carried_meets_nobody()
    {
        using var game = new TestGame();
        var trip = Begin(game);
        Assert.True(trip.NeedsDie);
        // The party has just this member, so nobody is left on his feet.
        Party.Current.Players.Values[0].Die();
        Assert.False(trip.NeedsDie);
    }

    [Fact]
    public void A_journey_ends_at_its_goal()
    {
        using var game = new TestGame();
        var trip = Begin(game);
        Assert.True(trip.Arrive(trip.Ride(15)));
        Assert.True(trip.IsLastHop);
        // A hop can be ridden without a die. The fares of 10 and 50 leave 40 of the 100 gold.
        Assert.True(trip.Arrive(trip.Ride(null)));
        Assert.Equal((true, "Far", 40), (trip.IsOver, Journey.Current.Place, Gold));
    }

    [Fact]
    public void Hunters_of_what_is_delivered_ask_no_die()
    {
        using var game = new TestGame();
        var trip = Begin(game);
        Assert.True(trip.NeedsDie);
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Deliver, QuestState = QuestState.Started };
        Assert.False(trip.NeedsDie);
        // The result is an ambush, but it is marked as a hunt and not as an ordinary ambush, so
        // the two can be told apart.
        Assert.True(trip.Ride(null) is { Result: TravelResult.Ambush, IsHunted: true, IsAmbush: false });
    }

    /// <summary>From home past a place nearby to one far away, for 10 and 50 gold. Nobody fights.</summary>
    private static Trip Begin(TestGame game)
    {
        game.PlayThrough(0);
        game.UseContent();
        game.Member();
        // The battle is removed, and the frame after it lets that take effect before the trip
        // begins.
        game.Battle.Destroy();
        game.Frame();
        SaveManager.Instance.SharedSave.Gold = 100;
        Place[] places = [new() { Name = "Home", BaseLevel = 1 }, new() { Name = "Near", BaseLevel = 2 }, new() { Name = "Far", BaseLevel = 3 }];
        foreach (var place in places)
            place.Monsters = ["Boar"];
        TestGame.Know(places);
        // A 1 can only lead to an encounter that the campaign knows, so the one for getting lost
        // by road is named here.
        GameManager.Instance.CurrentCampaign?.EncounterNames = ["SE01_GotLost_Horse"];
        Journey.Current.ChangePlace("Home", changeMusic: false);
        return new(new([new(places[0], places[1], TravelMethod.ByRoad), new(places[1], places[2], TravelMethod.ByRoad)]));
    }
}
