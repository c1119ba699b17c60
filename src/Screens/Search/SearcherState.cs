namespace FiveChairs.Screens;

/// <summary>What somebody who looks around is doing.</summary>
public enum SearcherState
{
    Waits,

    /// <summary>The die falls.</summary>
    Looks,

    /// <summary>A clue was found, or there is none left.</summary>
    IsDone,
}
