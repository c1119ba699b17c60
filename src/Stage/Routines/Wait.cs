namespace FiveChairs.Stage;

/// <summary>What a routine yields: when it wants to go on.</summary>
public readonly struct Wait
{
    internal enum Kind
    {
        NextFrame,
        Game,
        Real,
        EndOfFrame,
        Until,
        Thing,
        Body,
        Task,
    }

    internal Kind What { get; private init; }

    internal float Length { get; private init; }

    internal object? On { get; private init; }

    public static Wait NextFrame => default;

    /// <summary>After everything is drawn, before destruction and saving.</summary>
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>Seconds of game time, which stands still while the game is paused; 0 is the next frame.</summary>
    public static Wait Seconds(float seconds) => seconds <= 0 ? NextFrame : new() { What = Kind.Game, Length = seconds };

    /// <summary>Seconds by the clock on the wall.</summary>
    public static Wait RealSeconds(float seconds) => seconds <= 0 ? NextFrame : new() { What = Kind.Real, Length = seconds };

    /// <summary>Goes on at once when it already holds; else asks each frame.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, On = condition };

    /// <summary>For another routine, a tween, a dialog's answer. Goes on at once when it is done already.</summary>
    public static Wait For(IWaitable thing) => new() { What = Kind.Thing, On = thing };

    /// <summary>Runs the other body on the same owner and waits for its end.</summary>
    public static Wait For(IEnumerator<Wait> body) => new() { What = Kind.Body, On = body };

    /// <summary>Whether it succeeded is for the waiter to ask.</summary>
    public static Wait For(Task task) => new() { What = Kind.Task, On = task };

    public static implicit operator Wait(Routine routine) => For(routine);

    public static implicit operator Wait(Tween tween) => For(tween);
}
