/*
 * Checks the rules of the travel roll: how far up the die an ambush reaches, what each number
 * brings, when no roll is made, and how the map tells of it. The rules are called directly with
 * made-up places, quests and numbers, so no journey takes place. A campaign is started all the
 * same, because party, bonuses and completed encounters are read from it.
 */
namespace FiveChairs.Game.Tests;

public class TravelRollTests
{
    [Theory]
    [InlineData(5, 3, 5)]
    [InlineData(5, 15, 10)]
    [InlineData(15, 1, 2)]
    public void The_stronger_the_place_the_likelier_an_ambush(int party, int place, int upTo)
    {
        using var game = new TestGame().StartCampaign();
        foreach (var member in Party.Current.Players.Values)
            member.Level = party;
        // The result is the highest number that still brings an ambush. A party of level 5 has 5
        // at a place of level 3 and 10 at one of level 15.
        Assert.Equal(upTo, TravelRoll.AmbushUpTo(new Place { BaseLevel = place }));
    }

    [Theory]
    [InlineData(2, TravelMethod.ByRoad, TravelResult.Ambush, "")]
    [InlineData(5, TravelMethod.ByRoad, TravelResult.Ambush, "")]
    [InlineData(6, TravelMethod.ByRoad, TravelResult.Success, "")]
    [InlineData(19, TravelMethod.ByAir, TravelResult.Success, "")]
    [InlineData(20, TravelMethod.ByAir, TravelResult.SpecialSuccess, "")]
    [InlineData(1, TravelMethod.ByRoad, TravelResult.SpecialFail, "SE01_GotLost_Horse")]
    [InlineData(1, TravelMethod.ByAir, TravelResult.SpecialFail, "SE02_GotLost_Flying")]
    [InlineData(1, TravelMethod.ByTeleport, TravelResult.Ambush, "")]
    public void The_die_decides_the_way(int die, TravelMethod method, TravelResult result, string encounter)
    {
        using var game = new TestGame().StartCampaign();
        // The call has to stand first in its tuple, as it fills the encounter that is compared
        // second. With ambushes up to 5, a 5 is one and a 6 is not. A 1 gets the party lost by
        // road or air, but is a plain ambush by teleport, which has no such encounter.
        Assert.Equal((result, encounter), (TravelRoll.GetTravelResultFromDieNumber(die, 5, method, out var begins), begins));
        if (encounter.Length == 0)
            return;
        SaveManager.Instance.CampaignSave!.SecretEncountersCompleted.Add(encounter); // once is enough
        Assert.Equal(TravelResult.Ambush, TravelRoll.GetTravelResultFromDieNumber(die, 5, method, out _));
    }

    [Fact]
    public void What_each_number_brings_is_told_as_it_is_ruled()
    {
        using var game = new TestGame().StartCampaign();
        Assert.Equal("20 Lucky!, 6-19 Safe journey, 2-5 Ambush!, 1 Lost", Told(TravelMethod.ByRoad));
        Assert.Equal("20 Lucky!, 6-19 Safe journey, 1-5 Ambush!", Told(TravelMethod.ByTeleport));

        string Told(TravelMethod method)
        {
            // The panel asks the rule itself about each number, so what it tells is what the die
            // will do.
            var odds = new TravelOdds(number => TravelRoll.GetTravelResultFromDieNumber(number, 5, method, out _));
            game.Scene.Root.Add(odds);
            var faces = odds.Object.AllBelow<FaceRow>().Single();
            Assert.Equal((6, 20), (faces.Lowest, faces.Highest)); // high ones are good
            // Labels come in pairs of numbers and meaning. Hidden ones are left out, which is why
            // no row for a lone 1 remains by teleport.
            return string.Join(", ", odds.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).Chunk(2).Select(static row => string.Join(' ', row)));
        }
    }

    [Theory]
    [InlineData(0, 8)]
    [InlineData(4, 4)]
    [InlineData(9, 2)] // nothing helps a one
    public void The_map_tells_with_which_faces_the_party_is_safe(int bonus, int safeFrom)
    {
        using var game = new TestGame().StartCampaign();
        var wild = new Place { Name = "Place_Meadows", Monsters = ["Boar"], BaseLevel = Party.Current.LevelAvg };
        // The bonus of one member counts for the party. It lowers the first safe face from 8 to 4
        // with a bonus of 4, while 9 would lead below zero and stops at 2.
        TestGame.Wear(Party.Current.Players.Values[0], new ItemAttribute { Type = ItemAttributeType.BonusToTravelRoll, IntValue = bonus });
        Assert.Equal(safeFrom, TravelRoll.SafeFrom(new([new(wild, wild, TravelMethod.ByRoad)])));
        // A route without hops has no roll, and so no safe face either.
        Assert.Null(TravelRoll.SafeFrom(TravelRoute.None));
    }

    [Fact]
    public void Some_quests_and_places_leave_nothing_to_chance()
    {
        using var game = new TestGame().StartCampaign();
        var (wild, calm) = (new Place { Name = "Place_Meadows", Monsters = ["Boar"] }, new Place());
        // Without a quest the monsters of the place decide: where there are none, no die is
        // rolled.
        Assert.True(TravelRoll.ShouldRoll(null, wild));
        Assert.False(TravelRoll.ShouldRoll(null, calm));
        Assert.False(Roll(new() { DoNotMakeTravelRolls = true }));
        Assert.False(Roll(new() { QuestType = QuestType.Escort }));
        // A rescue spares the roll only on the way to its own place, so the same quest set in the
        // cave rolls here.
        Assert.False(Roll(new() { QuestType = QuestType.Rescue, WherePlace = QuestPlaces.Place_Meadows }));
        Assert.True(Roll(new() { QuestType = QuestType.Rescue, WherePlace = QuestPlaces.Place_Cave }));

        bool Roll(Quest quest)
        {
            quest.QuestState = QuestState.Started;
            return TravelRoll.ShouldRoll(quest, wild);
        }
    }
}
