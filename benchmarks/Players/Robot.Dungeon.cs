/*
 * Makes one move in a dungeon per call of Explore: off the map to care for the party, out when it
 * is weak or has no business here, or else one step towards the room that NextRoom finds. NextRoom
 * searches breadth first from the current room, so its first match is the nearest. PressOnMap may
 * only pull the map, and a later call then presses the icon.
 */
namespace FiveChairs.Players;

// Through the rooms of a dungeon.
public sealed partial class Robot
{
    // Below that the party goes home and comes again.
    private const float RetreatHealth = 0.35f;

    private bool Explore()
    {
        if (Journey.Current.CurrentPlace is not Dungeon { CurrentRoom: { } here, CurrentFloor: { } floor })
            return Strike(Key.Escape, "leave the map");
        if (NeedsCare)
            return Strike(Key.Escape, "see to the party");
        if (NeedsTraining || Health < RetreatHealth)
            return Press("Exit");
        if (Quest is { Kind.IsInDungeon: true, QuestState: QuestState.Started } || Quest is null)
        {
            if (NextRoom(here, floor) is { } next)
                return PressOnMap(_scene.Root.AllBelow<DungeonRoomIcon>(hiddenToo: false).FirstOrDefault(icon => icon.Name == $"Room {next.RoomId}")?.Button);
        }

        return Press("Exit");
    }

    private static bool NeedsCare => Members.Any(static member => member.IsDead ? CanRaise(member) : member.CanImproveSkill || TreatFor(member) is not null);

    /// <summary>The first step to the nearest room that nobody has seen; the stairs down come last.</summary>
    private static DungeonRoom? NextRoom(DungeonRoom here, DungeonFloor floor)
    {
        var isSeen = floor.Rooms.TrueForAll(room => room == floor.Ladder || floor.VisitedRooms.Contains(room.RoomId));
        // Also marks what was found; here points to itself, so the search never queues it again.
        var cameFrom = new Dictionary<DungeonRoom, DungeonRoom> { [here] = here };
        for (var queue = new Queue<DungeonRoom>([here]); queue.TryDequeue(out var room);)
        {
            if (room != here && (isSeen ? room == floor.Ladder : room != floor.Ladder && !floor.VisitedRooms.Contains(room.RoomId)))
            {
                // Walks back to the neighbour of here: on a path here, B, C it goes from C to B
                // and stops.
                while (cameFrom[room] != here)
                    room = cameFrom[room];
                return room;
            }

            // TryAdd fails for a room already found, so each room is queued once, with its
            // shortest way.
            foreach (var next in room.NearbyRooms.Where(next => cameFrom.TryAdd(next, room)))
                queue.Enqueue(next);
        }

        return null;
    }
}
