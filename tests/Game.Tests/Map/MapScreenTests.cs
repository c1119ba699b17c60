/*
 * Drives the world map through a simulated game: a test opens a campaign, sends presses, key
 * strikes and clock time, then checks which panel is current, which place is selected and where
 * the party stands. Open gives the usual start, with the map showing, two visited places and the
 * gold of the case. The state behind it is global (ScreenHelper, Journey, SaveManager, QuestBook),
 * so a game has to be created before any of it is touched. Dice are queued before the hop that
 * rolls them: here 15 brings the party on, 2 brings an ambush and 1 gets it lost.
 */
namespace FiveChairs.Game.Tests;

public class MapScreenTests
{
    /// <summary>
    /// The way from home to the swamp runs over the meadows. The tests of stops, ambushes and two
    /// dice rely on these two hops.
    /// </summary>
    private const string Home = "Place_SpawnPointVillage";
    private const string Meadows = "Place_Meadows";
    private const string Swamp = "Place_Swamp";

    /// <summary>
    /// Read afresh at each use, so the lambdas handed to Until see the panel change while the clock
    /// runs.
    /// </summary>
    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    [Fact]
    public void Two_presses_on_a_place_take_the_party_there_for_its_price()
    {
        using var game = Open(gold: 100);
        game.Press(Meadows);
        Assert.EndsWith("20", game.Read("Map_Travel_Button"), StringComparison.Ordinal); // two members, near home
        // The presses fall at about 0, 0.4 and 0.5 on the clock. The second changes nothing, and
        // the third, half a second after the first, sets out.
        game.Advance(0.4f);
        game.Press(Meadows);
        Assert.Equal(PanelStates.Map, Screen); // a double click only looks, however slow
        game.Advance(0.1f);
        game.Press(Meadows);
        Assert.Equal(PanelStates.TravelMode, Screen);
        // The journey has begun but not rolled yet, so the die can still be queued here.
        game.Dice.Add(15);
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the arrival", 6);
        // 100 gold less the fare of 20 leaves 80: three presses cost one fare.
        Assert.Equal((Meadows, 80), (Journey.Current.Place, SaveManager.Instance.SharedSave.Gold));
    }

