namespace FiveChairs.Game;

public sealed record BalancingConfig
{
    /// <summary>Mana that each level of a skill after the first adds.</summary>
    public int ManaCostIncreasePerLevel { get; init; } = 20;

    /// <summary>How much further the damage of every character and every skill spreads, as a share.</summary>
    public float DamageRange { get; init; }

    /// <summary>Gold that a hop on the map costs each member.</summary>
    public int CharacterTravelCost { get; init; } = 50;

    /// <summary>How often one may be ambushed on a single journey.</summary>
    public int MostAmbushes { get; init; } = int.MaxValue;

    /// <summary>How many nights nobody attacks a party that was surprised, on its way or in its tents.</summary>
    public int QuietNights { get; init; }

    /// <summary>How steeply the price of a friend rises from one to the next; with 0 all cost the same.</summary>
    public float NewCharacterExponent { get; init; } = 3;

    /// <summary>What gold brings back of somebody's health.</summary>
    public float RevivedHealthShare { get; init; } = 1;

    // Making a member anew costs the gold times its level to this power.
    public int ResetCharacterGold { get; init; } = 50;

    public float ResetCharacterLevelExponent { get; init; } = 2;
}
