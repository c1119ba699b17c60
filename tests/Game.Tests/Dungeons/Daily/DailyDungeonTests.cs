/*
 * Checks the daily dungeon from its size to its way out: the figures that DailyDungeonSize works
 * out from party and configuration, the bosses that fit them, and what a party gets and is told on
 * its way. Save, journey and screens are reached through static instances, so each test sets up
 * its own TestGame before it touches them. Tests that depend on the promised item draw it with
 * RandomDungeonItemReward before the party goes in. The last test walks the dungeon to its end,
 * with two handlers on StatsCenter that count what is given and how often the dungeon is
 * completed.
 */
namespace FiveChairs.Game.Tests;

public class DailyDungeonTests
{
    /// <summary>
    /// Five members of level 5 make a dungeon of level 5 with monsters of 7 to 10, on one floor
    /// with two big rooms. The four percentages need not add up to 100: here they come to 3 + 22 +
    /// 34 + 27 = 86.
    /// </summary>
    [Theory]
    // levels of the party; level, monsters from, to, floors, big rooms; traps, battles, stories, treasures; things, gold
    [InlineData("5 5 5 5 5", "5: 7-10, 1 x 2; 3 22 34 27; 1, 4450")]
    [InlineData("10 10 10 10 10", "11: 15-23, 2 x 2; 5 27 32 23; 2, 11050")]
    [InlineData("1", "1: 1-2, 1 x 1; 1 18 36 29; 1, 700")]
    public void It_grows_with_the_party(string levels, string size)
    {
        using var game = new TestGame().RollFreely();
        foreach (var level in levels.Split(' '))
            game.Member(level: int.Parse(level));
        // Read only after the members have joined, since the size follows from the party.
        var now = DailyDungeonSize.Current;
        Assert.Equal(size, $"{now.Level}: {now.MonsterLevelLow}-{now.MonsterLevelHigh}, {now.FloorCount} x {now.BigRooms}; "
            + $"{now.TrapPercentage} {now.BattlePercentage} {now.EventPercentage} {now.TreasurePercentage}; {now.ItemAmount}, {now.GoldAmount}");
    }

