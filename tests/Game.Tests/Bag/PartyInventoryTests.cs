/*
 * Checks the grid that shows the party's bag: what it lists, how its selection moves and which
 * slots are marked as new. xUnit builds the class anew for each test, so the constructor gives
 * every test a fresh campaign with three things in slots 0 to 2 and a grid of its own. Slots show
 * the state of the last UpdateInventory, so the bag is changed first, then the grid is updated and
 * read. Find and OpenAnew put things into the bag, and Marked reads the marks back.
 */
namespace FiveChairs.Game.Tests;

public sealed class PartyInventoryTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaignWith(0, ("Carrot", 3), ("Rusty Rapier", 1), ("Bread Roll", 5));
    private readonly PartyInventory _grid;

    public PartyInventoryTests()
    {
        _grid = _game.Scene.Root.Add(new PartyInventory(6, new(40), new(44)));
        _grid.Init("", "", "", "", _grid);
        _grid.UpdateInventory();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_lies_elsewhere_on_the_screen_is_left_out_piece_by_piece()
    {
        // Two of three carrots and all five rolls are taken off, which leaves one carrot and the
        // rapier. The lettuce matches nothing in the bag.
        List<Item> elsewhere = [TestGame.Thing("Carrot"), TestGame.Thing("Carrot"), TestGame.Thing("Lettuce"), .. Enumerable.Repeat(TestGame.Thing("Bread Roll"), 5)];
        _grid.UpdateInventory(elsewhere);
        Assert.Equal(2, _grid.ItemCount);
        Assert.Equal("", _grid.InventorySlots[0].Label.Text); // one of three carrots
        Assert.Equal("Rusty Rapier", _grid.GetItem(1)?.Name);
        // UpdateInventory strikes what it could match from the list it is given, so the caller's
        // list is changed and keeps only the rest.
        Assert.Equal(["Lettuce"], elsewhere.Select(static item => item.Name)); // the party has none
        _grid.UpdateInventory();
        Assert.Equal("×5", _grid.InventorySlots[2].Label.Text);
    }

    [Fact]
    public void An_empty_slot_can_be_selected_and_left_for_the_last_thing()
    {
        // The bag fills slots 0 to 2, so index 4 is a valid slot without a thing.
        _grid.SelectedIndex = 4;
        Assert.Null(_grid.SelectedItem);
        // True means that the selection had to move, here from 4 to 2. On the last thing already,
        // the second call moves nothing and returns false.
        Assert.True(_grid.CheckIfLastAndSelect());
        Assert.Equal(2, _grid.SelectedIndex);
        Assert.False(_grid.CheckIfLastAndSelect());
        // One past the last index: the grid turns it into -1, which means no selection, and hides
        // the highlight.
        _grid.SelectedIndex = PartyInventory.NumSlots;
        Assert.Equal(-1, _grid.SelectedIndex);
        Assert.False(_grid.ItemHighlight.Active);
    }

    [Fact]
    public void Keys_lead_down_into_a_shorter_line()
    {
        var narrow = _game.Scene.Root.Add(new PartyInventory(2, new(40), new(44)));
        narrow.Init("", "", "", "", narrow);
        narrow.KeepFocusFromBelow();
        narrow.UpdateInventory();
        // With two slots to a line, the third thing lies alone at slot 2. Nothing lies straight
        // below slot 1, so Down has to lead sideways to slot 2 instead of nowhere.
        Assert.Equal(narrow.InventorySlots[2].Button, FocusWay.From(narrow.InventorySlots[1].Button).Down);
    }

    [Fact]
    public void A_new_thing_is_marked_until_it_was_chosen_or_the_bag_closed()
    {
        // Two ways to have seen a thing, tried one after the other. Index 1 stays right in both
        // rounds, because another rapier only raises the count of the entry that is there.
        foreach (var see in (Action[])[() => _grid.SelectedIndex = 1, () => OpenAnew()])
        {
            OpenAnew("Rusty Rapier");
            Assert.Equal(["Rusty Rapier"], Marked());
            see();
            Assert.Empty(Marked());
        }
    }

    [Theory]
    [InlineData(PanelStates.Inventory)]
    [InlineData(PanelStates.PlayerSheetWide)]
    [InlineData(PanelStates.MallScreen)]
    [InlineData(PanelStates.ShopWide)]
    [InlineData(PanelStates.Stash)]
    [InlineData(PanelStates.StashWide)]
    [InlineData(PanelStates.Crafting)]
    public void What_is_new_is_decided_when_a_bag_opens(PanelStates screen)
    {
        _grid.Active = false;
        // With the three from the start the bag has seven entries, four of them just found.
        Find("Pot Lid", "Lettuce", "Copper Ring", "Snowball"); // most of the bag: nothing stands out
        // Screens that show the stash have slots for it too, and those are searched for marks as
        // well.
        Bag.Current.AddItemToStash(TestGame.Thing("Snowball"), 1);
        ScreenHelper.Instance.Trigger(screen);
        // The mall opens without the bag, which its own button has to bring up.
        if (screen == PanelStates.MallScreen)
            _game.Press("Button-Inventory");
        _game.Frame();
        Find("Bathrobe"); // who is here sees it come
        var bag = ScreenHelper.Instance.Object.AllBelow<PartyInventory>(hiddenToo: false).Single();
        // Each entry is selected and both the shop, if there is one, and the grid are redrawn,
        // since a mark could come back with any of these steps.
        for (var i = 0; i < Bag.Current.ItemInventory.Count; i++)
        {
            bag.SelectedIndex = i;
            bag.Object.FindAbove<IShopScreen>()?.UpdateScreen();
            bag.UpdateInventory();
            Assert.DoesNotContain(ScreenHelper.Instance.Object.AllBelow<SlotRefHelper>(hiddenToo: false), static slot => slot.IsNew);
        }
    }

    private static void Find(params string[] names)
    {
        foreach (var thing in names.Select(TestGame.Thing))
        {
            Bag.Current.AddItemToInventory(thing, 1);
            StatsCenter.PartyGainedNewItem(thing, 1);
        }
    }

    /// <summary>
    /// Closes the grid, adds the things while it is shut and opens it again. Without names it is
    /// just a closing and opening.
    /// </summary>
    private void OpenAnew(params string[] found)
    {
        _grid.Active = false;
        Find(found);
        _grid.Active = true;
    }

    private List<string?> Marked()
    {
        _grid.UpdateInventory();
        return [.. Enumerable.Range(0, PartyInventory.NumSlots).Where(index => _grid.InventorySlots[index].IsNew).Select(index => _grid.GetItem(index)?.Name)];
    }
}
