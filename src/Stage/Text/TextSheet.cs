namespace FiveChairs.Stage;

/// <summary>One sheet of texts: a row a key, a column a language or a remark for the game (speaker, mood ...).</summary>
/// <remarks>Never changes once read, so several games may share it. A cell becomes a string when first asked for.</remarks>
public sealed class TextSheet
{
    private const string KeyColumn = "key";

    private readonly string _file;
    private readonly string _csv;
    private readonly string[] _columns;
    private readonly Dictionary<string, int> _rows = new(StringComparer.Ordinal);
    private readonly List<Cell> _cells = [];
    private readonly string?[] _texts;
    private readonly IReadOnlyList<TextSheet> _parts;

    /// <summary>Reads the sheet; the file is only named in the problems.</summary>
    /// <param name="parts">Sheets whose rows belong to this one, too.</param>
    public TextSheet(string file, string csv, params IReadOnlyList<TextSheet> parts)
    {
        _parts = parts;
        _file = file;
        _csv = csv;
        var problems = new List<ContentProblem>();
        var reader = new CsvReader(csv, (line, message) => problems.Add(new(file, line, message)));
        var row = new List<Cell>();

        reader.ReadRow(row);
        _columns = [.. row.Select(cell => cell.Read(csv).Trim())];
        if (_columns is not [KeyColumn, ..] || !_columns.Contains(Language.English.Column))
            problems.Add(new(file, 1, $"the columns are \"{string.Join(',', _columns)}\", must begin with \"key,en\""));

        while (reader.ReadRow(row))
        {
            var key = row[0].Read(csv);
            if (key.Length == 0)
            {
                if (row.Exists(cell => cell.Length > 0))
                    problems.Add(new(file, reader.RowLine, "the row has texts but no key in its first cell"));
                continue;
            }
            if (row.Count > _columns.Length)
                problems.Add(new(file, reader.RowLine,
                    $"\"{key}\" has {row.Count} cells for {_columns.Length} columns; a text with a comma stands in quotes"));
            if (!_rows.TryAdd(key, _rows.Count))
            {
                problems.Add(new(file, reader.RowLine, $"\"{key}\" stands here a second time; keep one of the two"));
                continue;
            }
            for (var column = 0; column < _columns.Length; column++)
                _cells.Add(column < row.Count ? row[column] : default);
        }
        _texts = new string?[_cells.Count];
        Problems = [.. problems, .. parts.SelectMany(part => part.Problems), .. parts.SelectMany((part, i) =>
            part._rows.Keys.Where(key => _rows.ContainsKey(key) || parts.Take(i).Any(earlier => earlier.Has(key)))
                .Select(key => new ContentProblem(part._file, 1, $"\"{key}\" stands in another file of the same sheet; keep one of the two")))];
    }

    public IReadOnlyList<ContentProblem> Problems { get; }

    public IReadOnlyCollection<string> Keys => _parts.Count == 0 ? _rows.Keys : [.. _rows.Keys, .. _parts.SelectMany(part => part.Keys)];

    public IReadOnlyList<string> Columns => _columns;

    public bool Has(string key) => Find(key, KeyColumn) is not null;

    /// <summary>The text of a key in a column: empty when the cell or the column is, null when there is no such key.</summary>
    public string? Find(string key, string column)
    {
        if (!_rows.TryGetValue(key, out var row))
        {
            foreach (var part in _parts)
            {
                if (part.Find(key, column) is { } text)
                    return text;
            }

            return null;
        }

        var index = Array.IndexOf(_columns, column);
        if (index < 0)
            return "";
        index += row * _columns.Length;
        return _texts[index] ??= _cells[index].Read(_csv);
    }

    /// <summary>Translations that lost or gained a mark: what the game fills in, shows as a picture or a colour, or reads as a rule.</summary>
    public IEnumerable<ContentProblem> TranslationProblems() =>
        OwnTranslationProblems().Concat(_parts.SelectMany(part => part.TranslationProblems()));

    /// <summary>The file and line that a key stands in.</summary>
    public ContentProblem Problem(string key, string message)
    {
        if (!_rows.TryGetValue(key, out var row))
            return _parts.FirstOrDefault(part => part.Has(key))?.Problem(key, message) ?? new(_file, 0, message);
        return new(_file, 1 + _csv.AsSpan(0, _cells[row * _columns.Length].Start).Count('\n'), message);
    }

    private IEnumerable<ContentProblem> OwnTranslationProblems()
    {
        foreach (var key in _rows.Keys)
        {
            string? english = null;
            foreach (var language in Language.All)
            {
                var text = Find(key, language.Column);
                if (string.IsNullOrEmpty(text) || language == Language.English)
                    continue;
                english ??= TranslationRules.Marks(Find(key, Language.English.Column) ?? "");
                if (TranslationRules.Marks(text) is var marks && marks != english)
                    yield return Problem(key, $"\"{key}\" has \"{marks}\" for {language.Column}, must have \"{english}\" as in en");
            }
        }
    }
}
