using System.Text;

namespace FiveChairs.Stage;

/// <summary>Breaks a text into lines that fit a region: between words, and at any character once East Asian ones occur.</summary>
public class WordWrap(IFont font)
{
    private const char FirstEastern = '\u3000';
    private const string Ellipsis = "...";

    private string _text = "";
    private StringBuilder _output = new(0);
    private int _at;
    private int _start; // of the word that isn't in the output yet
    private int _line;
    private int _lastLine;
    private float _remaining;
    private char _previous; // on the same line
    private bool _lineIsEmpty;
    private bool _eastern;
    private bool _fits;

    // Where an ellipsis would still fit, and where its line begins in the text and in the output.
    private int _cut;
    private int _lineStart;
    private int _lineOutput;
    private float _ellipsisWidth;

    public float RegionWidth { get; set; }

    public float RegionHeight { get; set; }

    public float FontScale { get; set; } = 1;

    public float FinalLineHeight { get; set; }

    /// <summary>Extra room after each letter.</summary>
    public float FinalSpacingX { get; set; }

    /// <summary>0 for as many as the region is high.</summary>
    public int MaxLines { get; set; }

    /// <summary>Whether words stay whole even in East Asian letters, as in Korean.</summary>
    public bool KeepsWords { get; set; }

    public bool ReadsMarkup { get; set; } = true;

    /// <summary>Fills in the line feeds, and drops what the region can't hold.</summary>
    /// <returns>Whether all of the text fits without splitting a word.</returns>
    public bool WrapText(string text, out string finalText, bool useEllipsis = false)
    {
        finalText = "";
        if (RegionWidth < 1 || RegionHeight < 1 || FinalLineHeight < 1)
            return false;
        var height = MaxLines > 0 ? Math.Min(RegionHeight, FinalLineHeight * MaxLines) : RegionHeight;
        _lastLine = (int)MathF.Floor(Math.Min(MaxLines > 0 ? MaxLines : 1000000, height / FinalLineHeight) + 0.01f);
        if (_lastLine == 0)
            return false;

        _text = text.Length == 0 ? " " : text;
        _output = new(_text.Length + 8);
        _ellipsisWidth = 3 * ((font.Advance('.', '.') * FontScale) + FinalSpacingX);
        (_line, _fits, _eastern) = (0, true, false);
        BeginLine(0);
        while (_at < _text.Length && TakeNext(useEllipsis))
        {
        }

        TakeWord(_at);
        finalText = _output.ToString();
        return _fits && _at == _text.Length;
    }

    /// <summary>The place at or before an overflowing character where the line may break.</summary>
    public virtual int FindWordWrapOffset(string text, int start, int offset) => offset;

    /// <summary>Goes on by a letter, an icon or a tag.</summary>
    /// <returns>False when the region can't hold it.</returns>
    private bool TakeNext(bool useEllipsis)
    {
        var character = _text[_at];
        _eastern |= character >= FirstEastern && !KeepsWords;
        if (character == '\n')
            return TakeLineFeed();
        if (ReadsMarkup && Markup.TagAt(_text, _at) is > 0 and var tag)
        {
            _at += tag;
            return true;
        }

        var icon = IconAt(_at);
        var width = WidthOf(icon, character, _previous);
        if (width > 0 || IsSpace(character))
        {
            if (_remaining >= _ellipsisWidth)
                _cut = _at;
            _remaining -= width + FinalSpacingX;
            if (IsSpace(character) && !_eastern && _start < _at)
                EndWord();
            if (MathF.Round(_remaining) < 0)
                return BreakLine(icon, useEllipsis);
            _previous = icon is null ? character : '\0';
        }

        _at += LengthOf(icon);
        return true;
    }

    private bool TakeLineFeed()
    {
        if (_line == _lastLine)
            return false;
        TakeWord(_at + 1);
        BeginLine(_at + 1);
        return true;
    }

    private void EndWord()
    {
        // A space that would stick out of the last line stays away.
        TakeWord(_line == _lastLine && _remaining <= 0 ? _at : _at + 1);
        _start = _at + 1;
        _lineIsEmpty = false;
    }

    /// <summary>What comes next would stick out of the line.</summary>
    private bool BreakLine(string? icon, bool useEllipsis)
    {
        if (!_lineIsEmpty && _line < _lastLine)
        {
            EndLine();
            BeginLine(_start); // with all of the word
            return true;
        }

        if (useEllipsis && _line == _lastLine && _cut > 0 && _ellipsisWidth < RegionWidth)
        {
            PutEllipsis();
            return false;
        }

        if (icon is null)
            _at = FindWordWrapOffset(_text, _start, _at);
        TakeWord(_at);
        var isSpace = IsSpace(_text[_at]);
        _fits &= isSpace || _eastern;
        if (_line == _lastLine)
            return false;
        EndLine();
        BeginLine(isSpace ? _at + 1 : _at);
        if (!isSpace)
            TakeFirst();
        return true;
    }

    // The line has it even if it is wider.
    private void TakeFirst()
    {
        var icon = IconAt(_at);
        _remaining -= WidthOf(icon, _text[_at], '\0') + FinalSpacingX;
        _at += LengthOf(icon);
    }

    private void PutEllipsis()
    {
        _output.Length = _lineOutput;
        _output.Append(_text.AsSpan(_lineStart, _cut - _lineStart).TrimEnd(' ')).Append(Ellipsis);
        _start = _at; // the rest is dropped
    }

    private void TakeWord(int end)
    {
        if (_start < end)
            _output.Append(_text, _start, end - _start);
        _start = end;
    }

    private void BeginLine(int at)
    {
        (_at, _start, _remaining, _lineIsEmpty, _previous) = (at, at, RegionWidth, true, '\0');
        (_cut, _lineStart, _lineOutput) = (-1, at, _output.Length);
        _line++;
    }

    private void EndLine()
    {
        if (_output.Length > 1 && _output[^1] == ' ')
            _output[^1] = '\n';
        else
            _output.Append('\n');
    }

    private string? IconAt(int at) => ReadsMarkup ? Markup.IconAt(_text, at) : null;

    private static int LengthOf(string? icon) => icon is null ? 1 : icon.Length + 2;

    private float WidthOf(string? icon, char character, char previous) =>
        (icon is null ? font.Advance(character, previous) : font.IconWidth(icon)) * FontScale;

    private static bool IsSpace(char character) => character is ' ' or '\u2009' or '\u200A' or '\u200B';
}
