/*
 * Checks that a dungeon comes back from a save as it was left, or is rebuilt when the save no
 * longer fits. Each test plays a first game on a memory disk, closes the window to have it saved,
 * then starts a second game on that disk and continues campaign slot 0. The first game is disposed
 * before the second starts, because both are reached through the same static instances. Some tests
 * change the save data by hand before closing, to imitate saves that normal play would not give.
 */
namespace FiveChairs.Game.Tests;

public class SavedDungeonTests
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so every case begins with an empty disk.
    /// </summary>
    private readonly MemoryDisk _disk = new();

    [Theory]
    [InlineData(DungeonEventType.Treasure, 1)]
    [InlineData(DungeonEventType.Battle, 0)]
    public void Closed_at_any_moment_a_room_pays_exactly_once(DungeonEventType type, int number)
    {
        List<(double Moment, MemoryDisk Disk)> saves = [];
        using (var game = new TestGame().StartParty(_disk))
        {
            var dungeon = game.GoDown("Place_Sewer");
            var next = dungeon.CurrentRoom!.NearbyRooms[0]; // it is in one
            next.DungeonEvents = [DungeonEventsContainer.Instance.ListOf(type)[number].Clone()];
            dungeon.GoToRoom(next.RoomId);
            // Closing the window saves, but the game here runs on, so one run yields a save after
            // every 12 answers until the room is over.
            while (!dungeon.AllowMasterMenu)
            {
                for (var i = 0; i < 12; i++)
                    game.Answer();
                Devices.Current.Window.Close();
                // The disk is written again at the next closing, so each moment needs a copy of
                // its own.
                var copy = new MemoryDisk();
                foreach (var (name, bytes) in _disk.Files)
                    copy.Files.Add(name, bytes);
                saves.Add((Clock.Current.Game, copy));
            }

            Assert.Equal((next.RoomId, true), (dungeon.RoomIndex, next.IsDone)); // nobody lost
        }

        var (before, after) = (0, 0);
        // Loads every fourth save and the last 11, where the room ends. Of 40 saves these are 0, 4
        // and so on up to 28, then 29 to 39: 19 in all.
        foreach (var (moment, disk) in saves.Where((_, i) => i % 4 == 0 || i > saves.Count - 12))
        {
            using var game = new TestGame().RollFreely().StartGame(disk);
            game.Expected.Add("");
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
            game.Frame();
            var isPaid = SaveManager.Instance.SharedSave.Gold > 0;
            // StartParty set the gold to 0, so any gold comes from this room. Paid but not done
            // would pay again after loading; done but not paid would never pay.
            Assert.True(isPaid == ((Dungeon)Journey.Current.CurrentPlace!).CurrentRoom!.IsDone, $"At {moment:0.0} s the party has {SaveManager.Instance.SharedSave.Gold} gold.");
            (before, after) = isPaid ? (before, after + 1) : (before + 1, after);
        }

        // Without saves from both sides of the payment, the loop would have proved nothing about
        // the moment between them.
        Assert.True(before > 0 && after > 0, $"{before} saves before the room was over, {after} after");
    }

    [Theory]
    [InlineData("Place_Sewer", 12)]
    [InlineData(DungeonDaily.PlaceKey, 2)]
    public void The_same_rooms_are_there_again_also_when_a_beginner_has_joined_the_party_in_them(string place, int steps)
    {
        string before;
        using (var game = new TestGame().StartParty(_disk))
        {
            var dungeon = game.GoDown(place);
            for (var i = 0; i < steps; i++)
            {
                dungeon.GoToRoom(dungeon.CurrentRoom!.NearbyRooms[^1].RoomId);
                game.Rest(dungeon);
            }

            // A newcomer changes the party that the rooms were made for. Loading must bring back
            // the saved rooms and not make others to suit the new party.
            Party.Current.CreateNewPlayer("Player-Rocker", "Class-Mage", "Race-Human", chair: 0);
            before = Describe(dungeon);
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely().StartGame(_disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        Assert.Equal(before, Describe((Dungeon)Journey.Current.CurrentPlace!));
    }

    [Fact]
    public void An_older_save_goes_on_in_its_dungeon_though_the_party_has_grown_there()
    {
        using (var game = new TestGame().StartParty(_disk))
        {
            SetLevel(5);
            game.GoDown(DungeonDaily.PlaceKey);
            SetLevel(60);
            // With 0 the save no longer tells which level the dungeon was made for. The party is
            // at 60 by now, yet the single floor it got at level 5 must come back.
            SaveManager.Instance.CampaignSave!.CurrentDungeon!.PartyLevel = 0; // begun above
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely().StartGame(_disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        Assert.Single(((Dungeon)Journey.Current.CurrentPlace!).Floors);

        static void SetLevel(int level) => Party.Current.AllPlayers.ForEach(member => member.Level = level);
    }

    [Fact]
    public void Traps_that_were_disarmed_stay_so()
    {
        using (var game = new TestGame().StartParty(_disk))
        {
            var dungeon = game.GoDown("Place_Sewer");
            var next = dungeon.CurrentRoom!.NearbyRooms[0]; // it is in one
            // Cloned because its outcomes are cleared next, which would otherwise empty the
            // catalogue's own entry.
            var find = DungeonEventsContainer.Instance.ListOf(DungeonEventType.Treasure)[1].Clone();
            find.SubEvents.Clear();
            find.SubEvents.Add(new(DungeonSubEventType.DungeonEvent) { Reward = DungeonRewardType.RemoveTraps });
            next.DungeonEvents = [find];
            dungeon.GoToRoom(next.RoomId);
            game.Rest(dungeon);
            // The map must stay hidden, which shows that the reward set its own flag and no other.
            Assert.Equal((true, false), (dungeon.TrapsRemoved, dungeon.ShowMap));
            Devices.Current.Window.Close();
        }

        using var again = new TestGame().RollFreely().StartGame(_disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        Assert.True(((Dungeon)Journey.Current.CurrentPlace!).TrapsRemoved);
    }

    [Fact]
    public void Whoever_left_while_his_camp_was_attacked_meets_the_attackers_before_he_walks_on()
    {
        using (var game = new TestGame().StartParty(_disk))
        {
            game.GoDown("Place_Sewer");
            SaveManager.Instance.CampaignSave!.AheadOnRoad = Night.Attack; // begun above
            Devices.Current.Window.Close();
        }

        using var again = new TestGame().RollFreely().StartGame(_disk);
        var wasFree = false;
        // Listens before the game is continued, so that even a short moment of freedom during
        // loading is caught; once true, the flag stays true.
        ScreenHelper.Instance.StateChanged += state => wasFree |= state == PanelStates.Dungeon;
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        again.Until(static () => BattleManager.Instance is { InBattle: true }, "the fight", 5);
        Assert.False(wasFree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_dungeon_that_does_not_fit_the_game_any_more_is_built_anew(bool lostEvent)
    {
        using (var game = new TestGame().StartParty(_disk))
        {
            game.GoDown("Place_Sewer");
            var saved = SaveManager.Instance.CampaignSave!.CurrentDungeon!; // begun above
            // Two ways not to fit: a room refers to an event number that the catalogue lacks, or
            // the save has one floor fewer than the place.
            if (lostEvent)
                saved.Floors![0].Rooms![0].DungeonEvents = [new() { Source = (int)DRESource.DEC, DECID = 999 }];
            else
                saved.Floors!.RemoveAt(1);
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely().StartGame(_disk);
        next.Expected.Add("doesn't fit");
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        var dungeon = (Dungeon)Journey.Current.CurrentPlace!;
        // Rebuilt means both floors are there and the party stands at the very beginning.
        Assert.Equal((2, 0, 0), (dungeon.Floors.Count, dungeon.FloorIndex, dungeon.RoomIndex));
    }

    [Fact]
    public void A_room_whose_next_event_can_not_be_holds_nobody()
    {
        using (var game = new TestGame().StartParty(_disk))
        {
            game.GoDown("Place_Sewer");
            var campaign = SaveManager.Instance.CampaignSave!; // begun above
            // Changes the saved rooms of the first floor, not the live ones, so the type takes
            // effect on loading.
            campaign.CurrentDungeon!.Floors![0].Rooms!.ForEach(room => room.RoomType = -7); // the party is in one
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely();
        // StartParty does this for a new campaign; a continued one needs it set here, before the
        // game starts, so that fights play themselves.
        next.Scene.Provide<IBattleMenu>(new AutoPlayer());
        next.StartGame(_disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun above
        var dungeon = (Dungeon)Journey.Current.CurrentPlace!; // closed above
        // Rest fails after 600 seconds of game clock, so a room that held the party would show up
        // here or at the second call.
        next.Rest(dungeon);
        dungeon.GoToRoom(dungeon.CurrentRoom!.NearbyRooms[0].RoomId);
        next.Rest(dungeon);
        Assert.True(dungeon.CurrentRoom!.IsDone);
    }

    /// <summary>
    /// Writes one line per room and a last one for the dungeon's state, so that two dungeons can be
    /// compared as text. The position in VisitedRooms is -1 for unvisited rooms and otherwise also
    /// pins the order of the visits.
    /// </summary>
    private static string Describe(Dungeon dungeon) => string.Join('\n', dungeon.Floors.SelectMany(floor => floor.Rooms, (floor, room) =>
        $"{floor.FloorIndex}.{room.RoomId} {room.RoomSize} {room.RotateIcon} {room.RoomType} {room.IconPos} {room.DoorIcon} {room.RotateDoor} {floor.VisitedRooms.IndexOf(room.RoomId)}"
        + $" [{string.Join(' ', room.NearbyRooms)}] [{string.Join(' ', room.DungeonEvents.Select(waiting => $"{waiting} {waiting.Stacked} {Gold(waiting)}"))}]")
        .Append($"{dungeon.FloorIndex} {dungeon.RoomIndex} {dungeon.ShowMap} {dungeon.TrapsRemoved}"));

    /// <summary>
    /// Gives the amount of the first gold outcome of a prize, and null, which prints as nothing,
    /// for other events.
    /// </summary>
    private static string? Gold(DungeonEvent prize) => prize.SubEvents.Find(outcome => prize.IsPrize && outcome.Reward == DungeonRewardType.Gold)?.Attribute1;
}
