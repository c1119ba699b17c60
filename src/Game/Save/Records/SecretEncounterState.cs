namespace FiveChairs.Game;

/// <summary>How far a secret encounter is. Saved by number: add at the end only.</summary>
public enum SecretEncounterState
{
    None = 0,
    Started = 1,
    OnGoing = 2,
    Completed = 3,
    Delivered = 4,
    Failed = 5,
}
