namespace FiveChairs.Game;

public static class VersionInfo
{
    /// <summary>As "1.0.0".</summary>
    public static string Number => typeof(VersionInfo).Assembly.GetName().Version?.ToString(3) ?? "";

    public static string Short => $"v{Number}";
}
