namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>All else is as plain as without content.</summary>
    public void Agree(RulesConfig rules) => Scene.Provide(GameConfiguration.Usual with { Rules = rules });
}
