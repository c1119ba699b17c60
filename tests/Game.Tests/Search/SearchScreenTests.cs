/*
 * Plays the search screen as a player does, with buttons, keys and labels, in a campaign with two
 * searchers. Open prepares gold, secrets and earlier clues and then shows the screen; Search
 * scripts both dice, presses the button and lets the collecting of clues run out. The tests then
 * compare the texts on the screen with the journey, the bag and the shared gold.
 */
namespace FiveChairs.Game.Tests;

public class SearchScreenTests
{
    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!;

    [Theory]
    [InlineData(0, 2, new string[0])]
    [InlineData(1, 3, new[] { "Purse" })]
    [InlineData(2, 4, new[] { "Purse" })] // the clue of before counts
    public void Each_success_is_a_clue_and_clues_bring_secrets_to_light(int successes, int clues, string[] found)
    {
        using var game = Open(gold: 500, cluesBefore: 2);
        Search(game, successes);
        Assert.Equal(clues, Journey.Current.GetCluesFound(Journey.Current.CurrentPlace!));
        Assert.Equal(found, Save.SecretsFound);
        // A search costs 300, so with the purse 500 - 300 + 150 leaves 350, and without it 200.
        Assert.Equal(500 - Game.Search.Cost + (found.Length * 150), SaveManager.Instance.SharedSave.Gold);
        if (found.Length > 0)
            Assert.EndsWith(": 150 gold", game.Read("Name"), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(3, false)]
    public void What_needs_no_clue_is_found_also_when_everybody_fails(int clues, bool isFound)
    {
        using var game = Open(gold: 500, cluesBefore: 0);
        // SuccessRate is the number of clues a secret needs, not a chance. At 0 the purse is found
        // without a single success, at 3 it stays hidden.
        Journey.Current.CurrentPlace!.Secrets[0].SuccessRate = clues;
        Search(game, successes: 0);
        Assert.Equal(isFound, game.Read("Name").EndsWith(": 150 gold", StringComparison.Ordinal));
        Assert.Equal(isFound, !game.Read("Description").StartsWith("Nobody found anything", StringComparison.Ordinal));
    }

    [Fact]
    public void All_clues_bring_the_last_thing_and_end_the_search()
    {
        using var game = Open(gold: 900, cluesBefore: 4);
        var isAll = false;
        StatsCenter.Events.AllSearchCluesFoundEvent += () => isAll = true;
        Search(game, successes: 2);
        // Four clues and two successes would make six, but the count stops at five, the most that
        // any secret here needs.
        Assert.Equal(5, Journey.Current.GetCluesFound(Journey.Current.CurrentPlace!)); // no more than there are
        Assert.Equal(2, Bag.Current.ItemInventory[GameLibrary.Instance.GetItem("Lettuce", doNotReturnPlaceHolder: false)!]);
        Assert.True(isAll);
        // The search is over, so pressing its button has to throw; Escape must still lead out.
        Assert.Throws<InvalidOperationException>(() => game.Press("Search"));
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void What_finds_no_room_in_the_bags_is_told_once_it_was_seen()
    {
        using var game = Open(gold: 900, cluesBefore: 4);
        // Fills the slots with different things. Lettuce is left out, so that the find needs a
        // slot of its own and there is none.
        GameLibrary.Instance.Items.Where(static item => !item.IsUnique && item.Name != "Lettuce").Take(Bag.InventorySlots).ToList().ForEach(static thing => Bag.Current.AddItemToInventory(thing, 1));
        // The dice are scripted here and not through Search, which would run six seconds ahead and
        // miss the moment when the popup isn't there yet.
        game.Dice.Add(20, 20);
        game.Press("Search");
        game.Advance(1);
        Assert.False(Bag.Current.InventoryFullPopup.IsAlive());
        game.Until(static () => Bag.Current.InventoryFullPopup.IsAlive(), "the news", 9);
        Assert.Contains("Lettuce", game.Read("Name"), StringComparison.Ordinal);
    }

    [Fact]
    public void Nobody_looks_for_nothing_and_nobody_leaves_meanwhile()
    {
        using var game = Open(gold: Game.Search.Cost - 1, cluesBefore: 0);
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.Contains("[EE7A5C]300", StringComparison.Ordinal)); // the price tells why
        game.Strike(Key.Space);
        Assert.Equal(Game.Search.Cost - 1, SaveManager.Instance.SharedSave.Gold);
        Assert.True(InputManager.InputEnabled);

        SaveManager.Instance.SharedSave.Gold = Game.Search.Cost;
        var screen = ScreenHelper.Instance.GetScreen<SearchScreen>()!;
        // Calls the screen itself, so neither keys nor buttons stand in between: the screen's own
        // methods have to ignore a second search and a close while the first one runs. The gold is
        // enough for exactly one, 300 - 300 = 0.
        screen.Search();
        screen.Search();
        screen.Close();
        game.Advance(12);
        Assert.Equal((0, PanelStates.Search), (SaveManager.Instance.SharedSave.Gold, ScreenHelper.Instance.CurrentPanelState));
    }

    [Fact]
    public void Keys_pressed_while_clues_are_collected_leave_the_way_to_the_next_search()
    {
        using var game = Open(gold: 900, cluesBefore: 2);
        ScreenHelper.Instance.GetScreen<SearchScreen>()!.Search();
        for (var second = 0; second < 12; second++)
        {
            game.Advance(1);
            game.Strike(Key.Right);
        }

        // Read after the first search, whose dice aren't scripted, so that a purse found by then
        // doesn't disturb the comparison.
        var gold = SaveManager.Instance.SharedSave.Gold;
        foreach (var key in new[] { Key.Down, Key.Down, Key.Enter })
            game.Strike(key);
        game.Advance(12);
        Assert.Equal(gold - Game.Search.Cost, SaveManager.Instance.SharedSave.Gold);
    }

    [Theory]
    [InlineData(Key.Right)]
    [InlineData(Key.Down)]
    public void From_what_was_found_keys_lead_to_the_next_search(Key key)
    {
        using var game = Open(gold: 900, cluesBefore: 2);
        // Puts the purse on one side and the salad on the other. The screen was already shown by
        // Open, so it is left and entered again to take up the new spots.
        Journey.Current.CurrentPlace!.Secrets.ForEach(static secret => secret.Spot = [secret.SecretKey == "Purse" ? 195 : -190, 40]);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(PanelStates.Search);
        game.Advance(0.5f);
        Search(game, successes: 1);
        // Two presses of the same key have to be enough to get from the find to the button.
        for (var presses = 0; presses < 2; presses++)
        {
            game.Strike(key);
            game.Advance(0.4f);
        }

        Assert.Equal("Search", ControllerSelector.Instance.CurrentSelection?.Name);
    }

    [Theory]
    [InlineData(0, "Most likely: nothing new")]
    [InlineData(3, "Certain: 1 find")]
    public void Whoever_can_not_miss_something_is_told_so(int clues, string told)
    {
        using var game = Open(gold: 900, cluesBefore: 0);
        // The clues are set here and not through Open, which marks the purse as found from three
        // clues on. This way it is still to be had: with three clues the next search is sure to
        // bring it, while with none two searchers can't reach three.
        Journey.Current.UpdateCluesFound(Journey.Current.CurrentPlace!, clues);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(PanelStates.Search);
        Assert.Equal(told, Markup.Strip(game.Read("Likeliest")));
    }

    /// <summary>Two search a place with 150 gold behind three clues, and lettuce behind five.</summary>
    private static TestGame Open(int gold, int cluesBefore)
    {
        var game = new TestGame().StartCampaign();
        SaveManager.Instance.SharedSave.Gold = gold;
        Journey.Current.CurrentPlace!.Secrets =
        [
            new() { SecretKey = "Purse", Type = Secret.SecretType.gold, SuccessRate = 3, Amount = 150 },
            new() { SecretKey = "Salad", Parameter = "Lettuce", SuccessRate = 5, Amount = 2 },
        ];
        Journey.Current.UpdateCluesFound(Journey.Current.CurrentPlace!, cluesBefore);
        // With three clues an earlier search would have brought the purse already, so just the
        // lettuce is left to find.
        if (cluesBefore >= 3)
            Journey.Current.AddSecretFound("Purse");
        // Comes last, so that the screen opens on the gold, secrets and clues set above.
        ScreenHelper.Instance.Trigger(PanelStates.Search);
        game.Advance(0.5f);
        return game;
    }

    /// <summary>
    /// Scripts one die for each of the two searchers, where 20 succeeds and 1 fails: one success
    /// gives 20 and 1. The six seconds let the clues be collected before a test looks.
    /// </summary>
    private static void Search(TestGame game, int successes)
    {
        game.Dice.Add(successes > 0 ? 20 : 1, successes > 1 ? 20 : 1);
        game.Press("Search");
        game.Advance(6);
    }
}
