namespace FiveChairs.Stage;

/// <summary>All running tweens of a scene.</summary>
public sealed class TweenList(Scene scene)
{
    private readonly List<Tween> _tweens = [];

    public int Count => _tweens.Count;

    /// <summary>Starts a tween that hands its eased share, 0 to 1, to <paramref name="apply"/>. Without a length it lands at once.</summary>
    public Tween Start(object target, float seconds, Action<float> apply, Ease ease = Ease.Linear, bool realTime = false, float delay = 0)
    {
        var tween = new Tween(target, seconds, apply) { Ease = ease, RealTime = realTime, Delay = delay };
        if (seconds <= 0 && delay <= 0)
            tween.Finish();
        else
            _tweens.Add(tween);
        return tween;
    }

    /// <summary>Leads a value from what it is when the tween begins to exactly this end.</summary>
    public Tween To<T>(
        object target, T end, Func<T> read, Action<T> write, Func<T, T, float, T> between, float seconds, Ease ease, bool realTime, float delay)
        where T : struct
    {
        T? from = null;
        return Start(target, seconds, Step, ease, realTime, delay);

        void Step(float share)
        {
            from ??= read();
            write(share >= 1 ? end : between(from.Value, end, share));
        }
    }

    public void StopAll(object target)
    {
        foreach (var tween in _tweens)
        {
            if (tween.Target == target)
                tween.Stop();
        }
    }

    /// <summary>Lets all tweens of a target land at once.</summary>
    public void FinishAll(object target)
    {
        for (var i = 0; i < _tweens.Count; i++)
        {
            if (_tweens[i].Target == target)
                _tweens[i].Finish();
        }
    }

    internal void FinishPunch(object target, string swings)
    {
        for (var i = 0; i < _tweens.Count; i++)
        {
            if (_tweens[i].Target == target && _tweens[i].Swings == swings)
                _tweens[i].Finish();
        }
    }

    internal void Frame()
    {
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (tween.IsDone)
                continue;
            if (tween.Target is IMortal { IsDestroyed: true })
            {
                tween.Stop();
                continue;
            }

            try
            {
                tween.Step(scene.Clock);
            }
            catch (Exception error)
            {
                tween.Stop();
                Log.Error($"A tween of {tween.Target} failed", error);
            }
        }

        _tweens.RemoveAll(static t => t.IsDone);
    }
}
