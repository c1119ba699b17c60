/*
 * Checks that timed party buffs start, add up, run out and survive saving, and that TimedBuffHud
 * shows them properly. Two clocks are at work: Calendar holds the time of day by which buffs end
 * and moves only through Pass, while game.Advance lets the game run, so that it notices expired
 * buffs and moves icons. A test that wants a buff gone therefore calls Pass first and Advance
 * after it. Most of what is checked lives in two places that must agree, TimedGlobalBuffs.Running
 * and the TimedBuffs of the campaign save. Start prepares a library with just two buffs; tests
 * that need the usual ones set up their own game.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Bonuses for the whole party that run on the real clock.</summary>
public sealed class TimedBuffTests
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so time begins at the same noon in each.
    /// </summary>
    private readonly Calendar _calendar = new();

    /// <summary>
    /// A buff of strength lasts 30 minutes. After 20 of them a second one makes the duration 30 +
    /// 30 = 60, counted from the first start. After 35 the old one is still listed, because no
    /// Advance has removed it, but its time isn't added to.
    /// </summary>
    [Theory]
    [InlineData(20, 60)] // still 40 minutes to go
    [InlineData(35, 30)] // had run out, but the game was paused: it begins anew
    public void Second_buff_of_a_kind_adds_its_time(int minutesLater, int duration)
    {
        using var game = Start();
        TimedGlobalBuffs.AddBuff(["strength"]);
        _calendar.Pass(minutesLater);
        TimedGlobalBuffs.AddBuff(["strength"]);
        var buff = Assert.Single(TimedGlobalBuffs.Running);
        var entry = Assert.Single(SaveManager.Instance.CampaignSave!.TimedBuffs);
        Assert.Equal((duration, duration), (buff.Duration, entry.Duration));
        // Holds in both cases only if the saved start moves along when the buff begins anew.
        Assert.Equal(buff.End, entry.StartTime.AddMinutes(entry.Duration));
    }

    /// <summary>
    /// Unlike strength, lessons stay apart: each keeps its own entry, and their values are summed,
    /// 0.1 + 0.1 = 0.2. A kind that nobody has counts as 0.
    /// </summary>
    [Fact]
    public void Experience_buffs_add_up()
    {
        using var game = Start();
        TimedGlobalBuffs.AddBuff(["lesson", "lesson"]);
        Assert.Equal(0.2f, TimedGlobalBuffs.GetBuffValue(GlobalBuffType.ExtraXpStackable, true));
        Assert.Equal(2, SaveManager.Instance.CampaignSave!.TimedBuffs.Count);
        Assert.Equal(0, TimedGlobalBuffs.GetBuffValue(GlobalBuffType.ExtraHp, true));
    }

    [Fact]
    public void Buff_counts_until_it_is_found_to_have_run_out()
    {
        using var game = Start();
        TimedGlobalBuffs.AddBuff(["strength"]);
        _calendar.Pass(31);
        // One minute past its end the buff is hidden from those who ask about time, yet it still
        // counts for those who ignore it, until the game's own check removes it from the list and
        // the save.
        Assert.Null(TimedGlobalBuffs.GetBuff(GlobalBuffType.ExtraDamage, ignoreTime: false));
        Assert.Equal(0.25f, TimedGlobalBuffs.GetBuffValue(GlobalBuffType.ExtraDamage, ignoreTime: true));
        game.Advance(5.1f);
        Assert.Empty(TimedGlobalBuffs.Running);
        Assert.Empty(SaveManager.Instance.CampaignSave!.TimedBuffs);
    }

    [Fact]
    public void A_buff_from_a_day_that_is_yet_to_come_lasts_no_longer_than_others()
    {
        using var game = Start();
        TimedGlobalBuffs.AddBuff(["strength", "lesson", "lesson"]);
        // Sets the calendar back 200 days, so the buffs now start in the future. Left alone, they
        // would last 200 days longer; the check gives them a fresh start at the present with their
        // full 30, 10 and 10 minutes.
        _calendar.Pass(-200 * 24 * 60);
        game.Advance(5.1f);
        Assert.Equal([30, 10, 10], TimedGlobalBuffs.Running.Select(static buff => (buff.End - Clock.Current.UtcNow).TotalMinutes));
        Assert.All(SaveManager.Instance.CampaignSave!.TimedBuffs, static entry => Assert.Equal(Clock.Current.UtcNow, entry.StartTime));
    }

    [Fact]
    public void Campaign_goes_on_with_what_is_left()
    {
        using var game = Start();
        var entries = SaveManager.Instance.CampaignSave!.TimedBuffs;
        // This one ended 20 minutes ago and is dropped, from the save's own list too. The next
        // began 20 minutes ago and has 10 of its 30 left.
        entries.Add(new(GlobalBuffType.ExtraXpStackable, Clock.Current.UtcNow.AddMinutes(-50), 30));
        entries.Add(new(GlobalBuffType.ExtraDamage, Clock.Current.UtcNow.AddMinutes(-20), 30));
        TimedGlobalBuffs.ReadBuffsFromSave(entries);
        Assert.Equal(TimeSpan.FromMinutes(10), Assert.Single(TimedGlobalBuffs.Running).End - Clock.Current.UtcNow);
        Assert.Single(entries);
        // Clearing ends only what is running; the entry stays in the save, so the campaign can
        // pick it up again.
        TimedGlobalBuffs.ClearBuffs();
        Assert.Single(entries);
        Assert.Empty(TimedGlobalBuffs.Running);
    }

    [Fact]
    public void Extra_health_is_there_at_once_and_after_loading_and_goes_with_its_time()
    {
        using var game = new TestGame().RollFreely();
        game.Scene.Clock.Calendar = _calendar;
        game.StartCampaign();
        var hero = Party.Current.Players.Values[0];
        var usual = hero.MaxHP;
        TimedGlobalBuffs.AddBuff(["feast", "big-breakfast"]); // another of its kind: it lasts longer
        var most = hero.MaxHP;
        Assert.Equal(usual * 1.35f, most, 1f);
        // Fills health up to the raised maximum before saving. After loading, HpTarget would fall
        // short if it were limited before the bonus is back.
        hero.FullHeal();
        game.Advance(0.5f);
        GameManager.Instance.ExitGame(save: true);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
        hero = Party.Current.Players.Values[0];
        Assert.Equal((most, most), (hero.HpTarget, hero.MaxHP));

        // Longer than the joined time of both meals, so the next check takes the bonus away.
        _calendar.Pass(106);
        game.Advance(6);
        Assert.Equal(usual, hero.MaxHP);
    }

    [Fact]
    public void Icons_arrive_one_after_another_and_close_ranks()
    {
        using var game = Start();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        TimedGlobalBuffs.AddBuff(["lesson", "strength", "lesson"]);
        // Too early for the first icon; seven seconds later all three have reached their rows.
        game.Advance(1);
        Assert.Null(TimedGlobalBuffs.Running[0].UiIconReference);
        game.Advance(7);
        Assert.Equal([0, 1, 2], Rows());

        _calendar.Pass(15); // the lessons are over
        // Time enough for the check to drop both lessons and for the icon of strength to move up
        // to row 0.
        game.Advance(6);
        Assert.Equal([0], Rows());
    }

    [Fact]
    public void A_second_one_that_comes_while_the_first_flies_to_its_row_leaves_one_icon()
    {
        using var game = Start();
        GameLibrary.Instance.GlobalBuffs.Add(new() { BuffId = "might", BuffType = GlobalBuffType.ExtraDamage, Value = 0.5f });
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        TimedGlobalBuffs.AddBuff(["strength"]);
        // Stops in the middle of a step, while the icon is still on its way.
        game.Advance(TimedBuffHud.GreetingSeconds + (1.5f * TimedBuffHud.StepSeconds));
        TimedGlobalBuffs.AddBuff(["might"]);
        game.Advance(1);
        // Also passes if no icon is there at the moment; that exactly one is left is checked at
        // the end.
        Assert.All(game.Scene.Root.AllBelow<TimedBuffIcon>(), static icon => Assert.Equal("strength", icon.Name)); // which lasts longer, and is no stronger
        game.Advance(4);
        Assert.Same(Assert.Single(game.Scene.Root.AllBelow<TimedBuffIcon>()), TimedGlobalBuffs.Running[0].UiIconReference);
    }

    [Fact]
    public void Its_text_goes_away_with_the_next_key_and_Escape_does_nothing_else()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        TimedGlobalBuffs.AddBuff(["study-hour"]);
        var hud = (TimedBuffHud)ITimedBuffView.Current!;
        // The second round shows too that the text can be opened again after a key has closed it.
        foreach (var key in new[] { Key.Escape, Key.Digit1 })
        {
            hud.ShowDescription(TimedGlobalBuffs.Running[0]);
            game.Frame();
            Assert.True(hud.IsDescriptionOpen);
            game.Strike(key);
            game.Frame();
            Assert.Equal((false, PanelStates.BattleMode), (hud.IsDescriptionOpen, ScreenHelper.Instance.CurrentPanelState));
        }

        hud.ShowDescription(TimedGlobalBuffs.Running[0]);
        hud.ShowDescription(TimedGlobalBuffs.Running[0]); // pressed again
        Assert.False(hud.IsDescriptionOpen);
    }

    /// <summary>
    /// Turns heights into row numbers, counted downwards from 0 at the top. Each running buff must
    /// have its icon by then, and the icon must have come to rest, since the numbers are compared
    /// exactly.
    /// </summary>
    private static IEnumerable<float> Rows() =>
        TimedGlobalBuffs.Running.Select(static buff => (TimedBuffHud.TopRow - buff.UiIconReference!.Position.Y) / TimedBuffHud.RowHeight);

    /// <summary>
    /// The calendar is set before the game starts, so nothing reads the real time. The library is
    /// emptied to leave only the two buffs below, and the save is made last because the tests read
    /// CampaignSave without asking whether it is there.
    /// </summary>
    private TestGame Start()
    {
        var game = new TestGame { Expected = { "TimedBuff_" } }; // two of them are made up
        game.Scene.Clock.Calendar = _calendar;
        game.StartGame();
        var library = game.Scene.Find<GameLibrary>() ?? game.Scene.Provide(new GameLibrary());
        library.GlobalBuffs.Clear();
        library.GlobalBuffs.Add(new() { BuffId = "strength", BuffType = GlobalBuffType.ExtraDamage, Value = 0.25f });
        library.GlobalBuffs.Add(new() { BuffId = "lesson", BuffType = GlobalBuffType.ExtraXpStackable, Value = 0.1f, Duration = 10 });
        SaveManager.Instance.CreateNewSave(0);
        return game;
    }

    /// <summary>
    /// A time of day that stands still until Pass moves it; negative minutes take it back.
    /// </summary>
    private sealed class Calendar : TimeProvider
    {
        private DateTimeOffset _now = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => _now;

        public void Pass(int minutes) => _now = _now.AddMinutes(minutes);
    }
}
