/*
 * Checks that the loading panel counts owners and not calls: a enables twice but releases once,
 * and b alone then keeps the panel, even after a change of screen.
 */
namespace FiveChairs.Game.Tests;

public sealed class LoadingIndicatorTests
{
    [Fact]
    public void Loading_shows_until_the_last_lets_go()
    {
        using var game = new TestGame().StartGame();
        var (a, b) = (new object(), new object());
        LoadingIndicator.Enable(a);
        LoadingIndicator.Enable(a);
        LoadingIndicator.Enable(b);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        LoadingIndicator.Release(a);
        Assert.True(ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
        LoadingIndicator.Release(b);
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
    }
}
