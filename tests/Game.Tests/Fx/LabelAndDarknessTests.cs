/*
 * Checks, by moving the clock in steps, that a floating label rises and disappears, and that the
 * newest fade of the darkness wins.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class LabelAndDarknessTests
{
    [Fact]
    public void Labels_rise_and_are_gone()
    {
        using var game = new TestGame();
        _ = game.Table;
        var label = Helper.LabelEffect("+5", new Vector2(10, 0), velocity: new(0, 0.5f), lifeTime: 1);
        game.Advance(0.5f);
        Assert.Equal(0.15f * Units.World, label.Position.Y, 1f); // 0.3 a second
        game.Advance(0.6f);
        Assert.False(label.IsAlive());
    }

    [Fact]
    public void New_darkness_replaces_the_old()
    {
        using var game = new TestGame();
        Blackness.Current.FadeTo(1, 0);
        Blackness.Current.FadeTo(0, 1);
        game.Advance(0.5f);
        // Starts while the fade to 0 is half done; if that one went on, the alpha wouldn't stay at
        // 1.
        Blackness.Current.FadeTo(1, 0.2f);
        game.Advance(1);
        Assert.Equal(1, Blackness.Current.Alpha);
        Clock.Current.Scale = 0; // a window that opens meanwhile holds the game, and has to be seen
        Blackness.Current.FadeTo(0, 1);
        // The fade must end although the scaled clock stands still.
        game.Advance(1.1f);
        Assert.Equal(0, Blackness.Current.Alpha);
    }
}
