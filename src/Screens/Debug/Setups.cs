using System.Reflection;

namespace FiveChairs.Screens;

/// <summary>All set-ups by name. Each stands beside the screen it shows.</summary>
public static class Setups
{
    private static readonly Dictionary<string, MethodInfo> ByName = typeof(Setups).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(method => method.GetCustomAttribute<SetupAttribute>() is not null)
        .ToDictionary(method => method.GetCustomAttribute<SetupAttribute>()!.Name);

    /// <summary>Those that need nothing said.</summary>
    public static IEnumerable<string> Names => ByName.Keys.Where(static name => !name.EndsWith(':')).Order(StringComparer.Ordinal);

    // What follows the colon is told where the set-up stands: "skill:Slam", "place:Place_Forest".
    private static IEnumerable<string> Topics => ByName.Keys.Where(static name => name.EndsWith(':')).Order(StringComparer.Ordinal);

    /// <summary>Lays it out in the running game. A screen without a set-up opens by its state's name, such as "Tavern".</summary>
    public static void Open(string name)
    {
        if (name.Split(':', 2) is [var topic, var thing] && ByName.TryGetValue(topic + ":", out var general))
            general.CreateDelegate<Action<string>>()(thing);
        else if (ByName.TryGetValue(name, out var method))
            method.CreateDelegate<Action>()();
        else if (Enum.TryParse<PanelStates>(name, out var screen) && Enum.IsDefined(screen))
            ScreenHelper.Instance.Trigger(screen);
        else
        {
            throw new ArgumentException(
                $"There is no set-up \"{name}\"; there are: {string.Join(", ", Names)}, with the name of a thing {string.Join(" ", Topics)}, "
                + $"and all screens, such as {PanelStates.Tavern}.");
        }
    }
}
