/*
 * Plays the dungeon map through its screen, with presses, keys and passing time, and checks where
 * the party ends up and what is in sight. A test starts a game, goes down into a dungeon and often
 * empties or marks rooms first, so that no chance event disturbs the walk. Then it moves the party
 * by GoToRoom, ChooseRoom or a key, and lets the game rest or advance before it looks. The order
 * matters: what happens in a room takes game time, and the map takes no new choice meanwhile. The
 * managers are reached through static instances, so a game has to be started before they are used.
 */
namespace FiveChairs.Game.Tests;

public class DungeonMapTests
{
    [Fact]
    public void A_party_that_fell_is_shown_its_gravestones_not_an_empty_table()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        SaveManager.Instance.SharedSave.Gold = 1_000_000;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        foreach (var member in Party.Current.Players.Values)
            member.IsDead = true;
        dungeon.GoToRoom(dungeon.RoomIndex); // as after a fight that was lost
        game.Advance(4);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Key == "Master_TapOnGrave");
    }

    [Fact]
    public void The_map_shows_who_is_hurt_and_who_has_fallen()
    {
        using var game = new TestGame().StartParty();
        game.GoDown("Place_Sewer");
        var (hurt, fallen) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        hurt.HpTarget = 7;
        fallen.Die();
        game.Advance(2);
        Assert.Equal(PanelStates.Dungeon, ScreenHelper.Instance.CurrentPanelState);
        var party = ScreenHelper.Instance.GetScreen("Panel-Dungeon")!.FindBelow<PartyHealth>()!; // it has one
        // Labels in sight are read in the order of the party: 7 is the HpTarget set above, 0
        // belongs to the one who died. Another label in sight would lengthen the string and fail
        // the test.
        Assert.Equal("7 0", string.Join(" ", party.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text)));
        var stone = Assert.Single(party.Object.AllBelow<Sprite>(hiddenToo: false), static sprite => sprite.Name == "Fallen");
        Assert.Equal("tabletop_playerdeath_06", stone.Picture); // it has risen from the grass
    }

    [Fact]
    public void A_press_on_a_far_room_leads_there_through_what_is_cleared()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        game.Advance(2);
        var floor = dungeon.CurrentFloor!; // the party is on one
        var lengths = floor.PathLengths(dungeon.CurrentRoom!);
        // PathLengths gives one number for each room, found by its RoomId. A room at 4 is no
        // neighbour of the entrance, so the way to it leads through other rooms. First throws if
        // the floor has none that far off.
        var far = floor.Rooms.First(room => lengths[room.RoomId] == 4);
        Screen.ChooseRoom(far.RoomId);
        game.Advance(5);
        Assert.True(dungeon.CurrentRoom!.IsEntrance); // something waits on the way

        // With each room marked as done nothing stops the party on its way, and the same press
        // that failed above now leads to the far room.
        foreach (var room in floor.Rooms)
            room.RoomType = DungeonRoom.RoomDoneType;
        Screen.ChooseRoom(far.RoomId);
        game.Until(() => dungeon.CurrentRoom == far, "end of the way", 10);
    }

    /// <summary>Its dice would roll on behind the shop, and somebody would die unseen.</summary>
    [Fact]
    public void Nobody_goes_shopping_while_a_rooms_story_goes_on()
    {
        using var game = new TestGame().StartParty();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Advance(0.1f);
        Assert.True(IsShopOpen());
        var dungeon = game.GoDown("Place_Sewer");
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Advance(0.1f);
        Assert.True(IsShopOpen());
        dungeon.GoToRoom(dungeon.CurrentRoom!.NearbyRooms[0].RoomId); // it is in one
        game.Advance(0.1f);
        // The panel is the same Background on which the shop was open a moment ago, so the panel
        // can't be what closes it. Only a tenth of a second has passed, and the story of the room
        // is still going on.
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        Assert.False(IsShopOpen());

        // The chest button in the status bar tells whether the shop can be entered. Single throws
        // if there is no such button or more than one, so a renamed button fails loudly instead of
        // counting as a closed shop.
        static bool IsShopOpen() => StatusBar.Instance!.Object.AllBelow<SimpleButton>().Single(static button => button.Name == "Button-Chest").IsEnabled; // part of every game
    }

    [Fact]
    public void Before_the_last_room_the_map_gives_a_warning()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_AncientTomb");
        // The last room is known by its event from EndEvents, not by its place in the list. Single
        // also makes sure that the last floor has just one such room.
        var last = dungeon.Floors[^1].Rooms.Single(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents));
        var before = last.NearbyRooms[0];
        // The other rooms are emptied, so that Rest has no fights or stories to get through there.
        // The last room must keep its events, because they are what marks it.
        foreach (var room in dungeon.Floors[^1].Rooms.Where(room => room != last))
            room.DungeonEvents.Clear();
        // Four visits in this order: a room away from the last one gives no warning, the one next
        // to it does, the last room itself doesn't, and neither does the room before it once the
        // party has been in the last. Swapping the visits would change what is expected of the
        // fourth.
        foreach (var (room, isNear) in new[] { (dungeon.Floors[^1].Rooms.First(room => room != last && !room.NearbyRooms.Contains(last)), false), (before, true), (last, false), (before, false) })
        {
            dungeon.GoToRoom(room.RoomId);
            game.Rest(dungeon);
            game.Advance(0.5f);
            Assert.Equal(isNear, game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text == Texts.Current.Get("Dungeon_LastRoom")));
        }
    }

    [Fact]
    public void Whoever_comes_from_afar_stops_at_the_last_door()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_AncientTomb");
        game.Advance(2);
        var rooms = dungeon.CurrentFloor!.Rooms; // it has entered one
        var last = rooms.Single(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents));
        // Done rooms let the party walk through. The last one stays undone, so the only thing that
        // can halt the walk is the rule for the last door.
        foreach (var room in rooms.Where(room => room != last))
            room.RoomType = DungeonRoom.RoomDoneType;
        Assert.False(dungeon.IsBeforeLastRoom);
        // The first press leads as far as the room before the last and no further, even with ten
        // seconds to walk. It takes a second press from there to go in.
        Screen.ChooseRoom(last.RoomId);
        game.Advance(10);
        Assert.True(dungeon.IsBeforeLastRoom);
        Screen.ChooseRoom(last.RoomId);
        game.Until(() => dungeon.CurrentRoom == last, "the last room", 5);
    }

    /// <summary>A fight in the next room would find this one under way, count as fought, and sweep its monsters off the table.</summary>
    [Fact]
    public void A_party_attacked_in_camp_cannot_walk_on_until_it_has_fought()
    {
        using var game = new TestGame().StartParty();
        game.GoDown("Place_Sewer");
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        var battle = BattleManager.Instance!; // the game has one
        battle.StartRandomEncounter("", 0.1f);
        // Checked before a single frame has passed: the camp menu has to be gone and the game
        // master unavailable as soon as the encounter is announced, not when the fight begins. In
        // between the party could otherwise walk on.
        Assert.Equal((PanelStates.Background, false), (ScreenHelper.Instance.CurrentPanelState, MasterManager.Instance!.IsAvailable));
        game.Until(() => battle.InBattle, "the fight", 2);
        while (battle.InBattle)
            game.Answer();
        game.Advance(1);
        Assert.True(MasterManager.Instance.IsAvailable);
    }

    [Fact]
    public void The_keyboard_walks_through_the_rooms_and_out()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        Assert.Equal(PanelStates.Dungeon, ScreenHelper.Instance.CurrentPanelState); // it opens by itself
        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // the party is in one
        // An empty room lets the party rest at once, so that the map comes back without a fight.
        next.DungeonEvents.Clear();
        game.Advance(0.5f);
        game.Strike(Key.Enter);
        // Enter was struck without choosing a door first, so the map has to suggest one by itself.
        // PreviousRoom is 0 because the party came from the entrance, whose RoomId is 0.
        Assert.Equal((next.RoomId, 0), (dungeon.RoomIndex, dungeon.PreviousRoom));
        game.Rest(dungeon);
        Assert.Equal(PanelStates.Dungeon, ScreenHelper.Instance.CurrentPanelState);

        // Leaving is asked about twice. Enter takes the focused "no" and the party stays in the
        // same dungeon; the second time Button-Ok is pressed and the journey goes on to the
        // village.
        Screen.Exit();
        game.Advance(0.5f);
        game.Strike(Key.Enter); // "no" has the focus
        Assert.Same(dungeon, Journey.Current.CurrentPlace);
        Screen.Exit();
        game.Advance(0.5f);
        game.Press("Button-Ok");
        game.Advance(1);
        Assert.Equal("Place_SpawnPointVillage", Journey.Current.Place);
        Assert.True(MasterManager.Instance!.IsAvailable); // part of every game
    }

    [Fact]
    public void A_direction_leads_to_the_door_on_that_side()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        game.Advance(0.5f);
        foreach (var room in dungeon.CurrentRoom!.NearbyRooms) // the party is in one
        {
            var way = room.OwnCells[0].X - dungeon.CurrentRoom.OwnCells[0].X;
            // Left or right wins whenever the first cells differ in X; Y decides only when X is
            // equal, and a larger Y lies further up. From cell (2, 1) a door at (3, 2) is sought
            // with Right, one at (2, 2) with Up.
            var key = way > 0 ? Key.Right : way < 0 ? Key.Left : room.OwnCells[0].Y > dungeon.CurrentRoom.OwnCells[0].Y ? Key.Up : Key.Down;
            // Repeating the stroke must not carry the selection past the door. It isn't set back
            // between doors either, so the search for the next one starts at the icon chosen last.
            for (var again = 0; again < 3; again++)
                game.Strike(key);
            Assert.Equal(room, ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<DungeonRoomIcon>()?.Room);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Each_door_can_be_chosen_with_two_strokes_of_the_arrow_keys(int seed)
    {
        using var game = new TestGame().RollFreely().StartParty();
        // Reseeded after the party has started and before it goes down, so that what is rolled
        // from here on follows from the seed of the case.
        Dice.Rules.Reseed(seed);
        Key[] ways = [Key.Up, Key.Left, Key.Right, Key.Down];
        var dungeon = game.GoDown("Place_Sewer");
        var floor = dungeon.CurrentFloor!; // it has entered one
        foreach (var room in floor.Rooms)
            room.DungeonEvents.Clear();
        // Rooms with a single door are passed over, as there is nothing to choose between.
        foreach (var goal in floor.Rooms.Where(static room => room.NearbyRooms.Count > 1).ToList())
        {
            while (dungeon.CurrentRoom != goal)
            {
                // Lengths are measured from the goal, so the neighbour with the smallest number is
                // one room closer to it. Going there again and again ends at the goal, because the
                // number falls with each step.
                var lengths = floor.PathLengths(goal);
                dungeon.GoToRoom(dungeon.CurrentRoom!.NearbyRooms.MinBy(room => lengths[room.RoomId])!.RoomId);
                game.Rest(dungeon);
            }

            HashSet<DungeonRoom?> chosen = [];
            // Four first strokes with four second ones make 16 pairs, the same key twice included.
            foreach (var strokes in ways.SelectMany(first => ways.Select(second => (first, second))))
            {
                // The map is left and opened again before each pair, so that its strokes don't go
                // on from the icon where the pair before ended.
                ScreenHelper.Instance.Trigger(PanelStates.Background);
                ScreenHelper.Instance.Trigger(PanelStates.Dungeon);
                game.Advance(0.3f);
                foreach (var key in (Key[])[strokes.first, strokes.second])
                {
                    game.Strike(key);
                    game.Advance(0.3f);
                    // Noted after the first stroke as well as after the second, so a door reached
                    // with one key counts too. When the selection is no room at all a null goes
                    // into the set, which does no harm to the comparison below.
                    chosen.Add(ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<DungeonRoomIcon>()?.Room);
                }
            }

            // Subset takes the larger set first: each neighbour has to be among the chosen, while
            // other rooms may have been chosen besides.
            Assert.Subset(chosen, goal.NearbyRooms.ToHashSet<DungeonRoom?>());
        }
    }

    [Fact]
    public void A_key_that_is_down_for_a_moment_leads_one_room_on()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open("dungeon-large");
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Dungeon, "the map");
        game.Advance(1);
        game.Strike(Key.Up);
        foreach (var key in (Key[])[Key.Right, Key.Right, Key.Right, Key.Down, Key.Left])
        {
            var moves = 0;
            var last = ControllerSelector.Instance.CurrentIndex;
            // The key goes down once and is held for six frames without a release. A selection
            // that moved on with each frame would give up to 6 moves, one that ignored the key 0;
            // one move is right.
            Devices.Current.PushKey(key, true);
            for (var frames = 0; frames < 6; frames++)
            {
                game.Frame();
                // Compared with the frame before and not with the start, so going to a neighbour
                // and back would count as 2 and not as 0.
                moves += last == ControllerSelector.Instance.CurrentIndex ? 0 : 1;
                last = ControllerSelector.Instance.CurrentIndex;
            }

            Devices.Current.PushKey(key, false);
            game.Advance(0.3f);
            Assert.Equal(1, moves);
        }
    }

    [Fact]
    public void Enter_alone_leads_through_the_whole_floor()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var floor = dungeon.CurrentFloor!; // it has entered one
        // Without fights and stories nothing delays the party, but the stairs must keep their
        // event, or it could never leave the floor.
        foreach (var room in floor.Rooms)
            room.DungeonEvents.RemoveAll(static waiting => waiting.Type != DungeonEventType.ChangeFloor);
        // Three strokes for each room are the limit, 27 on a floor of nine. A party led in circles
        // thus fails the check below instead of keeping the test running for ever.
        for (var steps = 0; steps < 3 * floor.Rooms.Count && dungeon.CurrentFloor == floor; steps++)
        {
            game.Advance(0.5f);
            game.Strike(Key.Enter);
            game.Rest(dungeon);
        }

        Assert.NotSame(floor, dungeon.CurrentFloor);
    }

    [Fact]
    public void Enter_alone_leads_to_the_last_room_last()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_AncientTomb");
        var floor = dungeon.CurrentFloor!; // it has entered one
        var last = floor.Rooms.Single(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents));
        foreach (var room in floor.Rooms.Where(room => room != last))
            room.DungeonEvents.Clear();
        for (var steps = 0; steps < 3 * floor.Rooms.Count && dungeon.CurrentRoom != last; steps++)
        {
            game.Rest(dungeon);
            game.Advance(0.5f);
            game.Strike(Key.Enter);
        }

        // Two things at once: the party has reached the last room, and by then the visited rooms
        // are as many as the floor has. Had Enter gone to the last room early, the count would be
        // too small.
        Assert.Equal((last, floor.Rooms.Count), (dungeon.CurrentRoom, floor.VisitedRooms.Count));
    }

    [Fact]
    public void Refused_stairs_are_still_there_after_a_fight_in_camp()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var stairs = dungeon.CurrentFloor!.Ladder!; // there are more floors
        stairs.Join(dungeon.CurrentFloor.Rooms[0]); // with a single way back nobody is asked
        // Entering the room with the stairs raises the question whether to go down. It is refused,
        // so the event must stay in the room.
        dungeon.GoToRoom(stairs.RoomId);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the question");
        game.Press("Button-Cancel");
        game.Advance(1);
        var battle = BattleManager.Instance!; // the game has one
        battle.StartRandomEncounter("", 0.1f);
        game.Until(() => battle.InBattle, "the fight", 2);
        while (battle.InBattle)
            game.Answer();
        // The fight in camp is won while the party still stands on the stairs. NextEvent must
        // still be the change of floor, so the fight hasn't used up what was waiting in the room.
        Assert.Equal((BattleOutcome.Won, DungeonEventType.ChangeFloor), (battle.Outcome, stairs.NextEvent?.Type));
    }

    [Fact]
    public void On_refused_stairs_of_a_known_floor_enter_leads_back_through_a_door()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var floor = dungeon.CurrentFloor!; // it has entered one
        var stairs = floor.Ladder!; // there are more floors
        foreach (var room in floor.Rooms)
        {
            room.DungeonEvents.Clear(); // the stairs' question too: it was answered
            // With each room visited there is nothing new left to suggest. Enter still has to
            // choose a neighbour of the stairs, or the party would be stuck there for whoever has
            // no mouse.
            floor.VisitedRooms.Add(room.RoomId);
        }

        dungeon.GoToRoom(stairs.RoomId);
        game.Rest(dungeon);
        game.Advance(0.5f);
        Assert.Same(stairs, dungeon.CurrentRoom);
        game.Strike(Key.Enter);
        game.Rest(dungeon);
        Assert.Contains(dungeon.CurrentRoom, stairs.NearbyRooms);
    }

    [Fact]
    public void Only_rooms_behind_the_next_door_can_be_chosen()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var far = dungeon.CurrentFloor!.Rooms.Find(room => room.RoomId > 0 && !room.NearbyRooms.Contains(dungeon.CurrentRoom!))!; // of nine rooms one is
        Screen.ChooseRoom(far.RoomId);
        // Neither the far room nor the one the party is already in starts a walk: the index stays
        // 0 and the master menu stays allowed.
        Screen.ChooseRoom(0);
        Assert.Equal((0, true), (dungeon.RoomIndex, dungeon.AllowMasterMenu));
        Screen.ChooseRoom(dungeon.CurrentRoom!.NearbyRooms[0].RoomId);
        // No frame passes between this press and the one before, so the party has only just set
        // out. Going straight back would have made the index 0 again.
        Screen.ChooseRoom(0); // too soon
        Assert.NotEqual(0, dungeon.RoomIndex);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_party_that_runs_retreats_and_the_fight_waits(bool isAllElseSeen)
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // the party is in one
        // The room with the fight and the entrance keep their state. In one case the other rooms
        // also count as visited, so that the room fled from is the only new one left; there Enter
        // would be most tempted to lead back to it.
        foreach (var room in dungeon.CurrentFloor!.Rooms.Where(room => room != next && !room.IsEntrance))
        {
            room.RoomType = DungeonRoom.RoomDoneType;
            if (isAllElseSeen)
                dungeon.CurrentFloor.VisitedRooms.Add(room.RoomId);
        }

        // A clone goes into the room, so the event that the fight works on isn't the very object
        // in the catalogue.
        next.DungeonEvents = [DungeonEventsContainer.Instance.Battles[0].Clone()];
        dungeon.GoToRoom(next.RoomId);
        // Goes on until the dungeon is free again. The wish to run is set anew after each answer
        // while the fight is undecided, and left alone once there is an outcome.
        while (!dungeon.AllowMasterMenu)
        {
            game.Answer();
            if (BattleManager.Instance is { InBattle: true, Outcome: BattleOutcome.None })
                TableState.Current!.RunFromBattle = true;
        }

        // Running leads back to room 0, and the room fled from doesn't count as visited. Its fight
        // is still to come.
        Assert.Equal((0, 0, false), (dungeon.RoomIndex, next.RoomType, dungeon.CurrentFloor.VisitedRooms.Contains(next.RoomId)));
        game.Advance(1);
        for (var strokes = 0; strokes < 3; strokes++)
        {
            game.Strike(Key.Enter);
            game.Rest(dungeon);
            game.Advance(0.5f);
            Assert.NotEqual(next, dungeon.CurrentRoom); // nobody walks back into the fight by pressing on
        }

        var icon = Screen.Object.AllBelow<DungeonRoomIcon>().First(icon => icon.Name == $"Room {next.RoomId}");
        // The room must lie in full darkness again. If the child or its sprite is missing, the
        // default pair (false, 0) is compared, so the test fails with a readable difference and
        // not with an exception.
        Assert.Equal((true, 1f), icon.Object.Child("Dark")?.Find<Sprite>() is { } dark ? (dark.Active, dark.Alpha) : default);
    }

    [Fact]
    public void Signs_on_doors_tell_what_may_wait_until_somebody_has_been_there()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var catalogue = DungeonEventsContainer.Instance;
        var floor = dungeon.CurrentFloor!; // it has entered one
        // The room of the party and the stairs are left out, because they aren't bound to show
        // what their events suggest; the stairs have a sign of their own, checked below.
        var rooms = floor.Rooms.Where(room => room != dungeon.CurrentRoom && room != floor.Ladder).ToList();
        Dictionary<DoorSign, int> signs = [];
        // One kind after the other is put into each room, and the signs of all three rounds are
        // added up. Seven rooms would give 21 signs.
        foreach (var waiting in new[] { catalogue.Battles[0], catalogue.Treasures[0], catalogue.Traps[0] })
        {
            rooms.ForEach(room => room.DungeonEvents = [waiting]);
            foreach (var sign in rooms.Select(dungeon.SignOf))
                signs[sign] = signs.GetValueOrDefault(sign) + 1;
        }

        // Ordered by the values of the enum. As nothing else may turn up, a trap has no sign of
        // its own.
        Assert.Equal([DoorSign.Unknown, DoorSign.Fight, DoorSign.Treasure], signs.Keys.Order());
        // Whole numbers are divided here: of 7 rooms at least 4 must show a fight.
        Assert.True(signs[DoorSign.Fight] > rooms.Count / 2, "most doors tell the truth");
        Assert.Equal(DoorSign.Stairs, dungeon.SignOf(floor.Ladder!)); // there are more floors

        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // the party is in one
        Assert.True(SignOn(next));
        next.DungeonEvents.Clear();
        dungeon.GoToRoom(next.RoomId);
        game.Rest(dungeon);
        game.Advance(1);
        Assert.False(SignOn(next));

        // A missing child and a hidden one both count as no sign.
        static bool SignOn(DungeonRoom room) =>
            Screen.Object.AllBelow<DungeonRoomIcon>().Single(icon => icon.Room == room).Object.Child("Sign") is { Active: true };
    }

    [Fact]
    public void Known_rooms_lie_below_nothing_and_keep_still_as_long_as_they_fit()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        game.Advance(1);
        var nest = Screen.Object.FindBelow<FloorView>()!.Nest; // it has one
        foreach (var room in dungeon.CurrentFloor!.Rooms.ToList()) // it has entered one
        {
            room.DungeonEvents.RemoveAll(static waiting => waiting.Type != DungeonEventType.ChangeFloor);
            var before = nest.World;
            dungeon.CurrentFloor.VisitedRooms.Add(room.RoomId);
            dungeon.GoToRoom(room.NearbyRooms[0].RoomId);
            game.Rest(dungeon);
            game.Advance(1);
            // M11 is the horizontal scale in the earlier matrix as long as nothing is turned. The
            // plan may shrink as rooms become known, or stay just as it was, but it must not grow.
            Assert.True(nest.Scale.X <= before.M11 || nest.World == before, "it grew");
            foreach (var icon in Screen.Object.AllBelow<DungeonRoomIcon>(hiddenToo: false))
            {
                var box = icon.Button.Collider!.SceneBounds; // icons have one
                Assert.True(box is { Left: > -182 } && box.Right < 290 && box.Bottom > -123 && box.Top < 105, $"{icon} is at {box}");
            }

            // The way to a neighbour may lead onto the stairs, which kept their event. Once the
            // party is on another floor, the rooms in this loop are no longer those on the map.
            if (dungeon.CurrentFloor.FloorIndex > 0)
                break;
        }
    }

    [Fact]
    public void On_a_floor_that_outgrows_the_window_the_party_stays_in_sight()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        // BigRooms has to be set before CreateFloors. The floors made on entering are replaced, so
        // the floor is fetched from the list afterwards.
        dungeon.BigRooms = 8;
        dungeon.CreateFloors(dungeon.FloorCount);
        var floor = dungeon.Floors[0];
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        foreach (var room in floor.Rooms)
            room.DungeonEvents.Clear();
        var scales = new HashSet<float>();
        foreach (var room in floor.Rooms)
        {
            dungeon.GoToRoom(room.RoomId);
            game.Advance(0.7f); // until something happens there, the plan stays open
            See(room);
            game.Rest(dungeon);
            game.Advance(1);
            See(room);
        }

        // A scale of 1 proves that the plan began at full size, a smaller one that it shrank, and
        // more than two different ones that it did so by steps. It also proves that See has
        // measured anything at all.
        Assert.True(scales.Count > 2 && scales.Min() < 1 && scales.Contains(1), "it shrank until it scrolled");

        void See(DungeonRoom room)
        {
            // While another panel covers the map there is nothing to measure, so such moments are
            // skipped.
            if (!Screen.IsActiveInScene)
                return;
            var box = Screen.Object.AllBelow<DungeonRoomIcon>(hiddenToo: false).Single(icon => icon.Room == room).Button.Collider!.SceneBounds; // icons have one
            Assert.True(box is { Left: > -190 } && box.Right < 300 && box.Bottom > -130 && box.Top < 112, $"{room} is at {box}");
            scales.Add(Screen.Object.FindBelow<FloorView>()!.Nest.Scale.X);
        }
    }

    [Fact]
    public void Whoever_talks_meanwhile_hides_neither_a_room_nor_what_waits_there()
    {
        using var game = new TestGame().StartParty();
        game.GoDown("Place_Sewer");
        game.Until(static () => ChatBalloon.Shown is null, "silence");
        foreach (var speaker in new[] { Speaker.Master, Speaker.Player })
        {
            TestGame.Chat.Remark(new() { Key = "EmptyRoom_1", Sheet = "Dungeons", Speaker = speaker });
            game.Until(static () => ChatBalloon.Shown is not null, "a remark");
            game.Advance(0.5f);
            Assert.Equal(PanelStates.Dungeon, ScreenHelper.Instance.CurrentPanelState);
            // On the map the words must stay above 112, clear of the rooms; at the table, further
            // down, they are expected lower.
            Assert.True(ChatBalloon.WordsInSight is { Bottom: > 112 }, $"{ChatBalloon.WordsInSight}");
            Assert.DoesNotContain(Screen.Object.AllBelow<Label>(hiddenToo: false), static name => name.Text == Journey.Current.CurrentPlace?.PlaceName); // nothing of it looks out from behind the words
            Assert.Equal(speaker == Speaker.Master, ChatBalloon.Shown!.ShownOptions.SpeakerName == Texts.Current.Get("Story_Master")); // waited for
            game.Until(static () => ChatBalloon.Shown is null, "silence");
        }

        // A remark cut short by opening the map comes back there, but not at once: after 1.5
        // seconds there is still silence, a second later it hangs above the rooms.
        RemarkAtTable();
        Assert.True(ChatBalloon.WordsInSight is { Bottom: < 112 });
        ScreenHelper.Instance.Trigger(PanelStates.Dungeon);
        game.Advance(1.5f);
        Assert.Null(ChatBalloon.Shown); // first everybody reads where they are
        game.Advance(1);
        Assert.True(ChatBalloon.WordsInSight is { Bottom: > 112 }, $"{ChatBalloon.WordsInSight}");

        // The same again, but with two more seconds at the table. That is time enough to read the
        // remark, so it is dropped when the map opens.
        RemarkAtTable();
        game.Advance(2);
        ScreenHelper.Instance.Trigger(PanelStates.Dungeon);
        game.Advance(2.2f);
        Assert.Null(ChatBalloon.Shown); // it was read, and isn't made again

        void RemarkAtTable()
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            // Older words must be gone first, or the second wait would end at once with the wrong
            // balloon.
            game.Until(static () => ChatBalloon.Shown is null, "silence");
            game.Advance(1);
            TestGame.Chat.Remark(new() { Key = "EmptyRoom_1", Sheet = "Dungeons", Speaker = Speaker.Player });
            game.Until(static () => ChatBalloon.Shown is not null, "a remark at the table");
        }
    }

    /// <summary>
    /// Looked up on each use and not kept in a field, since each test has a game and screens of its
    /// own.
    /// </summary>
    private static DungeonScreen Screen => ScreenHelper.Instance.GetScreen<DungeonScreen>()!; // part of every game
}
