using System.Reflection;

namespace FiveChairs.Game;

public static class VersionInfo
{
    private const int BuildLength = 8;

    /// <summary>As "1.0.0".</summary>
    public static string Number => typeof(VersionInfo).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>As " v1.0.0": it stands behind a name.</summary>
    public static string Short => $" v{Number}";

    /// <summary>With the source that it was built from, if that is known: " v1.0.0 4d49a8b2".</summary>
    public static string Full => BuildNumber.Length == 0 ? Short : $"{Short} {BuildNumber}";

    private static string BuildNumber
    {
        get
        {
            var version = typeof(VersionInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
            return version?.Split('+') is [_, { Length: >= BuildLength } source] ? source[..BuildLength] : "";
        }
    }
}
