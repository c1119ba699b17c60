namespace FiveChairs.Game;

public sealed record BalancingConfig
{
    /// <summary>Mana that each level of a skill after the first adds.</summary>
    public int ManaCostIncreasePerLevel { get; init; } = 20;

    /// <summary>How much further the damage of every character and every skill spreads, as a share.</summary>
    public float DamageRange { get; init; }

    /// <summary>Gold that a hop on the map costs each member.</summary>
    public int CharacterTravelCost { get; init; } = 50;

    // Making a member anew costs the gold times its level to this power.
    public int ResetCharacterGold { get; init; } = 50;

    public float ResetCharacterLevelExponent { get; init; } = 2;
}
