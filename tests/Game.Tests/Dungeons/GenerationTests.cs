/*
 * Creates dungeons in great numbers and checks the rules that each floor must keep, whatever the
 * dice say. The dice roll freely here, so rules are tested over many floors and not against one
 * known plan. Some tests set BigRooms or the probabilities on the dungeon and then create floors
 * or draw events anew; one changes the place in the library before it is entered. The last sends
 * parties on random walks, where Answer settles whatever a room brings before the next step is
 * taken.
 */
namespace FiveChairs.Game.Tests;

public class GenerationTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void Each_floor_can_be_walked_from_end_to_end(int bigRooms)
    {
        using var game = new TestGame().RollFreely();
        var dungeon = game.EnterDungeon();
        dungeon.BigRooms = bigRooms;
        for (var i = 0; i < 300; i++)
        {
            dungeon.CreateFloors(dungeon.FloorCount);
            foreach (var floor in dungeon.Floors)
                Check(floor, isLast: floor == dungeon.Floors[^1]);
            // Collected over all floors, so an event from the catalogue may not come again even on
            // another floor of the same dungeon.
            var told = dungeon.Floors.SelectMany(static floor => floor.Rooms).SelectMany(static room => room.DungeonEvents)
                .Where(static waiting => waiting.Source == DRESource.DEC).Select(static waiting => (waiting.Type, waiting.DECID)).ToList();
            if (bigRooms < 3) // else there are more rooms than jokes
                Assert.Equal(told.Count, told.Distinct().Count());
        }

        void Check(DungeonFloor floor, bool isLast)
        {
            var rooms = floor.Rooms;
            // A way up on each floor but the first and a way down on each but the last. With one
            // big room a floor in the middle has 6 + 3 + 2 = 11 rooms, or 12.
            var stairs = (floor.FloorIndex > 0 ? 1 : 0) + (isLast ? 0 : 1);
            Assert.InRange(rooms.Count, (6 * bigRooms) + 3 + stairs, (6 * bigRooms) + 4 + stairs);
            Assert.Equal(Enumerable.Range(0, rooms.Count), rooms.Select(room => room.RoomId));
            // Each connection is listed by both of its rooms, hence the half. One connection fewer
            // than rooms, with each room in reach, means that there is just one way between any
            // two.
            Assert.Equal(rooms.Count - 1, rooms.Sum(room => room.NearbyRooms.Count) / 2); // a tree ...
            // A 0 would mark a room that can't be reached. The start has a number above or below 0
            // of its own, so it needs no exception.
            Assert.DoesNotContain(0, floor.PathLengths(rooms[0])); // ... that holds together
            var cells = rooms.SelectMany(room => room.OwnCells).ToList();
            // No two rooms may lie on the same cell.
            Assert.Equal(cells.Count, cells.Distinct().Count());
            Assert.Equal(rooms.Count - 1, rooms.Count(room => room.ShowDoor));
            Assert.All(rooms, room => Assert.InRange(room.NearbyRooms.Count, rooms.Count > 1 ? 1 : 0, 8));
            Assert.Equal(isLast, floor.Ladder is null);
            // Whoever comes from above arrives in a room with a single door, and the stairs down
            // have just one as well.
            if (floor.FloorIndex > 0)
                Assert.Single(rooms[0].NearbyRooms);
            if (floor.Ladder is { } ladder)
                Assert.Single(ladder.NearbyRooms);
            foreach (var room in rooms)
            {
                Assert.True(room.DungeonEvents.Count(waiting => waiting.Type == DungeonEventType.Battle) <= 1);
                Assert.True(room.DungeonEvents.Count(waiting => waiting.Type == DungeonEventType.Trap) <= 1);
            }

            // Whether it is a trap belongs to the key, so a trap and a story may share a number.
            // Battles and treasures are left out, since they may repeat.
            var once = rooms.SelectMany(room => room.DungeonEvents).Where(waiting => waiting.Source == DRESource.DEC
                && waiting.Type is not (DungeonEventType.Battle or DungeonEventType.Treasure)).Select(waiting => (waiting.Type == DungeonEventType.Trap, waiting.DECID)).ToList();
            Assert.Equal(once.Count, once.Distinct().Count()); // no story and no trap comes twice
        }
    }

    [Fact]
    public void Neither_traps_nor_stories_come_again_on_a_floor()
    {
        using var game = new TestGame().RollFreely();
        var dungeon = game.EnterDungeon();
        var (traps, stories) = (DungeonEventsContainer.Instance.Traps, DungeonEventsContainer.Instance.Events);
        Assert.Equal(traps.Count, Draw(traps: 100).Count);
        Assert.Equal(stories.Count, Draw(traps: 0).Count);

        List<DungeonEvent> Draw(int traps)
        {
            (dungeon.TrapsProbability, dungeon.BattlesProbability, dungeon.EventsProbability, dungeon.TreasuresProbability) = (traps, 0, 100 - traps, 0);
            // 500 events are asked for, yet the result is no longer than the list of its kind:
            // what has been drawn leaves the choice. Each call gets a new list, so the second draw
            // starts with everything again.
            return dungeon.GetRandomEvents(500, [.. DungeonEventsContainer.Instance.Traps, .. stories]);
        }
    }

    [Fact]
    public void Each_floor_ends_with_what_its_dungeon_has_there()
    {
        using var game = new TestGame().RollFreely();
        game.EnterDungeon(isSaved: false);
        // The place is changed in the library before it is entered, because the floors are made on
        // entering. The ends belong to the floors by position.
        var sewer = (Dungeon)GameLibrary.Instance.GetPlace("Place_Sewer", returnDefaultIfNull: false)!; // in the content
        (sewer.FloorCount, sewer.FloorEnds, sewer.DungeonBoss) = (3, ["DungeonEvent_1", "", "DungeonEvent_2"], ["Rat"]);
        Journey.Current.ChangePlace("Place_Sewer", changeMusic: false, forceChange: true);
        var ends = ((Dungeon)Journey.Current.CurrentPlace!).Floors.ConvertAll(static floor => floor.Rooms.SelectMany(static room => room.DungeonEvents)
            .Where(static waiting => waiting.Source == DRESource.EndEvents).ToList());
        Assert.Equal("DungeonEvent_1_1", Assert.Single(ends[0]).EventChats[0].Key);
        Assert.Empty(ends[1]);
        Assert.Equal(DungeonEventType.Battle, Assert.Single(ends[2]).Type); // the boss comes first
    }

    [Fact]
    public void Several_of_a_kind_become_one_that_is_bigger()
    {
        using var game = new TestGame().RollFreely();
        var dungeon = game.EnterDungeon();
        (dungeon.TrapsProbability, dungeon.BattlesProbability, dungeon.EventsProbability, dungeon.TreasuresProbability) = (0, 100, 0, 0);
        // A battle adds 15 with each draw, so 1, 2 and 4 draws make 15, 30 and 60. A treasure
        // counts the draws after the first: 0, 1 and 3.
        Assert.Equal([15, 30, 60], Sizes());

        (dungeon.BattlesProbability, dungeon.TreasuresProbability) = (0, 100);
        Assert.Equal([0, 1, 3], Sizes());

        // By size of the room: 1, 2 and 4 draws.
        IEnumerable<int> Sizes()
        {
            dungeon.CreateFloors(20); // the only big room of a floor may be its end
            // Rooms with exactly one event, and that from the catalogue, are counted. Equal pairs
            // are merged, so a size that came with two different values would make the list longer
            // than three.
            return dungeon.Floors.SelectMany(floor => floor.Rooms).Where(room => room.DungeonEvents is [{ Source: DRESource.DEC }])
                .Select(room => (room.RoomSize, room.DungeonEvents[0].Stacked)).Distinct().OrderByDescending(pair => pair.RoomSize).Select(pair => pair.Stacked);
        }
    }

    [Fact]
    public void Random_walkers_come_through_thousands_of_dungeons()
    {
        using var game = new TestGame().RollFreely(seed: 5);
        // What the party rolls is decided by a coin: Next gives 0 or 1, and 0 counts as yes.
        game.Scene.Provide<IPartyDice>(new TestGame.PartyDice(_ => Dice.Rules.Next(0, 2) == 0));
        var dungeon = game.EnterDungeon(level: 40, isSaved: false);
        var (done, wins) = (0, 0);
        StatsCenter.Events.EndedDungeonEvent += won => wins += won ? 1 : 0;
        for (; done < 2000; done++)
        {
            // A walk ends after 60 steps or when the party is somewhere else, be it by winning or
            // by losing.
            for (var steps = 0; steps < 60 && Journey.Current.CurrentPlace == dungeon; steps++)
            {
                Answer(game, dungeon);
                // Asked again, because the answers may have ended the visit; the dungeon left
                // behind must not be walked any further.
                if (Journey.Current.CurrentPlace == dungeon)
                    dungeon.GoToRoom(Dice.Rules.Pick(dungeon.CurrentRoom!.NearbyRooms).RoomId); // it is in one
            }

            // Everybody is raised and healed, so that no walk suffers from the one before.
            foreach (var member in Party.Current.Players.Values)
                (member.IsDead, member.HpTarget) = (false, member.MaxHP);
            // The stay in the village makes the next entrance a real change of place. After an
            // even number of walks comes the daily dungeon, after an odd one the sewer.
            Journey.Current.ChangePlace("Place_SpawnPointVillage", changeMusic: false);
            Journey.Current.ChangePlace(done % 2 == 0 ? "Place_DailyDungeon" : "Place_Sewer", changeMusic: false);
            dungeon = (Dungeon)Journey.Current.CurrentPlace!; // just entered
        }

        // At least 5 of 100 random walks must be won, which shows that the ends of the dungeons
        // can be reached.
        Assert.InRange(wins, 100, 2000);
    }

    private static void Answer(TestGame game, Dungeon dungeon)
    {
        // Time runs in steps of half a second until the room has nothing more to say or the party
        // has left.
        while (!dungeon.AllowMasterMenu && Journey.Current.CurrentPlace == dungeon)
        {
            game.Scene.Frame(0.5f);
            // A negative Selection means that the question is still open. One of its rows is then
            // picked by chance, and an answered one isn't touched again.
            if (game.Scene.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } question)
                question.SelectOption(Dice.Rules.Next(0, question.Rows.Count));
        }
    }
}
