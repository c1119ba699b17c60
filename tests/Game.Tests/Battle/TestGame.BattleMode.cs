namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Runs a whole battle against the monsters on the table. Pauses are skipped, but count.</summary>
    public void Fight(float atMostSeconds, string what)
    {
        var end = Scene.Clock.Game + atMostSeconds;
        Battle.StartBattle(0);
        Skip(() => !Battle.InBattle || Scene.Clock.Game > end, what);
        Assert.False(Battle.InBattle, $"After {atMostSeconds} s it is round {Battle.Initiative.RoundNumber} and the turn of {Battle.ActiveCharacter}.");
    }

    /// <summary>Fails at once when something was complained about.</summary>
    public void CheckLog() => Assert.True(_complaints.Count == 0, string.Join('\n', _complaints));
}
