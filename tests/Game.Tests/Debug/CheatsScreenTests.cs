/*
 * Drives the cheats screen in a running campaign, by keys, by presses and by direct calls on the
 * screen, and checks what changes in the save, the party and the monster manual. xunit builds a
 * new instance of the class for each test, so the field starts a fresh campaign every time and
 * Dispose ends it. Open puts the "cheats" setting in place before it triggers the panel, then lets
 * 0.3 seconds pass, so that what follows meets a screen that is shown. The fight test brings a
 * game of its own and steers that one instead.
 */
namespace FiveChairs.Game.Tests;

public sealed class CheatsScreenTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaign();

    /// <summary>
    /// Looked up at each use instead of being kept, so a test that leaves the game and opens the
    /// cheats again gets the screen that is there by then.
    /// </summary>
    private static CheatsScreen Screen => ScreenHelper.Instance.GetScreen<CheatsScreen>()!; // every game has it

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("false")]
    [InlineData("true")]
    public void Only_whoever_starts_the_game_for_them_finds_the_cheats(string isWanted)
    {
        // Has to come before the panel and the code, as both outcomes below depend on it.
        Settings.Current.Set("cheats", isWanted);
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        _game.Advance(0.3f);
        var before = SaveManager.Instance.SharedSave.Gold;
        var answer = Coupon.RedeemCode("Gold");
        if (isWanted == "false")
        {
            Assert.Null(ScreenHelper.Instance.Object.FindNamed("Cheats_Title", hiddenToo: false));
            Assert.Equal((Coupon.Answer.Unknown, before), (answer, SaveManager.Instance.SharedSave.Gold));
            return;
        }

        _game.Press("Cheats_Title");
        Assert.Equal(PanelStates.Cheats, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal((Coupon.Answer.Given, before + 10_000), (answer, SaveManager.Instance.SharedSave.Gold));
    }

    [Fact]
    public void Keys_reach_all_pages_and_each_row_does_what_it_says()
    {
        Open();
        _game.Strike(Key.Enter);
        // Enter without a step before it strikes the first row. Comparing the whole list also
        // shows that no other switch was turned on.
        Assert.Equal([nameof(Cheats.PlayersAlwaysGoFirst)], Cheats.Switches.Where(static name => Cheats.IsOn(name)));
        _game.Press("More");
        _game.Advance(0.3f);
        _game.Press("More");
        // Two up and one down: 0 + 2 - 1 = 1.
        _game.Press("Less");
        Assert.Equal(1, MasterManager.Instance!.CheatRolls); // a campaign has one

        Screen.OnKeyPress(InputEvents.TabRight, true);
        // Counts rows from where the page starts, so a row put in above the gold would make Enter
        // strike another one.
        _game.Strike(Key.Down);
        _game.Strike(Key.Down);
        _game.Strike(Key.Enter);
        Assert.Equal(10_000, SaveManager.Instance.SharedSave.Gold);

        Screen.OnKeyPress(InputEvents.TabRight, true);
        _game.Press("More");
        // Summed over the whole manual, so it does not matter which monster the row shows.
        Assert.Equal(1, MonsterManual.Current!.Entries.Sum(static entry => entry.KillCount)); // as above
        _game.Press("Less");
        Assert.Equal(0, MonsterManual.Current.Entries.Sum(static entry => entry.KillCount));

        _game.Strike(Key.Escape);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_word_is_handed_in_over_the_cheats()
    {
        Open();
        Screen.EnterCode();
        _game.Advance(0.3f);
        Assert.True(Screen.IsActiveInScene);
        Devices.Current.Type("level up");
        // Lets the typed letters be read before Enter hands them in.
        _game.Frame();
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.Cheats, ScreenHelper.Instance.CurrentPanelState);
        Assert.All(Party.Current.AllPlayers, static member => Assert.Equal(2, member.Level));
    }

    [Fact]
    public void Every_wish_comes_true()
    {
        Open();
        // The bag, the manual, a dead member and an active goodie each get something for the codes
        // to undo; on a fresh campaign the checks below would prove little.
        var instrument = GameLibrary.Instance.Items.First(static item => item.IsInstrument);
        Bag.Current.AddItemToInventory(instrument, 1);
        MonsterManual.Current!.IncrementKillCountCheat(GameLibrary.Instance.GetMonster("Rat")!, 3); // a campaign has one, and content has rats
        var member = Party.Current.AllPlayers[0];
        member.Die();
        SaveManager.Instance.SharedSave.Goodies.ActiveGoodies[GoodieSlot.RightBack] = "Any";
        // Only the state after the whole list is checked, so a code that is added or moved can
        // change the level or gold expected below.
        foreach (var code in CheatCode.All)
            Screen.RunCode(code.Name);
        _game.Advance(0.5f);
        Assert.Equal((false, member.MaxHP, 1), (member.IsDead, member.ShownHp, member.Level));
        Assert.False(Bag.Current.PlayerHasItem(instrument));
        Assert.Equal(0, MonsterManual.Current.GetMonsterInfo("Rat")?.KillCount);
        Assert.Empty(SaveManager.Instance.SharedSave.Goodies.ActiveGoodies);
        Assert.Equal((10_000, 1_000), (SaveManager.Instance.SharedSave.Gold, SaveManager.Instance.SharedSave.HardCurrency));
    }

    [Fact]
    public void A_row_has_its_words_in_the_same_place_whichever_figure_it_shows()
    {
        var row = Screen.Object.Add(new CountRow(300, Screen, nameof(CheatsScreen.ChangeRolls)));
        // One row shows three monsters in turn. Single demands exactly one label with the name,
        // and Distinct leaves one position only if the label never moved.
        var places = new[] { "Rat", "Bat", "Wasp" }.Select(name =>
        {
            row.ShowFigure((MonsterCharacter)GameLibrary.Instance.GetMonster(name)!); // content has them
            row.Show(name, 0);
            return row.Object.AllBelow<Label>().Single(label => label.Text == name).Position;
        });
        Assert.Single(places.Distinct());
    }

    [Fact]
    public void Without_a_campaign_there_are_no_monsters_and_no_quests()
    {
        Open();
        // One step left of the first page wraps round to the last.
        Screen.OnKeyPress(InputEvents.TabLeft, true);
        Assert.Equal("Quests", OpenPage());
        GameManager.Instance.ExitGame(save: false);
        _game.Advance(0.5f);
        Open();
        // Quests was open last and is gone now, so the screen lands on Deeds. The step right then
        // wraps to Rules, which it could not do with Monsters or Quests still behind Deeds.
        Assert.Equal("Deeds", OpenPage());
        Screen.OnKeyPress(InputEvents.TabRight, true);
        Assert.Equal("Rules", OpenPage());

        // Single throws if no page or more than one is in sight.
        static string OpenPage() => new[] { "Rules", "Deeds", "Monsters", "Quests" }.Single(static page => Screen.Object.FindNamed(page, hiddenToo: false) is not null);
    }

    [Fact]
    public void A_fight_goes_on_after_a_look_at_the_cheats()
    {
        using var game = new TestGame().StartFight("Rat");
        Settings.Current.Set("cheats", "true");
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Advance(0.3f);
        game.Press("Cheats_Title");
        game.Advance(0.3f);
        Screen.Toggle(nameof(Cheats.AlwaysDealCriticals));
        // The first Escape leads from the cheats to the settings, the second back to the fight.
        for (var i = 0; i < 2; i++)
        {
            game.Strike(Key.Escape);
            game.Advance(0.5f);
        }

        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);
        game.AwaitMenu();
    }

    [Fact]
    public void A_quest_that_counts_as_done_takes_along_what_it_needs()
    {
        var quests = GameLibrary.Instance.GetAllQuests();
        // Needs a quest two steps deep, one that requires a quest with requirements of its own, to
        // show that marking goes further than the direct ones.
        var last = quests.First(quest => quest.PreRequisites.Exists(name => GameLibrary.Instance.GetQuest(name) is { PreRequisites.Count: > 0 }));
        QuestBook.Current.MarkAsDone(last);
        var needed = last.PreRequisites.Select(GameLibrary.Instance.GetQuest).OfType<Quest>().ToList();
        Assert.All([last, .. needed, .. needed.SelectMany(static quest => quest.PreRequisites).Select(GameLibrary.Instance.GetQuest).OfType<Quest>()],
            static quest => Assert.True(QuestBook.Current.IsQuestCompleted(quest.Name)));
    }

    private void Open()
    {
        Settings.Current.Set("cheats", "true");
        ScreenHelper.Instance.Trigger(PanelStates.Cheats);
        _game.Advance(0.3f);
    }
}
