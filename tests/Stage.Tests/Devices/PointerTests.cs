/*
 * Feeds made-up pointer and key events to the shared Devices.Current and checks what comes of
 * them: which box is hovered, clicked or dropped on, which keys count, how window places map to
 * the canvas. A test usually builds panels and boxes with Panel and Box, pushes events, and then
 * runs a frame of _scene before it looks at the result. Boxes made by Box write their name into
 * _heard when clicked, so that list shows both who was hit and in which order. Click joins a press
 * with the frame that follows it.
 */
using System.Numerics;

namespace FiveChairs.Stage.Tests;

public sealed class PointerTests
{
    private readonly Scene _scene = new(new Dice(1));
    /// <summary>
    /// Field initialisers run from top to bottom, so this is read after the scene has been built.
    /// </summary>
    private readonly Devices _devices = Devices.Current;
    private readonly List<string> _heard = [];

    [Fact]
    public void The_pointer_goes_to_the_highest_panel_then_to_the_highest_widget()
    {
        // All boxes lie over the origin, so only order decides. Panel depth comes first: "low"
        // loses in spite of its depth of 9, as its panel has 1 against 2. Within the panel "deep"
        // loses with -1, and of the two equals at 0 the one added later wins.
        var low = Panel(1);
        var high = Panel(2);
        Box(low, "low", depth: 9);
        Box(high, "first");
        Box(high, "second");
        Box(high, "deep", depth: -1);

        Click(default);
        Assert.Equal(["second"], _heard);

        high.Object.FindNamed("second")!.Active = false;
        Click(default);
        // The clip covers 100 to 110 on both axes, so a click at the origin misses everything in
        // the upper panel and falls through to the lower one.
        high.Clip = new(100, 100, 10, 10); // what isn't seen can't be touched
        Click(default);
        Assert.Equal(["second", "first", "low"], _heard);
    }

    [Fact]
    public void Press_says_what_is_in_the_way()
    {
        var low = Panel(1);
        var box = Box(low, "Buy");
        Assert.Contains("To be pressed are: Buy", Assert.Throws<InvalidOperationException>(() => _devices.Press("Sell")).Message);

        var cover = Box(Panel(5), "Shade", size: 100);
        Assert.Contains("\"Shade\"", Assert.Throws<InvalidOperationException>(() => _devices.Press("Buy")).Message);
        // Each obstacle is taken away before the next is set up, so that the message can only come
        // from the one being tested.
        cover.IsEnabled = false;
        low.Alpha = 0;
        Assert.Contains("transparent", Assert.Throws<InvalidOperationException>(() => _devices.Press("Buy")).Message);
        low.Alpha = 1;
        box.IsEnabled = false;
        Assert.Contains("disabled", Assert.Throws<InvalidOperationException>(() => _devices.Press("Buy")).Message);
        box.IsEnabled = true;
        low.Active = false;
        Assert.Contains("hidden", Assert.Throws<InvalidOperationException>(() => _devices.Press("Buy")).Message);
        low.Active = true;

        _devices.Press("Buy");
        _scene.Frame(0.01f);
        Assert.Equal(["Buy"], _heard);
    }

    [Fact]
    public void What_comes_up_under_a_resting_pointer_is_not_pointed_at_while_the_keys_are_used()
    {
        var panel = Panel(1);
        _devices.MovePointer(new(3, 3));
        _scene.Frame(0.01f);
        // The pointer rests at (3, 3), inside the box of 20 around the origin, and so hovers a box
        // that came later without moving again.
        var seen = Box(panel, "seen");
        _scene.Frame(0.01f);
        Assert.Same(seen, _devices.Pointer.Hovered);

        _devices.PushKey(Key.Enter, true);
        _scene.Frame(0.01f);
        Assert.Same(seen, _devices.Pointer.Hovered);
        // A key was the last thing used. What was hovered already stays so, but a new box on top
        // leaves nothing hovered until the pointer moves, even by one unit.
        var next = Box(panel, "next", depth: 2);
        _scene.Frame(0.01f);
        Assert.Null(_devices.Pointer.Hovered);
        _devices.MovePointer(new(4, 3));
        _scene.Frame(0.01f);
        Assert.Same(next, _devices.Pointer.Hovered);

        _devices.PushKey(Key.Down, true);
        _scene.Frame(0.01f);
        _devices.Pointer.GiveWay(); // to the focus
        Box(panel, "last", depth: 3);
        _scene.Frame(0.01f);
        Assert.Null(_devices.Pointer.Hovered);
    }

