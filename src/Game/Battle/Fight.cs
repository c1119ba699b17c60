namespace FiveChairs.Game;

/// <summary>What the engine keeps in mind about the battle that it runs.</summary>
internal sealed class Fight
{
    /// <summary>It belongs to the quest or the secret encounter in progress.</summary>
    public required bool IsQuestBattle { get; init; }

    /// <summary>Diamonds that the player plays for.</summary>
    public required int Diamonds { get; init; }

    public required Quest? Quest { get; init; }

    public required float Difficulty { get; init; }

    public required float PartyLevel { get; init; }

    /// <summary>Those who stood there at the beginning.</summary>
    public required List<MonsterCharacter> Monsters { get; init; }

    public required int MonsterMaxHP { get; init; }

    public required bool IsDragon { get; init; }

    /// <summary>Fought within another game.</summary>
    public required bool IsVR { get; init; }

    /// <summary>Paid and celebrated as a fight against a boss.</summary>
    public required bool IsBoss { get; init; }

    /// <summary>Its strongest boss carries nothing, so something legendary may turn up.</summary>
    public required bool DropsLegendary { get; init; }

    public required float Gold { get; init; }

    public int Rounds { get; set; } = 1;

    public bool IsInAnotherWorld => IsDragon || IsVR;
}
