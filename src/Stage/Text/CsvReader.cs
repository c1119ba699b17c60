namespace FiveChairs.Stage;

/// <summary>A cell's place in its file. With doubled quotes, two in the file stand for one in the text.</summary>
internal readonly record struct Cell(int Start, int Length, bool HasDoubledQuotes)
{
    public string Read(string csv)
    {
        if (Length == 0)
            return "";
        var text = csv.Substring(Start, Length);
        return HasDoubledQuotes ? text.Replace("\"\"", "\"", StringComparison.Ordinal) : text;
    }
}

/// <summary>Splits comma-separated rows. Texts in quotes may hold commas, line breaks and doubled quotes.</summary>
internal sealed class CsvReader(string csv, Action<int, string> problem)
{
    private int _at = csv.StartsWith('\uFEFF') ? 1 : 0;
    private int _line = 1;

    /// <summary>The line on which the last row began, from 1.</summary>
    public int RowLine { get; private set; }

    /// <summary>Fills <paramref name="row"/> with the next row's cells; false at the end.</summary>
    public bool ReadRow(List<Cell> row)
    {
        row.Clear();
        RowLine = _line;
        if (_at >= csv.Length)
            return false;
        while (true)
        {
            row.Add(_at < csv.Length && csv[_at] == '"' ? QuotedCell() : PlainCell());
            if (_at >= csv.Length)
                return true;
            if (csv[_at++] == ',')
                continue;
            _line++;
            return true;
        }
    }

    private Cell PlainCell()
    {
        var start = _at;
        _at = EndOfCell(start);
        var end = _at > start && csv[_at - 1] == '\r' ? _at - 1 : _at;
        return new(start, end - start, false);
    }

    private Cell QuotedCell()
    {
        var start = _at + 1;
        var doubled = false;
        for (var i = start; i < csv.Length; i++)
        {
            if (csv[i] != '"')
                continue;
            if (i + 1 < csv.Length && csv[i + 1] == '"')
            {
                doubled = true;
                i++;
                continue;
            }
            var openedOn = _line;
            _line += csv.AsSpan(start, i - start).Count('\n');
            _at = EndOfCell(i + 1);
            var rest = csv.AsSpan(i + 1, _at - i - 1).Trim();
            if (rest.Length > 0)
                problem(openedOn, $"\"{rest}\" follows the closing quote; a quote inside a quoted text is written twice");
            return new(start, i - start, doubled);
        }

        problem(_line, "the quote that opens here is never closed; the text is taken up to the line's end");
        _at = csv.IndexOf('\n', start);
        if (_at < 0)
            _at = csv.Length;
        return new(start, _at - start, doubled);
    }

    private int EndOfCell(int from)
    {
        var length = csv.AsSpan(from).IndexOfAny(',', '\n');
        return length < 0 ? csv.Length : from + length;
    }
}
