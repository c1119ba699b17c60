namespace FiveChairs.Game;

/// <summary>The newest game that there is. As long as nobody names one, nobody is asked to get it.</summary>
public sealed record BuildVersions
{
    /// <summary>As "1.4.2"; empty for none.</summary>
    public string Android { get; init; } = "";

    /// <summary>Older games can't be played any more.</summary>
    public string AndroidMinRunnable { get; init; } = "";

    /// <summary>The page where it can be had.</summary>
    public string AndroidUpdateLink { get; init; } = "";
}
