namespace FiveChairs.Screens;

/// <summary>Lets a button hop now and then while something waits behind it.</summary>
public sealed class Beckoning(Func<bool> isWaiting) : Component
{
    private const float PauseSeconds = 4;
    private const float HopSeconds = 0.4f;

    public override void Activated() => Run(Beckon());

    private IEnumerator<Wait> Beckon()
    {
        while (true)
        {
            yield return Wait.RealSeconds(PauseSeconds);
            if (isWaiting())
                Object.PunchScale(new(0.15f), HopSeconds, realTime: true);
        }
    }
}
