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

    [Theory]
    [InlineData(1, 2, "Defeat_Hint_Free")]
    [InlineData(1, 4, "Defeat_Hint")] // 150 gold
    [InlineData(4, 4, "Defeat_Hint")]
    public void Free_is_said_only_when_it_is_free_for_all(int level, int other, string hint)
    {
        using var game = new TestGame().StartCampaign();
        var members = Party.Current.Players.Values;
        (members[0].Level, members[1].Level) = (level, other);
        members.ToList().ForEach(static member => member.Die());
        ScreenHelper.Instance.Trigger(PanelStates.Defeat);
        game.Advance(1);
        var said = Texts.Current.Get(hint, Texts.DefaultSheet, "150", Helper.GoldToHuman(SaveManager.Shared!.Gold));
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.Text == said);
    }
}
