namespace FiveChairs.Game;

/// <summary>Who listens to the session. It exists before the session does, so that screens can listen from the start.</summary>
internal sealed class SessionEvents
{
    public static SessionEvents Current => Scene.Current.Find<SessionEvents>() ?? Scene.Current.Provide(new SessionEvents());

    public Action<Place>? PlaceChanged { get; set; }

    public Action<int>? GoldChanged { get; set; }

    public Action<int>? HardCurrencyChanged { get; set; }

    public Action? PartyChanged { get; set; }

    public Action<bool>? AvailableSetTo { get; set; }

    public Action<string>? BackgroundChanged { get; set; }

    /// <summary>Tells all listeners; one that fails disturbs nobody.</summary>
    public static void Tell<T>(Action<T>? listeners, T what)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(what);
            }
            catch (Exception error)
            {
                Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed at {what}", error);
            }
        }
    }
}
