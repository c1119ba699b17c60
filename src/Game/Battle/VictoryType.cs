namespace FiveChairs.Game;

/// <summary>What there is to celebrate.</summary>
public enum VictoryType
{
    Battle,
    Quest,
    Treasure,
    SecretEncounter,
}
