namespace FiveChairs.Game;

/// <summary>A throw against something: the die must not show more than attribute and bonus together.</summary>
/// <param name="Face">0 when the stunned can't even throw.</param>
public readonly record struct SavedThrow(AttributeRollType Type, int Face, int Attribute, int Bonus)
{
    public const int DieFaces = 20;

    /// <summary>The condition or the skill that it is to stop.</summary>
    public INamed? Danger { get; init; }

    public int Target => Attribute + Bonus;

    /// <summary>What the player sees: 0 when the stunned can't even throw.</summary>
    public int ShownFace => Face == 0 ? 0 : Shown(Face);

    /// <summary>The lowest face that the player sees save.</summary>
    public int LowestShown => Shown(Math.Min(Target, DieFaces));

    /// <summary>The rules want this die low and all others high. At the table it's read from its other end, so that high always wins.</summary>
    public static int Shown(int face) => DieFaces + 1 - face;

    /// <summary>Every face saves, for whoever can throw.</summary>
    public bool IsSure => Face > 0 && Target >= DieFaces;

    /// <summary>How long the die is seen to roll; nothing may tell the result before.</summary>
    public float RollSeconds { get; init; }

    public bool Succeeded => Face > 0 && Face <= Target;
}
