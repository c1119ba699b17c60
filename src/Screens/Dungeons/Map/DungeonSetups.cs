/*
 * Puts the game into a chosen dungeon situation, so that its screens can be looked at without
 * playing up to them. The setups all end in Enter, which starts a new game, waits, fills and heals
 * the party, changes the place and hands the dungeon to a callback. That callback prepares rooms
 * first and only then calls GoToRoom, since the party should find them prepared. Meet is the
 * shared way to a single event in a room, and ReadOn turns the pages of the chat afterwards.
 */
namespace FiveChairs.Screens;

/// <summary>Dungeons to look at, with a full party.</summary>
internal static class DungeonSetups
{
    private const float PartySeconds = 1.5f;
    private const float ReadingSeconds = 1;
    private const int PartyLevel = 5;

    private static GameManager Session => GameManager.Instance;

    /// <summary>The map of the sewer, half of it explored.</summary>
    [Setup("dungeon")]
    private static void ShowMap() => Enter("Place_Sewer", static dungeon => Explore(dungeon, 7));

    /// <summary>All of a large floor.</summary>
    [Setup("dungeon-large")]
    private static void ShowLarge() => Enter("Place_Sewer", static dungeon =>
    {
        // Explore reads Floors[0] at the moment it is called, so it has to come after
        // CreateFloors; BigRooms is set before the floors are made.
        dungeon.BigRooms = 3;
        dungeon.CreateFloors(dungeon.FloorCount);
        dungeon.ShowMap = true;
        Explore(dungeon, 9);
    });

