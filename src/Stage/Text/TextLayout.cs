namespace FiveChairs.Stage;

/// <summary>
/// Places a label's text: where each piece stands, how large the whole is, which link lies under a point.
/// Measured when first asked for after a change, then kept.
/// </summary>
public sealed class TextLayout(IFont font)
{
    /// <summary>Shrinking stops here: capitals below 11 pixels in a small window can't be read.</summary>
    public const float SmallestFontSize = 7;

    private const float ShrinkStep = 0.5f;
    private const float SmallLetters = 0.75f; // lowered and raised text
    private const float Boundless = 1000000;

    private readonly List<TextPiece> _pieces = [];
    private bool _isMeasured;
    private float _printedWidth;
    private float _printedHeight;
    private float _printedSize;
    private bool _fits;
    private string _wrapped = "";

    public IFont Font { get; set => Change(ref field, value); } = font;

    public string Text { get; set => Change(ref field, value); } = "";

    /// <summary>False shows tags as they are written.</summary>
    public bool ReadsMarkup { get; set => Change(ref field, value); } = true;

    public float FontSize { get; set => Change(ref field, value); } = 12;

    public float LetterSpacing { get; set => Change(ref field, value); }

    public float LineSpacing { get; set => Change(ref field, value); }

    /// <summary>The region's width; 0 for no limit.</summary>
    public float Width { get; set => Change(ref field, value); }

    /// <summary>The region's height; 0 for no limit.</summary>
    public float Height { get; set => Change(ref field, value); }

    /// <summary>0 for no limit.</summary>
    public int MaxLines { get; set => Change(ref field, value); }

    public TextFit Fit { get; set => Change(ref field, value); }

    public TextAlign Align { get; set => Change(ref field, value); }

    /// <summary>Decides where lines may break.</summary>
    public Language Language { get; set => Change(ref field, value); } = Language.English;

    public IReadOnlyList<TextPiece> Pieces => Measured()._pieces;

    public float PrintedWidth => Measured()._printedWidth;

    public float PrintedHeight => Measured()._printedHeight;

    /// <summary>The font size after shrinking.</summary>
    public float PrintedFontSize => Measured()._printedSize;

    /// <summary>Whether all of the text is there, with no word split.</summary>
    public bool Fits => Measured()._fits;

    /// <summary>The text with its line feeds, tags included.</summary>
    public string WrappedText => Measured()._wrapped;

    private bool IsBounded => Fit != TextFit.Free && Width > 0;

    /// <summary>The link at a point, measured like the pieces; null when there is none.</summary>
    public string? UrlAt(float x, float y)
    {
        foreach (var piece in Measured()._pieces)
        {
            if (piece.Run.Url is { } url && x >= piece.X && x < piece.X + piece.Width && y >= piece.Y && y < piece.Y + LineHeight(_printedSize))
                return url;
        }
        return null;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        _isMeasured = false;
    }

    private TextLayout Measured()
    {
        if (_isMeasured)
            return this;
        _isMeasured = true;
        var text = Markup.BreakLines(Text);
        _printedSize = FontSize;
        _wrapped = text;
        _fits = !IsBounded || Wrap(text, Height, MaxLines);
        if (Fit == TextFit.Shrink && !_fits)
            Shrink(text);
        Place();
        return this;
    }

    private void Shrink(string text)
    {
        while (!_fits && _printedSize > SmallestFontSize)
        {
            _printedSize = Math.Max(SmallestFontSize, _printedSize - ShrinkStep);
            _fits = Wrap(text, Height, MaxLines);
        }
        // Better a text that sticks out than one that lacks its end.
        if (!_fits)
            Wrap(text, 0, 0);
    }

    private bool Wrap(string text, float height, int maxLines)
    {
        var limited = Fit != TextFit.GrowHeight && height > 0;
        var lineHeight = LineHeight(_printedSize);
        var wrap = JapaneseWordWrap.IsActive(Language) || Language == Language.Chinese
            ? new JapaneseWordWrap(Font)
            : new WordWrap(Font) { KeepsWords = Language == Language.Korean };
        wrap.RegionWidth = Width;
        wrap.RegionHeight = limited ? Math.Max(height, lineHeight) : Boundless;
        wrap.FontScale = _printedSize;
        wrap.FinalLineHeight = lineHeight;
        wrap.FinalSpacingX = LetterSpacing;
        wrap.MaxLines = maxLines;
        wrap.ReadsMarkup = ReadsMarkup;
        return wrap.WrapText(text, out _wrapped, Fit == TextFit.Ellipsis);
    }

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
                Add(run, "", (Font.IconWidth(icon) * size) + LetterSpacing, size);
                previous = '\0';
                continue;
            }

            for (var start = 0; start <= run.Text.Length;)
            {
                var end = run.Text.IndexOf('\n', start);
                var part = run.Text[start..(end < 0 ? run.Text.Length : end)];
                if (part.Length > 0)
                    Add(run, part, Measure(part, size, ref previous), size);
                if (end < 0)
                    break;
                EndLine();
                (x, lineStart, previous) = (0, _pieces.Count, '\0');
                y += LineHeight(_printedSize);
                lines++;
                start = end + 1;
            }
        }
        EndLine();
        _printedHeight = (lines * LineHeight(_printedSize)) - LineSpacing;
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
            if (advance == 0)
                continue;
            width += (advance * size) + LetterSpacing;
            previous = character;
        }
        return width;
    }

    private float LineHeight(float size) => (Font.LineHeight * size) + LineSpacing;

    // Korean letters stand a little high in their line.
    private float Baseline() => Language == Language.Korean && _wrapped.AsSpan().ContainsAnyInRange('\u3000', '\uFFFF') ? 1 : 0;
}
