using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>A line of the form "word word key=value key=value": the common base of scores, sounds and instruments.</summary>
internal sealed class SoundLine
{
    private readonly Dictionary<string, string> _values = [];
    private readonly string _where;

    public SoundLine(string where, string text)
    {
        _where = where;
        Text = text;
        foreach (var token in text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (token.IndexOf('=') is > 0 and var i)
                _values[token[..i]] = token[(i + 1)..];
            else
                Words.Add(token);
        }
    }

    public string Text { get; }

    public List<string> Words { get; } = [];

    public float this[string key, float otherwise] => _values.TryGetValue(key, out var value) ? Number(value) : otherwise;

    /// <summary>The lines of a file without comments and blanks.</summary>
    public static IEnumerable<SoundLine> ReadAll(string file, string text)
    {
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = raw.Split("//")[0].Trim();
            if (line != "")
                yield return new($"{file}:{number}", line);
        }
    }

    public FormatException Error(string problem, Exception? cause = null) => new($"{_where}: {problem}", cause);

    /// <summary>The word at this place, or an error that says what belongs there.</summary>
    public string Word(int index, string meaning) =>
        index < Words.Count ? Words[index] : throw Error($"\"{Text}\" ends early; add {meaning}");

    public string Value(string key, string otherwise = "") => _values.GetValueOrDefault(key, otherwise);

    public float[] List(string key, string otherwise) => [.. Value(key, otherwise).Split('>').Select(Number)];

    /// <summary>Groups of numbers, as in "2:.5,3:.25".</summary>
    public float[][] Table(string key, int columns)
    {
        var rows = Value(key).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(row => row.Split(':').Select(Number).ToArray()).ToArray();
        return rows.All(row => row.Length == columns) ? rows : throw Error($"{key}={Value(key)} needs {columns} numbers in each group, as in 1:1");
    }

    /// <summary>Guards against misspelt settings, which would otherwise go unheard.</summary>
    public void Allow(params ReadOnlySpan<string> keys)
    {
        foreach (var key in _values.Keys)
        {
            if (!keys.Contains(key))
                throw Error($"unknown setting \"{key}\"; it can be {string.Join(", ", keys.ToArray())}");
        }
    }

    /// <summary>A number, or a note's name, which gives its frequency in Hz.</summary>
    public float Number(string text)
    {
        if (text != "" && char.IsLetter(text[0]))
            return Pitch.Hz(Pitch.Midi(text));
        return float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Error($"found \"{text}\"; write a number or a note such as a4");
    }
}
