/*
 * Hides the object at once, then fades it in and out by turns, while a separate timer, counted
 * from the start, destroys it.
 */
namespace FiveChairs.Game;

/// <summary>Blinks its object a few times and then removes it.</summary>
public sealed class IntervalFade : Component
{
    public float _delay { get; set; } = 1;

    public float _lifetime { get; set; } = 3;

    public float _interval { get; set; } = 0.5f;

    public override void Start()
    {
        Object.FadeTo(0, 0);
        Run(FadeLoop());
        this.DelayedAction(Destroy, _lifetime);
    }

    private IEnumerator<Wait> FadeLoop()
    {
        yield return Wait.Seconds(_delay);
        for (var alpha = 1; ; alpha = 1 - alpha)
        {
            Object.FadeTo(alpha, _interval);
            // By default it is in at 1.5 seconds, out at 2.5, gone at 3.
            yield return Wait.Seconds(2 * _interval);
        }
    }
}
