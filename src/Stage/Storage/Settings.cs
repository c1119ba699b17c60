using System.Collections;
using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>
/// What a build or its owner decides: web addresses, keys, the cheats switch. Later sources win: settings files in their
/// order, variables such as FIVE_CHAIRS_CHEATS, then the command line: --cheats, --cheats=false or --cheats false.
/// </summary>
public sealed class Settings
{
    private const string VariablePrefix = "FIVE_CHAIRS_";

    // Names are written webSupport in a file, WEB_SUPPORT as a variable and --web-support on the command line.
    private readonly Dictionary<string, string> _values = [];
    private readonly HashSet<string> _told = [];

    public static Settings Current => Scene.Current.Service<Settings>();

    /// <summary>Adds a settings file, if it is there; one that can't be used is reported and left out.</summary>
    public Settings AddFile(string file)
    {
        try
        {
            if (File.Exists(file))
            {
                foreach (var (name, value) in Values.Read(file))
                    Set(name, value);
            }
        }
        catch (JsonException error)
        {
            Log.Error($"{ContentProblem.Of(file, error)}; its settings are left out");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file}: can't be read ({error.Message}); its settings are left out");
        }
        return this;
    }

    /// <summary>Forgets these: only the next sources decide them.</summary>
    public Settings Without(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            _values.Remove(Plain(name));
        return this;
    }

    public Settings AddVariables() => AddVariables(Environment.GetEnvironmentVariables());

    public Settings AddArguments(IReadOnlyList<string> arguments)
    {
        for (var i = 0; i < arguments.Count; i++)
        {
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal))
                continue;
            var name = arguments[i][2..];
            if (name.Split('=', 2) is [var left, var right])
                Set(left, right);
            else if (i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--", StringComparison.Ordinal))
                Set(name, arguments[++i]);
            else
                Set(name, "true");
        }
        return this;
    }

    public void Set(string name, string value) => _values[Plain(name)] = value;

    public bool Has(string name) => Find(name) is not null;

    public string GetText(string name, string otherwise = "") => Find(name) ?? otherwise;

    public bool GetBool(string name)
    {
        if (ParseUtility.TryParseBool(Find(name), out var value))
            return value;
        // The value stays out of the log: it may be a key.
        if (Has(name) && _told.Add(name))
            Log.Error($"The setting {name} must be true or false; false is taken");
        return false;
    }

    public Settings AddVariables(IDictionary variables)
    {
        foreach (DictionaryEntry variable in variables)
        {
            if (variable.Key is string name && name.StartsWith(VariablePrefix, StringComparison.Ordinal))
                Set(name[VariablePrefix.Length..], variable.Value as string ?? "");
        }
        return this;
    }

    private static string Plain(string name) =>
        name.Replace("-", "", StringComparison.Ordinal).Replace("_", "", StringComparison.Ordinal).ToLowerInvariant();

    private string? Find(string name) => _values.GetValueOrDefault(Plain(name));
}
