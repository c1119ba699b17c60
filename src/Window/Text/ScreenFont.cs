using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>The game's letters: a friendly bold face, and others for the letters that it lacks.</summary>
internal sealed class ScreenFont : IFont
{
    // Bold faces set words close together; with outlines, small ones would run into each other.
    private const float LeastBlank = 0.29f;

    private const string Own = "Cantarell-ExtraBold.otf";

    private readonly SortedList<string, Typeface> _files = new(StringComparer.Ordinal);
    private readonly Dictionary<char, Letter> _letters = [];
    private readonly Dictionary<(char, char), float> _kernings = [];
    private readonly Atlas _icons;

    private Typeface[] _faces;

    /// <param name="folder">The game's fonts. What the machine has installed doesn't count: the game looks the same everywhere.</param>
    public ScreenFont(Atlas icons, string folder)
    {
        _icons = icons;
        foreach (var file in Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.otf") : [])
            _files.Add(Path.GetFileName(file), new(file));
        _faces = InOrder([]);
    }

    /// <summary>Letters look different now.</summary>
    public event Action? Changed;

    public float LineHeight => 1.25f;

    public float Advance(char character, char previous)
    {
        var letter = Find(character);
        if (letter.Advance == 0 || previous == '\0')
            return letter.Advance;
        if (!_kernings.TryGetValue((previous, character), out var kerning))
        {
            var before = Find(previous);
            _kernings[(previous, character)] = kerning = before.Face == letter.Face ? letter.Face.Kerning(before.Glyph, letter.Glyph) : 0;
        }
        return letter.Advance + kerning;
    }

    public float IconWidth(string icon) => _icons.Find(icon) is { } sprite ? sprite.Size.X / sprite.Size.Y : 0;

    /// <summary>Whether some font has the letter.</summary>
    public bool Has(char character) => char.IsSurrogate(character) || _faces.Any(face => face.Find(character) is > 0);

    /// <summary>Takes letters that the game's own typeface lacks from these files first.</summary>
    public void Prefer(IEnumerable<string> files)
    {
        _faces = InOrder(files);
        _letters.Clear();
        _kernings.Clear();
        Changed?.Invoke();
    }

    public Letter Find(char character)
    {
        if (_letters.TryGetValue(character, out var known))
            return known;
        if (char.IsControl(character))
            return _letters[character] = new(_faces[0], 0, 0);
        foreach (var face in _faces)
        {
            if (face.Find(character) is { } glyph and > 0)
                return _letters[character] = new(face, glyph, character is ' ' or '\u00A0' ? Math.Max(LeastBlank, face.Advance(glyph)) : face.Advance(glyph));
        }
        if (character == '?')
            throw new InvalidDataException("No font in content/fonts can be read");
        Log.Warning($"No font in content/fonts has the letter {character} (U+{(int)character:X4})");
        return _letters[character] = Find('?');
    }

    private Typeface[] InOrder(IEnumerable<string> preferred) =>
        [.. preferred.Prepend(Own).Concat(_files.Keys).Distinct().Where(_files.ContainsKey).Select(name => _files[name])];

    public readonly record struct Letter(Typeface Face, int Glyph, float Advance);
}
