/*
 * Checks effects that run by themselves: curves, colour changes, timed ends, drifting bands and
 * flowing patterns. Each test puts one effect into the scene, lets a known time pass and compares
 * the state with what speed and duration give. Times are chosen to fall clearly before or after a
 * turning point, since time goes on in frames.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public sealed class AnimationTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Curves_end_exactly_and_a_stopped_loop_stays_stopped()
    {
        var rise = new AxisAnimations(Y: new((0, 0), (1, 50)));
        var moon = Moon(new(0.5f) { Position = rise });
        _game.Advance(1);
        // The curve has no X, so X stays at 10. One second is twice the duration, and Y still ends
        // at exactly 50.
        Assert.Equal(new Vector2(10, 50), moon.Position);
        Assert.False(moon.IsPlaying);

        moon = Moon(new(0.5f, Loop: true) { Position = rise with { Absolute = true } });
        // 1.2 seconds are 2.4 rounds, so the loop is caught between its ends.
        _game.Advance(1.2f);
        Assert.InRange(moon.Position.Y, 1, 49);
        moon.Stop();
        var place = moon.Position;
        _game.Advance(1);
        Assert.Equal(place, moon.Position);

        moon.Play(); // again and again, as each visit of a screen does
        moon.Play();
        _game.Advance(0.1f);
        Assert.InRange(moon.Position.Y, 1, 49);

        AnimateTransform Moon(AnimateTransformCurves curves)
        {
            var thing = _game.Scene.Root.Add(new AnimateTransform(curves) { Position = new(10, 0) });
            return thing;
        }
    }

    [Fact]
    public void Highlights_change_between_their_colours_while_the_game_is_paused()
    {
        Clock.Current.Scale = 0;
        var sprite = _game.Scene.Root.Add(new Sprite());
        var tint = sprite.Object.Attach(new UISpriteTintAnimation());
        Assert.Equal("shop_slot_highlight", sprite.Picture);
        tint.InitWithColors(0.5f, Colour.Black, Colour.White);
        Assert.Equal(Colour.Black, sprite.Colour);
        _game.Advance(0.6f);
        Assert.Equal(Colour.White, sprite.Colour);
        _game.Advance(0.5f);
        Assert.Equal(Colour.Black, sprite.Colour);
        // Without colours the change to white is over: after 0.6 seconds, when it was white
        // before, it is still black.
        tint.InitWithColors(0.5f);
        _game.Advance(0.6f);
        Assert.Equal(Colour.Black, sprite.Colour);
    }

    [Fact]
    public void An_object_ends_on_time_even_while_hidden()
    {
        var thing = _game.Scene.Root.Add(new DestroyOnTime(1));
        _game.Frame();
        thing.Active = false;
        // The second counts on while the object is hidden: 0.9 is short of it, 1.1 beyond.
        _game.Advance(0.9f);
        Assert.True(thing.IsAlive());
        _game.Advance(0.2f);
        Assert.False(thing.IsAlive());
    }

    [Fact]
    public void A_drifting_band_has_no_gap_and_starts_over()
    {
        var cloud = _game.Scene.Root.Add(new Sprite("cloud", new(100, 10)));
        cloud.Object.Attach(new OffsetTiledSprite(widthsPerSecond: -0.5f));
        _game.Advance(1);
        var other = cloud.Object.Children[^1];
        Assert.Equal(-50, cloud.Position.X, 1f);
        // The copy lies one width to the right and closes the gap that the band leaves.
        Assert.Equal(cloud.Position.X + 100, other.ScenePosition.X, 0.01f);
        _game.Advance(1.2f);
        // 2.2 seconds at 50 units each make -110, which is past a full width of 100, so the band
        // is back at -10.
        Assert.Equal(-10, cloud.Position.X, 1f);
    }

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 1)]
    public void A_flowing_pattern_starts_over_or_comes_to_rest(bool loop, float expected)
    {
        var river = _game.Scene.Root.Add(new Sprite("river") { Fill = SpriteFill.Tiled });
        river.Object.Attach(new AnimateUVs(new(1, 0), loop));
        _game.Advance(2.5f);
        // At one picture per second, 2.5 seconds leave 0.5 in a loop, or stop at 1 without one.
        // Rounding takes out what the frames add up to beside that.
        Assert.Equal(new Vector2(expected, 0), river.Scroll with { X = MathF.Round(river.Scroll.X, 2) });
    }
}
