/*
 * Drives the crafting screen of a running campaign with button presses, key strokes and pointer
 * moves, then checks what it shows and what happens to bag, stash, gold and learned recipes. xUnit
 * builds a new instance for each case, so a case starts with its own game: the field begins a
 * campaign with 1000 gold, the constructor opens the screen on it, and Dispose ends it. A usual
 * craft goes through Lay, which puts things from the bag on the bench, and then Craft, which
 * presses, confirms and waits. Gold, Learned and Held read the global state anew at each call, so
 * they show what the last step left behind.
 */
namespace FiveChairs.Game.Tests;

public sealed class CraftingScreenTests : IDisposable
{
    /// <summary>
    /// The numbers in the tests count down from here: an attempt costs 300, so 1000 gold become 700
    /// and then 400, and three silks are just enough for one Kimono. As a field initializer it runs
    /// before the constructor body, which needs the game to open the screen.
    /// </summary>
    private readonly TestGame _game = new TestGame().StartCampaignWith(1000,
        ("Spider Silk", 3), ("Boar Bristle", 2), ("Rusty Rapier", 1), ("Second Verse of Enchantment", 1), ("Three-Handed Sword", 1), ("Travel Lute", 1));

    private readonly CraftingScreen _screen;

    public CraftingScreenTests() => _screen = _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    /// <summary>
    /// The tests use it as the live list: one adds to it, sorting on the screen reorders it, and a
    /// position in it is what ChooseRecipe takes. Look an index up just before using it, for
    /// sorting moves it.
    /// </summary>
    private static List<string> Learned => SaveManager.Instance.CampaignSave!.UnlockedRecipes; // a campaign is running

    private string Result => _screen.Object.FindNamed("Result")!.FindNamed("Icon")!.Get<Sprite>().Picture; // parts of the screen

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Counts the bag alone, not the stash, and gives 0 for a thing that is not there.
    /// </summary>
    private static int Held(string name) => Bag.Current.ItemInventory.GetValueOrDefault(TestGame.Thing(name));

    /// <summary>
    /// Lays one piece per name by double-tapping its slot, so a name given three times lays three.
    /// The slot is looked up anew for each name, since an earlier tap may have changed the bag. The
    /// frame at the end lets the screen catch up before anybody reads it.
    /// </summary>
    private void Lay(params string[] names)
    {
        var grid = _screen.Object.AllBelow<PartyInventory>().Single();
        foreach (var name in names)
            _screen.HandleInventoryDoubleTap(grid.GetItemIndex(TestGame.Thing(name)));
        _game.Frame();
    }

    /// <summary>
    /// Goes all the way through one attempt: the button, the question about the price, and a second
    /// for the work to finish. Press throws when the button cannot be pressed, so this also fails
    /// if the bench holds nothing to craft.
    /// </summary>
    private void Craft()
    {
        _game.Press("Button-Craft");
        _game.Press("Button-Ok");
        _game.Advance(1);
    }

    [Fact]
    public void Trying_finds_a_recipe_and_the_campaign_remembers_it()
    {
        Lay("Spider Silk");
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Craft")); // one thing makes nothing
        // The first silk still lies there, so these two make three, which is what the Kimono
        // takes.
        Lay("Spider Silk", "Spider Silk");
        Assert.Equal(Sprite.Empty, Result); // nobody knows yet
        Craft();
        // All three silks are gone, and 1000 - 300 = 700 gold are left.
        Assert.Equal((1, 0, 700), (Held("Kimono"), Held("Spider Silk"), Gold));
        Assert.Contains("Kimono", Learned);
        Assert.Equal("item-kimono", Result);
    }

