/*
 * Starts a new game, fills the chairs and takes the party into a dungeon, so that one state of it
 * can be looked at. Each setup gives Enter a place and a callback. Enter waits, seats, heals and
 * travels, and calls back only if the party has then arrived in a Dungeon.
 */
namespace FiveChairs.Game;

/// <summary>Dungeons to look at, with a full party.</summary>
internal static class DungeonSetups
{
    private const float PartySeconds = 1.5f;

    /// <summary>
    /// The index is the chair, so the order decides who sits where.
    /// </summary>
    private static readonly (string Person, string Class, string Race)[] Party =
    [
        ("Player-Rocker", "Class-Barbarian", "Race-Dwarf"),
        ("Player-Goth", "Class-Cleric", "Race-Elf"),
        ("Player-Jock", "Class-Knight", "Race-Human"),
        ("Player-Labrat", "Class-Mage", "Race-Whitebeard"),
        ("Player-Surfer", "Class-Hunter", "Race-Deepling"),
    ];

    private static GameManager Session => GameManager.Instance;

    /// <summary>The map of the sewer, half of it explored.</summary>
    [Setup("dungeon")]
    private static void ShowMap() => Enter("Place_Sewer", static dungeon => Explore(dungeon, 7));

    /// <summary>The entrance.</summary>
    [Setup("dungeon-entrance")]
    private static void ShowEntrance() => Enter("Place_Sewer", static _ => { });

    /// <summary>The daily dungeon begins with what there is to win.</summary>
    [Setup("dungeon-daily")]
    private static void ShowDaily() => Enter(DungeonDaily.PlaceKey, static _ => { });

    private static void Enter(string place, Action<Dungeon> arrived)
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                for (var chair = 0; chair < Party.Length; chair++)
                {
                    // A chair that is already taken keeps its member, level included; only new
                    // members are set to level 5.
                    if (!Session.Players.ContainsKey(chair) && Session.CreateNewPlayer(Party[chair].Person, Party[chair].Class, Party[chair].Race, chair) is { } member)
                        (member.Level, member.Active) = (5, true);
                }

                foreach (var member in Session.Players.Values)
                    member.FullHeal();
                Helper.RandomDungeonItemReward(forceNew: false);
                Session.ChangePlace(place, true, false);
                if (Session.CurrentPlace is Dungeon dungeon)
                    arrived(dungeon);
            },
            PartySeconds);
    }

    /// <summary>
    /// With 7, rooms 0 to 6 are cleared and the party goes to room 6, the last of them. The floor
    /// must have that many rooms.
    /// </summary>
    private static void Explore(Dungeon dungeon, int rooms)
    {
        var floor = dungeon.Floors[0];
        foreach (var room in floor.Rooms.Take(rooms))
        {
            // Set before the party moves, so the room it goes to already counts as IsDone.
            room.RoomType = DungeonRoom.RoomDoneType;
            if (!floor.VisitedRooms.Contains(room.RoomId))
                floor.VisitedRooms.Add(room.RoomId);
        }

        dungeon.GoToRoom(rooms - 1);
    }
}
