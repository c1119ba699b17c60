/*
 * Tries out widgets in a scene that no window shows. Tests add widgets below the scene's root,
 * feed keys and pointer to Devices.Current, and let time pass with Frames; input takes effect in
 * the frame that follows it, so the order of pushes and frames matters. Picture makes the entries
 * of an atlas where a sprite needs one. What is logged meanwhile gathers in _log.
 */
using System.Numerics;

namespace FiveChairs.Stage.Tests;

public sealed class WidgetTests : IDisposable
{
    private readonly Scene _scene = new(new Dice(1));
    private readonly List<string> _log = [];
    /// <summary>
    /// Kept in a field because only the same delegate can be taken off the static event again; a
    /// second lambda with the same body would not match.
    /// </summary>
    private readonly Action<LogLevel, string> _listener;

    public WidgetTests()
    {
        _listener = (_, line) => _log.Add(line);
        Log.Written += _listener;
    }

    public void Dispose() => Log.Written -= _listener;

    [Fact]
    public void Widgets_are_drawn_by_depth_then_as_the_tree_lists_them()
    {
        var panel = _scene.Root.Add(new Panel());
        var late = panel.Add(new Sprite("late") { Depth = 1 });
        var first = panel.Add(new Sprite("first"));
        var below = first.Add(new Sprite("below"));
        var second = panel.Add(new Sprite("second"));
        // A child comes right after its parent and before the parent's next sibling. Depth
        // outranks the tree: late was added first but is drawn last.
        Assert.Equal([first, below, second, late], panel.Widgets);

        // Order moves second before its siblings, and an inactive widget drops out of the list.
        second.Object.Order = 0;
        below.Active = false;
        Assert.Equal([second, first, late], panel.Widgets);
    }

    [Fact]
    public void A_picture_not_drawn_yet_is_a_card_for_things_and_nothing_for_the_rest()
    {
        _scene.Provide(new Atlas([Picture("card", 40), Picture("goblin", 60)]));
        var goblin = _scene.Root.Add(new Sprite("goblin"));
        Assert.Equal(new Vector2(60, 60), goblin.Size);
        // This name clears the picture on purpose, so nothing is logged.
        goblin.Picture = "__nothing";
        Assert.Null(goblin.Data);
        Assert.Empty(_log);

        var sword = _scene.Root.Add(new Sprite("item-rune-sword") { Thing = "rune_sword" });
        // The same unknown picture, but without a Thing there are no initials to show: this is the
        // one line in the log.
        _scene.Root.Add(new Sprite("item-rune-sword"));
        Assert.Equal("card", sword.Data?.Name);
        Assert.Equal("RS", sword.Object.FindBelow<Label>()?.Text);
        Assert.Contains("item-rune-sword", Assert.Single(_log));

        sword.Picture = "goblin";
        // The label stays below the sprite and is only emptied; null here would mean that it is
        // gone.
        Assert.Equal("", sword.Object.FindBelow<Label>()?.Text);
    }

    [Fact]
    public void Labels_measure_at_once_and_follow_pivot_and_region()
    {
        // Each letter of the plain font is half as wide as high, each line 1.25 times as high.
        var label = Label.Of("[FF0000]four[-]");
        label.FontSize = 10;
        // Four letters of 5 make 20, one line is 12.5 high. The colour tags take no room.
        Assert.Equal(new Vector2(20, 12.5f), label.Size);
        // The origin is the text's upper left corner as seen from the pivot, which is in the
        // middle at first: half of 20 to the left, half of 12.5 up.
        Assert.Equal(new Vector2(-10, 6.25f), label.TextOrigin);
        label.Pivot = new(0, 1);
        Assert.Equal(Vector2.Zero, label.TextOrigin);
        Assert.Equal("four", label.PlainText);

        label.Text = "four four";
        (label.Fit, label.Size) = (TextFit.GrowHeight, new(30, 0));
        // Nine letters need 45, more than 30, so the text breaks into two lines of 12.5 each.
        Assert.Equal(new Vector2(30, 25), label.Size);
        (label.Fit, label.Size) = (TextFit.Shrink, new(80, 50));
        // The text needs 45 of 80, so it stays on one line at full size. Its region begins 80 left
        // of the pivot, and the letters begin at 80 - 45 = 35 within it.
        label.Pivot = new(1, 0.5f);
        Assert.Equal(new Vector2(-80, 6.25f), label.TextOrigin); // in the middle of the region's height
        Assert.Equal(35, label.Pieces[0].X); // and at its right edge
    }

