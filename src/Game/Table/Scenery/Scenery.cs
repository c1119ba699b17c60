/*
 * Keeps the movers behind the table in step with the place shown: while active, each change of
 * background clears the old ones and builds those for the new place, and deactivation removes
 * them.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Gives the place behind the table something that moves: birds, boats, a tumbleweed.</summary>
public sealed class Scenery : Component
{
    private readonly List<SceneObject> _things = [];

    public override void Activated()
    {
        DrawBackground.BackgroundChanged += Dress;
        Dress("");
    }

    public override void Deactivated()
    {
        DrawBackground.BackgroundChanged -= Dress;
        Clear();
    }

    /// <summary>
    /// Goes by the picture RoomBackground holds now, not by the argument, so Activated can pass an
    /// empty one. A place without a case stays bare.
    /// </summary>
    private void Dress(string background)
    {
        Clear();
        switch (Get<RoomBackground>().Place)
        {
            case "place-bigtown" or "place-village" or "place-meadows":
                Place(new BigCityBirdScript(), new(0, 132), 1);
                Place(new BigCityBirdScript(), new(0, 112), 0.7f);
                break;
            case "place-desert":
                Place(new DesertTumbleWeedScript { YPositions = [48, 56, 64], RollTime = new(6, 9), RollDelay = new(3, 9) }, default, 1);
                break;
        }
    }

    private void Place(Component mover, Vector2 place, float size)
    {
        mover.Position = place;
        mover.Scale = new(size);
        _things.Add(Add(mover).Object);
    }

    private void Clear()
    {
        foreach (var thing in _things)
            thing.Destroy();
        // Otherwise the next change would destroy the same objects again.
        _things.Clear();
    }
}
