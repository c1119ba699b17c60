/*
 * Plays whole games on a MemoryDisk to check which news reaches a player in the menus: the winter
 * event with its gifts, and the button that leads to the handbook's page on diamonds. Start sets
 * the calendar to 24 December of a given year and runs the game for half a second, so games
 * started one after the other on the same disk are one player coming back. The game is reached
 * through static instances such as ScreenHelper.Instance, so one game is disposed before the next
 * begins, and News reads whatever winter panel the running game has.
 */
namespace FiveChairs.Game.Tests;

public class MenuNoticeTests
{
    [Fact]
    public void Winter_gifts_come_after_the_first_quest_and_are_told_of_while_they_are_there()
    {
        var disk = new MemoryDisk();
        using (var game = Start(disk))
        {
            var (session, screens) = (GameManager.Instance, ScreenHelper.Instance);
            session.CreateNewGame(0);
            game.Until(() => screens.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
            // A second in which the news could come up. InitialQuestCompleted is set only further
            // down, so the menu must still be in front and the bag empty.
            game.Advance(1);
            Assert.Equal((PanelStates.DungeonMasterMenu, 0), (screens.CurrentPanelState, Bag.Current.ItemInventory.Count));
            Assert.True(IsOffered()); // to whoever asks

            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
            // The menu is left and entered again, because the flag was set while it was already
            // open.
            screens.Trigger(PanelStates.Background);
            screens.Trigger(PanelStates.DungeonMasterMenu);
            game.Until(() => screens.CurrentPanelState == PanelStates.WinterEventInfo, "the news");
            // The text has a no-break space between number and word, and an ordinal comparison
            // wouldn't find it with an ordinary one.
            Assert.Contains(News(), static text => text.Contains("10\u00A0Snowballs", StringComparison.Ordinal));

            screens.Trigger(PanelStates.Back);
            // The panel is opened a second time with an empty bag: its text must follow what the
            // bag holds now, not what was given earlier.
            Bag.Current.ItemInventory.Clear();
            screens.Trigger(PanelStates.WinterEventInfo);
            Assert.DoesNotContain(News(), static text => text.Contains("Snowball", StringComparison.Ordinal));
            game.Frame();
            // ToList copies the members first, so the loop doesn't depend on Players staying the
            // same while they die.
            Party.Current.Players.Values.ToList().ForEach(static member => member.Die());
            Assert.False(IsOffered());
        }

        // Same disk, same winter: the news was seen above, so this start ends in the main menu.
        using (Start(disk))
            Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);

        static bool IsOffered() => new MasterMenu().Offers.Contains(MasterOffer.WinterEvent);
    }

    [Fact]
    public void Winter_waits_until_the_story_has_come_to_its_end()
    {
        using var game = Start(new MemoryDisk());
        GameManager.Instance.CreateNewGame(0);
        game.Advance(1);
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C6MQ01_Battle")!); // against the last boss
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // a campaign is open
        ITalk.Current?.Abort();
        Journey.Current.ChangePlace("Place_Mars");
        QuestBook.Current.CurrentQuest!.QuestCompleteAndDelivered(); // just taken
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        var seen = new List<PanelStates>();
        // The robot could close the news again before the credits, so the states on the way are
        // collected; the last state alone would not show it.
        ScreenHelper.Instance.StateChanged += seen.Add;
        new Robot(game.Scene, new([], IsCareful: true)).PlayUntil(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Credits);
        Assert.DoesNotContain(PanelStates.WinterEventInfo, seen);
    }

    [Fact]
    public void Each_winter_is_told_of_once_to_those_who_have_played()
    {
        // Four starts share this disk: a new player sees no news, the second start tells it, the
        // third in the same year is quiet, and the one in 2027 tells it again.
        var disk = new MemoryDisk();
        using (var first = Start(disk))
        {
            Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState); // nothing but the game for a new player
            GameManager.Instance.CreateNewGame(0);
            SaveManager.Instance.CampaignSave!.CompletedQuests.Add("C1MQ06_Deliver"); // begun above
            Devices.Current.Window.Close();
        }

        using (var again = Start(disk))
        {
            Assert.Equal(PanelStates.WinterEventInfo, ScreenHelper.Instance.CurrentPanelState);
            Assert.Contains(News(), static text => text.Contains("he’s awake", StringComparison.Ordinal)); // in the campaign that was played last
            ScreenHelper.Instance.Trigger(PanelStates.Back);
            GameManager.Instance.CreateNewGame(1);
            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true;
            again.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
            // The news was already told at this start, so the menu stays in front for two seconds
            // while the new campaign's bag still receives its two entries.
            again.Advance(2);
            Assert.Equal((PanelStates.DungeonMasterMenu, 2), (ScreenHelper.Instance.CurrentPanelState, Bag.Current.ItemInventory.Count)); // the gifts come all the same
        }

        using (Start(disk))
            Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
        using (Start(disk, year: 2027))
            Assert.Equal(PanelStates.WinterEventInfo, ScreenHelper.Instance.CurrentPanelState);
    }

    /// <summary>Nobody is asked: there is a question mark, until it was pressed.</summary>
    [Fact]
    public void First_diamonds_lead_to_their_page_in_the_handbook()
    {
        using var game = new TestGame().StartGame();
        Purse.Current.GainHardCurrency(5);
        game.Advance(4);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
        var way = "";
        // Up selects Menu_Adventures_Button, Left goes to Button-Diamonds, Right comes back, Up
        // reaches the diamonds too, and Down goes on to Menu_NewGame_Button. Without a selection
        // the name would be missing from the text and the comparison would fail.
        foreach (var key in (Key[])[Key.Up, Key.Left, Key.Right, Key.Up, Key.Down])
        {
            game.Strike(key);
            game.Advance(0.3f);
            way += $"{ControllerSelector.Instance.CurrentSelection?.Name} ";
        }

        Assert.Equal("Menu_Adventures_Button Button-Diamonds Menu_Adventures_Button Button-Diamonds Menu_NewGame_Button ", way);
        game.Press("Button-Diamonds");
        game.Advance(0.2f);
        ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(true);
        game.Advance(0.2f);
        Assert.Equal(PanelStates.Handbook, ScreenHelper.Instance.CurrentPanelState);
        Assert.True(ScreenHelper.Instance.GetScreen("Panel-PlayersHandbook")!.AllBelow<Label>().Count(static label => label.PlainText == "Diamonds") > 1); // in the list, and open
        ScreenHelper.Instance.GetScreen<PlayersHandbook>()!.Close();
        game.Advance(0.2f);
        // The button is still found in the scene, but inactive: one visit to the page is enough.
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, game.Scene.Root.FindNamed("Button-Diamonds")!.Active));
    }

    /// <summary>
    /// Hidden labels are left out, so a text that is merely switched off doesn't count as told.
    /// </summary>
    private static IEnumerable<string> News() =>
        ScreenHelper.Instance.GetScreen("Panel-WinterEvent")!.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText);

    /// <summary>
    /// The date has to be set before StartGame, since the news is decided while the game starts.
    /// </summary>
    private static TestGame Start(SaveDisk disk, int year = 2026)
    {
        var game = new TestGame();
        game.Calendar.Start = new(year, 12, 24, 12, 0, 0, TimeSpan.Zero);
        game.StartGame(disk, before: static () => BackendManager.Current?.QuietUntil = 0.2); // as in its window
        game.Advance(0.5f);
        return game;
    }
}