    [Theory]
    [InlineData("[5B3430]for [icon_gold]5[-]")]
    [InlineData("for [icon_gold]5")]
    public void Icons_keep_their_colours_in_text_of_any_colour(string text)
    {
        var label = Label.Of(text);
        label.Colour = Colour.Hex("2B2038").WithAlpha(0.5f);
        // An icon takes only the transparency of the label; neither the label's colour nor that of
        // a tag around it may tint the picture.
        Assert.Equal(Colour.White.WithAlpha(0.5f), label.ColourOf(Markup.Read(text).Single(static run => run.Icon is not null)));
    }

    [Fact]
    public void Animations_run_to_their_end_or_start_over()
    {
        // The owl is there to show that only names with the prefix take part.
        _scene.Provide(new Atlas([Picture("bat-1"), Picture("bat-2"), Picture("bat-3"), Picture("owl-1")]));
        var sprite = _scene.Root.Add(new Sprite("bat-1"));
        var animation = sprite.Object.Attach(new SpriteAnimation("bat-", framesPerSecond: 10));
        // At ten pictures a second, each frame of 0.1 s moves on by one: 2, 3, and back to 1.
        Frames(3);
        Assert.Equal("bat-1", sprite.Picture);

        animation.Loop = false;
        animation.FrameIndex = -1; // before the first one
        Assert.Equal("bat-1", sprite.Picture);
        Frames(1);
        Assert.Equal(0, animation.FrameIndex);
        // Index 2 is the last picture, and it is shown for its full time: the animation ends only
        // with the frame after it.
        Frames(2);
        Assert.True(animation.IsPlaying);
        Frames(1);
        Assert.False(animation.IsPlaying);
        Assert.Equal("bat-3", sprite.Picture);

        animation.Reverse = animation.DestroyWhenDone = true;
        animation.Restart();
        // Backwards it starts at bat-3, so two frames lead to bat-1. The next two cover its end
        // and the removal of the sprite.
        Frames(2);
        Assert.Equal("bat-1", sprite.Picture);
        Frames(2);
        Assert.False(sprite.IsAlive());
    }

    [Theory]
    [InlineData(0.4f, 0.4f)]
    [InlineData(7, 1)]
    [InlineData(-1, 0)]
    [InlineData(float.NaN, 0)]
    public void Bars_keep_to_their_range(float value, float shown)
    {
        // It starts at 0.9 so that a bar which merely ignored NaN would fail. Math.Clamp lets NaN
        // through, so the bar has to treat it separately.
        var bar = _scene.Root.Add(new ProgressBar(new(50, 5), "", "") { Value = 0.9f });
        bar.Value = value;
        Assert.Equal(shown, bar.Foreground.Shown.Width);
    }

    [Fact]
    public void What_a_bar_lost_lingers_and_then_follows()
    {
        var bar = _scene.Root.Add(new ProgressBar(new(50, 5), "", "", trail: "") { Value = 1 });
        Assert.Null(bar.Trail);
        bar = _scene.Root.Add(new ProgressBar(new(50, 5), "", "", trail: "lost") { Value = 1 });
        bar.Value = 0.5f;
        Frames(2);
        // After 0.2 s the trail hasn't moved yet; a second later it has caught up.
        Assert.Equal(1, bar.Trail?.Shown.Width);
        Frames(10);
        Assert.Equal(0.5f, bar.Trail?.Shown.Width);
    }

