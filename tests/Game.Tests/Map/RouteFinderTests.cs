/*
 * Checks which way RouteFinder takes through small worlds made up for each test. World replaces
 * the known places after a campaign has started, and Way turns the path found into a line of names
 * that can be compared.
 */
namespace FiveChairs.Game.Tests;

public class RouteFinderTests
{
    [Fact]
    public void The_fewest_hops_win_and_of_equals_those_on_foot()
    {
        using var game = World(
            Place("A", road: ["D", "B"], air: ["F"]), Place("B", road: ["A", "C", "T"]), Place("C", road: ["B", "G"], air: ["F"]),
            Place("D", road: ["A", "E", "T"]), Place("E", road: ["D"]), Place("F", air: ["A", "C", "G"]), Place("G", road: ["C"], air: ["F"]), Place("T"));
        // By B and by F it is two hops each, and the one on foot wins.
        Assert.Equal("A B C", Way("A", "C")); // not by F
        Assert.Equal("A F G", Way("A", "G")); // not the three hops on foot
        Assert.Equal("A D E", Way("A", "E"));
        // A lists D before B, but B comes first among the places, and that decides.
        Assert.Equal("A B T", Way("A", "T")); // of equal ways, by the place that the library names first
        Assert.Equal("", Way("A", "A"));
        Assert.Equal("", Way("A", "Atlantis"));
    }

    [Fact]
    public void Unknown_places_and_closed_teleporters_are_gone_round()
    {
        // By H it would be two hops, but H shows only after a visit, so the way takes three over B
        // and C. The visit opens H, and the completed quest then opens the teleporter, a single
        // hop.
        var (hidden, gate) = (Place("H", road: ["A", "Z"]), Place("Z", road: ["H", "C"], teleport: ["A"]));
        hidden.ShowOnlyAfterVisit = true;
        gate.TeleportUnlockQuest = "Portal";
        using var game = World(Place("A", road: ["H", "B"], teleport: ["Z"]), hidden, gate, Place("B", road: ["A", "C"]), Place("C", road: ["B", "Z"]));
        Assert.Equal("A B C Z", Way("A", "Z"));
        Journey.Current.AddPlaceVisited("H");
        Assert.Equal("A H Z", Way("A", "Z"));
        QuestBook.Current.AddQuestCompleted("Portal");
        Assert.Equal("A Z", Way("A", "Z"));
    }

    private static string Way(string from, string to)
    {
        // Each hop gives its start, and the last one adds its end. The empty path is caught first,
        // as it has no last hop.
        var path = RouteFinder.FindOptimalPath(from, to).Path;
        return path.Count == 0 ? "" : string.Join(' ', path.Select(static hop => hop.From.Name).Append(path[^1].To.Name));
    }

    private static Place Place(string name, string[]? road = null, string[]? air = null, string[]? teleport = null) => new()
    {
        Name = name, RoadConnections = Ways(road), AirConnections = Ways(air), TeleportConnections = Ways(teleport),
    };

    private static List<ConnectionData> Ways(string[]? to) => [.. (to ?? []).Select(static place => new ConnectionData { Destination = place })];

    /// <summary>A campaign of its own places.</summary>
    private static TestGame World(params Place[] places)
    {
        var game = new TestGame().StartCampaign();
        TestGame.Know(places);
        return game;
    }
}
