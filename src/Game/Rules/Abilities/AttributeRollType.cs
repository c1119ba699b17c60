namespace FiveChairs.Game;

/// <summary>What a die is rolled for.</summary>
public enum AttributeRollType
{
    None = 0,
    Body = 1,
    Senses = 2,
    Mind = 3,

    /// <summary>One die against a number that the caller gives.</summary>
    GenericOneDie = 4,
}