    [Fact]
    public void The_level_of_a_dungeon_with_a_boss_above_all_others_tells_of_him()
    {
        using var game = Open(gold: 0);
        // Levels are set before the card is shown, as the place's upper level, 4, is meant to lie
        // above a party of level 3.
        foreach (var member in Party.Current.Players.Values)
            member.Level = 3;
        game.Scene.Root.Add(new MapCard()).Show(GameLibrary.Instance.GetPlace(DungeonDaily.PlaceKey, returnDefaultIfNull: false)!);
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text == "[icon_threat] Level 1-4");
    }

    [Fact]
    public void A_party_without_gold_is_sent_to_the_monsters()
    {
        using var game = Open(gold: 0);
        game.Press(Meadows);
        // The button's own text is compared, colour tags included, because the colour is what
        // tells that the 20 can't be paid.
        Assert.EndsWith("[EE7A5C]20[-]", game.Scene.Root.FindNamed("Map_Travel_Button")!.Get<SimpleButton>().Text, StringComparison.Ordinal); // the map has it
        game.Press("Map_Travel_Button");
        Assert.Equal(PanelStates.Popup, Screen);
        // The button in the popup leads on to the battles. The wait lets the panel change before
        // it is checked.
        game.Press("Button-1");
        game.Advance(0.3f);
        Assert.Equal(PanelStates.CreateBattleMenu, Screen);
    }

    /// <summary>
    /// With a 2 the party already stands at its goal when the battle begins. With a 1 it is still
    /// at home, and a secret encounter has been set.
    /// </summary>
    [Theory]
    [InlineData(2, Meadows)] // ambushed
    [InlineData(1, Home)] // lost
    public void Bad_luck_ends_the_journey(int die, string place)
    {
        using var game = Open(gold: 500);
        game.Press(Meadows);
        game.Dice.Add(die);
        game.Strike(Key.Space);
        // The two outcomes show in different state: an ambush changes the panel, while getting
        // lost is recognised by the encounter in the quest book.
        game.Until(die == 2 ? static () => Screen == PanelStates.BattleMode : static () => QuestBook.Current.CurrentSecretEncounter is not null, "the trouble", 12);
        Assert.Equal(place, Journey.Current.Place);
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-Map"));
        // Only the battle has a first command that can take the focus, so the lost party is done
        // by now.
        if (die == 2)
            game.Until(static () => ControllerSelector.Instance.CurrentSelection is not null, "the focus on the first command", 20);
    }

    [Fact]
    public void Keys_alone_find_a_place_and_go_there()
    {
        using var game = Open(gold: 500);
        // The arrow key only selects. The journey starts with the space below, which needs no
        // earlier press on the place.
        game.Strike(Key.Left); // the meadows lie in the west
        Assert.Equal(Meadows, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        game.Dice.Add(15);
        game.Strike(Key.Space);
        Assert.Equal(PanelStates.TravelMode, Screen);
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the arrival", 8);
        Assert.Equal(Meadows, Journey.Current.Place);
        // A short step after the arrival lets the menu choose its first control. Without a
        // selection the keys would have nothing to act on.
        game.Advance(0.1f);
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection); // the menu can be used at once
    }

    [Theory]
    [InlineData("Place_AirDocks", Key.Down, "Place_BigTown")]
    [InlineData("Place_Farm", Key.Up, "Place_SpawnPointVillage")]
    [InlineData("Place_Cave", Key.Right, "Place_Forest")]
    public void A_direction_key_goes_where_it_points(string from, Key key, string to)
    {
        using var game = Open(gold: 500);
        // Completed quests open ways on the map, which places far from home, such as the docks or
        // the cave, depend on.
        foreach (var quest in GameLibrary.Instance.GetAllQuests())
            SaveManager.Instance.CampaignSave!.CompletedQuests.AddOnce(quest.Name);
        // Open has left the map showing. It is left and opened again so that it takes in the
        // quests completed above.
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        var map = ScreenHelper.Instance.GetScreen<MapScreen>()!; // part of every game
        map.SelectPlace(from);
        game.Strike(key);
        Assert.Equal(to, map.PlaceSelected);
        // No time is advanced between the two strikes, and still the focused control and the map's
        // selection must name the same place.
        game.Strike(key);
        Assert.Equal(ControllerSelector.Instance.CurrentSelection?.Name, map.PlaceSelected); // however quickly
    }

    [Fact]
    public void A_place_under_the_mouse_tells_its_own_price_and_is_not_gone_to()
    {
        using var game = Open(gold: 500);
        var map = ScreenHelper.Instance.GetScreen<MapScreen>()!; // part of every game
        map.SelectPlace(Meadows);
        // The fare button is recognised by the gold icon in its text. Single also fails the test
        // if a second named button shows a price.
        var travel = map.Object.AllBelow<SimpleButton>().Single(static button => button.Name.Length > 0 && button.Text.Contains("[icon_gold]", StringComparison.Ordinal));
        var price = travel.Text;
        // The pointer first rests away from the marker for a while, so that the next movement is
        // what brings it over the swamp.
        Devices.Current.MovePointer(new(250, 150)); // where it rests at the start
        game.Advance(0.5f);
        Devices.Current.MovePointer(map.Object.AllBelow<MapMarker>().Single(static marker => marker.Name == Swamp).Object.ScenePosition);
        game.Frame();
        // While the mouse is over the swamp the button is disabled and no longer shows the fare to
        // the meadows, though these are still selected.
        Assert.Equal((false, false), (travel.IsEnabled, travel.Text == price));
        // The key neither starts a journey nor keeps the swamp's price: the map stays, and the
        // fare of the selected meadows returns with its button enabled.
        game.Strike(Key.Space);
        Assert.Equal((PanelStates.Map, price, true), (Screen, travel.Text, travel.IsEnabled));
    }

    /// <summary>A finger gets to the button only by pressing it, and a mouse may still move.</summary>
    [Fact]
    public void A_place_that_appears_under_the_press_that_opens_the_map_leaves_the_way_free()
    {
        using var game = Open(gold: 500);
        // The map is left first, so that place and quest change while it is not showing.
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.AddPlaceVisited("Place_RedWastes"); // it lies where the quest's button was
        Journey.Current.ChangePlace("Place_HighSchool", changeMusic: false);
        // A copy is taken because the state is changed below, and the quest in the library should
        // not change with it.
        var errand = GameLibrary.Instance.GetQuest("C3SQ05_Collect")!.Copy();
        errand.QuestState = QuestState.Started; // before anybody follows it, so that nobody talks
        QuestBook.Current.CurrentQuest = errand;
        game.Advance(3); // the place changes
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Press("Button-Quests");
        game.Advance(0.5f);
        // The pointer stays where this button was, so the marker that appears beneath it is
        // hovered without any movement.
        game.Press("Action");
        Assert.Equal((PanelStates.Map, "Place_RedWastes"), (Screen, Devices.Current.Pointer.Hovered?.Object.Name));
        // Unlike a place that the mouse moves onto, this one must not hold the travel button back:
        // it is enabled although the pointer hasn't moved since the map opened.
        game.Advance(0.5f);
        Assert.True(game.Scene.Root.FindNamed("Map_Travel_Button")?.Find<SimpleButton>()?.IsEnabled);
        game.Press("Map_Travel_Button");
        Assert.Equal(PanelStates.TravelMode, Screen);
    }

    [Fact]
    public void Whoever_lacks_the_fare_hears_of_it_and_keeps_the_goal()
    {
        using var game = Open(gold: 0);
        foreach (var member in Party.Current.Players.Values)
            member.Level = 5;
        game.Press(Swamp);
        game.Strike(Key.Enter);
        game.Advance(0.3f);
        Assert.Equal(PanelStates.Popup, Screen);
        // The first Escape closes just the popup and the swamp stays selected beneath it. The
        // second, further down, leaves the map, and the next opening chooses anew.
        game.Strike(Key.Escape);
        game.Advance(0.3f);
        Assert.Equal(PanelStates.Map, Screen);
        Assert.Equal(Swamp, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        game.Strike(Key.Escape);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        Assert.NotEqual(Swamp, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected); // another day, another way
    }

    /// <summary>As whoever has just read what somebody said. Who looks around there knows where he is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_presses_on_gets_past_the_map_when_he_has_seen_the_fare(bool looksAround)
    {
        using var game = Open(gold: 500);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C1MQ01_Slay")!.Copy();
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        PressOnUntil(PanelStates.Map); // somebody tells what it is about
        Assert.Equal(Meadows, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        // Taken as soon as the map shows, to measure how long it holds back somebody who keeps
        // pressing Enter.
        var opened = game.Scene.Clock.Real;
        if (looksAround)
            game.Strike(Key.Down);
        PressOnUntil(PanelStates.TravelMode);
        // One round of pressing takes a little over 0.3. After an arrow key the first Enter sets
        // out, so the time stays below 0.5. Otherwise at least 0.6 must pass, which means two
        // rounds or more, and by 1.2 the party has to be on its way.
        Assert.InRange(game.Scene.Clock.Real - opened, looksAround ? 0 : 0.6, looksAround ? 0.5 : 1.2);

        // Looks at the panel before each press, so no Enter is sent once the goal is reached; one
        // more would already act on the map. If 31 presses have not led there, the range check
        // fails instead of looping forever.
        void PressOnUntil(PanelStates goal)
        {
            for (var presses = 0; Screen != goal; presses++)
            {
                Assert.InRange(presses, 0, 30);
                game.Strike(Key.Enter);
                game.Advance(0.3f);
            }
        }
    }

    [Fact]
    public void The_map_opens_with_the_goal_of_the_quest()
    {
        using var game = Open(gold: 500);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        SaveManager.Instance.CampaignSave!.CompletedQuests.AddOnce("C1MQ00_Slay");
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C1MQ01_Slay")!.Copy(); // boars in the meadows
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        Assert.Equal(Meadows, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        // A choice made by hand lasts only until the map is left. The next opening goes back to
        // the meadows, where the quest leads.
        ScreenHelper.Instance.GetScreen<MapScreen>()!.SelectPlace(Swamp); // only looked at
        game.Strike(Key.Escape);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        Assert.Equal(Meadows, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        Assert.Equal("1", MainQuests());
        // The completed quest now counts at home, where the party stands. No hop is needed to get
        // there, so the line about ambushes stays empty.
        QuestBook.Current.CurrentQuest.QuestState = QuestState.Completed;
        ScreenHelper.Instance.GetScreen<MapScreen>()!.SelectPlace(Home);
        Assert.Equal("1", MainQuests()); // told of there, and not offered once more
        Assert.Equal("", game.Read("Ambushes"));
        // A running delivery draws hunters on the road. The swamp is two hops away, which gives
        // the 2 below.
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Deliver, QuestState = QuestState.Started }; // others want it, too
        ScreenHelper.Instance.GetScreen<MapScreen>()!.SelectPlace(Swamp);
        Assert.EndsWith("2", game.Read("Ambushes"), StringComparison.Ordinal); // past the meadows

        // Single makes this fail unless the main quest entry holds exactly one label.
        string MainQuests() => game.Scene.Root.FindNamed("map_info_main")!.AllBelow<Label>().Single().Text;
    }

    [Fact]
    public void In_winter_the_map_has_the_snowflake_that_the_event_speaks_of()
    {
        using var game = new TestGame().StartCampaign();
        // The calendar is set before the clock runs on, and the map is opened only after both, so
        // that it shows the state of winter.
        game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        game.Advance(61);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        Assert.DoesNotContain(game.Scene.Root.AllBelow<MapMarker>(), static marker => marker.HasSnowflake); // beginners couldn't beat the king
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        // This completed quest is what makes the difference between no snowflake above and one
        // below.
        QuestBook.Current.AddQuestCompleted("C1MQ06_Deliver");
        ScreenHelper.Instance.Trigger(PanelStates.WinterEventInfo);
        // The picture is read from the event's own screen instead of being named here, so the map
        // is held to whatever that screen shows.
        var snowflake = game.Scene.Root.FindBelow<WinterEventScreen>()!.Object.AllBelow<Sprite>().Single(static sprite => sprite.Name == "Sign").Picture;
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        // A snowflake may be a sign of its own or the marker's notice. Single proves that one
        // place, and no other, has it in either form.
        var village = game.Scene.Root.AllBelow<MapMarker>().Single(marker => marker.HasSnowflake || marker.Notice == snowflake);
        // The notice is taken by the main quest, so the snowflake has to appear as a separate
        // sprite on the same marker.
        Assert.Equal((Home, "map_info_main"), (village.Place.Name, village.Notice)); // the story goes on there, too
        Assert.Equal(snowflake, village.Object.AllBelow<Sprite>().Single(static sprite => sprite.Name == "Snowflake").Picture);
    }

    [Fact]
    public void News_of_the_road_hides_no_place()
    {
        using var game = Open(gold: 500);
        game.Press(Meadows);
        game.Dice.Add(15);
        game.Strike(Key.Space);
        game.Until(() => game.Scene.Root.AllBelow<MapNews>().Any(), "the news", 4);
        var news = game.Scene.Root.AllBelow<MapNews>().Single();
        // Each marker is taken as a square with sides of 27 around its position, and none of these
        // may overlap the rectangle of the news.
        Assert.DoesNotContain(game.Scene.Root.AllBelow<MapMarker>(), marker =>
            Rect.Around(news.Position, news.Size).Overlaps(Rect.Around(marker.Position, new(27))));
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the arrival", 6);
    }

    [Fact]
    public void A_long_journey_can_be_ended_at_the_next_place()
    {
        using var game = Open(gold: 500);
        game.Press(Swamp);
        // One die is enough: the stop is pressed during the first hop, so the second, from the
        // meadows to the swamp, is not ridden.
        game.Dice.Add(15);
        game.Strike(Key.Space);
        game.Advance(0.5f);
        game.Press("Map_Stop_Button");
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the stop", 8);
        Assert.Equal(Meadows, Journey.Current.Place);
    }

    [Theory]
    [InlineData(false, Swamp)] // where he was going
    [InlineData(true, Home)] // where the quest leads by now
    public void Whoever_wins_an_ambush_on_a_long_way_learns_where_that_was(bool isQuest, string next)
    {
        using var game = Open(gold: 500);
        game.Press(Swamp);
        // Set only after the swamp has been pressed, so the journey is the same in both cases and
        // just what follows the ambush differs.
        if (isQuest)
            QuestBook.Current.CurrentQuest = new() { Name = "Errand", WherePlace = QuestPlaces.Place_Swamp, DeliveryPlace = QuestPlaces.Place_SpawnPointVillage, QuestState = QuestState.Started };
        // The ambush comes on the first hop, which leaves the party short of the swamp.
        game.Dice.Add(2);
        game.Strike(Key.Space);
        game.Until(static () => Screen == PanelStates.BattleMode, "the ambush", 12);
        // A battle takes more rolls than can sensibly be queued. The fixed seed keeps them the
        // same in each run.
        game.RollFreely(seed: 3);
        // With their health brought down to 1, the attackers fall quickly once AutoPlayer gives
        // the commands in place of the battle menu.
        foreach (var attacker in MonsterManager.Current.GetAllMonsters(includingDead: false))
            attacker.HpTarget = 1;
        game.Scene.Provide<IBattleMenu>(new AutoPlayer());
        game.Until(static () => Screen == PanelStates.Victory, "the victory", 120);
        // One Close need not leave the victory screen, so it is repeated, a frame at a time, until
        // the panel changes.
        while (Screen == PanelStates.Victory)
        {
            ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Close();
            game.Frame();
        }

        game.Until(() => game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text == Journey.Current.CurrentPlace?.PlaceName), "the place", 5);
        game.Until(static () => ChatBalloon.Shown is not null, "what the game master says", 10);
        // A label that holds just the beginning of the text is accepted, so the check doesn't
        // depend on the whole of it being shown at once.
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => Texts.Current.Get("Map_Halfway").StartsWith(label.Text, StringComparison.Ordinal));
        // Once completed, the errand leads to its delivery place, home, which goes before the
        // interrupted goal. Without a quest nothing is set here, and the swamp is still proposed.
        QuestBook.Current.CurrentQuest?.QuestState = QuestState.Completed;
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.5f);
        Assert.Equal(next, TestGame.Screen<MapScreen>().PlaceSelected);
        game.Press(next);
        // The place was already selected when the map opened. That must not count as a first
        // press, or this one would set out.
        Assert.Equal(PanelStates.Map, Screen); // whoever presses it once only looks
    }

    [Theory]
    [InlineData(false, Swamp)]
    [InlineData(true, Meadows)]
    public void The_key_stops_a_journey_only_where_stopping_was_chosen(bool isChosen, string end)
    {
        using var game = Open(gold: 500);
        game.Press(Swamp);
        game.Dice.Add(15);
        // Going through to the swamp takes two hops and so two dice. A journey that is stopped
        // ends before the second roll.
        if (!isChosen)
            game.Dice.Add(15);
        game.Strike(Key.Space);
        game.Advance(0.5f);
        // The arrow key moves to the choice of stopping. Without it the next space, perhaps struck
        // in haste, must leave the journey alone.
        if (isChosen)
            game.Strike(Key.Down);
        game.Strike(Key.Space);
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the arrival", 12);
        Assert.Equal(end, Journey.Current.Place);
    }

    [Fact]
    public void The_map_leads_out_of_places_that_it_does_not_show()
    {
        using var game = new TestGame().StartCampaign();
        // The map has no marker to start from here. Opening it brings the party home without a
        // choice or a press, and the master's menu follows.
        Journey.Current.ChangePlace("Place_EndScreen", changeMusic: false);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(3);
        Assert.Equal((Home, PanelStates.DungeonMasterMenu), (Journey.Current.Place, Screen));
    }

    [Fact]
    public void The_last_places_can_be_pulled_out_from_below_the_card()
    {
        using var game = Open(gold: 0);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        GameLibrary.Instance.GetAllQuests().ForEach(static quest => SaveManager.Instance.CampaignSave!.CompletedQuests.AddOnce(quest.Name)); // a way leads there
        Journey.Current.ChangePlace("Place_CrystalCaverns", changeMusic: false);
        game.Advance(3);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        // The land is scrolled directly, and the frame after it lets the markers move before one
        // of them is pressed.
        game.Scene.Root.AllBelow<ScrollView>(hiddenToo: false).First(static view => view.Name == "Land").Share = new(1, 0.5f);
        game.Frame();
        game.Press("Place_CentralTunnels");
        Assert.Equal("Place_CentralTunnels", ScreenHelper.Instance.GetScreen<MapScreen>()?.PlaceSelected);
    }

    [Theory]
    [InlineData(QuestState.Started, Meadows)]
    [InlineData(QuestState.Completed, Home)] // where it is paid, and the party stands
    [InlineData(null, Home)]
    public void The_map_opens_where_the_quest_leads_else_where_the_party_is(QuestState? state, string chosen)
    {
        using var game = Open(gold: 500);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // A null state stands for no quest at all, so the map falls back on the place where the
        // party is.
        if (state is { } known)
            QuestBook.Current.CurrentQuest = new() { Name = "Errand", WherePlace = QuestPlaces.Place_Meadows, DeliveryPlace = QuestPlaces.Place_SpawnPointVillage, QuestState = known };
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        Assert.Equal(chosen, ScreenHelper.Instance.GetScreen<MapScreen>()!.PlaceSelected);
        // Another panel comes over the map and goes again. The first press after the return must
        // still only look, although the place is selected.
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge); // from the bar above
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        game.Advance(0.5f);
        game.Press(chosen);
        Assert.Equal(PanelStates.Map, Screen); // whoever presses it once only looks
    }

    /// <summary>The map of a party that has been about.</summary>
    private static TestGame Open(int gold)
    {
        // Gold and visited places are set before the map is triggered, because it takes them in
        // when it opens. The wait lets the opening pass, so that the next press counts. The caller
        // owns the game and disposes of it.
        var game = new TestGame().StartCampaign();
        SaveManager.Instance.SharedSave.Gold = gold;
        foreach (var place in (string[])[Meadows, Swamp])
            Journey.Current.AddPlaceVisited(place);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.5f);
        return game;
    }
}