    /// <summary>One door before the end.</summary>
    [Setup("dungeon-last-room")]
    private static void ShowWarning() => Enter("Place_AncientTomb", static dungeon =>
    {
        // The last room is known by an event that comes from EndEvents, not by its place in the
        // list. Its first neighbour is marked as done and entered, which leaves one door between
        // the party and the end. Without such a room nothing is marked and the party goes to room
        // 0.
        var last = dungeon.Floors[^1].Rooms.Find(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents));
        var before = last?.NearbyRooms[0];
        before?.RoomType = DungeonRoom.RoomDoneType;
        dungeon.GoToRoom(before?.RoomId ?? 0);
    });

    /// <summary>The entrance.</summary>
    [Setup("dungeon-entrance")]
    private static void ShowEntrance() => Enter("Place_Sewer", static _ => { });

    /// <summary>Somebody remarks on it.</summary>
    [Setup("dungeon-remark")]
    private static void ShowRemark() => Enter("Place_Sewer", static _ =>
        ChatManager.Instance?.Remark(new() { Key = "EmptyRoom_7", Sheet = "Dungeons", Speaker = Speaker.Player }));

    /// <summary>The stairs lead to another floor, and something waits at their foot.</summary>
    [Setup("dungeon-stairs")]
    private static void ShowStairs() => Enter("Place_TOBLaboratory", static dungeon =>
    {
        // Without a ladder on the first floor the party just stays at the entrance.
        if (dungeon.Floors[0].Ladder is not { } stairs)
            return;
        // The trap replaces whatever waits in that room, and has to lie there before the party
        // takes the stairs. The room gets a clone, so it doesn't hold the entry of the container's
        // list itself.
        dungeon.Floors[1].Rooms[1].DungeonEvents = [DungeonEventsContainer.Instance.ListOf(DungeonEventType.Trap)[0].Clone()];
        dungeon.GoToRoom(stairs.RoomId);
        Session.Run(ReadOn());
    });

    /// <summary>The daily dungeon begins with what there is to win.</summary>
    [Setup("dungeon-daily")]
    private static void ShowDaily() => Enter(DungeonDaily.PlaceKey, static _ => { });

    /// <summary>Its boss is beaten: now come the prizes.</summary>
    [Setup("dungeon-daily-prizes")]
    private static void ShowPrizes() => Enter(DungeonDaily.PlaceKey, static dungeon =>
    {
        // This dungeon's end is looked for on its first floor, whereas ShowWarning searches the
        // last one.
        if (dungeon.Floors[0].Rooms.Find(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents)) is not { } last)
            return;
        last.RoomType = 1;
        dungeon.GoToRoom(last.RoomId);
        Session.Run(ReadOn());
    });

    /// <summary>The party has to decide what to do with a valve.</summary>
    [Setup("dungeon-event")]
    private static void ShowEvent() => Meet(DungeonEventType.MultilineOption, 3);

    [Setup("dungeon-trap")]
    private static void ShowTrap() => Meet(DungeonEventType.Trap, 0);

    [Setup("dungeon-treasure")]
    private static void ShowTreasure() => Meet(DungeonEventType.Treasure, 0);

    [Setup("dungeon-battle")]
    private static void ShowBattle() => Meet(DungeonEventType.Battle, 0);

    /// <summary>Any room by the key of its text, such as Trap_3.</summary>
    [Setup("room:")]
    private static void ShowRoom(string key)
    {
        // Exactly two parts around one underscore are accepted, the second a whole number: Trap_3
        // passes, while Trap and Trap_3_1 throw.
        if (key.Split('_') is not [var kind, var digits] || !int.TryParse(digits, out var number))
            throw new ArgumentException($"\"{key}\" must be like DungeonEvent_4, Trap_3, Battle_2 or Treasure_1");
        // Keys count from one and the list from zero, so Trap_3 asks for index 2. A kind that is
        // no name in the enum is taken as Option; upper and lower case matter in that comparison.
        Meet(Enum.TryParse<DungeonEventType>(kind, out var type) ? type : DungeonEventType.Option, number - 1);
    }

    /// <summary>
    /// The number is an index into the list of that type, from zero. The second room of the first
    /// floor loses its own events and gets this one alone, before the party enters it.
    /// </summary>
    private static void Meet(DungeonEventType type, int number) => Enter("Place_Sewer", dungeon =>
    {
        var room = dungeon.Floors[0].Rooms[1];
        room.DungeonEvents = [DungeonEventsContainer.Instance.ListOf(type)[number].Clone()];
        dungeon.GoToRoom(room.RoomId);
        Session.Run(ReadOn());
    });

    // Nobody is there to press a key.
    private static IEnumerator<Wait> ReadOn()
    {
        // The instance is read anew in each round, and the loop ends as soon as there is none. The
        // wait comes before the step, so every page stays for ReadingSeconds.
        while (ChatManager.Instance is { } table)
        {
            yield return Wait.Seconds(ReadingSeconds);
            table.GoToNextChat();
        }
    }

    /// <summary>
    /// The callback doesn't run before PartySeconds have passed, and only if the new place is a
    /// Dungeon; with any other place the party is made but nothing more happens.
    /// </summary>
    private static void Enter(string place, Action<Dungeon> arrived)
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                if (Session.CurrentCampaign is { } campaign)
                    QuestBook.Current.AddQuestCompleted(campaign.PartyUnlockQuest); // then there are five chairs
                // The index is both the chair and the place in Heroes. Chairs that are already
                // taken keep their player, so only the empty ones are filled.
                for (var chair = 0; chair < BattleSetups.Heroes.Length; chair++)
                {
                    var (person, type, race) = BattleSetups.Heroes[chair];
                    if (!Party.Current.Players.ContainsKey(chair) && Party.Current.CreateNewPlayer(person, type, race, chair) is { } member)
                        member.Active = true;
                }

                // This also covers members who were seated before the loop above. The level goes
                // first, the stats follow from it, and healing comes last so that it fills up to
                // the new maximum.
                foreach (var member in Party.Current.Players.Values)
                {
                    member.Level = PartyLevel;
                    member.UpdateStats();
                    member.FullHeal();
                }

                Helper.RandomDungeonItemReward(forceNew: false);
                Journey.Current.ChangePlace(place);
                if (Journey.Current.CurrentPlace is Dungeon dungeon)
                    arrived(dungeon);
            },
            PartySeconds);
    }

    /// <summary>
    /// Marks the first rooms of the first floor as done and visited, adding no id twice, then moves
    /// the party to the last of them. With 7 rooms that is id 6, which relies on ids being places
    /// in the list, as DungeonScreen.ChooseRoom does too. The floor needs at least that many rooms.
    /// </summary>
    private static void Explore(Dungeon dungeon, int rooms)
    {
        var floor = dungeon.Floors[0];
        foreach (var room in floor.Rooms.Take(rooms))
        {
            room.RoomType = DungeonRoom.RoomDoneType;
            if (!floor.VisitedRooms.Contains(room.RoomId))
                floor.VisitedRooms.Add(room.RoomId);
        }

        dungeon.GoToRoom(rooms - 1);
    }
}
