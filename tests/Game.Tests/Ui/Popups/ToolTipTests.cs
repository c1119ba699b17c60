/*
 * Checks when the shared tooltip appears, when it goes and where it is placed. ShowToolTip only
 * hands over the words: the box comes up after the pointer has moved once more and then rested.
 * Both tests therefore move the pointer, call ShowToolTip, move again and let a second pass before
 * they look at the box.
 */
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
        // ScenePosition is the middle of the box, so half its width is added; the right edge must
        // stay 4 units inside the canvas, whose own edge lies at half its width.
        Assert.True(box.ScenePosition.X + (box.Get<Sprite>().Size.X / 2) <= (Devices.Current.Window.CanvasSize.X / 2) - 4);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        Assert.False(box.Active);
        // The further second shows that the tooltip is gone for good and not just put off.
        game.Advance(1);
        Assert.False(box.Active);
    }

    [Fact]
    public void Near_the_lower_edge_a_tooltip_leaves_the_button_above_in_sight()
    {
        using var game = new TestGame().StartGame();
        game.Advance(0.1f);
        var edge = -Devices.Current.Window.CanvasSize.Y / 2;
        var card = game.Scene.Root.Add(new SceneObject("Card", new Panel { Depth = ScreenList.PopupDepth }));
        // The buttons lie 34 units apart and their half heights take 16.5 + 11 = 27.5 of that, so
        // a box between them would cover one.
        var higher = card.Add(new SimpleButton("Map_Travel_Button") { Size = new(128, 33), Position = new(150, edge + 50) });
        var lower = card.Add(new SimpleButton("Merchant_Listen") { Size = new(128, 22), Position = new(150, edge + 16) });
        Devices.Current.MovePointer(default);
        Devices.Current.MovePointer(lower.Object.ScenePosition); // takes the focus away
        game.Frame();
        ToolTip.ShowToolTip("", Texts.Current.Get("Merchant_Ear"));
        // One unit is enough to count as a movement after ShowToolTip; without it the box would
        // stay hidden.
        Devices.Current.MovePointer(lower.Object.ScenePosition + new System.Numerics.Vector2(1));
        game.Advance(1);
        var box = game.Scene.Root.FindBelow<ToolTip>()!.Object.FindNamed(Skin.Tooltip)!;
        Assert.True(box.Active);
        Assert.All([higher, lower], button => Assert.False(FigureBounds.OfPictures(box).Overlaps(FigureBounds.OfPictures(button.Object))));
    }
}
