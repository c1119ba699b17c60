using System.Numerics;

namespace FiveChairs.Game.Tests;

public class SceneryTests
{
    [Fact]
    public void A_tumbleweed_rolls_from_one_end_of_a_lane_to_the_other()
    {
        using var game = new TestGame();
        var weed = game.Scene.Root.Add(new DesertTumbleWeedScript { YPositions = [5, 9], RollTime = new(2, 2), RollDelay = new(1, 1) });
        var start = weed.Position;
        Assert.Equal(330, MathF.Abs(start.X));
        Assert.Contains((int)start.Y, new[] { 5, 9 });
        game.Advance(0.9f);
        Assert.Equal(start, weed.Position);
        game.Advance(2);
        Assert.Equal(-start.X, weed.Position.X, 40f);
    }

    [Fact]
    public void Decorations_slide_in_from_the_sides_or_from_above()
    {
        using var game = new TestGame();
        var decorations = game.Scene.Root.Add(new BackgroundDecorations());
        decorations.Init(new() { Left = "chair", LeftStart = new(-400, 0), LeftEnd = new(-250, 0), Top = "chair", TopStart = new(0, 300), TopEnd = new(0, 150) });
        decorations.Reveal(landscape: true, dontChangeDarkening: false);
        game.Advance(0.6f);
        Assert.Equal(new Vector2(-250, 0), decorations.Object.Child("Left")!.Position);
        Assert.Equal(new Vector2(0, 300), decorations.Object.Child("Top")!.Position);
        decorations.Reveal(landscape: false, dontChangeDarkening: true);
        game.Advance(0.6f);
        Assert.Equal(new Vector2(-400, 0), decorations.Object.Child("Left")!.Position);
        Assert.Equal(new Vector2(0, 150), decorations.Object.Child("Top")!.Position);
    }

    [Fact]
    public void The_name_of_a_place_goes_though_another_screen_hid_it_meanwhile()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        SceneSubPanels.Instance!.ShowPlaceName("Here");
        game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.Credits);
        game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        game.Until(static () => SceneSubPanels.Instance!.Object.FindBelow<LocationNameAnimation>() is null, "the banner to go", 6);
    }

    [Fact]
    public void A_blinking_sign_comes_twice_and_is_gone()
    {
        using var game = new TestGame();
        var sign = game.Scene.Root.Add(new Sprite("chair"));
        sign.Object.Attach(new IntervalFade());
        game.Advance(0.9f);
        Assert.Equal(0, sign.Alpha);
        game.Advance(0.75f);
        Assert.True(sign.Alpha > 0.9f);
        game.Advance(1.5f);
        Assert.True(sign.IsDestroyed);
    }
}
