namespace FiveChairs.Game.Tests;

public sealed class GreatMomentTests
{
    [Fact]
    public void A_new_level_comes_before_the_sums_and_any_press_goes_on()
    {
        using var game = new TestGame().StartCampaign();
        var member = Party.Current.Players.Values[0];
        member.GainExp(Helper.ExpToNextLevel(member.BaseLevel));
        var showing = game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest) { Experience = 100 }));
        game.Advance(0.5f);
        Assert.NotNull(Moment());

        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.Null(Moment());
        Assert.False(showing.IsDone);
        Assert.Equal(PanelStates.Victory, ScreenHelper.Instance.CurrentPanelState);

        GreatMoment? Moment() => game.Scene.Root.FindBelow<GreatMoment>();
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 3)]
    public void The_level_to_come_counts_all_that_was_learnt(int levels, int expected)
    {
        using var game = new TestGame().StartCampaign();
        var member = Party.Current.Players.Values[0];
        member.Experience = Enumerable.Range(1, levels).Sum(Helper.ExpToNextLevel);
        Assert.Equal(expected, member.LevelToCome);
    }
}
