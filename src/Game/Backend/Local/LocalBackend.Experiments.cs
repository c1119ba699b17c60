namespace FiveChairs.Game;

public sealed partial class LocalBackend
{
    private const int Players = 100;

    private bool _isSessionCounted;

    // The same on all of the player's computers, and in each game.
    private int PlayerNumber => state.PlayerId.Aggregate(0, static (number, sign) => ((number * 31) + sign) % Players);

    public Task<GetExperimentsResponse> GetExperiments() => Answer(new GetExperimentsResponse
    {
        Experiments = Config.Experiments.GroupOf(PlayerNumber) is { } group ? [group.Name] : [],
        Session = state.Sessions,
    });

    // Whoever signs in again goes on with the same one.
    private void CountSession()
    {
        if (!_isSessionCounted)
            state.Sessions++;
        _isSessionCounted = true;
    }
}
