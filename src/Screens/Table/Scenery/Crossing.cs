using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Crosses the scene from one side to the other, again and again, with pauses between.</summary>
public abstract class Crossing : Component
{
    // Any table hides this much of the place.
    private static readonly Rect BehindTable = new(-150, -100, 300, 150);

    private bool _isHidden;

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
                Move(start with { X = start.X * (1 - (2 * share)) });
                yield return Wait.NextFrame;
            }
        }
    }

    // Behind the table it keeps still, or the window would be drawn anew for what nobody sees.
    private void Move(Vector2 to)
    {
        var wasHidden = _isHidden;
        _isHidden = Find<Sprite>() is { } sprite && BehindTable.Contains(to - (sprite.Size * Scale / 2)) && BehindTable.Contains(to + (sprite.Size * Scale / 2));
        if (!_isHidden || !wasHidden)
            Position = to;
        if (_isHidden != wasHidden)
            ShowSteps(!_isHidden);
    }

    private void ShowSteps(bool shown)
    {
        if (Find<SpriteAnimation>() is not { } steps)
            return;
        if (shown)
            steps.Resume();
        else
            steps.Pause();
    }
}
