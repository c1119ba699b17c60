using System.Numerics;

namespace FiveChairs.Screens;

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
            for (var passed = 0f; passed < seconds; passed += Clock.Current.GameDelta)
            {
                Position = start with { X = start.X * (1 - (2 * passed / seconds)) };
                yield return Wait.NextFrame;
            }
        }
    }
}
