namespace FiveChairs.Game.Tests;

public class DefeatScreenTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_healthy_member_who_lost_learns_that_hiding_counts(bool hides)
    {
        using var game = new TestGame().StartCampaign();
        var members = Party.Current.Players.Values;
        members[0].Die();
        members[1].IsFeared = hides;
        ScreenHelper.Instance.Trigger(PanelStates.Defeat);
        game.Advance(1);
        var said = string.Join('\n', game.Scene.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text));
        Assert.Equal(hides, said.Contains(Texts.Current.Get("Defeat_Hiding"), StringComparison.Ordinal));
    }
}
