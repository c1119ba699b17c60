namespace FiveChairs.Game;

/// <summary>How far one step of a secret encounter is. Saved by number: add at the end only.</summary>
public enum SubEncounterState
{
    Started = 0,
    Ongoing = 1,
    Success = 2,
    Failed = 3,
    Done = 4,
}
