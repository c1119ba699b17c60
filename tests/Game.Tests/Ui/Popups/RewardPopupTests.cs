/*
 * Drives three reward popups through a running test game and checks how input becomes their
 * Result. Each test opens a popup with its static Show and lets time pass, so that its objects can
 * be found by name. It then answers by a click on the background, a key or a named button, and
 * reads the answer from Result.
 */
namespace FiveChairs.Game.Tests;

public class RewardPopupTests
{
    [Fact]
    public void Every_way_out_of_good_news_is_a_yes()
    {
        using var game = new TestGame().StartGame();
        // Input starts switched off, so the last check can only hold if showing or answering the
        // popup switched it on again.
        InputManager.EnableInput(false);
        var popup = DailyDungeonPopupReward.Show(new() { Title = "Today", Message = "A long way down", Item = TestGame.Thing("Star Wand") });
        game.Frame();
        Assert.Equal("Star Wand", popup.Object.FindNamed("ItemName")?.Get<Label>().Text);
        popup.BackgroundPressed();
        Assert.False(popup.Result.IsDone); // it has come up just now
        game.Advance(0.3f);
        popup.BackgroundPressed();
        Assert.True(popup.Result.Data);
        Assert.True(InputManager.InputEnabled);
    }

    [Fact]
    public void Long_news_can_be_scrolled_in_a_window_that_fits_the_screen()
    {
        using var game = new TestGame().StartGame();
        var popup = PopupReward.Show(new() { Title = "Today", Message = string.Join('\n', Enumerable.Range(1, 40)) });
        game.Frame();
        // Forty lines must not push the button down with them: it stays within 150 units below the
        // origin.
        Assert.InRange(popup.Object.FindNamed("Button-Ok")!.ScenePosition.Y, -150, 0);
        Assert.True(popup.Object.FindBelow<ScrollView>() is { CanMove: true, Share.Y: 0 });
        game.Strike(Key.Down);
        game.Advance(0.3f);
        Assert.True(popup.Object.FindBelow<ScrollView>()!.Share.Y > 0);
        game.Strike(Key.Enter);
        Assert.True(popup.Result.Data);
    }

    [Fact]
    public void A_chest_lets_its_things_be_looked_at_before_the_answer()
    {
        using var game = new TestGame().StartGame();
        var told = false;
        var popup = PopupChestDetails.Show(new() { Items = [TestGame.Thing("Star Wand"), TestGame.Thing("Pot Lid")], InfoClicked = () => told = true });
        game.Advance(0.2f);
        Assert.Equal("Star Wand", popup.Object.FindNamed("ItemName")?.Get<Label>().Text);
        // Slots count from 0, so 1 is the Pot Lid; the first thing was shown without a click.
        popup.ItemSlotClicked(1);
        Assert.Equal("Pot Lid", popup.Object.FindNamed("ItemName")?.Get<Label>().Text);
        game.Press("Button-Info");
        Assert.True(told);
        game.Press("Button-Cancel");
        Assert.False(popup.Result.Data);
    }
}
