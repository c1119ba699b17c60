namespace FiveChairs.Game;

/// <summary>What a victory screen tells.</summary>
public sealed record Victory(VictoryType Type, VictoryJingle Jingle)
{
    public int Experience { get; init; }

    public IReadOnlyList<Bonus> ExperienceBonuses { get; init; } = [];

    public int Gold { get; init; }

    public IReadOnlyList<Bonus> GoldBonuses { get; init; } = [];

    public IReadOnlyList<Item> Items { get; init; } = [];

    /// <summary>The name of a piece for the game room.</summary>
    public string Furniture { get; init; } = "";

    public int Diamonds { get; init; }

    /// <summary>A line below experience or gold; one of 0 isn't shown.</summary>
    public sealed record Bonus(string TranslationKey, int Value);
}
