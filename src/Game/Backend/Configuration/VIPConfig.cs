namespace FiveChairs.Game;

public sealed record VIPConfig
{
    /// <summary>Tokens for one reward.</summary>
    public int RewardCost { get; init; } = 4;

    /// <summary>Tokens for each New Game+, the first one first.</summary>
    public IReadOnlyList<int> NgTokenRewards { get; init; } = [4, 4, 4, 4, 4];

    /// <summary>Items in the order in which they are offered; without any, all instruments are, the simplest first.</summary>
    public IReadOnlyList<string> Rewards { get; init; } = [];

    public int MaxNGPlusLevel => NgTokenRewards.Count;
}
