namespace FiveChairs.Game;

/// <summary>What a service has of its data.</summary>
public enum FetchStatus
{
    NotFetched = 0,

    /// <summary>For the first time.</summary>
    Fetching = 1,
    Fetched = 2,

    /// <summary>There is nothing yet.</summary>
    FetchFailed = 3,

    /// <summary>What there is stays in use meanwhile.</summary>
    Updating = 4,

    /// <summary>The older data stays in use.</summary>
    UpdateFailed = 5,
}