    [Fact]
    public void It_has_a_boss_also_where_all_monsters_are_above_the_party()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        game.Scene.Provide(GameConfiguration.Load(TestGame.ContentFolder));
        // Makes the case in the test's name: a party at its starting levels against the monsters
        // of a new game plus.
        SaveManager.Instance.CampaignSave!.NewGamePlus = 1; // just begun
        Assert.NotEmpty(DungeonDaily.BossesFor(DailyDungeonSize.Current));
    }

    [Fact]
    public void Its_boss_is_a_little_above_the_others()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        game.Scene.Provide(GameConfiguration.Usual);
        foreach (var member in Party.Current.Players.Values)
            member.Level = 5; // the strongest monsters are of level 10
        // The strongest ordinary monsters are of level 10, so the bosses are those one or two
        // levels above. The comparison also covers their order, and leaves out monsters that the
        // manual does not show.
        var bosses = DungeonDaily.BossesFor(DailyDungeonSize.Current);
        Assert.Equal(GameLibrary.Instance.MonsterTypes.FindAll(static monster => monster is { ShowInMonsterManual: true, BaseLevel: 11 or 12 }), bosses);
        // Without this, two empty lists would pass as equal.
        Assert.NotEmpty(bosses);
    }

    [Fact]
    public void Dividers_of_nothing_keep_their_usual_value()
    {
        using var game = new TestGame();
        // A zero in the configuration counts as not set: the result is the same 1 thing and 4450
        // gold as for the party of level 5 in the table above.
        var size = new DailyDungeonSize(new() { ItemBase = 0, GoldMultiplier = 0 }, 5);
        Assert.Equal((1, 4450), (size.ItemAmount, size.GoldAmount));
        Assert.Equal(1, new DailyDungeonSize(new() { MonsterLowMultiplier = 0.3f, MonsterLowSqDivider = 0 }, 1).MonsterLevelLow); // there are none of level 0
        // The second argument is an upper limit, so 3.5 ends at 2. A limit of 0 means none, and
        // 2.5 then gives 2, not 3.
        Assert.Equal((2, 2), (DailyDungeonSize.RoundToIntWithLimit(3.5f, 2), DailyDungeonSize.RoundToIntWithLimit(2.5f, 0)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_has_several_campaigns_is_told_that_they_share_it(int campaigns)
    {
        using var game = new TestGame().StartParty();
        // Fills one slot of the shared save for each campaign that the case asks for.
        for (var slot = 0; slot < campaigns; slot++)
            SaveManager.Instance.SharedSave.SaveGameNames[slot] = SaveManager.FileOf(slot);
        Helper.RandomDungeonItemReward(forceNew: true);
        Journey.Current.ChangePlace(DungeonDaily.PlaceKey, changeMusic: false);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the prizes");
        // With a single campaign the same window must come without the sentence, hence the
        // comparison instead of a plain check that it is there.
        Assert.Equal(campaigns > 1, game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("all your campaigns", StringComparison.Ordinal)));
    }

    /// <summary>Whoever closes the game over his prizes has only the way out before him, and may go on another day.</summary>
    [Fact]
    public void The_way_out_alone_closes_no_dungeon()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown(DungeonDaily.PlaceKey);
        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // it is in one
        // Puts the last prize event of the last floor into a neighbouring room, so the party meets
        // the way out without having fought the boss.
        next.DungeonEvents = [dungeon.Floors[^1].Rooms.SelectMany(static room => room.DungeonEvents).Last(static waiting => waiting.IsPrize)];
        dungeon.GoToRoom(next.RoomId);
        game.Rest(dungeon);
        // Back in the village with no time to wait: leaving this way has not used up the day's
        // dungeon.
        Assert.Equal(("Place_SpawnPointVillage", TimeSpan.Zero), (Journey.Current.Place, IDailyDungeonService.TimeUntilOpen));
    }

    [Fact]
    public void Behind_the_boss_lie_gold_the_promised_thing_and_the_way_out()
    {
        using var game = new TestGame().StartParty();
        var usual = GameConfiguration.Current;
        game.Scene.Provide(usual with { DailyDungeon = usual.DailyDungeon with { EventMin = 0, EventMax = 0 } }); // some stories end outside
        var diamonds = new List<int>();
        var said = new HashSet<string?>();
        StatsCenter.Events.DiamondGainedEvent += gained =>
        {
            // Diamonds from other sources would spoil the exact list expected at the end.
            if (gained.SourceType == "dailydungeon")
                diamonds.Add(gained.Amount);
        };
        var timesAllSeen = 0;
        StatsCenter.Events.DungeonCompletedEvent += () => timesAllSeen++;
        Helper.RandomDungeonItemReward(forceNew: true);
        // Kept now, to be compared with what the window shows and what the bag holds.
        var promised = SaveManager.Instance.CampaignSave!.DungeonReward!.ItemName!; // just drawn
        var dungeon = game.GoDown(DungeonDaily.PlaceKey);
        // Marks rooms as visited so that the walk is short and the dungeon still counts as seen in
        // full. Rooms with end events are left out, as those have yet to happen, and so are rooms
        // visited already, so that no id is in the list twice.
        dungeon.Floors.ForEach(static floor => floor.VisitedRooms.AddRange(floor.Rooms
            .FindAll(room => !floor.VisitedRooms.Contains(room.RoomId) && !room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents))
            .Select(static room => room.RoomId)));
        // Taken before the walk, because the size depends on the party's levels and a fight could
        // change them.
        var size = DailyDungeonSize.Current;
        // Counts how often the victory window opens, not how many answers it takes: seen as no,
        // yes, yes, no it counts once.
        var (windows, isWindow) = (0, false);
        var first = "";
        // The bound on steps turns a walk in circles into a failed check below.
        for (var steps = 0; steps < 400 && Journey.Current.CurrentPlace == dungeon; steps++)
        {
            dungeon.GoToRoom(DungeonQuestTests.NextRoom(dungeon).RoomId);
            // Answers whatever comes up until the room is done and the menu is allowed again, or
            // the party is outside.
            while (!dungeon.AllowMasterMenu && Journey.Current.CurrentPlace == dungeon)
            {
                game.Answer();
                // Lines are gathered only once the diamonds have been given, to see what is still
                // said after the prizes.
                if (diamonds.Count > 0)
                    said.Add(TestGame.Said);
                var wasWindow = isWindow;
                isWindow = dungeon.IsDailyDungeonBossRoom && ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory;
                windows += isWindow && !wasWindow ? 1 : 0;
                // Holds the thing on the window's first icon; if no icon is found, the earlier
                // value stays.
                if (isWindow)
                    first = ScreenHelper.Instance.GetScreen<VictoryScreen>()?.Object.FindBelow<FramedIcon>()?.Object.Child("Icon")?.Get<Sprite>().Thing ?? first;
            }
        }

        Assert.Equal(1, timesAllSeen); // the last one leads straight out
        Assert.Equal((1, promised), (windows, first)); // of the fight and all prizes
        Assert.DoesNotContain(DungeonEventsContainer.Instance.NextEventChats, line => said.Contains(line.Text)); // that was all
        Assert.Equal("Place_SpawnPointVillage", Journey.Current.Place);
        Assert.True(SaveManager.Instance.SharedSave.Gold >= size.GoldAmount);
        Assert.Contains(Bag.Current.ItemInventory.Keys.Concat(Bag.Current.ItemStash.Keys), item => item.Name == promised); // the bag may be full by then
        // Five diamonds per floor and at most 20, so one floor gives 5 and four or more give 20. A
        // list with one entry also shows that they are given only once.
        Assert.Equal([Math.Min(5 * dungeon.FloorCount, 20)], diamonds);
        // A finished dungeon stays closed for a while, unlike the one left by the way out alone.
        Assert.True(IDailyDungeonService.TimeUntilOpen > TimeSpan.Zero);

        // Tomorrow's thing is drawn anew, and lies there all day.
        Assert.Equal(Clock.Current.Now + IDailyDungeonService.TimeUntilOpen, SaveManager.Instance.CampaignSave.DungeonReward.TimeDrawn, TimeSpan.FromMinutes(1));
    }
}
