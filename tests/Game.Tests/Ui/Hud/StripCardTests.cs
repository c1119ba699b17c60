/*
 * Checks that a StripCard pointed at a speaker stays inside the canvas while its tail still meets
 * him.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class StripCardTests
{
    [Theory]
    [InlineData(-228)]
    [InlineData(-114)]
    [InlineData(0)]
    [InlineData(228)]
    public void A_card_stays_in_the_window_and_its_tip_at_the_speaker(float speaker)
    {
        using var game = new TestGame();
        var card = game.Scene.Root.Add(new StripCard { Size = new(243, 47) });
        card.PointAt(new Vector2(speaker, -117));
        // Positions count from the middle: a card 243 wide at 100 would reach to 221.5.
        var edge = Math.Abs(card.Position.X) + (card.Size.X / 2);
        Assert.True(edge < Devices.Current.Window.CanvasSize.X / 2, $"{edge}");
        Assert.Equal(speaker, card.Object.Child("Tail")!.ScenePosition.X, 1);
    }
}
