namespace FiveChairs.Game;

public enum BossMoment
{
    Enter = 0,

    /// <summary>Half of its health is gone.</summary>
    Half = 1,
    Fall = 2,
}
