/*
 * Hides its object at once, then fades it in and out in turn after Delay, until Destroy is called
 * at Lifetime.
 */
namespace FiveChairs.Screens;

/// <summary>Blinks its object a few times and then removes it.</summary>
public sealed class IntervalFade : Component
{
    public float Delay { get; set; } = 1;

    public float Lifetime { get; set; } = 3;

    public float Interval { get; set; } = 0.5f;

    public override void Start()
    {
        Object.FadeTo(0, 0);
        Run(FadeLoop());
        // Lifetime counts from Start and includes Delay: the defaults leave two seconds, or four
        // fades.
        this.DelayedAction(Destroy, Lifetime);
    }

    private IEnumerator<Wait> FadeLoop()
    {
        yield return Wait.Seconds(Delay);
        for (var alpha = 1; ; alpha = 1 - alpha)
        {
            Object.FadeTo(alpha, Interval);
            yield return Wait.Seconds(Interval);
        }
    }
}
