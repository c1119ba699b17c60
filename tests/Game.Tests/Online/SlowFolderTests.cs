/*
 * Holds up a shared folder on an event and checks that the busy indicator shows for a player who
 * meanwhile gives a name, enters a friend's code or opens the saves. Each case first waits until
 * the game is idle, then blocks the folder and acts. Once the event is set, the blocked work has
 * to finish and the indicator has to go.
 */
namespace FiveChairs.Game.Tests;

/// <summary>A stick or a network drive that thinks for seconds.</summary>
public sealed class SlowFolderTests
{
    private static bool IsBusy => ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator");

    [Theory]
    [InlineData("a name")]
    [InlineData("a friend")]
    [InlineData("saves")]
    public void Whoever_waits_for_it_sees_that_the_game_does_too(string awaited)
    {
        using var game = new TestGame().RollFreely().StartGame();
        var folder = game.Share();
        if (awaited == "a friend")
            Assert.True(game.Await(BackendManager.Current!.Friends.InitFriends("Mira"))); // the whole game has one
        ScreenHelper.Instance.Trigger(awaited == "saves" ? PanelStates.MainMenu : PanelStates.FriendCodePanel);
        game.Advance(0.5f);
        // An indicator left over from opening the panel would let the later check pass for the
        // wrong reason.
        game.Await(static () => !IsBusy);
        using var thinks = new ManualResetEventSlim();
        // The wait ends after nine seconds at the latest, so a failed assertion before Set can't
        // hold the folder up for good.
        var thought = folder.Ask(_ => thinks.Wait(TimeSpan.FromSeconds(9)), false);
        switch (awaited)
        {
            case "a name":
                Devices.Current.Writing!.Text = "Mira"; // it begins there
                game.Press("Answer");
                break;
            case "a friend":
                game.Press("Code");
                Devices.Current.Writing!.Text = "SOUP-4417"; // pressed just now
                game.Strike(Key.Enter);
                break;
            default:
                ScreenHelper.Instance.Trigger(PanelStates.LegacySaveSelect);
                break;
        }

        game.Advance(0.5f);
        Assert.True(IsBusy);
        thinks.Set();
        Assert.True(game.Await(thought));
        game.Await(static () => !IsBusy);
    }
}
