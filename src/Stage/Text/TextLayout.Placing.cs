/*
 * Turns the wrapped text into pieces with positions, and finds the printed width and height. Place
 * needs _wrapped and _printedSize to be final. It carries x, y and the previous letter from run to
 * run, so one line can hold pieces of several runs. A bounded line is aligned as soon as it ends,
 * a free text in a second pass over the finished pieces.
 */
namespace FiveChairs.Stage;

// Here: where the pieces stand.
public sealed partial class TextLayout
{
    private void Place()
    {
        _pieces.Clear();
        _printedWidth = 0;
        var (x, y, lineStart) = (0f, Baseline(), 0);
        var lines = 1;
        var previous = '\0';
        foreach (var run in ReadsMarkup ? Markup.Read(_wrapped) : [new TextRun(_wrapped)])
        {
            var size = run.Style.HasFlag(TextStyle.Sub) || run.Style.HasFlag(TextStyle.Sup) ? _printedSize * SmallLetters : _printedSize;
            if (run.Icon is { } icon)
            {
                // An icon is a piece without text; the letter after it is measured as if it began
                // a line.
                Add(run, "", (Font.IconWidth(icon) * size) + LetterSpacing, size);
                previous = '\0';
                continue;
            }

            // Start may equal the length: after "a\n" the last part is empty, adds no piece, and
            // the loop ends there.
            for (var start = 0; start <= run.Text.Length;)
            {
                var end = run.Text.IndexOf('\n', start);
                var part = run.Text[start..(end < 0 ? run.Text.Length : end)];
                if (part.Length > 0)
                    Add(run, part, Measure(part, size, ref previous), size);
                // The line stays open here, because the next run may go on in it.
                if (end < 0)
                    break;
                // Has to come before the reset below, as it reads both x and lineStart.
                EndLine();
                (x, lineStart, previous) = (0, _pieces.Count, '\0');
                y += LineHeight(_printedSize);
                lines++;
                start = end + 1;
            }
        }
        EndLine();
        _printedHeight = lines * LineHeight(_printedSize);
        if (!IsBounded && Align != TextAlign.Left)
            AlignLines(_printedWidth);

        void Add(TextRun run, string text, float width, float size)
        {
            _pieces.Add(new(run, text, x, y, width, size));
            x += width;
        }

        void EndLine()
        {
            _printedWidth = Math.Max(_printedWidth, x);
            if (IsBounded)
                AlignLine(lineStart, _pieces.Count, Width - x);
        }
    }

    // A free text is as wide as its widest line, which is only known at the end.
    private void AlignLines(float width)
    {
        // Pieces of one line share the very same Y, so comparing exactly is enough; empty lines
        // have no pieces and are passed over.
        for (var start = 0; start < _pieces.Count;)
        {
            var end = start + 1;
            while (end < _pieces.Count && _pieces[end].Y == _pieces[start].Y)
                end++;
            AlignLine(start, end, width - _pieces[end - 1].X - _pieces[end - 1].Width);
            start = end;
        }
    }

    private void AlignLine(int start, int end, float room)
    {
        // Room is negative for a line that sticks out: 120 in a width of 100 moves 10 to the left
        // when centred, 20 when right-aligned.
        var shift = Align switch { TextAlign.Centre => room / 2, TextAlign.Right => room, _ => 0 };
        for (var i = start; i < end && shift != 0; i++)
            _pieces[i] = _pieces[i] with { X = _pieces[i].X + shift };
    }

    private float Measure(string text, float size, ref char previous)
    {
        var width = 0f;
        foreach (var character in text)
        {
            var advance = Font.Advance(character, previous);
            // A character without advance gets no letter spacing either, and the next one is still
            // measured against the letter before it.
            if (advance == 0)
                continue;
            width += (advance * size) + LetterSpacing;
            previous = character;
        }
        return width;
    }

    private float LineHeight(float size) => Font.LineHeight * size;

    // Korean letters stand a little high in their line.
    private float Baseline() => Language == Language.Korean && _wrapped.AsSpan().ContainsAnyInRange('\u3000', '\uFFFF') ? 1 : 0;
}
