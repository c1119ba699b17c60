namespace FiveChairs.Game;

/// <summary>
/// Where the rules report what happened, and where achievements, challenges and the like hear of it. Neither side knows the
/// other, and a listener that fails disturbs nobody. Whoever can go before the game does unsubscribes when it goes.
/// </summary>
public sealed partial class StatsCenter
{
    public static StatsCenter Events => Scene.Current.Find<StatsCenter>() ?? Scene.Current.Provide(new StatsCenter());
}
