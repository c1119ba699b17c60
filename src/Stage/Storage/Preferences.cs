/*
 * Keeps name and text pairs in memory, loaded once by the constructor; the number getters parse
 * the text at each call. Setting or removing a value marks the whole set as changed, and Flush
 * writes all of it. Unless WritesAtOnce is on, the owner has to call Flush before the game ends,
 * or the changes are lost. A file that can't be used leads to an empty set, not to an exception.
 */
using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Small things that this device remembers between games, by name.</summary>
public sealed class Preferences
{
    private readonly string _file;
    private readonly Dictionary<string, string> _values = [];
    /// <summary>
    /// Names already warned about, so that a getter called again and again logs a bad value once.
    /// </summary>
    private readonly HashSet<string> _told = [];
    private bool _isChanged;

    public Preferences(string file)
    {
        _file = file;
        if (!File.Exists(file))
            return;
        try
        {
            _values = Values.Read(file);
        }
        catch (JsonException error)
        {
            SetAside($"{ContentProblem.Of(file, error)}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            SetAside($"{file}: can't be read ({error.Message})");
        }
    }

    public static Preferences Current => Scene.Current.Service<Preferences>();

    /// <summary>Whether each change is written at once, rather than by <see cref="Flush"/>.</summary>
    public bool WritesAtOnce { get; set; }

    public bool Has(string name) => _values.ContainsKey(name);

    public int GetInt(string name, int otherwise = 0) => Checked(name, ParseUtility.TryParseInt(Find(name), out var value), value, otherwise);

    public float GetFloat(string name, float otherwise = 0) => Checked(name, ParseUtility.TryParseFloat(Find(name), out var value), value, otherwise);

    public string GetText(string name, string otherwise = "") => Find(name) ?? otherwise;

    public void Set(string name, int value) => Set(name, value.ToString());

    public void Set(string name, float value) => Set(name, value.ToString("R"));

    public void Set(string name, string value)
    {
        // An equal value causes no write. Find gives null for an unknown name, so even an empty
        // text counts as a change there.
        if (Find(name) == value)
            return;
        _values[name] = value;
        Changed();
    }

    public void Remove(string name)
    {
        if (_values.Remove(name))
            Changed();
    }

    /// <summary>Writes what has changed. A full disk costs the preferences, not the game.</summary>
    public void Flush()
    {
        if (!_isChanged)
            return;
        try
        {
            AtomicFile.Write(_file, Values.Write(_values));
            // The mark is cleared only after the write: if that throws, it stays, and the next
            // Flush tries again.
            _isChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_file}: can't be written ({error.Message}); the preferences last until the game ends");
        }
    }

    private string? Find(string name) => _values.GetValueOrDefault(name);

    /// <summary>
    /// A missing name gives the fallback silently, an unreadable value gives it with a warning:
    /// "loud" read by GetFloat with 1 as fallback returns 1.
    /// </summary>
    private T Checked<T>(string name, bool isRead, T value, T otherwise)
    {
        if (!isRead && Has(name) && _told.Add(name))
            Log.Warning($"{_file}: \"{name}\" is \"{Find(name)}\", which makes no sense; {otherwise} is taken");
        return isRead ? value : otherwise;
    }

    private void Changed()
    {
        _isChanged = true;
        if (WritesAtOnce)
            Flush();
    }

    private void SetAside(string problem)
    {
        try
        {
            // The file is set aside while the message is being put together; if that throws, the
            // shorter message below is logged instead.
            Log.Error($"{problem}; starting with the usual preferences, the old file is kept as {AtomicFile.SetAside(_file)}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{problem}; starting with the usual preferences");
        }
    }
}
