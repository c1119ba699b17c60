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
}
