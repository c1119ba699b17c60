/*
 * Checks how changes of health reach the listeners of Character.Events. SetHealth only notes that
 * a character has changed; the listeners are called when game.Frame runs, so each test sets health
 * first and looks at what was told after a frame.
 */
namespace FiveChairs.Game.Tests;

public sealed class CharacterEventTests
{
    [Fact]
    public void A_change_is_told_once_a_frame_in_the_order_in_which_it_was_raised()
    {
        using var game = new TestGame();
        var mira = game.Member();
        var oswin = game.Member("Oswin");
        // This frame passes before anyone listens, so nothing left from making the members gets
        // into the list.
        game.Frame();
        var told = new List<Character>();
        Character.Events.HPChanged += told.Add;
        oswin.SetHealth(50, instant: true);
        mira.SetHealth(50, instant: true);
        // Oswin's second change neither adds an entry nor costs him his place before Mira.
        oswin.SetHealth(40, instant: true);
        Assert.Empty(told);
        game.Frame();
        Assert.Equal([oswin, mira], told);
    }

    [Fact]
    public void What_a_listener_raises_comes_in_the_next_frame_and_one_failure_stops_nobody()
    {
        using var game = new TestGame();
        game.Expected.Add("failed at an event");
        var member = game.Member();
        game.Frame();
        var told = 0;
        Character.Events.HPChanged += _ => throw new InvalidOperationException("broken screen");
        Character.Events.HPChanged += character =>
        {
            // Only the first call changes health again; otherwise every frame would raise another
            // event.
            if (++told == 1)
                character.SetHealth(30, instant: true);
        };
        member.SetHealth(50, instant: true);
        game.Frame();
        Assert.Equal(1, told);
        game.Frame();
        Assert.Equal(2, told);
    }

    [Fact]
    public void Hidden_characters_tell_nothing()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Frame();
        var told = 0;
        Character.Events.HPChanged += _ => told++;
        member.SetHealth(50, instant: true);
        // Going inactive also drops the change already waiting, and becoming active again doesn't
        // bring it back.
        member.Active = false;
        member.SetHealth(40, instant: true);
        member.Active = true;
        game.Frame();
        Assert.Equal(0, told);
    }
}
