namespace FiveChairs.Stage;

/// <summary>One sheet of texts: a row a key, a column a language or a remark for the game (speaker, mood ...).</summary>
/// <remarks>Never changes once read, so several games may share it. Languages that nobody speaks aren't kept; each is read when first asked for.</remarks>
public sealed class TextSheet
{
    private const string KeyColumn = "key";

    private static readonly HashSet<string> Translations = [.. Language.All.Except([Language.English]).Select(static language => language.Column)];

    private readonly string _file;
    private readonly Func<string> _read;
    private readonly string[] _columns;
    private readonly Dictionary<string, int> _rows = new(StringComparer.Ordinal);
    private readonly List<int> _lines = [];
    private readonly string[]?[] _texts; // by column and row
    private readonly IReadOnlyList<TextSheet> _parts;

    /// <summary>Reads the sheet; the file is only named in the problems.</summary>
    /// <param name="parts">Sheets whose rows belong to this one, too.</param>
    public TextSheet(string file, string csv, params IReadOnlyList<TextSheet> parts)
        : this(file, () => csv, parts)
    {
    }

    /// <summary>Reads the sheet, and again whenever a further language is asked for.</summary>
    public TextSheet(string file, Func<string> read, params IReadOnlyList<TextSheet> parts)
    {
        _parts = parts;
        _file = file;
        _read = read;
        var csv = read();
        var problems = new List<ContentProblem>();
        var reader = new CsvReader(csv, (line, message) => problems.Add(new(file, line, message)));
        var row = new List<Cell>();

        reader.ReadRow(row);
        _columns = [.. row.ConvertAll(cell => cell.Read(csv).Trim())];
        if (_columns is not [KeyColumn, ..] || !_columns.Contains(Language.English.Column))
            problems.Add(new(file, 1, $"the columns are \"{string.Join(',', _columns)}\", must begin with \"key,en\""));

        var kept = Enumerable.Range(0, _columns.Length).Where(i => !Translations.Contains(_columns[i])).ToArray();
        var texts = Array.ConvertAll(kept, static _ => new List<string>());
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
            _lines.Add(reader.RowLine);
            for (var i = 0; i < kept.Length; i++)
                texts[i].Add(kept[i] < row.Count ? row[kept[i]].Read(csv) : "");
        }

        _texts = new string[]?[_columns.Length];
        for (var i = 0; i < kept.Length; i++)
            _texts[kept[i]] = [.. texts[i]];
        HashSet<string> keys = [.. _rows.Keys];
        var doubled =
            from part in parts
            from key in part._rows.Keys
            where !keys.Add(key)
            select new ContentProblem(part._file, 1, $"\"{key}\" stands in another file of the same sheet; keep one of the two");
        Problems = [.. problems, .. parts.SelectMany(part => part.Problems), .. doubled];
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
        return index < 0 ? "" : (_texts[index] ??= ReadColumn(index))[row];
    }

    /// <summary>Reads a language now, so that no text has to wait for it.</summary>
    public void Prepare(Language language)
    {
        var index = Array.IndexOf(_columns, language.Column);
        if (index >= 0)
            _texts[index] ??= ReadColumn(index);
        foreach (var part in _parts)
            part.Prepare(language);
    }

    /// <summary>Translations that lost or gained a mark: what the game fills in, shows as a picture or a colour, or reads as a rule.</summary>
    public IEnumerable<ContentProblem> TranslationProblems() =>
        OwnTranslationProblems().Concat(_parts.SelectMany(part => part.TranslationProblems()));

    /// <summary>The file and line that a key stands in.</summary>
    public ContentProblem Problem(string key, string message)
    {
        if (!_rows.TryGetValue(key, out var row))
            return _parts.FirstOrDefault(part => part.Has(key))?.Problem(key, message) ?? new(_file, 0, message);
        return new(_file, _lines[row], message);
    }

    // Rows are found by their keys: the file may have changed since.
    private string[] ReadColumn(int column)
    {
        var texts = new string[_rows.Count];
        Array.Fill(texts, "");
        try
        {
            var csv = _read();
            var reader = new CsvReader(csv, static (_, _) => { }); // told when the sheet was read
            var cells = new List<Cell>();
            while (reader.ReadRow(cells))
            {
                if (column < cells.Count && _rows.TryGetValue(cells[0].Read(csv), out var row) && texts[row].Length == 0)
                    texts[row] = cells[column].Read(csv);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_file}: can't be read ({error.Message}); English stands in for {_columns[column]}");
        }

        return texts;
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
