/*
 * Checks how dialogs stop the game, take answers and give the game back. Showing one sets the
 * clock's scale to 0 and the panel state to Popup; once the last is answered, the scale is 1 again
 * and the state is that of the screen below. The answer comes by key, by pointer or by a direct
 * call, and is read from Result or from the callback. A dialog doesn't take keys at once, so tests
 * let a moment pass between showing it and striking one.
 */
namespace FiveChairs.Game.Tests;

public class PopupTests
{
    [Theory]
    [InlineData(Key.Escape, false, false)]
    [InlineData(Key.Space, false, true)]
    [InlineData(Key.Space, true, false)] // "no" has the focus where something would be lost
    public void Key_answers_and_the_game_goes_on(Key key, bool careful, bool answer)
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        List<bool> answers = [];
        var popup = PopupQuestion.Show(new() { Title = "Sure?", IsCareful = careful, Answered = answers.Add });
        Assert.Equal(0, Clock.Current.Scale);
        game.Strike(key); // meant for the tavern
        Assert.Empty(answers);
        // After this time the dialog listens, and one of its buttons has the focus, which Space
        // then presses.
        game.Advance(0.3f);
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection);
        game.Strike(key);
        Assert.Equal([answer], answers);
        Assert.Equal(answer, popup.Result.Data);
        Assert.Equal(1, Clock.Current.Scale);
        Assert.Equal(PanelStates.Tavern, ScreenHelper.Instance.CurrentPanelState);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void Question_is_answered_once()
    {
        using var game = new TestGame().StartGame();
        List<bool> answers = [];
        var popup = PopupQuestion.Show(new() { Answered = answers.Add });
        popup.ButtonPressed(true);
        // No frame has passed since the first press, so the dialog may still be there. It must not
        // call back again.
        popup.ButtonPressed(true);
        Assert.Equal([true], answers);
    }

    [Fact]
    public void The_game_stands_still_until_the_last_of_several_is_answered()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        var asked = PopupQuestion.Show(new());
        PopupAlert.Show(new()); // explains the question
        game.Advance(0.3f);
        // Answers the alert on top alone. The question below keeps the state at Popup and the
        // clock at 0.
        game.Strike(Key.Escape);
        Assert.False(asked.Result.IsDone);
        Assert.Equal((PanelStates.Popup, 0f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
        // The question was there all along, so it needs no new wait before it takes a key.
        game.Strike(Key.Escape);
        Assert.True(asked.Result.IsDone);
        Assert.Equal((PanelStates.Tavern, 1f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
    }

    /// <summary>It holds the game, and with it the black: a full disk must not end the evening there.</summary>
    [Fact]
    public void News_that_come_while_it_turns_black_can_be_answered()
    {
        using var game = new TestGame().RollFreely().StartGame();
        GameManager.Instance.CreateNewGame(0, withOpening: true);
        // Waits only for the black to begin, so that the alert comes in the middle of the change.
        game.Until(static () => Blackness.Current.Alpha > 0, "the black", 3);
        PopupAlert.Show(new());
        // Press lets 0.4 seconds pass while a popup is up and then clicks with the pointer, so the
        // black must neither end the alert nor catch the click.
        game.Press("Button-Ok");
        game.Until(static () => Blackness.Current.Alpha == 0, "the light", 9);
    }

    /// <summary>As when a fight breaks out while a present is looked at.</summary>
    [Fact]
    public void What_begins_meanwhile_waits_below_the_question()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        PopupAlert.Show(new());
        // The shop doesn't take the dialog's place. It is kept as the screen to return to, instead
        // of the tavern, and the clock stands still until the answer.
        ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);
        game.Advance(0.3f);
        Assert.Equal((PanelStates.Popup, 0f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
        game.Strike(Key.Escape);
        Assert.Equal((PanelStates.GoodieShop, 1f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
    }

    /// <summary>Nobody can act while the party travels on, but for whoever has been asked something.</summary>
    [Fact]
    public void A_question_can_be_answered_though_the_place_changes_behind_it()
    {
        using var game = new TestGame().StartCampaign();
        var popup = PopupAlert.Show(new());
        Journey.Current.ChangePlace("Place_Meadows");
        game.Advance(0.5f);
        game.Strike(Key.Escape);
        Assert.True(popup.Result.IsDone);
        // Still off after the answer: the dialog took its key in spite of that, and closing it
        // must not give the keys back before the journey ends.
        Assert.False(InputManager.InputEnabled);
        game.Until(static () => InputManager.InputEnabled, "the new place", 10);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Press_beside_the_window_answers_no_where_that_is_allowed(bool accepts, bool answered)
    {
        using var game = new TestGame().StartGame();
        var popup = PopupAlert.Show(new() { AcceptBackgroundClicks = accepts });
        game.Advance(0.3f);
        // Outside the window of the dialog, on the background.
        Devices.Current.MovePointer(new(-290, -160));
        Devices.Current.PushPointer(PointerButton.Left, true);
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        Assert.Equal(answered, popup.Result.IsDone);
        // Holds in both cases: a press on the background means no, and an unanswered dialog has no
        // yes to show either.
        Assert.False(popup.Result.Data);
    }

    [Fact]
    public void Large_dialog_is_answered_by_its_buttons_alone()
    {
        using var game = new TestGame().StartGame();
        var popup = PopupQuestion.Show(new() { LargePanel = true });
        game.Advance(0.2f);
        // In an ordinary question this key means no.
        game.Strike(Key.Escape);
        Assert.False(popup.Result.IsDone);
    }

    [Fact]
    public void Stars_are_noted_for_good()
    {
        using var game = new TestGame().StartGame();
        List<(int, int)> answers = [];
        // The 3 comes twice to show that a repeated rating is answered as usual but noted once.
        foreach (var stars in new[] { 3, 3, 5 })
        {
            var popup = PopupThreewayQuestion.Show(new() { AnsweredThree = (button, given) => answers.Add((button, given)) });
            popup.StarPressed(stars);
            popup.ButtonThreePressed(1);
            game.Frame();
        }

        Assert.Equal([(1, 3), (1, 3), (1, 5)], answers);
        var limits = SaveManager.Instance.SharedSave.Limits;
        // The odd spelling is that of the saved entries, so it must match them here.
        Assert.Single(limits, "rewiew_low");
        Assert.Single(limits, "rewiew_high");
        Assert.Single(limits, l => l.StartsWith("initial_share_", StringComparison.Ordinal));
    }

    [Fact]
    public void News_that_come_while_somebody_writes_have_the_keys()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.RedeemCode);
        game.Advance(0.5f);
        var field = game.Scene.Root.AllBelow<TextInput>(hiddenToo: false).First();
        // The field has the keys from here on, until the alert takes them: the word must not reach
        // the field, and Enter must answer the alert.
        field.Write();
        var news = PopupAlert.Show(new());
        game.Advance(0.5f);
        Devices.Current.Type("word");
        game.Strike(Key.Enter);
        Assert.Equal(("", true), (field.Text, news.Result.IsDone));
    }

    [Fact]
    public void Rewards_come_one_after_the_other_until_the_rest_is_skipped()
    {
        using var game = new TestGame().StartGame();
        var (sock, hat) = (new Item { Name = "Sock" }, new Item { Name = "Hat" });
        ScreenHelper.Instance.ShowItemPopupChain(new Dictionary<Item, int> { [sock] = 3, [hat] = 1 });
        // Joins the chain that is already being shown: three rewards now wait in a row, the socks
        // first.
        ScreenHelper.Instance.ShowItemPopupChain(new Dictionary<Item, int> { [sock] = 1 });
        Assert.Equal("× 3", Answer(true));
        // This is the hat. Saying no also drops the sock of the second call, so nothing is left to
        // show.
        Assert.Equal("× 1", Answer(false)); // skips the last one
        Assert.Null(Scene.Current.Root.FindBelow<PopupChestItem>());

        // Skipping holds for the rewards that waited then, not for later ones.
        ScreenHelper.Instance.ShowItemPopupChain(new Dictionary<Item, int> { [hat] = 2 });
        Assert.Equal("× 2", Answer(true));

        string Answer(bool yes)
        {
            // Single also proves that the rewards don't lie on top of each other.
            var popup = Assert.Single(Scene.Current.Root.AllBelow<PopupChestItem>());
            var count = popup.Object.AllBelow<Label>().Select(static label => label.Text).Single(static text => text.Contains(" × ", StringComparison.Ordinal));
            popup.ButtonPressed(yes);
            // Time for the answered one to go and the next to come.
            game.Advance(0.1f);
            // The last three characters are the sign, a space and one digit, so counts in these
            // tests must stay below 10.
            return count[^3..];
        }
    }
}
