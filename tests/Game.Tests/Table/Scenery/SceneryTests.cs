/*
 * Checks the scenery behind the table: things that roll, flow or play now and then, the light and
 * weather of a place, its variations and decorations, and signs that come and go. Some tests add a
 * single piece to an otherwise bare TestGame and compare its position, picture or alpha at chosen
 * moments. Others start a game or campaign and go through Journey, QuestBook or ScreenHelper, to
 * see that the scenery follows. Where chance plays a part, the test either gives a range with
 * equal ends or repeats the step many times and collects what it saw.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class SceneryTests
{
    [Fact]
    public void A_tumbleweed_rolls_from_one_end_of_a_lane_to_the_other()
    {
        using var game = new TestGame();
        // Both ranges have equal ends, which leaves only the side and the lane to chance: one
        // second of rest, then two seconds of rolling.
        var weed = game.Scene.Root.Add(new DesertTumbleWeedScript { YPositions = [5, 9], RollTime = new(2, 2), RollDelay = new(1, 1) });
        var start = weed.Position;
        Assert.Equal(330, MathF.Abs(start.X));
        Assert.Contains((int)start.Y, new[] { 5, 9 });
        game.Advance(0.9f);
        Assert.Equal(start, weed.Position);
        game.Advance(2);
        // After 2.9 seconds the weed has rolled for 1.9 of its 2. At an even speed of 660 / 2 =
        // 330 a second it is still 33 short of the far end, which the tolerance of 60 allows for.
        Assert.Equal(-start.X, weed.Position.X, 60f);
    }

    [Fact]
    public void A_fight_has_another_hour_than_the_one_before_and_the_weather_of_its_terrain()
    {
        using var game = new TestGame().RollFreely().StartGame();
        GameManager.Instance.CreateNewGame(0);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        game.Advance(3);
        var background = ScreenHelper.Instance.GetScreen<RoomBackground>()!;
        Assert.Equal("place-forest", background.Place);
        var first = background.Light;

        Journey.Current.FirstVisit = false; // then the terrain would keep out
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Boar")!);
        BattleManager.Instance!.StartBattle(0);
        game.Advance(2);
        // This proves only that the light changed. The next check says to what: more blue than
        // red.
        Assert.NotEqual(first, background.Light);
        Assert.True(background.Light.B > background.Light.R, "The moon that howls in the forest needs a night.");
    }

    [Fact]
    public void During_the_winter_event_snow_falls_where_it_would_rain()
    {
        using var game = new TestGame().StartCampaign();
        game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        game.Advance(61);
        var seen = new HashSet<string>();
        // One arrival needn't bring any weather, so the pictures of a hundred are collected. The
        // two places take turns, which makes each step a real change of place.
        for (var i = 0; i < 100; i++)
        {
            Journey.Current.ChangePlace(i % 2 == 0 ? "Place_Bridge" : "Place_Farm", changeMusic: false);
            game.Advance(1);
            seen.UnionWith(game.Scene.Root.AllBelow<WeatherFall>().SelectMany(static fall => fall.Object.AllBelow<Sprite>()).Select(static flake => flake.Picture));
        }

        Assert.Contains("weather-snow", seen);
        Assert.DoesNotContain("weather-drop", seen);
    }

    [Fact]
    public void What_a_deed_changed_is_seen_at_once_and_again_until_another_deed_undoes_it()
    {
        using var game = new TestGame().StartCampaign();
        Arrive("Place_SpawnPointVillage");
        Assert.Null(Boars());
        Deliver("C1MQ01_Slay");
        // Seen without leaving the village, one frame after the delivery. Going away and coming
        // back below shows that the change also lasts.
        Assert.NotNull(Boars());
        Arrive("Place_Forest");
        Assert.Null(Boars());
        Arrive("Place_SpawnPointVillage");
        Assert.Equal(ScreenHelper.Instance.GetScreen<RoomBackground>()!.Light, Boars()?.Colour); // at night they aren't brighter than the village
        Deliver("C1MQ02_Slay");
        Assert.Null(Boars());
        Arrive("Place_SpawnPointVillage");
        Assert.Null(Boars());

        // Hidden sprites are left out, so null means that no boars can be seen. Two such sprites
        // at once would throw.
        Sprite? Boars() => game.Scene.Root.AllBelow<Sprite>(hiddenToo: false).SingleOrDefault(static sprite => sprite.Picture == "place-village-boar");

        void Arrive(string place)
        {
            Journey.Current.ChangePlace(place, changeMusic: false);
            game.Advance(3);
        }

        // Finishes a copy of the quest and enters its name in the book, then gives the scene a
        // single frame. There is no change of place here, because the effect has to show at once.
        void Deliver(string name)
        {
            var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // part of the campaign
            QuestBook.Current.CurrentQuest = quest;
            quest.QuestCompleteAndDelivered();
            QuestBook.Current.AddQuestCompleted(name);
            game.Frame();
        }
    }

    [Theory]
    [InlineData(SceneryMotion.Flow)]
    [InlineData(SceneryMotion.Drift)]
    [InlineData(SceneryMotion.Roam)]
    [InlineData(SceneryMotion.Sway)]
    public void What_moves_is_seen_to_move_in_each_frame(SceneryMotion motion)
    {
        using var game = new TestGame();
        game.Scene.Root.Add(Scenery.Make(new() { Picture = "water", At = default, Width = motion == SceneryMotion.Roam ? 0 : 300, Speed = 5, Motion = motion }, Colour.White));
        game.Advance(0.5f);
        for (var frame = 0; frame < 60; frame++)
        {
            // The version is compared from frame to frame and not just at the end, so a motion
            // that stands still for a single frame fails.
            var before = game.Scene.Version;
            game.Frame();
            Assert.NotEqual(before, game.Scene.Version);
        }
    }

    [Fact]
    public void What_plays_now_and_then_rests_meanwhile_and_what_turns_into_something_does_so_once()
    {
        using var game = new TestGame();
        var page = new AtlasPage("", 1, 1);
        // The numbered names are the frames of an animation. The crowd has just a numbered one, so
        // the fans can be recognised by "crowd-1" after their change.
        string[] pictures = ["fish", "fans", "fish-1", "fish-2", "fans-1", "fans-2", "crowd-1"];
        game.Scene.Provide(new Atlas(pictures.Select(name => new SpriteData(name, page, 0, 0, 1, 1, Vector2.One, default, 1))));
        var fish = game.Scene.Root.Add(Scenery.Make(new() { Picture = "fish", At = default, Pace = 6, Every = new(2, 5) }, Colour.White));
        var fans = game.Scene.Root.Add(Scenery.Make(new() { Picture = "fans", At = default, Pace = 6, Becomes = "crowd", BecomesAfter = 3 }, Colour.White));
        List<float> leaps = [];
        // Carries the picture of the previous step along, so that a leap is noted once, when
        // "fish-2" appears, and not again while it stays.
        for (var (time, before) = (0f, fish.Picture); time < 14; time += 0.1f, before = fish.Picture)
        {
            game.Advance(0.1f);
            if (before != "fish-2" && fish.Picture == "fish-2")
                leaps.Add(time);
            // The time is that of the start of the step, one tenth behind the game. The steps
            // within 0.3 of the change are therefore left unchecked.
            if (MathF.Abs(time - 3) > 0.3f)
                Assert.Equal(time > 3, fans.Picture == "crowd-1");
        }

        // With 5 seconds between leaps, three fit into 14 only if the first comes before second 4,
        // as with 2, 7 and 12.
        Assert.Equal(3, leaps.Count);
        Assert.All(leaps.Zip(leaps.Skip(1)), static pair => Assert.Equal(5, pair.Second - pair.First, 0.3f));
    }

    [Fact]
    public void Weather_stays_where_the_place_can_be_seen()
    {
        using var game = new TestGame();
        var rain = new Weather { Name = "rain", Pictures = ["drop"], Count = 20, Speed = new(-60, -200) };
        var fall = game.Scene.Root.Add(new WeatherFall(rain, Colour.White));
        for (var second = 0; second < 20; second++)
        {
            game.Advance(1);
            // At 200 downwards a second, a drop crosses the 240 units between these heights in 1.2
            // seconds. To stay within them for 20 seconds it has to be brought back to the top
            // again and again.
            Assert.All(fall.Object.Children, static drop => Assert.True(drop.Position is { X: > -400 and < 400, Y: > -40 and < 200 }, $"{drop.Position}"));
        }
    }

    [Fact]
    public void Variations_show_one_at_most_and_none_where_they_are_not_allowed()
    {
        using var game = new TestGame();
        var container = game.Scene.Root.Add(new LocationVariationContainer());
        for (var i = 0; i < 3; i++)
            container.Add(new Sprite("chair"));
        var seen = new HashSet<int>();
        for (var i = 0; i < 100; i++)
        {
            container.ShowRandomVariation(true);
            seen.Add(container.Object.Children.Count(static child => child.Active));
        }

        // Both counts must have turned up: a hundred tries showed nothing at least once, one chair
        // at least once, and never two.
        Assert.Equal([0, 1], seen.Order());
        container.ShowRandomVariation(false);
        Assert.DoesNotContain(container.Object.Children, static child => child.Active);
    }

    [Fact]
    public void Decorations_slide_in_from_the_sides_or_from_above()
    {
        using var game = new TestGame();
        var decorations = game.Scene.Root.Add(new BackgroundDecorations());
        decorations.Init(new() { Left = "chair", LeftStart = new(-400, 0), LeftEnd = new(-250, 0), Top = "chair", TopStart = new(0, 300), TopEnd = new(0, 150) });
        decorations.Reveal(landscape: true, dontChangeDarkening: false);
        game.Advance(0.6f);
        // In landscape the left picture goes to its end while the top one keeps to its start.
        // Portrait swaps the two, so the picture shown before has to slide out again.
        Assert.Equal(new Vector2(-250, 0), decorations.Object.Child("Left")!.Position);
        Assert.Equal(new Vector2(0, 300), decorations.Object.Child("Top")!.Position);
        decorations.Reveal(landscape: false, dontChangeDarkening: true);
        game.Advance(0.6f);
        Assert.Equal(new Vector2(-400, 0), decorations.Object.Child("Left")!.Position);
        Assert.Equal(new Vector2(0, 150), decorations.Object.Child("Top")!.Position);
    }

    [Theory]
    [InlineData(PanelStates.MallScreen, true)]
    [InlineData(PanelStates.ShopWide, true)]
    [InlineData(PanelStates.StashWide, false)]
    public void Goods_stand_beside_a_shop_where_the_window_is_wide_enough(PanelStates screen, bool isShop)
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        ScreenHelper.Instance.Trigger(screen);
        game.Advance(1);
        var left = game.Scene.Root.AllBelow<BackgroundDecorations>(hiddenToo: false).Select(static decorations => decorations.Object.Child("Left")!).ToList();
        // The stash expects no decoration at all. The check of positions below then runs over an
        // empty list and says nothing about it.
        Assert.Equal(isShop, left.Count == 1);
        var halfWindow = Devices.Current.Window.CanvasSize.X / 2; // 16 to 9
        // The picture's right edge is its centre plus half its width. At or beyond the window's
        // left edge, nothing of it reaches into a window of this shape.
        Assert.All(left, picture => Assert.True(picture.Position.X + (picture.Get<Sprite>().Size.X / 2) <= -halfWindow));
    }

    [Fact]
    public void The_name_of_a_place_goes_though_another_screen_hid_it_meanwhile()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        SceneSubPanels.Instance!.ShowPlaceName("Here");
        game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.Credits);
        game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        game.Until(static () => SceneSubPanels.Instance!.Object.FindBelow<LocationNameAnimation>() is null, "the banner to go", 6);
        SceneSubPanels.Instance!.ShowPlaceName("There"); // nothing hides this one
        game.Advance(0.5f);
        // More than 50 wide after half a second means that the second banner unfolds properly,
        // although the first was interrupted. It has to go by itself as well.
        Assert.True(SceneSubPanels.Instance.Object.FindBelow<LocationNameAnimation>()!.Object.AllBelow<Sprite>().First().Size.X > 50);
        game.Until(static () => SceneSubPanels.Instance!.Object.FindBelow<LocationNameAnimation>() is null, "the next one to go", 6);
    }

    [Fact]
    public void A_blinking_sign_comes_twice_and_is_gone()
    {
        using var game = new TestGame();
        var sign = game.Scene.Root.Add(new Sprite("chair"));
        sign.Object.Attach(new IntervalFade());
        game.Advance(0.9f);
        Assert.Equal(0, sign.Alpha);
        game.Advance(0.6f);
        // Alpha is read at 1.5, 2 and 2.5 seconds: there, gone, there again. The last wait and the
        // tenth below lead to 3.1 seconds, when the sprite itself must be destroyed and not just
        // invisible.
        foreach (var alpha in (float[])[1, 0, 1])
        {
            Assert.Equal(alpha, sign.Alpha, 0.1f);
            game.Advance(0.5f);
        }

        game.Advance(0.1f);
        Assert.True(sign.IsDestroyed);
    }
}
