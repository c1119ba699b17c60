namespace FiveChairs.Game.Tests;

public sealed class ToolTipTests
{
    [Fact]
    public void Tooltip_shows_after_a_rest_and_goes_with_the_screen()
    {
        using var game = new TestGame().StartGame();
        game.Advance(0.1f);
        Devices.Current.MovePointer(new(200, 100));
        Devices.Current.MovePointer(new(250, 100)); // takes the focus away
        game.Frame();
        var box = game.Scene.Root.FindBelow<ToolTip>()!.Object.FindNamed(Skin.Tooltip)!;
        ToolTip.ShowToolTip("Title", "Text");
        game.Advance(1);
        Assert.False(box.Active); // it came under a resting mouse by itself
        Devices.Current.MovePointer(new(300, 100));
        game.Frame();
        Assert.False(box.Active);
        game.Advance(1);
        Assert.True(box.Active);
        Assert.True(box.ScenePosition.X + (box.Get<Sprite>().Size.X / 2) <= (Devices.Current.Window.CanvasSize.X / 2) - 4);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        Assert.False(box.Active);
        game.Advance(1);
        Assert.False(box.Active);
    }
}
