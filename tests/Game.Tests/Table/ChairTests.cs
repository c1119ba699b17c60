namespace FiveChairs.Game.Tests;

public class ChairTests
{
    [Fact]
    public void A_chair_that_is_taken_away_while_it_flashes_is_seen_when_it_comes_back()
    {
        using var game = new TestGame().StartCampaign();
        var chair = Party.Current.Chairs[3];
        chair.Active = true;
        var picture = chair.FindBelow<Sprite>()!; // part of every chair
        game.Run(ITable.Current!.Reveal(3)); // part of every room
        Assert.Equal(0, picture.Alpha);
        chair.Active = false;
        chair.Active = true;
        Assert.Equal(1, picture.Alpha);
    }
}
