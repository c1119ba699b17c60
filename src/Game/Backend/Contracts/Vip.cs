namespace FiveChairs.Game;

public sealed record VipStatusResponse : FunctionResponse
{
    public VipInfo Data { get; init; } = new(0, 0, "", []);
}

/// <param name="NGPlusLevel">The highest New Game+ that brought tokens.</param>
/// <param name="CurrentReward">The item that comes next; empty after the last.</param>
public sealed record VipInfo(int Tokens, int NGPlusLevel, string CurrentReward, List<string> ClaimedRewards);
