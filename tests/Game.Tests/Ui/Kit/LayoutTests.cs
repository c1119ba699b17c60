/*
 * Checks sizes and positions that follow from something else: the window, hidden neighbours or the
 * text of a label. The window tests record events in a list and compare their order, while the
 * others build small scenes and read the result, after a frame where the layout needs one.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Screens_hear_of_a_new_size_and_only_then_of_a_new_shape()
    {
        var heard = new List<string>();
        ResolutionChange.ResolutionChanged += () => heard.Add("size");
        ResolutionChange.ScreenOrientationChanged += shape => heard.Add(shape.ToString());
        var window = Devices.Current.Window;
        window.Resize(1600, 900);
        window.Resize(900, 900);
        // 900 × 900 already counted as Portrait, so this changes the size alone.
        window.Resize(800, 900);
        Assert.Equal(["size", "size", "Portrait", "size"], heard);
    }

    [Fact]
    public void Full_screen_takes_the_largest_size_and_gives_the_old_one_back()
    {
        ResolutionChange.ResolutionChanged += () => { };
        var window = Devices.Current.Window;
        var wishes = new List<(int, int, bool)>();
        window.SizeWished += (width, height, full) => wishes.Add((width, height, full));
        window.Modes = [(800, 600), (2560, 1440)];
        window.Resize(1000, 700);
        window.Resize(1000, 700, fullScreen: true);
        // This plays the window granting the wish, and must not lead to another one. Leaving full
        // screen then asks for the 1000 × 700 from before.
        window.Resize(2560, 1440, fullScreen: true);
        window.Resize(2560, 1440);
        Assert.Equal([(2560, 1440, true), (1000, 700, false)], wishes);
    }

    [Fact]
    public void Rows_are_centred_without_their_hidden_children()
    {
        var row = _game.Scene.Root.Add(new CenteringLayoutGroup(100));
        var things = Enumerable.Range(0, 4).Select(i => row.Object.Add(new SceneObject($"{i}"))).ToList();
        things[1].Active = false;
        row.UpdateLayout();
        // Three visible things 100 apart span 200, so they start at -100. Counting the hidden one
        // would start the row at -150.
        Assert.Equal([-100, 0, 100], new[] { things[0], things[2], things[3] }.Select(thing => thing.Position.X));
    }

    [Fact]
    public void A_button_follows_its_caption_which_wraps_when_too_wide()
    {
        var face = _game.Scene.Root.Add(new Sprite("face", new(10, 10)));
        var label = face.Add(new Label { Text = "a caption of fifty units", FontSize = 10 });
        label.Object.Attach(new ResizingButtonLabel(new(16, 12)));
        // The margin is 16 by 12 around a line of 120 by 12.5. The longer caption takes two lines:
        // 2 × 12.5 + 12 = 37.
        Assert.Equal(new Vector2(136, 24.5f), face.Size);
        label.Text = "a caption that asks for more than one line";
        _game.Frame();
        Assert.Equal(new Vector2(156, 37), face.Size);
    }

    [Theory]
    [InlineData(40, 70, 74)]
    [InlineData(40, 50, 60)]
    public void A_background_grows_with_its_highest_label(float one, float other, float height)
    {
        var face = _game.Scene.Root.Add(new Sprite("face", new(10, 60)) { Active = false });
        face.Object.Attach(new ResizeChildLabelGreater());
        foreach (var size in new[] { one, other })
            face.Add(new Label { Text = "a", Fit = TextFit.Clamp, Size = new(50, size) });
        face.Active = true;
        _game.Frame();
        Assert.Equal(height, face.Size.Y);
    }
}
