namespace FiveChairs.Game;

/// <summary>
/// Where the rules report what happened, and where achievements, challenges and the like hear of it. Neither side knows the
/// other, and a listener that fails disturbs nobody. Whoever can go before the game does unsubscribes when it goes.
/// </summary>
/// <remarks>News without a listener, or that nobody tells yet, is there for whoever counts, reports or adds content.</remarks>
public sealed partial class StatsCenter
{
    public static StatsCenter Events => Scene.Current.Find<StatsCenter>() ?? Scene.Current.Provide(new StatsCenter());
}
