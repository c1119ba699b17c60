/*
 * Puts a party of two in a place between two others and checks where Destination would send it
 * unasked. Null means that it may stay, which takes both a place shown on the map and a road out
 * of it.
 */
namespace FiveChairs.Game.Tests;

public class DestinationTests
{
    private const string Home = "Place_SpawnPointVillage";
    private const string Meadows = "Place_Meadows";
    private const string Farm = "Place_Farm";

    [Theory]
    [InlineData(true, true, null)]
    [InlineData(false, true, Farm)] // not on the map
    [InlineData(true, false, Home)] // no way leads on
    public void The_map_never_keeps_a_party_where_it_cannot_leave(bool isOnMap, bool hasWay, string? unasked)
    {
        using var game = Camp(new() { Name = Meadows, ShowOnMap = isOnMap }, hasWay);
        Assert.Equal(unasked, Destination.Unasked);
    }

    /// <summary>Two in the meadows, between the farm and home.</summary>
    private static TestGame Camp(Place meadows, bool hasWay = true)
    {
        var game = new TestGame();
        game.PlayThrough(0);
        game.Member();
        game.Member("Oswin");
        if (hasWay)
            meadows.RoadConnections = [new() { Destination = Farm }, new() { Destination = Home }];
        TestGame.Know(new() { Name = Home }, meadows, new() { Name = Farm });
        // The places have to be known before the party can be moved to one.
        Journey.Current.ChangePlace(Meadows, changeMusic: false);
        Journey.Current.CurrentPlace?.Elements.CanTravel = true;
        return game;
    }
}
