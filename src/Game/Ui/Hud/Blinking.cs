namespace FiveChairs.Game;

/// <summary>Lets a widget come and go for as long as it is shown.</summary>
public sealed class Blinking(Widget widget) : Component
{
    private const float HalfSeconds = 0.3f;

    public override void Activated() => Run(Blink());

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            widget.Alpha = 1;
            yield return Wait.RealSeconds(HalfSeconds);
            widget.Alpha = 0.35f;
            yield return Wait.RealSeconds(HalfSeconds);
        }
    }
}
