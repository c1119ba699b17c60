namespace FiveChairs.Game;

/// <summary>A throw against something: the die must not show more than attribute and bonus together.</summary>
/// <param name="Face">0 when the stunned can't even throw.</param>
public readonly record struct SavedThrow(AttributeRollType Type, int Face, int Attribute, int Bonus)
{
    /// <summary>The condition or the skill that it is to stop.</summary>
    public INamed? Danger { get; init; }

    public int Target => Attribute + Bonus;

    /// <summary>How long the die is seen to roll; nothing may tell the result before.</summary>
    public float RollSeconds { get; init; }

    public bool Succeeded => Face > 0 && Face <= Target;
}
