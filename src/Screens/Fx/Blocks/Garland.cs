using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Links of paper between two points, repeated as often as the way needs.</summary>
public sealed class Garland : Component
{
    private readonly Sprite[] _links;
    private readonly float _step;

    /// <param name="pictures">Taken in turn.</param>
    /// <param name="step">From one link to the next.</param>
    public Garland(IReadOnlyList<string> pictures, int most, float step, int depth)
    {
        _step = step;
        _links = new Sprite[most];
        for (var i = 0; i < most; i++)
            _links[i] = Add(new Sprite(pictures[i % pictures.Count]) { Depth = depth, Active = false });
    }

    /// <summary>Hangs it up anew.</summary>
    /// <param name="sag">How far its middle hangs down; below 0 it stands up like a whip.</param>
    /// <param name="shown">How much of it has come out, from its beginning.</param>
    public void Hang(Vector2 from, Vector2 to, float sag = 0, float shown = 1)
    {
        var length = (to - from).Length() + (Math.Abs(sag) * 1.2f);
        var count = Math.Clamp((int)(length / _step) + 1, 2, _links.Length);
        for (var i = 0; i < _links.Length; i++)
        {
            var isSeen = i < count * shown;
            _links[i].Active = isSeen;
            if (!isSeen)
                continue;
            var share = i / (count - 1f);
            var slope = (to - from) - new Vector2(0, 4 * sag * (1 - (2 * share)));
            _links[i].Position = Vector2.Lerp(from, to, share) - new Vector2(0, 4 * sag * share * (1 - share));
            _links[i].Object.Rotation = MathF.Atan2(slope.Y, slope.X) * 180 / MathF.PI;
        }
    }
}
