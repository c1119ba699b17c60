namespace FiveChairs.Game;

/// <summary>A throw against something: the die must not show more than attribute and bonus together.</summary>
/// <param name="Face">0 when the stunned can't even throw.</param>
public readonly record struct SavedThrow(AttributeRollType Type, int Face, int Attribute, int Bonus)
{
    public const int DieFaces = 20;

    /// <summary>The condition or the skill that it is to stop.</summary>
    public INamed? Danger { get; init; }

    public int Target => Attribute + Bonus;

    /// <summary>The highest face that saves.</summary>
    public int HighestSaved => Math.Min(Target, DieFaces);

    /// <summary>Every face saves, for whoever can throw.</summary>
    public bool IsSure => Face > 0 && Target >= DieFaces;

    /// <summary>How long the die is seen to roll; nothing may tell the result before.</summary>
    public float RollSeconds { get; init; }

    public bool Succeeded => Face > 0 && Face <= Target;
}
