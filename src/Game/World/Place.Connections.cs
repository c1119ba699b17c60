/*
 * Holds the ways out of a place and answers where the party can go by now. The three authored
 * lists keep locked ways too; the ConnectedBy properties filter them anew at each read, so a
 * completed quest shows at once and changing a result leaves the authored list alone.
 */
namespace FiveChairs.Game;

public partial class Place
{
    [Authored("byRoad")]
    public List<ConnectionData> RoadConnections { get; set; } = [];

    [Authored("byTeleport")]
    public List<ConnectionData> TeleportConnections { get; set; } = [];

    [Authored("byAir")]
    public List<ConnectionData> AirConnections { get; set; } = [];

    // All of these name only what is open by now.
    public List<string> ConnectedByRoad => GetAllUnlockedConnections(RoadConnections);

    public List<string> ConnectedByTeleport => GetAllUnlockedConnections(TeleportConnections);

    public List<string> ConnectedByAirTravel => GetAllUnlockedConnections(AirConnections);

    /// <summary>
    /// A place that can be reached in two ways appears twice, once for each method.
    /// </summary>
    public IEnumerable<Connection> ConnectedTo =>
    [
        .. GetWithTravelMethod(ConnectedByRoad, TravelMethod.ByRoad),
        .. GetWithTravelMethod(ConnectedByAirTravel, TravelMethod.ByAir),
        .. GetWithTravelMethod(ConnectedByTeleport, TravelMethod.ByTeleport),
    ];

    /// <summary>Where the party ends up when it has to leave.</summary>
    public string WayOut => ConnectedByRoad is [var first, ..] ? first : Journey.Current.DefaultPlace;

    /// <summary>
    /// The authored order is kept, and WayOut relies on it: it takes the first open road.
    /// </summary>
    public static List<string> GetAllUnlockedConnections(IEnumerable<ConnectionData> connections) =>
        [.. connections.Where(static way => way.Unlocked).Select(static way => way.Destination)];

    public static IEnumerable<Connection> GetWithTravelMethod(IEnumerable<string> places, TravelMethod method) =>
        places.Select(name => new Connection(name, method));

    /// <summary>
    /// Any method other than road or air counts as teleport. Names for which the library returns
    /// null are dropped, so the list can be shorter than the names.
    /// </summary>
    public List<Place> GetNearbyPlaces(TravelMethod travelType) =>
    [
        .. (travelType switch
        {
            TravelMethod.ByRoad => ConnectedByRoad,
            TravelMethod.ByAir => ConnectedByAirTravel,
            _ => ConnectedByTeleport,
        }).Select(static name => GameLibrary.Instance.GetPlace(name, returnDefaultIfNull: false)).OfType<Place>(),
    ];

    public readonly record struct Connection(string PlaceName, TravelMethod TravelMethod);
}
