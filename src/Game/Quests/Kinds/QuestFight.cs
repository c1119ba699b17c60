namespace FiveChairs.Game;

/// <summary>One fight of a quest.</summary>
/// <param name="Monsters">A boss stands first.</param>
/// <param name="Warning">The key of what is said before. None: the last warning was enough.</param>
public sealed record QuestFight(IReadOnlyList<string> Monsters, string? Warning = QuestFight.UsualWarning)
{
    public const string UsualWarning = "Quest_BeingAttacked";

    /// <summary>Whoever lives there attacks instead, and this is how hard.</summary>
    public float? Ambush { get; init; }

    /// <summary>Said below the warning.</summary>
    public string Note { get; init; } = "";

    /// <summary>What its talk is called by, as in "Wave2_BattleStart".</summary>
    public string Script { get; init; } = "";
}
