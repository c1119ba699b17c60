/*
 * Checks that a changed window size has to be confirmed, that a confirmed one can be restored, and
 * which size WindowMemory.Fit gives a first window. Open starts a game, gives its window a list of
 * modes and a starting size, and goes to the screen settings; Window and Screen then look up that
 * running game. The tests of Fit need no game, as they compare numbers alone.
 */
namespace FiveChairs.Game.Tests;

public class ResolutionSettingsTests
{
    private static WindowState Window => Devices.Current.Window;

    private static ResolutionSettingsScreen Screen => ScreenHelper.Instance.GetScreen<ResolutionSettingsScreen>()!;

    /// <summary>
    /// The three changes run one after the other in one game, so each also relies on the one before
    /// having been taken back completely. The popup is still there after 4.8 seconds and gone after
    /// 5.2, so the time to confirm ends in between.
    /// </summary>
    [Theory]
    [InlineData(800, 600, false)]
    [InlineData(1280, 720, false)]
    [InlineData(1920, 1080, true)]
    public void What_nobody_confirms_goes_back_by_itself(int width, int height, bool isFull)
    {
        using var game = Open(width, height, isFull);
        foreach (var change in new Action[] { () => Screen.SetResolution(1), Screen.FullscreenToggle, Screen.OneToOne })
        {
            change();
            // The tuples differ as soon as width, height or full screen does, which suits all
            // three changes.
            Assert.NotEqual((width, height, isFull), (Window.Width, Window.Height, Window.IsFullScreen));
            game.Advance(4.8f);
            Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
            game.Advance(0.4f);
            Assert.Equal(PanelStates.ScreenSettings, ScreenHelper.Instance.CurrentPanelState);
            Assert.Equal((width, height, isFull), (Window.Width, Window.Height, Window.IsFullScreen));
        }
    }

    [Fact]
    public void What_is_kept_is_there_next_time()
    {
        var disk = new MemoryDisk();
        string kept;
        using (var game = Open(1280, 720, false, disk))
        {
            Screen.OneToOne();
            Screen.Object.AllBelow<CheckRow>(); // x1, x2, x3
            game.Advance(0.3f);
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(true);
            game.Advance(0.2f);
            Screen.SetResolution(2);
            game.Advance(0.3f);
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(true);
            game.Advance(0.2f);
            Assert.Equal((1824, 1026), (Window.Width, Window.Height));
            kept = Preferences.Current.GetText("windowSize");
        }

        using var next = Open(1280, 720, false, disk);
        // Open has just resized the window to 1280 x 720. The kept text is set again before
        // Restore, so the size checked next can only come from that text.
        Preferences.Current.Set("windowSize", kept);
        WindowMemory.Restore();
        Assert.Equal((1824, 1026), (Window.Width, Window.Height));

        next.Expected.Add("No window of");
        // One size is larger than all modes, one is no size at all and one is far too small. Each
        // must leave the window as it was and cause the warning announced above.
        foreach (var odd in new[] { "9000x5000", "big", "1x1" })
        {
            Preferences.Current.Set("windowSize", odd);
            WindowMemory.Restore();
            Assert.Equal((1824, 1026), (Window.Width, Window.Height));
        }
    }

    private static TestGame Open(int width, int height, bool isFull, SaveDisk? disk = null)
    {
        var game = new TestGame().StartGame(disk);
        Window.Modes = [(800, 600), (1024, 768), (1280, 720), (1920, 1080)];
        // Plays the part of the desktop and grants a wished size at once; without a handler here
        // the wish would have no effect on the window.
        Window.SizeWished += static (w, h, full) => Window.Resize(w, h, full);
        Window.Resize(width, height, isFull);
        ScreenHelper.Instance.Trigger(PanelStates.ScreenSettings);
        game.Advance(0.2f);
        return game;
    }

    /// <summary>
    /// The numbers fit two thirds of the display, at least 1280 x 720 where there is room, in 16:9
    /// and rounded down. For 3440 x 1440 the height is 960 and the width 960 * 16 / 9 = 1706; at
    /// 1366 x 600 the display itself limits the height to 600, which gives 1066.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1280, 720)]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(1024, 768, 1024, 576)]
    [InlineData(1366, 600, 1066, 600)]
    [InlineData(3840, 2160, 2560, 1440)]
    [InlineData(3440, 1440, 1706, 960)]
    [InlineData(0, 0, 1280, 720)] // unknown
    public void The_first_window_suits_the_display(int displayWidth, int displayHeight, int width, int height) =>
        Assert.Equal((width, height), WindowMemory.Fit(1280, 720, displayWidth, displayHeight));

    /// <summary>
    /// With 1.5 the smallest size becomes 1920 x 1080. On a display of just that size the result is
    /// 85 % of it, 1632 x 918; on 2560 x 1440 it fits as it is. In the last case 85 % would be less
    /// than 1280 x 720, which stays the lower limit.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1.5f, 1632, 918)] // the frame and the taskbar have room
    [InlineData(2560, 1440, 1.5f, 1920, 1080)]
    [InlineData(3840, 2160, 1.5f, 2560, 1440)] // large enough
    [InlineData(1366, 768, 1.25f, 1280, 720)]
    public void The_first_window_grows_with_everything_on_the_display(int displayWidth, int displayHeight, float enlargement, int width, int height) =>
        Assert.Equal((width, height), WindowMemory.Fit(1280, 720, displayWidth, displayHeight, enlargement));
}
