namespace FiveChairs.Game;

/// <summary>Finds the way with the fewest hops over the places that the party knows. Of equally short ones it walks rather than flies.</summary>
public static class RouteFinder
{
    private static readonly TravelMethod[][] MethodSets =
    [
        [TravelMethod.ByRoad],
        [TravelMethod.ByRoad, TravelMethod.ByAir],
        [TravelMethod.ByRoad, TravelMethod.ByAir, TravelMethod.ByTeleport],
    ];

    public static TravelRoute FindOptimalPath(string originName, string destinationName)
    {
        var known = KnownPlaces();
        List<TravelPath> best = [];
        foreach (var methods in MethodSets)
        {
            var path = FindPath(known, originName, destinationName, methods);
            if (path.Count > 0 && (best.Count == 0 || path.Count < best.Count))
                best = path;
        }

        return best.Count == 0 ? TravelRoute.None : new(best);
    }

    /// <summary>Whether the quests that open a teleporter at either end are done. Roads and airships take everybody.</summary>
    public static bool CanUseTravelMethod(TravelMethod method, Place from, Place to) =>
        method != TravelMethod.ByTeleport || (HasOpenTeleporter(from) && HasOpenTeleporter(to));

    private static bool HasOpenTeleporter(Place place) =>
        place.TeleportUnlockQuest.Length == 0 || QuestBook.Current.IsQuestCompleted(place.TeleportUnlockQuest);

    // The party's own place may be one that the map doesn't show.
    private static Dictionary<string, Place> KnownPlaces()
    {
        Dictionary<string, Place> known = [];
        foreach (var place in GameLibrary.Instance.Places)
        {
            if (Journey.Current.IsPlaceVisible(place.Name))
                known.TryAdd(place.Name, place);
        }

        return known;
    }

    // All hops count alike, so the places are reached ring by ring; within a ring the library's order decides.
    private static List<TravelPath> FindPath(Dictionary<string, Place> known, string originName, string destinationName, TravelMethod[] allowedMethods)
    {
        if (originName == destinationName || !known.TryGetValue(originName, out var origin))
            return [];
        Dictionary<string, TravelPath> reachedBy = [];
        var order = known.Values.Index().ToDictionary(static row => row.Item, static row => row.Index);
        var next = new PriorityQueue<Place, (int Hops, int Order)>([(origin, (0, 0))]);
        while (next.TryDequeue(out var place, out var reached))
        {
            foreach (var (name, method) in place.ConnectedTo)
            {
                if (!allowedMethods.Contains(method) || name == originName || reachedBy.ContainsKey(name)
                    || !known.TryGetValue(name, out var neighbour) || !CanUseTravelMethod(method, place, neighbour))
                    continue;
                reachedBy.Add(name, new(place, neighbour, method));
                if (name == destinationName)
                    return Trace(reachedBy, originName, name);
                next.Enqueue(neighbour, (reached.Hops + 1, order[neighbour]));
            }
        }

        return [];
    }

    private static List<TravelPath> Trace(Dictionary<string, TravelPath> reachedBy, string originName, string name)
    {
        List<TravelPath> path = [];
        while (name != originName)
        {
            path.Add(reachedBy[name]);
            name = reachedBy[name].From.Name;
        }

        path.Reverse();
        return path;
    }
}
