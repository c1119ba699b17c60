namespace FiveChairs.Game;

/// <summary>What became of an advertisement.</summary>
public enum ViewResult
{
    NotStarted = 0,
    Pending = 1,
    Completed = 2,
    Skipped = 3,
    Failed = 4,
}
