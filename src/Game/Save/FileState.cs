namespace FiveChairs.Game;

/// <summary>What became of reading a save.</summary>
public enum FileState
{
    Unknown = 0,
    Ok = 1,
    Missing = 2,
    TooNew = 3,
    Corrupted = 4,
}
