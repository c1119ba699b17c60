using System.Reflection;

namespace FiveChairs.Game;

/// <summary>All set-ups by name. Each stands beside the screen it shows.</summary>
public static class Setups
{
    private static readonly Dictionary<string, MethodInfo> ByName = typeof(Setups).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(method => method.GetCustomAttribute<SetupAttribute>() is not null)
        .ToDictionary(method => method.GetCustomAttribute<SetupAttribute>()!.Name);

    public static IEnumerable<string> Names => ByName.Keys.Order(StringComparer.Ordinal);

    /// <summary>Lays it out in the running game.</summary>
    public static void Open(string name)
    {
        if (!ByName.TryGetValue(name, out var method))
            throw new ArgumentException($"There is no set-up \"{name}\"; there are: {string.Join(", ", Names)}.");
        method.CreateDelegate<Action>()();
    }
}
