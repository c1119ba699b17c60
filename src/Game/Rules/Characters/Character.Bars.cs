namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float BarSeconds = 0.5f;

    /// <summary>Lets a shown number run to its new value; at once where nobody sees it.</summary>
    private void CountTo(ref Tween? tween, int from, int to, Action<int> show)
    {
        tween?.Stop();
        tween = null;
        if (from == to || !_initialized || !IsActiveInScene)
        {
            show(to);
            return;
        }

        tween = Scene.Current.Tweens.Start(this, BarSeconds, share => show(share >= 1 ? to : Between(from, to, share)));
    }

    /// <summary>As <see cref="CountTo"/>, but hands on only what was added since the last frame.</summary>
    private void CountUp(ref Tween? tween, int from, int to, Action<int> add, float seconds)
    {
        tween?.Stop();
        tween = null;
        if (!_initialized || !IsActiveInScene)
        {
            add(to - from);
            return;
        }

        var last = from;
        tween = Scene.Current.Tweens.Start(this, seconds, share =>
        {
            var now = share >= 1 ? to : Between(from, to, share);
            add(now - last);
            last = now;
        });
    }

    private static int Between(int from, int to, float share)
    {
        var eased = share * share * (3 - (2 * share));
        return Math.Clamp((int)MathF.Ceiling((eased * to) + ((1 - eased) * from)), Math.Min(from, to), Math.Max(from, to));
    }
}
