namespace FiveChairs.Game.Tests;

public class VictoryScreenTests
{
    [Fact]
    public void Each_thing_that_was_found_is_named_and_counted()
    {
        using var game = new TestGame().StartCampaign();
        var (carrot, lettuce) = (TestGame.Thing("Carrot"), TestGame.Thing("Lettuce"));
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.Treasure) { Items = [carrot, lettuce, carrot] }));
        game.Frame();
        var texts = ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).ToList();
        Assert.Contains("Carrot x3", texts); // so many in all
        Assert.Contains("Carrot x2, Lettuce", texts);
    }
}