    [Fact]
    public void Whoever_would_pay_for_nothing_is_told_before()
    {
        MasterManager.Instance!.SelectedPlayer!.Level = 5; // the shop sells second verses then
        var table = CraftRecipeStorage.Instance;
        Assert.Equal(TestGame.Thing("Second Verse of Enchantment").PriceWithDiscounts, Workshop.CheaperPriceOf(table.GetRecipeWithId("Second Verse of Enchantment")));
        Assert.Null(Workshop.CheaperPriceOf(table.GetRecipeWithId("Bristle Vest"))); // no shop has it
        Assert.EndsWith("Snowball × 3", GoodieManager.Instance!.GetGoodie("Snowman")!.GetDescriptionTexts().More); // for whoever looks at its price in diamonds

        // One more than the Snowman takes.
        Bag.Current.AddItemToInventory(TestGame.Thing("Snowball"), 4);
        Lay("Spider Silk", "Spider Silk", "Spider Silk");
        // Makes the Kimono that is laid beside the verse next. A crafted thing takes no
        // enchantment, so the question has to warn of it.
        Craft();
        Lay("Second Verse of Enchantment", "Kimono");
        Assert.True(IsTold(Texts.Current.Get("Crafting_NoVerseSticks")));

        // Entered by hand, so that the Snowman counts as owned although nobody made it here.
        SaveManager.Instance.SharedSave.Goodies.UnlockedGoodies.Add("Snowman");
        // The cancelled question left verse and Kimono on the bench; both places must be empty
        // before the snowballs come.
        foreach (var place in (int[])[0, 1])
            _screen.ReturnToInventory(place);
        Lay("Snowball", "Snowball", "Snowball");
        Assert.Equal(Sprite.Empty, Result);
        // TakeWhile asks again before each item, so the loop ends as soon as the bag is full. Even
        // then the question has to name the Snowman as the reason.
        foreach (var item in GameLibrary.Instance.Items.TakeWhile(static _ => !Bag.Current.InventoryFull))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        Assert.True(IsTold("Snowman: you have it already."));

        // It asks before anybody pays.
        bool IsTold(string reason)
        {
            _game.Press("Button-Craft");
            var isTold = _game.Scene.Root.FindNamed("Panel-Question", hiddenToo: false)!.AllBelow<Label>(hiddenToo: false)
                .Any(label => label.Text.Contains(reason, StringComparison.Ordinal));
            _game.Press("Button-Cancel");
            return isTold;
        }
    }

    [Fact]
    public void A_part_of_a_recipe_explains_itself_to_mouse_and_keys()
    {
        Lay("Spider Silk", "Spider Silk", "Spider Silk");
        Craft(); // now the recipe is known
        Bag.Current.AddItemToInventory(TestGame.Thing("Spider Silk"), 3); // what can be made stands first
        // Leaves and enters again, so that the list is shown with the new silk counted. The rows
        // are fetched after that, not before.
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        var rows = _screen.Object.AllBelow<RecipeListItem>(hiddenToo: false).ToList();
        var row = rows.Find(static row => row.Recipe?.Id == "Kimono")!; // just learned
        row.Parts[0].Click();
        Assert.Equal(TestGame.Thing("Spider Silk").ItemName(1), _game.Read("ItemName"));
        Devices.Current.PressAt(row.Result.Object.ScenePosition);
        _game.Frame();
        Assert.Equal(TestGame.Thing("Kimono").ItemName(1), _game.Read("ItemName"));

        // Keys go from the result to the left through the parts, and out at the right.
        ControllerSelector.Instance.ShowAnew();
        _game.Frame();
        // From the result, two steps left reach two of the silks and two steps right lead back to
        // the Kimono. The focus stays on the button of the row all the while; what changes is the
        // part whose name is shown, so both are compared together.
        foreach (var (key, seen) in new[] { (Key.Left, "Spider Silk"), (Key.Left, "Spider Silk"), (Key.Right, "Spider Silk"), (Key.Right, "Kimono") })
        {
            _game.Strike(key);
            Assert.Equal((row.Button, TestGame.Thing(seen).ItemName(1)), (ControllerSelector.Instance.CurrentSelection, _game.Read("ItemName")));
        }

        // One more step to the right, from the result, leaves the row.
        _game.Strike(Key.Right);
        Assert.Equal("Button-Craft", ControllerSelector.Instance.CurrentSelection?.Name);

        var general = rows.Find(static row => row.Recipe is GenericRecipe)!; // they come first
        // This part stands for a kind of thing and not for one item, so a general title is shown
        // in place of an item name.
        general.Parts[1].Click();
        Assert.Equal(Texts.Current.Get("Crafting_Generic_Scroll_Title"), _game.Read("ItemName"));
        Assert.False(_screen.Object.FindNamed("Button-Craft")!.Get<SimpleButton>().IsEnabled); // its parts are laid out by hand
    }

    [Fact]
    public void A_failure_costs_gold_but_no_parts()
    {
        Lay("Spider Silk", "Boar Bristle");
        Craft();
        // Silk and bristle make nothing together: 300 gold are gone, but all three silks and both
        // bristles are still held.
        Assert.Equal((3, 2, 700), (Held("Spider Silk"), Held("Boar Bristle"), Gold));
        // Craft has already confirmed the price; after a failure another Ok waits, which has to be
        // pressed before going on.
        _game.Press("Button-Ok");
        // Sword and lute are refused, so a single bristle lies on the bench, and one thing is not
        // enough to press the button.
        Lay("Three-Handed Sword", "Travel Lute", "Boar Bristle"); // the first two stay in the bag
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Craft"));
    }

