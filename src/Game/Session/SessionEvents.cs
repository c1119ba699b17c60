namespace FiveChairs.Game;

/// <summary>Who listens to the session. It exists before the session does, so that screens can listen from the start.</summary>
public sealed class SessionEvents
{
    public static SessionEvents Current => Scene.Current.Find<SessionEvents>() ?? Scene.Current.Provide(new SessionEvents());

    /// <summary>No campaign is in play: the game has started, or the player has left one.</summary>
    public Action? CampaignClosed { get; set; }

    /// <summary>A campaign begins or goes on.</summary>
    public Action? CampaignOpened { get; set; }

    /// <summary>The party has nothing before it; the game master speaks up, unless something else is shown.</summary>
    public Action? MasterSpeaksUp { get; set; }

    /// <summary>A scene is over, or was broken off.</summary>
    public Action? SceneEnded { get; set; }

    /// <summary>The story sent the game master away, or brought him back.</summary>
    public Action? MasterCameOrWent { get; set; }

    public Action<Place>? PlaceChanged { get; set; }

    /// <summary>The party is where it was, but it looks different there.</summary>
    public Action? PlaceLooksDifferent { get; set; }

    /// <summary>Something in the picture of the place can be seen from now on, or is gone.</summary>
    public Action<string, bool>? SceneryChanged { get; set; }

    public Action<int>? GoldChanged { get; set; }

    public Action<int>? HardCurrencyChanged { get; set; }

    public Action? PartyChanged { get; set; }

    public Action<bool>? AvailableSetTo { get; set; }

    public Action<string>? BackgroundChanged { get; set; }
}
