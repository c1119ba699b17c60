namespace FiveChairs.Game;

/// <summary>
/// Where the rules report what happened, and where achievements, challenges and the like hear of it. Neither side knows the
/// other, and a listener that fails disturbs nobody. Whoever can go before the game does unsubscribes when it goes.
/// </summary>
public sealed partial class StatsCenter
{
    public static StatsCenter Events => Scene.Current.Find<StatsCenter>() ?? Scene.Current.Provide(new StatsCenter());

    private static void Raise<T>(T? handlers, Action<T> call)
        where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                Log.Error($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name} failed at a game event", error);
            }
        }
    }
}