    [Theory]
    [InlineData("Three-Handed Sword")]
    [InlineData("Travel Lute")]
    public void What_is_too_good_for_the_workshop_says_so_once_it_was_laid_there(string name)
    {
        // The index can be used again further down, because the refused thing does not leave its
        // slot.
        var index = _screen.Object.AllBelow<PartyInventory>().Single().GetItemIndex(TestGame.Thing(name));
        // Looking at the thing in the bag gives no warning; trying to lay it does.
        _screen.ShowInventoryInfo(index);
        Assert.False(SaysSo());
        Lay(name);
        // The warning has to outlast a highlight that comes and goes, and disappears when the
        // thing is looked at anew.
        _screen.HighlightItem(0); // the mouse passes other things
        _screen.RemoveHighlight();
        Assert.True(SaysSo());
        _screen.ShowInventoryInfo(index);
        Assert.False(SaysSo());

        bool SaysSo() => _screen.Object.AllBelow<Label>(hiddenToo: false).Any(static label => label.Text == Texts.Current.Get("Crafting_TooGood"));
    }

    [Theory]
    [InlineData(0, ButtonLook.Green)]
    [InlineData(-1, ButtonLook.Brown)]
    public void The_button_tells_whether_there_is_gold_for_it(int more, string look)
    {
        SaveManager.Instance.SharedSave.Gold = Workshop.Cost + more;
        Lay("Spider Silk", "Spider Silk");
        Assert.Equal(look, _screen.Object.FindNamed("Button-Craft")!.Get<SimpleButton>().Look); // part of the screen
    }

    [Fact]
    public void A_verse_enchants_a_copy()
    {
        Lay("Second Verse of Enchantment", "Rusty Rapier");
        Craft();
        // The one plain rapier was used up, so the single thing of that name is the enchanted
        // copy.
        var made = Bag.Current.ItemInventory.Keys.Single(static item => item.Name == "Rusty Rapier");
        Assert.Equal(2, made.EnchantmentLevel);
        // The thing in the library is shared, so the enchantment must not show on it.
        Assert.Equal(0, TestGame.Thing("Rusty Rapier").EnchantmentLevel);
    }

