using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Crosses the scene from one side to the other, again and again, with pauses between.</summary>
public abstract class Crossing : Component
{
    public override void Activated() => Run(Cross());

    /// <summary>Where the next crossing begins, how long to wait before it, and how long it takes.</summary>
    protected abstract (Vector2 Start, float Delay, float Seconds) Next();

    private IEnumerator<Wait> Cross()
    {
        while (true)
        {
            var (start, delay, seconds) = Next();
            Position = start;
            yield return Wait.Seconds(delay);
            var begun = SceneryBeat.Now;
            for (var share = 0f; share < 1; share = (SceneryBeat.Now - begun) / seconds)
            {
                Position = start with { X = start.X * (1 - (2 * share)) };
                yield return Wait.NextFrame;
            }
        }
    }
}
