namespace FiveChairs.Game;

/// <summary>An answer that brings fresh states of locks, by their ids.</summary>
public interface IHasTimerStates
{
    Dictionary<string, TimerState> Timers { get; }
}
