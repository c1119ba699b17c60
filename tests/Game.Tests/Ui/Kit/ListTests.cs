/*
 * Checks drop-down menus, scrolling lists and dragged items with a simulated pointer. A Screen
 * component is the target of the bindings and notes each call in Heard, so a test can compare what
 * was called and in which order. Menu builds a drop-down on that screen. Drag and Drop are the two
 * halves of one gesture: the pointer's button stays down between them, so that a test can look at
 * the item, or close the screen, in mid-air.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class ListTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Screen _screen;

    public ListTests() => _screen = _game.Open<Screen>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_drop_down_menu_calls_with_the_caption_or_cancels_beside_it()
    {
        var menu = Menu(new("Elf", Body: 1, Mind: 2), new("Dwarf"));
        _game.Frame();
        Devices.Current.PressAt(new(0, 20 - 36)); // two steps below the anchor
        _game.Frame();
        // Far beside the menu: the pointer leaves the entry first, which is heard as "away", and
        // the press then cancels.
        Devices.Current.PressAt(new(250, 150));
        _game.Frame();
        Assert.Equal(["look Dwarf", "Dwarf", "away", "cancel"], _screen.Heard);

        // Child 0 is the blocker behind the menu, so child 1 is the first entry, the Elf.
        var dice = menu.Object.Children[1].FindNamed("Dice")!;
        Assert.Equal("createcharacter_mind_2", dice.Child("Mind")!.Get<Sprite>().Picture);
        Assert.Equal(0, dice.Child("Mind")!.Position.X);
        Assert.False(dice.Child("Senses")!.Active);
        Assert.Equal(-14, dice.Child("Body")!.Position.X); // hidden dice take no room
    }

    [Fact]
    public void A_drop_down_menu_changes_only_what_differs()
    {
        var menu = Menu(new("A"), new("B"), new("C"));
        // The same entries in another order are no reason to update.
        Assert.False(menu.NeedsUpdate([new("C"), new("A"), new("B")]));
        var first = menu.Buttons[0];
        menu.UpdateList([new("X"), new("A"), new("B"), new("C"), new("D")]);
        // Buttons are kept by their place and given new captions: the one that said "A" now says
        // "X".
        Assert.Same(first, menu.Buttons[0]);
        Assert.Equal(["X", "A", "B", "C", "D"], menu.Buttons.Select(button => button.Text));
        menu.UpdateList([new("Y")]);
        // Entries that are no longer needed are gone from the children after a frame.
        _game.Frame();
        Assert.Equal(2, menu.Object.Children.Count); // the blocker and one entry
        menu.Buttons[0].ControllerClick();
        Assert.Equal(["Y"], _screen.Heard);
    }

    [Fact]
    public void A_drag_that_begins_on_an_entry_moves_the_list_and_presses_nothing()
    {
        var list = _screen.Add(new ScrollView(new(200, 100)));
        for (var i = 0; i < 10; i++)
        {
            var row = list.Content.Add(new ListRow(190) { Name = $"Row {i + 1}", Position = new(0, -i * ListRow.Height) });
            row.Button.SetClickDelegate(nameof(Screen.Choose), _screen, row.Name);
        }

        list.Reset();
        _game.Frame();
        var (devices, content) = (Devices.Current, list.Content);
        var (entry, before) = (devices.Reach("Row 3"), content.Position.Y);
        devices.MovePointer(entry);
        devices.PushPointer(PointerButton.Left, true);
        _game.Frame();
        devices.MovePointer(entry + new Vector2(0, 30));
        // Movement and release fall into the same frame, and the list must still follow the whole
        // way of 30 units, give or take a little.
        devices.PushPointer(PointerButton.Left, false);
        _game.Frame();
        Assert.InRange(content.Position.Y, before + 25, before + 100);
        Assert.Empty(_screen.Heard);
    }

    [Fact]
    public void A_dragged_item_lies_on_top_and_returns_after_its_drop()
    {
        var item = _screen.Add(new Token { Position = new(-100, 0) });
        var cover = _game.Scene.Root.Add(new Panel { Depth = 150, Name = "Slots" });
        cover.Add(new HitBox(new(40, 40)) { Name = "slot", Position = new(100, 0) });
        // Comes after the token among the screen's children, so an order of 0 at the end proves
        // that the token went back to its old place and not to the end of the row.
        _screen.Add(new Sprite("last"));

        Drag(to: new(100, 0));
        Assert.True(item.IsDragging);
        Assert.Equal(new Vector2(100, 0), item.Object.ScenePosition);
        // The cover has depth 150, so the dragged token needs a panel of its own above that.
        Assert.Equal(200, item.Get<Sprite>().Panel!.Depth);
        Drop();
        Assert.Equal(["slot"], item.Drops);
        Assert.Equal((new Vector2(-100, 0), 0, _screen.Object), (item.Position, item.Object.Order, item.Object.Parent));

        Drag(to: new(0, 100));
        Drop(); // over nothing
        Drag(to: new(100, 0));
        _screen.Active = false; // a key closed it
        Drop();
        _screen.Active = true;
        Assert.Equal(["slot"], item.Drops);
        // A drag cut short must leave the hit box switched on, or the item couldn't be taken up
        // again.
        Assert.True(item.Get<HitBox>().IsEnabled);
    }

    /// <summary>
    /// Takes up what lies at (-100, 0), so the token must be back at its place before each call.
    /// </summary>
    private void Drag(Vector2 to)
    {
        Devices.Current.MovePointer(new(-100, 0));
        Devices.Current.PushPointer(PointerButton.Left, true);
        Devices.Current.MovePointer(to);
        _game.Frame();
    }

    private void Drop()
    {
        Devices.Current.PushPointer(PointerButton.Left, false);
        _game.Frame();
    }

    private DropDownMenu Menu(params PlayerDropDownHelper[] entries)
    {
        // Entry n, counted from 1, lies at 20 - 18n: the second one at -16.
        var menu = _screen.Add(DropDownMenu.Create("Races", new(0.5f, 0.5f), new(0, 20), new(0, -18), 31, () => _screen.Heard.Add("cancel")));
        menu.Populate(entries, nameof(Screen.Choose), nameof(Screen.Look), nameof(Screen.LookAway), _screen);
        return menu;
    }

    private sealed class Screen : Component
    {
        public List<string> Heard { get; } = [];

        public void Choose(string what) => Heard.Add(what);

        public void Look(string what) => Heard.Add("look " + what);

        public void LookAway() => Heard.Add("away");
    }

    private sealed class Token : DraggableItem
    {
        public Token() => Object.Attach(new Sprite("token"));

        public List<string> Drops { get; } = [];

        /// <summary>
        /// Not reached by a drop over nothing, nor by one after the screen has closed.
        /// </summary>
        protected override void DroppedOn(SceneObject surface) => Drops.Add(surface.Name);
    }
}
