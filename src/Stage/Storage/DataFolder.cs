/*
 * Works out a folder path without creating the folder: the variable named here wins, then comes
 * the platform's usual place.
 */
namespace FiveChairs.Stage;

/// <summary>Where this player's saves and settings live.</summary>
public static class DataFolder
{
    public const string Variable = "FIVE_CHAIRS_DATA";

    public static string Find() => Find(Environment.GetEnvironmentVariable);

    public static string Find(Func<string, string?> variable)
    {
        // An empty variable counts as unset; a relative path is completed from the current
        // directory.
        if (variable(Variable) is { Length: > 0 } chosen)
            return Path.GetFullPath(chosen);
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Five Chairs");
        if (OperatingSystem.IsMacOS())
            return Path.Combine(home, "Library", "Application Support", "Five Chairs");
        // The rule for XDG_DATA_HOME: a relative path doesn't count.
        var data = variable("XDG_DATA_HOME");
        // IsPathRooted is false for null too, so an unset variable gives .local/share/five-chairs
        // under the home folder, while /data gives /data/five-chairs.
        return Path.Combine(Path.IsPathRooted(data) ? data : Path.Combine(home, ".local", "share"), "five-chairs");
    }
}
