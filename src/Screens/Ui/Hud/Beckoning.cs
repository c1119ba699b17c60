namespace FiveChairs.Screens;

/// <summary>Lets a button hop now and then while something waits behind it.</summary>
/// <param name="mark">Shown meanwhile: for what the player has earned, never for what somebody offers.</param>
public sealed class Beckoning(Func<bool> isWaiting, Sprite? mark = null) : Component
{
    private const float LookSeconds = 1;
    private const int LooksAHop = 4;
    private const float HopSeconds = 0.4f;

    public override void Activated() => Run(Beckon());

    private IEnumerator<Wait> Beckon()
    {
        for (var looks = 1; ; looks++)
        {
            mark?.Active = isWaiting();
            yield return Wait.RealSeconds(LookSeconds);
            if (looks % LooksAHop == 0 && isWaiting())
                Object.PunchScale(new(0.15f), HopSeconds, realTime: true);
        }
    }
}
