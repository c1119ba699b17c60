/*
 * Checks that the splash screen goes away by itself or on any input, and that this input reaches
 * nothing behind it. The constructor shows it before the game starts, and as xUnit creates an
 * instance for each test case, each one begins with a fresh splash.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class SplashScreenTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely();

    private static bool IsShown => ScreenHelper.Instance.Object.FindNamed("Panel-Splash", hiddenToo: false) is not null;

    public SplashScreenTests() => _game.StartGame(before: SplashScreen.Show);

    [Fact]
    public void The_logo_leaves_within_half_a_second()
    {
        Assert.True(IsShown);
        _game.Advance(0.55f);
        Assert.False(IsShown);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    [InlineData(Key.Q)]
    public void Any_key_ends_it_and_does_nothing_else(Key key)
    {
        // The key must be used up by the splash: Enter would otherwise start something in the main
        // menu, as it does further down once the splash has gone.
        _game.Strike(key);
        _game.Frame();
        Assert.Equal((false, PanelStates.MainMenu), (IsShown, ScreenHelper.Instance.CurrentPanelState));
        _game.Advance(0.3f);
        _game.Strike(Key.Enter); // the same key plays from now on
        _game.Advance(1);
        Assert.NotEqual(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_click_ends_it_and_presses_nothing_below()
    {
        var devices = Devices.Current;
        // The pointer lies on a menu button that the splash covers, so a click that went through
        // would change the state.
        devices.MovePointer(new Vector2(640, 392)); // the large button
        devices.PushPointer(PointerButton.Left, true);
        _game.Frame();
        devices.PushPointer(PointerButton.Left, false);
        _game.Advance(0.1f);
        Assert.Equal((false, PanelStates.MainMenu), (IsShown, ScreenHelper.Instance.CurrentPanelState));
    }

    public void Dispose() => _game.Dispose();
}
