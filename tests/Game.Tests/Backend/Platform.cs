namespace FiveChairs.Game.Tests;

/// <summary>Knows the player on every computer.</summary>
internal sealed class Platform : ISocialSignIn
{
    public Task<string?> AutoInitAsync() => Task.FromResult<string?>("Platform_Mira");
}
