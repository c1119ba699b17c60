/*
 * Checks the dice, and the tweens that run on a scene's clock. Dice are tried over many rolls and
 * many seeds; tweens are moved by frames of a sixtieth of a second and must end on exact values,
 * not near them.
 */
using System.Numerics;

namespace FiveChairs.Stage.Tests;

public sealed class TimeTests
{
    [Fact]
    public void Dice_keep_their_bounds_and_neighbouring_seeds_are_unrelated()
    {
        var dice = new Dice(5);
        HashSet<int> faces = [];
        for (var i = 0; i < 1000; i++)
        {
            // The upper bound is left out, so the faces are 1 to 12. Range takes its bounds in
            // either order, and Next gives the lower bound if there is nothing between them.
            faces.Add(dice.Next(1, 13));
            Assert.InRange(dice.Range(2, -3), -3, 2);
        }

        Assert.Equal(Enumerable.Range(1, 12), faces.Order());
        Assert.Equal((7, 7), (dice.Next(7, 7), dice.Next(7, 2)));

        var firsts = Enumerable.Range(0, 2000).Select(seed => new Dice(seed).Next(0, 20)).ToList();
        // 2000 seeds over 20 faces make about 100 each; the limits leave room for chance but not
        // for a pattern among neighbours.
        Assert.All(firsts.CountBy(f => f), face => Assert.InRange(face.Value, 60, 145));

        // Whatever one seed shows, the next must not show a few rolls sooner or later.
        var rolls = Enumerable.Range(-1, 20).Select(seed => new Dice(seed)).SelectMany(d => Enumerable.Range(0, 20).Select(_ => d.Next(0, int.MaxValue)));
        Assert.Equal(400, rolls.Distinct().Count());
    }

    [Fact]
    public void Whatever_is_punched_again_and_again_keeps_its_size_and_place()
    {
        var scene = new Scene(new Dice(1));
        var thing = scene.Root.Add(new SceneObject("thing"));
        for (var i = 0; i < 60; i++)
        {
            // Punches begin at frames 0, 7, 14, 21 and 28 and last 24 frames, so each starts while
            // the one before still runs. The last is over at about frame 52, before the 60 are up.
            if (i % 7 == 0 && i < 30)
                (_, _) = (thing.PunchScale(new(0.2f), 0.4f), thing.PunchPosition(new(9, 0), 0.4f));
            scene.Frame(1 / 60f);
        }

        Assert.Equal((Vector2.One, Vector2.Zero), (thing.Scale, thing.Position));
    }

    [Fact]
    public void Tweens_land_exactly_and_only_real_time_ones_move_while_paused()
    {
        var scene = new Scene(new Dice(1));
        var (game, real) = (scene.Root.Add(new SceneObject("game")), scene.Root.Add(new SceneObject("real")));
        var landed = false;
        game.MoveTo(new(0.1f, 7.3f), 0.3f, Ease.BackOut).Landed = () => landed = true;
        real.ScaleTo(new(3, 3), 0.3f, realTime: true);
        scene.Clock.Scale = 0;
        for (var i = 0; i < 18; i++)
            scene.Frame(1 / 60f);
        // 18 frames make up the 0.3 seconds of both tweens: the real one has landed, the other
        // hasn't begun to move.
        Assert.Equal((new(0, 0), new(3, 3)), (game.Position, real.Scale));

        scene.Clock.Scale = 1;
        for (var i = 0; i < 18; i++)
            scene.Frame(1 / 60f);
        Assert.Equal(new(0.1f, 7.3f), game.Position);
        Assert.True(landed);
        Assert.Equal(0, scene.Tweens.Count);
    }
}