    [Fact]
    public void A_known_recipe_fetches_its_parts_from_the_stash()
    {
        // The vest takes two bristles, which are in the bag, and one thread, which is only here.
        // Of the two threads one must remain.
        Bag.Current.AddItemToStash(TestGame.Thing("Goblin Thread"), 2);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.1f);
        _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        _screen.ChooseRecipe(Learned.IndexOf("Bristle Vest"));
        // The first press lays the parts out and pays nothing. One thread leaves the stash and the
        // result appears.
        _game.Press("Button-Craft"); // now it uses the recipe
        Assert.Equal(1, Bag.Current.ItemStash[TestGame.Thing("Goblin Thread")]);
        Assert.Equal("item-bristlevest", Result);
        // Hidden rows are searched too, so this also fails if a second row is still marked as
        // selected.
        Assert.Equal("Bristle Vest", Assert.Single(_screen.Object.AllBelow<RecipeListItem>(), static row => row.Object.Get<Sprite>().Picture == Skin.RowSelected).Recipe?.Id);
        _game.Press("Button-Craft"); // the second half of a double click pays for nothing
        Assert.Equal(0, Held("Bristle Vest"));
        // After this pause the button takes a press again, and Craft can go through the question.
        _game.Advance(0.5f);
        Craft();
        Assert.Equal((1, 0, 0), (Held("Bristle Vest"), Held("Boar Bristle"), Held("Goblin Thread")));
    }

    /// <summary>
    /// One cog in the stash does not cover the recipe, so cogs are still named; with two of them
    /// the sword alone is left to buy.
    /// </summary>
    [Theory]
    [InlineData(1, "Parts, at the merchant’s: Greater Sword, Old Cog")]
    [InlineData(2, "Parts, at the merchant’s: Greater Sword")]
    public void What_lies_in_the_stash_need_not_be_bought(int cogs, string told)
    {
        foreach (var member in Party.Current.Players.Values)
            member.Level = 8; // merchants have both for them
        Bag.Current.AddItemToStash(TestGame.Thing("Old Cog"), cogs);
        Assert.Equal(told, GameLibrary.Instance.Recipes.Single(static recipe => recipe.Name == "Greatsword_2").Needs);
    }

    [Fact]
    public void Furniture_goes_into_the_room_and_keeps_its_level()
    {
        var saved = SaveManager.Instance.SharedSave.Goodies;
        // A level without ownership: the Snowman is not unlocked yet, and crafting it must not set
        // the 3 back.
        saved.GoodieLevels["Snowman"] = 3;
        Bag.Current.AddItemToInventory(TestGame.Thing("Snowball"), 3);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.1f);
        _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        Lay("Snowball", "Snowball", "Snowball");
        Craft();
        Assert.Contains("Snowman", saved.UnlockedGoodies);
        Assert.Equal(3, saved.GoodieLevels["Snowman"]);
        // Furniture is owned once, so its recipe leaves the list when it is made.
        Assert.DoesNotContain("Snowman", Learned);
        Assert.Equal(0, Held("Snowball"));
    }

    [Fact]
    public void Recipes_are_sorted_by_what_is_missing_or_by_name()
    {
        // The general recipes keep the first two places in either order, so sorting shows from
        // index 2 on.
        string[] enchantments = ["Enchantment", "EnchantmentWithCharm"];
        Assert.Equal(enchantments, Learned.Take(2));
        Assert.Equal("Rusty Rapier_1", Learned[2]); // the only one of which nothing is missing
        // The first press sorts by name, the second turns that order round, which brings the
        // former last recipe to index 2.
        _screen.SortByResultPress();
        Assert.Equal(Learned.Skip(2).Order(StringComparer.Ordinal).First(), Learned[2]);
        var last = Learned[^1];
        _screen.SortByResultPress();
        Assert.Equal(enchantments, Learned.Take(2));
        Assert.Equal(last, Learned[2]);
    }

    [Fact]
    public void Whoever_presses_on_lays_a_recipe_out_and_pays_only_when_he_has_seen_the_price()
    {
        Bag.Current.AddItemToStash(TestGame.Thing("Goblin Thread"), 2);
        _screen.ChooseRecipe(Learned.IndexOf("Bristle Vest"));
        ControllerSelector.Instance.Reset();
        _game.Advance(1);
        // Three presses 0.2 seconds apart: the recipe is laid out and the focus moves to the
        // button, but the presses that follow so quickly are not taken as consent. All 1000 gold
        // are still there.
        for (var presses = 0; presses < 3; presses++)
        {
            _game.Strike(Key.Enter);
            _game.Advance(0.2f);
        }

        Assert.Equal(("Button-Craft", 1000), (ControllerSelector.Instance.CurrentSelection?.Name, Gold));
        // After a longer pause Enter counts, and the question comes up to be confirmed.
        _game.Advance(0.6f);
        _game.Strike(Key.Enter);
        _game.Press("Button-Ok");
        Assert.Equal(700, Gold);
    }

    [Fact]
    public void Keys_leaf_through_the_recipes_by_pages_and_to_their_ends()
    {
        // Twenty more recipes make the list long enough to leaf through.
        Learned.AddRange(CraftRecipeStorage.Instance.GetRecipesWithCondition(static recipe => !Learned.Contains(recipe.Id)).Take(20).Select(static recipe => recipe.Id));
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.1f);
        _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        _screen.ChooseRecipe(0);
        ControllerSelector.Instance.Reset();
        _game.Advance(0.5f);
        var last = Learned.Count;
        // Each key starts from where the one before ended, so their order matters. The number
        // after the space in the button name counts from one: End reaches the last recipe, Home
        // the first, PageDown goes six further to 7, and PageUp comes back to 1.
        Assert.Equal([last, 1, 7, 1], new[] { Key.End, Key.Home, Key.PageDown, Key.PageUp }.Select(key =>
        {
            _game.Strike(key);
            _game.Advance(0.5f);
            return int.Parse(ControllerSelector.Instance.CurrentSelection!.Name.Split(' ')[1], System.Globalization.CultureInfo.InvariantCulture); // it stands on a recipe
        }));
    }

    [Fact]
    public void Keys_alone_lay_a_recipe_out_and_craft_it()
    {
        _screen.ChooseRecipe(Learned.IndexOf("Rusty Rapier_1"));
        ControllerSelector.Instance.Reset();
        _game.Frame();
        _game.Strike(Key.Space); // lays it out, and goes on to the button
        // Long enough for the button to take the next press; a quicker one would be ignored.
        _game.Advance(0.8f);
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        _game.Strike(Key.Space); // yes
        _game.Advance(1);
        Assert.Equal((1, 700), (Held("Rusty Rapier_1"), Gold));
        // One press too many must not leave the screen.
        _game.Strike(Key.Space); // the focus stands on the result
        Assert.Equal(PanelStates.Crafting, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void The_confirm_key_shows_the_focus_after_a_click_that_left_nothing_to_craft()
    {
        Devices.Current.MovePointer(_screen.Object.AllBelow<RecipeListItem>().First().Object.ScenePosition); // an enchantment: its parts are up to the player
        // Push and release get a frame each, so that the screen sees a whole click.
        Devices.Current.PushPointer(PointerButton.Left, true);
        _game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        _game.Frame();
        Devices.Current.MovePointer(new(0, -168));
        _game.Frame();
        Assert.False(ControllerSelector.Instance.Initialized);
        // The focus was not shown, so this press brings it up on a recipe row.
        _game.Strike(Key.Enter);
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection?.Find<RecipeListItem>());
    }

    /// <summary>Pressing on spends no gold: the focus stays in the bag, and goes on when a heap is used up.</summary>
    [Fact]
    public void Keys_lay_one_thing_after_the_other()
    {
        var bag = _screen.Object.AllBelow<PartyInventory>().Single();
        _game.Strike(Key.Down); // shows the focus: on the silk
        // Six presses are more than the three silks, so the focus has to move on to another heap.
        // After each one it must stand on a slot that still holds something.
        for (var i = 0; i < 6; i++)
        {
            _game.Strike(Key.Space);
            Assert.Contains(ControllerSelector.Instance.CurrentSelection, bag.InventorySlots.Take(bag.ItemCount).Select(static slot => slot.Button));
        }

        Assert.Equal((PanelStates.Crafting, 1000), (ScreenHelper.Instance.CurrentPanelState, Gold));
    }

    [Fact]
    public void The_bench_tells_how_to_begin_with_mouse_or_keys()
    {
        Devices.Current.MovePointer(new(0, -168));
        Devices.Current.MovePointer(new(0, -167)); // a hand at the mouse
        _game.Advance(0.1f);
        // The hint follows the device used last: first the mouse, then a key.
        Assert.True(Tells("Double-click a thing, or drag it here"));
        _game.Strike(Key.Down);
        _game.Frame();
        Assert.True(Tells("Space puts a thing here."));

        bool Tells(string text) => _screen.Object.AllBelow<Label>(hiddenToo: false).Any(label => label.Text == text);
    }

    [Fact]
    public void Keys_sort_the_recipes_and_stay_in_the_bag_below()
    {
        var bag = _screen.Object.AllBelow<PartyInventory>().Single();
        _game.Strike(Key.Down); // shows the focus: on the first thing of the bag
        _game.Strike(Key.Down);
        _game.Strike(Key.Down);
        Assert.Contains(ControllerSelector.Instance.CurrentSelection, bag.InventorySlots.Select(static slot => slot.Button));

        _screen.ChooseRecipe(0);
        ControllerSelector.Instance.Reset();
        _game.Frame();
        // From the top recipe, up leads to the sort button.
        _game.Strike(Key.Up);
        var first = Learned[2];
        _game.Strike(Key.Space);
        _game.Strike(Key.Space); // once there, once back
        Assert.Equal(first, Learned[2]);
        // A third press leaves the order turned round, so another recipe must stand at index 2.
        _game.Strike(Key.Space);
        Assert.NotEqual(first, Learned[2]);
    }

    [Fact]
    public void Closing_in_the_middle_of_a_craft_loses_nothing()
    {
        Lay("Spider Silk", "Spider Silk", "Spider Silk");
        _game.Press("Button-Craft");
        _game.Press("Button-Ok");
        // Much shorter than the second that Craft waits, so the screen closes while the work is
        // still going on.
        _game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(1);
        // The gold was paid, so the Kimono has to arrive although the screen is closed, and
        // exactly once.
        Assert.Equal((1, 700), (Held("Kimono"), Gold));
        _game.OpenScreen<CraftingScreen>(PanelStates.Crafting);
        Lay("Boar Bristle", "Boar Bristle");
        Craft(); // the bench works again
        Assert.Equal(400, Gold);
    }
}
