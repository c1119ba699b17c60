namespace FiveChairs.Stage;

/// <summary>
/// Places a label's text: where each piece stands, how large the whole is, which link lies under a point.
/// Measured when first asked for after a change, then kept.
/// </summary>
public sealed partial class TextLayout(IFont font)
{
    /// <summary>Shrinking stops here: capitals below 11 pixels in a small window can't be read.</summary>
    public const float SmallestFontSize = 7.5f;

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
        if (_fits && _wrapped != text)
            FillLastLines(text);
        _wrapped = _wrapped.Replace(" ·\n", "\n", StringComparison.Ordinal); // the end of the line parts them well enough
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
        if (!_fits && MaxLines == 1 && !text.Contains('\n', StringComparison.Ordinal))
            _wrapped = text; // and better one line than a word in two
        else if (!_fits)
            Wrap(text, 0, 0);
    }

    private bool Wrap(string text, float height, int maxLines) => Wrap(text, Width, height, maxLines, out _wrapped);

    private bool Wrap(string text, float width, float height, int maxLines, out string wrapped)
    {
        var limited = Fit != TextFit.GrowHeight && height > 0;
        var lineHeight = LineHeight(_printedSize);
        var wrap = JapaneseWordWrap.IsActive(Language) || Language == Language.Chinese
            ? new JapaneseWordWrap(Font)
            : new WordWrap(Font) { KeepsWords = Language == Language.Korean };
        wrap.RegionWidth = width;
        wrap.RegionHeight = limited ? Math.Max(height, lineHeight) : Boundless;
        wrap.FontScale = _printedSize;
        wrap.FinalLineHeight = lineHeight;
        wrap.FinalSpacingX = LetterSpacing;
        wrap.MaxLines = maxLines;
        wrap.ReadsMarkup = ReadsMarkup;
        return wrap.WrapText(text, out wrapped, Fit == TextFit.Ellipsis);
    }
}
