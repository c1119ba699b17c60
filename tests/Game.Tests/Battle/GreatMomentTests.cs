/*
 * Checks the GreatMoment views that step in front of a victory or the story: when they come, how
 * long they stay and that they leave. The tests start the showing without waiting for its end,
 * then strike keys and advance time while it runs. Whether a moment is there is read from the
 * scene or from GreatMoment.IsShown.
 */
namespace FiveChairs.Game.Tests;

public sealed class GreatMomentTests
{
    [Fact]
    public void A_new_level_comes_before_the_sums_and_any_press_goes_on()
    {
        using var game = new TestGame().StartCampaign();
        var member = Party.Current.Players.Values[0];
        // Exactly the experience for one level, so that one rise is waiting when the victory is
        // shown.
        member.GainExp(Helper.ExpToNextLevel(member.BaseLevel));
        var showing = game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest) { Experience = 100 }));
        game.Strike(Key.Escape); // meant for the line before it
        game.Advance(1);
        Assert.NotNull(Moment());

        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.Null(Moment());
        // The press closed only the moment; the victory with its sums must still be running.
        Assert.False(showing.IsDone);
        Assert.Equal(PanelStates.Victory, ScreenHelper.Instance.CurrentPanelState);

        GreatMoment? Moment() => game.Scene.Root.FindBelow<GreatMoment>();
    }

    [Fact]
    public void A_trophy_and_what_it_does_stay_for_a_second_each_however_fast_somebody_presses_on()
    {
        using var game = new TestGame().StartCampaign();
        var trophy = TestGame.Thing("Spare Contact Lens");
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Boss) { Items = [trophy] }));
        var start = Clock.Current.Real;
        PressOnWhile(static () => GreatMoment.IsShown);
        var explained = Clock.Current.Real;
        PressOnWhile(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory);
        // Keys come every 0.1 seconds, so 1.3 leaves room for a few steps beyond the full second
        // that each view has to stay.
        Assert.InRange(explained - start, 1, 1.3);
        Assert.InRange(Clock.Current.Real - explained, 1, 1.3);

        void PressOnWhile(Func<bool> isInSight)
        {
            while (isInSight())
            {
                game.Strike(Key.Enter);
                game.Advance(0.1f);
                // Ends the loop with a failure after six seconds if a view doesn't go away.
                Assert.InRange(Clock.Current.Real - start, 0, 6);
            }
        }
    }

    [Fact]
    public void Whoever_had_risen_before_the_reward_is_shown_is_told_of_too()
    {
        using var game = new TestGame().StartCampaign();
        // Each is one point short of the next level, so even a small share of the 20 lifts them
        // all.
        foreach (var member in Party.Current.Players.Values)
            member.Experience = Helper.ExpToNextLevel(member.BaseLevel) - 1;
        // Must be taken before the experience is given out: once it is counted up, only a
        // comparison with these levels shows who has risen.
        var levels = Victory.LevelsNow;
        Party.Current.DistributeExp(20);
        game.Advance(3); // all is counted up
        game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest) { Experience = 20, LevelsBefore = levels }));
        game.Frame();
        // One head for each member means that nobody's rise was left out.
        Assert.Equal(Party.Current.Players.Count, game.Scene.Root.FindBelow<GreatMoment>()!.Object.AllBelow<HeadIcon>().Count());
    }

    /// <summary>It takes every key and click as long as it stands there.</summary>
    [Fact]
    public void It_passes_though_the_table_is_left_meanwhile()
    {
        using var game = new TestGame().StartCampaign();
        GameManager.Instance.Run(GreatMoment.NewRound(1));
        GameManager.Instance.ExitGame(save: true);
        game.Advance(3);
        Assert.False(GreatMoment.IsShown);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 3)]
    public void The_level_to_come_counts_all_that_was_learnt(int levels, int expected)
    {
        using var game = new TestGame().StartCampaign();
        var member = Party.Current.Players.Values[0];
        // Adds up the steps from level 1: for two levels that is the cost of 1 to 2 plus 2 to 3,
        // so level 3 is to come. For none the sum is 0.
        member.Experience = Enumerable.Range(1, levels).Sum(Helper.ExpToNextLevel);
        Assert.Equal(expected, member.LevelToCome);
    }

    [Fact]
    public void The_quest_that_brings_the_missing_chairs_shows_them_and_the_story_goes_on()
    {
        using var game = new TestGame().StartAdventure();
        SaveManager.Instance.CampaignSave!.CompletedQuests.Add("C1MQ01_Slay");
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C1MQ02_Slay")!); // in the content
        var chairs = 0;
        // The chairs are in sight only for a while, so they are counted throughout the play and
        // the highest number is kept.
        game.PlayUntil(static () => QuestBook.Current.CurrentQuest?.Name == "C1MQ02_Slay_FollowUp", "next quest", watch: () =>
            chairs = Math.Max(chairs, game.Scene.Root.AllBelow<GreatMoment>(hiddenToo: false).Sum(static moment => moment.Object.AllBelow<Sprite>().Count(static part => part.Picture == "chair"))));
        Assert.Equal(3, chairs);
    }
}