    [Fact]
    public void Scroll_views_stay_within_their_content()
    {
        var view = _scene.Root.Add(new ScrollView(new(100, 100)));
        for (var i = 0; i < 10; i++)
            view.Content.Add(new Sprite("", new(100, 20)) { Name = $"row {i}", Position = new(0, i * -20) });
        view.Reset();
        // Rows are placed by their middle: the first one's upper edge is 10 above the content's
        // origin, the view's is 50 above its own, hence 40.
        Assert.Equal(40, view.Content.Position.Y); // the first row's upper edge lies on the view's

        view.CentreOn(view.Content.Children[5].Position);
        Assert.Equal(100, view.Content.Position.Y);
        // Row 9 lies at -180, and centring it would need 180. But 200 of rows in a view of 100 can
        // move by 100 only, so it stops at 40 + 100.
        view.CentreOn(view.Content.Children[9].Position);
        Assert.Equal(new Vector2(0, 1), view.Share);
        Assert.Equal(140, view.Content.Position.Y);

        var devices = Devices.Current;
        devices.MovePointer(default);
        devices.TurnWheel(20);
        Frames(20);
        Assert.Equal(40, view.Content.Position.Y);

        devices.PushPointer(PointerButton.Left, true);
        // The content follows the pointer one to one: 40 + 60.
        devices.MovePointer(new(0, 60));
        Frames(10); // held still: no throw
        devices.PushPointer(PointerButton.Left, false);
        Frames(1);
        Assert.Equal(100, view.Content.Position.Y, 0.01f);

        for (var i = 3; i < 10; i++)
            view.Content.Children[i].Active = false;
        Assert.False(view.CanMove);
        // Three rows are only 60 high and fit, so there is nowhere to scroll. Even a move by
        // nothing brings the content back within its bounds.
        view.ScrollBy(default);
        Assert.Equal(40, view.Content.Position.Y);
    }

    [Fact]
    public void Text_fields_take_keys_selection_and_clipboard()
    {
        var field = _scene.Root.Add(new TextInput(new(60, 16)) { MaxLength = 8, Text = "Mira" });
        var devices = Devices.Current;
        // Nobody has clicked the field yet, so this letter must not reach it.
        devices.Type("x");
        Frames(1);
        Assert.Equal("Mira", field.Text);

        devices.PressAt(default);
        Frames(1);
        // Write selects the whole text, which is why the cut below empties the field.
        field.Write();
        devices.PushKey(Key.LeftControl, true);
        devices.PushKey(Key.X, true);
        Frames(1);
        Assert.Equal("", field.Text);
        Assert.Equal("Mira", devices.Clipboard.Text);
        devices.PushKey(Key.V, true);
        Frames(1);
        devices.PushKey(Key.LeftControl, false);
        devices.Type(" the Bold\n");
        Frames(1);
        Assert.Equal("Mira the", field.Text); // no more than fits

        // Keys of one frame act in the order in which they came: to the start, remove the M, stop
        // writing. Escape keeps the changed text.
        devices.PushKey(Key.Home, true);
        devices.PushKey(Key.Delete, true);
        devices.PushKey(Key.Escape, true);
        Frames(1);
        Assert.Equal("ira the", field.Text);
        Assert.False(field.IsWriting);
        Assert.True(devices.IsWriting); // this Escape isn't for the game
        Frames(1);
        Assert.False(devices.IsWriting);
    }

    /// <summary>Quick fingers, or a slow computer.</summary>
    [Fact]
    public void The_last_letter_counts_when_enter_comes_in_the_same_frame()
    {
        var field = _scene.Root.Add(new TextInput(new(60, 16)));
        var told = "";
        field.Submitted += text =>
        {
            told += text;
            field.Write(); // it was the wrong word
        };
        field.Write();
        Frames(1);
        Devices.Current.Type("ab");
        // The letters have to be taken in before Enter is, or the handler would be told an empty
        // text.
        Devices.Current.PushKey(Key.Enter, true);
        // The second frame would make it "abab" if Enter counted again after the handler calls
        // Write.
        Frames(2);
        Assert.Equal(("ab", "ab", "ab"), (told, field.Text, field.Selection));
    }

    [Fact]
    public void Of_a_group_of_toggles_one_is_on()
    {
        var first = _scene.Root.Add(new Toggle("off", "on", isOn: true) { Group = "voice" });
        var second = _scene.Root.Add(new Toggle("off", "on") { Group = "voice" });
        second.Click();
        // Clicking the toggle that is on leaves it on, so the group is never without one.
        second.Click();
        Assert.False(first.IsOn);
        Assert.True(second.IsOn);
    }

    private static SpriteData Picture(string name, float size = 10) => new(name, new("page", 64, 64), 0, 0, 10, 10, new(size, size), default, 1);

    /// <summary>
    /// Steps of 0.1 s, so ten frames are one second.
    /// </summary>
    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _scene.Frame(0.1f);
    }
}