    [Fact]
    public void A_second_click_counts_as_double_only_in_time_and_in_real_time()
    {
        var box = Box(Panel(1), "row");
        var doubles = 0;
        box.DoubleClicked += () => doubles++;
        // Game time stands still at scale 0, so a double click can only be recognised here if the
        // gap is measured in real time.
        _scene.Clock.Scale = 0;

        Click(default);
        Click(default, 0.3f);
        Assert.Equal(0, doubles);
        Click(default, 0.2f);
        Assert.Equal(1, doubles);
        Click(default, 0.01f); // the third begins anew
        Assert.Equal(1, doubles);
        // The click that completes a double click is also heard as a click of its own, hence four
        // for four.
        Assert.Equal(4, _heard.Count);
    }

    [Fact]
    public void A_drag_ends_on_the_surface_below_and_is_no_click()
    {
        var panel = Panel(1);
        var thing = Box(panel, "thing");
        var slot = Box(panel, "slot", at: new(100, 0));
        HitBox? dropped = null;
        var way = Vector2.Zero;
        thing.Dragged += step =>
        {
            // Steps are relative to the last place: however the way is split up, they must add up
            // to the 100 between press and release.
            way += step;
            thing.IsEnabled = false; // else it would lie in the way of the surface
        };
        thing.DragEnded += surface => dropped = surface;

        _devices.MovePointer(default);
        _devices.PushPointer(PointerButton.Left, true);
        _devices.MovePointer(new(60, 0));
        _devices.MovePointer(new(100, 0));
        _devices.PushPointer(PointerButton.Left, false); // in the very frame of the last movement
        // Press, both movements and release are all handled in this one frame, so the surface has
        // to be looked for at the last place, not where the pointer was when the frame began.
        _scene.Frame(0.01f);

        Assert.Same(slot, dropped);
        Assert.Equal(new Vector2(100, 0), way);
        Assert.Empty(_heard);
    }

    [Fact]
    public void While_input_is_off_nothing_arrives_and_nothing_stays_pressed()
    {
        var box = Box(Panel(1), "row");
        var pressed = new List<bool>();
        box.Pressed += pressed.Add;
        _devices.PushKey(Key.W, true);
        _devices.MovePointer(default);
        _devices.PushPointer(PointerButton.Left, true);
        _scene.Frame(0.01f);
        Assert.True(_devices.Keys.IsPressed(Key.W));

        _devices.IsEnabled = false;
        // No frame has run since the switch: turning input off must itself let go of the key and
        // tell the box that it is no longer pressed.
        Assert.False(_devices.Keys.IsHeld(Key.W));
        Assert.Equal([true, false], pressed);
        Click(default);
        _devices.IsEnabled = true;
        // The release belongs to a press that was cancelled, so it must not complete a click.
        _devices.PushPointer(PointerButton.Left, false);
        _scene.Frame(0.01f);
        Assert.Empty(_heard);

        Click(default);
        Assert.Equal(["row"], _heard);
    }

    [Fact]
    public void A_key_pressed_and_released_between_two_frames_is_seen_once()
    {
        _devices.PushKey(Key.Space, true);
        _devices.PushKey(Key.Space, false);
        _scene.Frame(0.01f);
        // The press is kept for one frame although the key is already up, else a quick tap between
        // slow frames would be lost.
        Assert.True(_devices.Keys.IsPressed(Key.Space));
        Assert.False(_devices.Keys.IsHeld(Key.Space));
        _scene.Frame(0.01f);
        Assert.False(_devices.Keys.IsPressed(Key.Space));
    }

    [Theory]
    [InlineData(1280, 720, 608, 342)]
    [InlineData(2560, 720, 1216, 342)] // wider: more room at the sides
    [InlineData(1280, 1440, 608, 684)] // higher: more above and below, nothing cut off
    public void The_whole_canvas_is_always_seen(int width, int height, float canvasWidth, float canvasHeight)
    {
        // At 1280 by 720 one canvas unit is about 2.1 pixels. The tighter side sets that scale:
        // 2560 by 720 keeps it because of the height, and the width grows to 1216.
        _devices.Window.Resize(width, height);
        var size = _devices.Window.CanvasSize;
        Assert.Equal(canvasWidth, size.X, 0.01f);
        Assert.Equal(canvasHeight, size.Y, 1.01f);
        // The window's upper left corner is the origin of its pixels, while the canvas has its
        // origin in the middle and y going up: (0, 0) becomes (-304, 171) in the first case.
        Assert.Equal(new Vector2(-size.X, size.Y) / 2, _devices.Window.ToCanvas(default));
    }

    private Panel Panel(int depth) => _scene.Root.Add(new Panel { Depth = depth, Name = $"Panel {depth}" });

    private HitBox Box(Panel panel, string name, int depth = 0, Vector2 at = default, float size = 20)
    {
        var box = panel.Add(new HitBox(new(size, size)) { Name = name, Depth = depth, Position = at });
        box.Clicked += () => _heard.Add(name);
        return box;
    }

    private void Click(Vector2 point, float secondsLater = 1)
    {
        _devices.PressAt(point);
        _scene.Frame(secondsLater);
    }
}
