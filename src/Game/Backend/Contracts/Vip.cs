namespace FiveChairs.Game;

public sealed record VipStatusResponse : FunctionResponse
{
    public VipInfo Data { get; init; } = new(0, 0, [], []);
}

/// <param name="NGPlusLevel">The highest New Game+ that brought tokens.</param>
/// <param name="OpenRewards">The items that can still be claimed, in the order in which they are offered.</param>
public sealed record VipInfo(int Tokens, int NGPlusLevel, List<string> OpenRewards, List<string> ClaimedRewards);
