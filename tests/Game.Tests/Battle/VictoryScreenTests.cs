/*
 * Opens the victory screen with given spoils and checks its texts, its keys and its music, and
 * what happens around it. ShowAsync is handed to game.Run, which returns while the screen is still
 * open, so a test can read labels and strike keys afterwards. Time has to pass before a key is
 * struck, and again after closing before the next screen is opened. Most spoils are passed in
 * directly and come from no fight, so a test that needs the bag to match fills it itself.
 */
namespace FiveChairs.Game.Tests;

public class VictoryScreenTests
{
    [Fact]
    public void Each_thing_that_was_found_is_named_and_counted()
    {
        using var game = new TestGame().StartCampaign();
        var (carrot, lettuce) = (TestGame.Thing("Carrot"), TestGame.Thing("Lettuce"));
        // The two carrots are not next to each other, so they have to be counted over the whole
        // list.
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.Treasure) { Items = [carrot, lettuce, carrot] }));
        game.Frame();
        var texts = ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).ToList();
        // A thing found more than once is shown with its number, a single one with a plus sign
        // before it.
        Assert.Contains("Carrot × 2", texts);
        Assert.Contains("+ Lettuce", texts);
    }

    [Fact]
    public void Of_several_finds_only_those_are_said_to_be_in_the_stash_that_are_there()
    {
        using var game = new TestGame().StartCampaign();
        var (bag, finds) = (Bag.Current, new List<Item> { TestGame.Thing("Carrot"), TestGame.Thing("Lettuce") });
        // Fills the bag with other things until one slot is free. The carrot then takes that slot,
        // and the lettuce has to go to the stash.
        GameLibrary.Instance.Items.Except(finds).Take(bag.FreeInventorySlots - 1).ToList().ForEach(thing => bag.AddItemToInventory(thing, 1));
        // ignoreNotice keeps the bag from reporting the lettuce now, as the test expects that news
        // only once the victory screen is closed.
        finds.ForEach(find => bag.AddItemToInventory(find, 1, ignoreNotice: true));
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.Treasure) { Items = finds }));
        game.Advance(2);
        game.Strike(Key.Escape);
        game.Until(() => bag.InventoryFullPopup.IsAlive(), "the news", 5);
        // The longest label is the message itself, next to a title and buttons. Only the lettuce
        // may follow the sentence; a carrot in the list would break the ending.
        Assert.EndsWith("The new item has been sent to the stash.\nLettuce", Assert.IsType<PopupAlert>(bag.InventoryFullPopup).Object.AllBelow<Label>().MaxBy(static label => label.PlainText.Length)!.PlainText, StringComparison.Ordinal);
    }

    [Fact]
    public void One_key_presses_its_only_button_also_after_the_mouse_was_moved()
    {
        using var game = new TestGame().StartCampaign();
        Devices.Current.MovePointer(new(9, 9));
        game.Frame();
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.None) { Gold = 5 }));
        game.Advance(2);
        // The second move happens while the screen is open. Enter must still reach the button,
        // although the pointer was used last.
        Devices.Current.MovePointer(default);
        game.Frame();
        game.Strike(Key.Enter);
        game.Frame();
        Assert.NotEqual(PanelStates.Victory, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void What_brought_the_experience_stands_in_its_box_in_every_language()
    {
        using var game = new TestGame().StartCampaign();
        // Gathers the lines of all languages that are too long, so one failure shows every text to
        // shorten.
        List<string> cut = [];
        foreach (var language in Language.All)
        {
            Texts.Current.Language = language;
            // Large amounts of five digits make the lines about as wide as they get.
            game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest)
            {
                Experience = 23456, ExperienceBonuses = [.. ((string[])["Victory_PartyGroupBonus", "Victory_GroupBonus", "Victory_VariationBonus"]).Select(static key => new Victory.Bonus(key, 12345))],
                Gold = 23456, GoldBonuses = [new("Victory_GoldItemBonus", 12345)],
            }));
            game.Advance(2);
            var lines = ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Object.AllBelow<Label>(hiddenToo: false).Where(static label => label.Text.Contains('+', StringComparison.Ordinal)).ToList();
            // Three bonuses of experience and one of gold. The count makes sure that the check
            // below does not pass because no line was found.
            Assert.Equal(4, lines.Count);
            // A line is too long if it does not fit its label or if its printed width exceeds the
            // label's.
            cut.AddRange(lines.Where(static line => !line.Fits || line.PrintedSize.X > line.Size.X).Select(static line => line.Text));
            game.Strike(Key.Escape);
            game.Advance(0.5f);
        }

        Assert.Empty(cut);
    }

    [Fact]
    public void An_empty_bag_is_never_explained_in_the_same_words_twice_running()
    {
        using var game = new TestGame().StartCampaign();
        // Empty, so the first words differ from it in any case. Six victories make five real
        // comparisons.
        var last = "";
        for (var victory = 0; victory < 6; victory++)
        {
            game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Battle) { Gold = 5 }));
            game.Advance(2);
            // Exactly one such label may be visible in the whole scene, so the screen before must
            // be gone by now.
            var words = Assert.Single(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.StartsWith("Nothing for your bag", StringComparison.Ordinal)).Text;
            Assert.NotEqual(last, words);
            last = words;
            game.Strike(Key.Escape);
            game.Advance(0.5f);
        }
    }

    [Fact]
    public void Whoever_still_reads_after_the_fanfare_hears_the_place_again()
    {
        using var game = new TestGame().StartCampaign();
        // Comes before the change of place, so that the music of the forest is there to return to.
        game.AddSound();
        Journey.Current.ChangePlace("Place_Forest", forceChange: true);
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.Quest)));
        game.Advance(1);
        var fanfare = MediaLibrary.CurrentMusic!.Clip;
        Assert.StartsWith("music-victory-quest", fanfare.Name, StringComparison.Ordinal);
        // One second has passed already, so the full length leads safely past the end of the
        // fanfare.
        game.Advance((float)fanfare.Seconds);
        Assert.Equal(("music-forest1", PanelStates.Victory), (MediaLibrary.CurrentMusic!.Clip.Name, ScreenHelper.Instance.CurrentPanelState));
    }

    /// <summary>They would lie over it, and closing them would go back from the spoils instead.</summary>
    [Theory]
    [InlineData(PanelStates.Settings)]
    [InlineData(PanelStates.HotkeySettings)]
    [InlineData(PanelStates.Handbook)]
    public void Nobody_wins_behind_the_settings_or_a_book(PanelStates opened)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(opened);
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.Treasure)));
        game.Advance(1);
        // The spoils wait behind the opened screen, and the scale of 0 shows that the game stands
        // still meanwhile.
        Assert.Equal((opened, 0f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
        // Victory is asked for first, so Leave strikes Escape only as long as something else is
        // open. Otherwise it would close the spoils it waits for.
        game.Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory || Leave(), "the spoils", 5);

        // Returns false each time, so it never ends the wait itself and only adds a keystroke to
        // each failed look.
        bool Leave()
        {
            game.Strike(Key.Escape);
            return false;
        }
    }
}
