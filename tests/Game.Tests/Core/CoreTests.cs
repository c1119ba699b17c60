using System.Numerics;

namespace FiveChairs.Game.Tests;

public class CoreTests
{
    [Theory]
    [InlineData(-2, "Unknown")]
    [InlineData(-0.5, "just now")]
    [InlineData(59 / 86400.0, "just now")]
    [InlineData(61 / 86400.0, "a minute ago")]
    [InlineData(0.25 / 24, "15 minutes ago")]
    [InlineData(1.5 / 24, "an hour ago")]
    [InlineData(2.01 / 24, "2 hours ago")]
    [InlineData(1.5, "yesterday")]
    [InlineData(13.5, "13 days ago")]
    [InlineData(14.5, "2 weeks ago")]
    [InlineData(15.5, "3 weeks ago")]
    [InlineData(31.5, "Unknown")]
    public void Age_of_a_date_is_told_in_words(double days, string words)
    {
        using var game = new TestGame();
        Assert.Equal(words, Helper.GetHowLongAgo(Clock.Current.Now - TimeSpan.FromDays(days)));
    }

    [Theory]
    [InlineData(1, 0.8f, true)]
    [InlineData(1, 0.9f, false)]
    [InlineData(0, 0, true)]
    public void Directions_within_forty_degrees_are_the_same(float x, float y, bool same) =>
        Assert.Equal(same, Helper.AxisCompareTo(Vector2.UnitX, new(x, y)));

    [Fact]
    public void Delayed_action_waits_for_its_time_or_frames()
    {
        using var game = new TestGame();
        var owner = game.Open<Owner>();
        List<string> done = [];
        owner.DelayedAction(() => done.Add("now"), 0);
        owner.DelayedAction(() => done.Add("next frame"), 0f);
        owner.DelayedAction(() => done.Add("second end"), 2);
        owner.DelayedAction(() => done.Add("later"), 0.1f);
        Assert.Equal(["now"], done);
        game.Frame();
        Assert.Equal(["now", "next frame"], done);
        game.Frame();
        Assert.Equal(["now", "next frame", "second end"], done);
        game.Advance(0.1f);
        Assert.Equal("later", done[^1]);
    }

    [Fact]
    public void Jump_passes_its_peak_and_lands_exactly()
    {
        using var game = new TestGame();
        var owner = game.Open<Owner>();
        var jump = game.Run(owner.Object.JumpToPosition(default, new(10, 20), new(20, 5), 0.5f, 0.5f));
        game.Advance(0.5f);
        Assert.Equal(new(10, 20), owner.Position);
        game.Finish(jump);
        Assert.Equal(new(20, 5), owner.Position);
    }

    [Fact]
    public void Random_picks_keep_to_what_there_is()
    {
        using var game = new TestGame().RollFreely();
        int[] numbers = [1, 2, 3];
        Assert.Equal(-1, Array.Empty<int>().GetRandomIndex());
        Assert.Null(Array.Empty<string>().GetRandomItem());
        Assert.Equal(2, numbers.FindRandomItem(n => n == 2));
        Assert.Equal(-1, numbers.FindRandomIndex(n => n > 3));
        Assert.Equal(numbers, numbers.GetRandomItems(5).Order());
    }

    [Fact]
    public void Monitor_reports_each_change_once()
    {
        var value = false;
        List<(bool, bool)> changes = [];
        var monitor = new ValueChangeMonitor<bool>(() => value);
        monitor.ValueChanged += (old, now) => changes.Add((old, now));
        Assert.False(monitor.CheckChanged());
        value = true;
        Assert.True(monitor.CheckChanged());
        Assert.False(monitor.CheckChanged());
        Assert.Equal([(false, true)], changes);
    }

    [Fact]
    public void Target_reaches_who_listens_for_its_kind()
    {
        using var game = new TestGame();
        game.Expected.Add("failed at");
        var (clumsy, gone, ready) = (game.Open<Chooser>(), game.Open<Chooser>(), game.Open<Chooser>());
        clumsy.Fails = true;
        foreach (var chooser in new[] { clumsy, gone, ready, ready })
            Messenger.Listen<MessageChoosePlayer>(chooser);
        gone.Object.DestroyNow();

        Messenger.Send(new MessageChoosePlayer(-1));
        Messenger.Send(new MessageChooseMonster(3));
        Assert.Equal([-1], ready.Heard);
        Assert.Empty(gone.Heard);

        Messenger.StopListen<MessageChoosePlayer>(ready);
        Messenger.Send(new MessageChoosePlayer(1));
        Assert.Equal([-1], ready.Heard);
    }

    private sealed class Owner : Component;

    private sealed class Chooser : Component, IListener<MessageChoosePlayer>
    {
        public List<int> Heard { get; } = [];

        public bool Fails { get; set; }

        public void Hear(MessageChoosePlayer message)
        {
            if (Fails)
                throw new InvalidOperationException("clumsy");
            Heard.Add(message.Index);
        }
    }
}
