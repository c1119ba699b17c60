using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// Text with its own size, colour and markup. It shows the text of a key in the player's language, or literal text.
/// Draw its <see cref="Pieces"/> right and down from <see cref="TextOrigin"/>.
/// </summary>
public class Label : Widget
{
    private static readonly PlainFont NoFont = new();

    private readonly TextLayout _layout = new(NoFont);
    private object?[] _arguments;
    private string? _literal;
    private Language? _language;
    private Vector2 _region;

    public Label(string key = "", params object?[] arguments)
    {
        Key = key;
        _arguments = arguments;
        _layout.FontSize = 10;
    }

    /// <summary>A label with text that no sheet holds: a number, a player's name.</summary>
    public static Label Of(string text) => new() { Text = text, Name = "Label" };

    /// <summary>The text's key; setting it replaces literal text.</summary>
    public string Key
    {
        get;
        set
        {
            field = value;
            _literal = null;
            Reread();
        }
    }

    public string Sheet
    {
        get;
        set
        {
            field = value;
            Reread();
        }
    }

    = Texts.DefaultSheet;

    /// <summary>What it says, tags included; setting it shows literal text.</summary>
    public string Text
    {
        get => Layout.Text;
        set
        {
            if (_literal == value)
                return;
            _literal = value;
            Reread();
        }
    }

    /// <summary>What it says without tags.</summary>
    public string PlainText => Markup.Strip(Text);

    public float FontSize
    {
        get => _layout.FontSize;
        set
        {
            _layout.FontSize = value;
            Changed();
        }
    }

    /// <summary>What becomes of text that is larger than the size it was given.</summary>
    public TextFit Fit
    {
        get => _layout.Fit;
        set
        {
            _layout.Fit = value;
            Changed();
        }
    }

    /// <summary>0 for no limit.</summary>
    public int MaxLines
    {
        get => _layout.MaxLines;
        set
        {
            _layout.MaxLines = value;
            Changed();
        }
    }

    /// <summary>Follows the pivot while null: text that hangs on its left edge is set to the left.</summary>
    public TextAlign? Align { get; set => Change(ref field, value); }

    /// <summary>False shows tags as they are written: for names and texts from outside.</summary>
    public bool ReadsMarkup
    {
        get => _layout.ReadsMarkup;
        set
        {
            _layout.ReadsMarkup = value;
            Changed();
        }
    }

    /// <summary>Its pieces keep no colours of their own.</summary>
    public bool HasOneColour { get; set => Change(ref field, value); }

    /// <summary>The colour around the letters; none while null.</summary>
    public Colour? Outline { get; set => Change(ref field, value); }

    /// <summary>How far the outline reaches, in canvas units.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); } = 0.8f;

    /// <summary>As large as its text, or as the region it was given. Setting it gives the region; a height of 0 means as high as needed.</summary>
    public override Vector2 Size
    {
        get => Fit switch
        {
            TextFit.Free => PrintedSize,
            TextFit.GrowHeight => new(_region.X > 0 ? _region.X : PrintedSize.X, PrintedSize.Y),
            _ => new(_region.X > 0 ? _region.X : PrintedSize.X, _region.Y > 0 ? _region.Y : PrintedSize.Y),
        };
        set
        {
            if (_region == value)
                return;
            _region = value;
            Changed();
        }
    }

    /// <summary>Whether all of the text is there, with no word split.</summary>
    public bool Fits => Layout.Fits;

    /// <summary>How large the text itself is, known at once.</summary>
    public Vector2 PrintedSize => new(Layout.PrintedWidth, Layout.PrintedHeight);

    /// <summary>The text after wrapping, line breaks and tags included.</summary>
    public string WrappedText => Layout.WrappedText;

    /// <summary>What to draw: right and down from <see cref="TextOrigin"/>.</summary>
    public IReadOnlyList<TextPiece> Pieces => Layout.Pieces;

    /// <summary>The upper left corner of the text, in the label's own coordinates.</summary>
    public Vector2 TextOrigin
    {
        get
        {
            var (bounds, printed) = (Bounds, PrintedSize);
            // Text lower than its region hangs where the pivot is: at the top, in the middle, at the bottom.
            var top = bounds.Top - ((1 - Pivot.Y) * (bounds.Height - printed.Y));
            // A bounded layout aligns its lines itself.
            var left = bounds.Left + (Fit == TextFit.Free || _region.X <= 0 ? Share * (bounds.Width - printed.X) : 0);
            return new(left, top);
        }
    }

    /// <summary>Stands in for a picture that isn't drawn yet; not a caption.</summary>
    public bool IsStandIn { get; init; }

    protected override string DefaultName => Key.Length > 0 ? Key : "Label";

    private float Share => _layout.Align switch { TextAlign.Left => 0, TextAlign.Right => 1, _ => 0.5f };

    private TextLayout Layout
    {
        get
        {
            var scene = Scene.Current;
            _layout.Font = scene.Find<IFont>() ?? NoFont;
            _layout.Align = Align ?? Pivot.X switch { <= 0.25f => TextAlign.Left, >= 0.75f => TextAlign.Right, _ => TextAlign.Centre };
            _layout.Width = _region.X;
            _layout.Height = _region.Y;
            var texts = scene.Find<Texts>();
            if (_language is not null && (texts is null || texts.Language == _language))
                return _layout;
            _language = texts?.Language ?? Language.English;
            _layout.Language = _language;
            _layout.Text = _literal ?? (Key.Length == 0 ? "" : texts?.Get(Key, Sheet, _arguments) ?? Key);
            return _layout;
        }
    }

    /// <summary>Shows a key's text with its {0}, {1} ... filled in.</summary>
    public void ShowText(string key, params object?[] arguments)
    {
        _arguments = arguments;
        Key = key;
    }

    /// <summary>The colour of a piece, the label's own colour and opacity included. Icons keep the colours they were drawn in.</summary>
    public Colour ColourOf(TextRun run)
    {
        var colour = run.Colour is { } own && !HasOneColour ? own with { A = own.A * Colour.A } : Colour;
        return (run.Icon is null ? colour : Colour.White) with { A = colour.A * run.Alpha };
    }

    /// <summary>The address of the link at a point of the scene, or null.</summary>
    public string? UrlAt(Vector2 scenePoint)
    {
        var point = Object.FromScene(scenePoint) - TextOrigin;
        return Layout.UrlAt(point.X, -point.Y);
    }

    /// <summary>How wide a text would be in this label's letters, tags not read.</summary>
    public float Measure(string text) =>
        new TextLayout(Scene.Current.Find<IFont>() ?? NoFont) { Text = text, FontSize = FontSize, ReadsMarkup = false }.PrintedWidth;

    private void Reread()
    {
        _language = null;
        Changed();
    }
}
