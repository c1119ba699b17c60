/*
 * Checks when the pointer hides: one key right after a mouse movement leaves it visible, several
 * keys and half a second hide it, and the next movement brings it back.
 */
namespace FiveChairs.Game.Tests;

public sealed class MouseCursorTests
{
    [Fact]
    public void Who_plays_with_keys_alone_sees_no_pointer_until_the_mouse_moves()
    {
        using var game = new TestGame().StartCampaign();
        Devices.Current.MovePointer(new(10, 10));
        game.Frame();
        game.Strike(Key.Left);
        Assert.True(Devices.Current.IsCursorVisible); // a hand on each
        for (var i = 0; i < 3; i++)
            game.Strike(Key.Left);
        game.Advance(0.5f);
        Assert.False(Devices.Current.IsCursorVisible);
        Devices.Current.MovePointer(new(20, 10));
        game.Frame();
        Assert.True(Devices.Current.IsCursorVisible);
    }
}
