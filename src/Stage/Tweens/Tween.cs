namespace FiveChairs.Stage;

/// <summary>A value on its way. It lands exactly on its end, and a routine can wait for it.</summary>
public sealed class Tween : IWaitable
{
    private readonly Action<float> _apply;
    private double _start;
    private bool _begun;

    internal Tween(object target, float seconds, Action<float> apply)
    {
        Target = target;
        Seconds = seconds;
        _apply = apply;
    }

    /// <summary>What it moves; all tweens of a target can be stopped together.</summary>
    public object Target { get; }

    public float Seconds { get; }

    public float Delay { get; set; }

    public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Back and forth until stopped.</summary>
    public bool PingPong { get; set; }

    /// <summary>Widgets move in real time, since dialogs pause the game; figures in game time.</summary>
    public bool RealTime { get; set; }

    /// <summary>Called when it has landed, not when it was stopped.</summary>
    public Action? Landed { get; set; }

    public bool IsDone { get; private set; }

    /// <summary>What of the target swings about the value that it had when this began; empty for none.</summary>
    internal string Swings { get; set; } = "";

    /// <summary>Leaves the target where it is now.</summary>
    public void Stop() => IsDone = true;

    /// <summary>Jumps to the end.</summary>
    public void Finish()
    {
        if (IsDone)
            return;
        IsDone = true;
        _apply(1);
        Landed?.Invoke();
    }

    internal void Step(Clock clock)
    {
        var now = RealTime ? clock.Real : clock.Game;
        if (!_begun)
        {
            _begun = true;
            // It began with the last frame, so that this one shows its first step.
            _start = now - (RealTime ? clock.RealDelta : clock.GameDelta) + Delay;
        }

        var passed = (float)(now - _start);
        if (passed < 0)
            return;
        var time = Seconds <= 0 ? 1 : passed / Seconds;
        if (PingPong)
            _apply(Ease.At(1 - MathF.Abs((time % 2) - 1)));
        else if (time >= 0.9999f)
            Finish();
        else
            _apply(Ease.At(time));
    }
}
