using System.Text;

namespace FiveChairs.Stage;

/// <summary>Finds every word the player reads, in the chosen language.</summary>
public sealed class Texts(TextFolder folder)
{
    public const string DefaultSheet = "Interface";

    /// <summary>Part of every answer to a key that doesn't exist.</summary>
    public const string Missing = "#!#";

    private readonly HashSet<string> _missed = [];

    public static Texts Current => Scene.Current.Service<Texts>();

    public event Action? LanguageChanged;

    public Language Language
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LanguageChanged?.Invoke();
        }
    } = Language.English;

    public static bool IsMissing(string text) => text.Contains(Missing, StringComparison.Ordinal);

    /// <summary>The text of a key, with {0}, {1} ... replaced by the parameters; English where the language has none.</summary>
    /// <remarks>An unknown key is warned of, once. Whoever reads a series up to its end asks <see cref="Has"/> first.</remarks>
    /// <returns>A text with <see cref="Missing"/> for an unknown key, an empty one for an unknown sheet.</returns>
    public string Get(string key, string sheet = DefaultSheet, params ReadOnlySpan<object?> parameters)
    {
        if (folder.Sheet(sheet) is not { } texts)
            return "";
        var language = Language;
        var text = texts.Find(key, language.Column);
        if (text is null)
        {
            if (_missed.Add($"{sheet}/{key}"))
                Log.Warning($"content/texts/{sheet} lacks \"{key}\"");
            return Missing + key;
        }

        if (text.Length == 0)
        {
            text = texts.Find(key, Language.English.Column) ?? "";
            if (language == Language.Longest)
                text = LongText.Of(text);
            language = Language.English; // also for its plurals
        }

        return parameters.IsEmpty ? text : Fill(text, language, parameters);
    }

    /// <summary>Chooses the words that follow a value which is put in by name: "[Duration] {Duration|turn|turns}".</summary>
    public string WithCounted(string text, string name, string value)
    {
        var start = $"{{{name}|";
        for (var open = text.IndexOf(start, StringComparison.Ordinal); open >= 0; open = text.IndexOf(start, open, StringComparison.Ordinal))
        {
            if (text.IndexOf('}', open) is not (> 0 and var close))
                break;
            text = text[..open] + Counted(text[(open + start.Length)..close].Split('|'), value, Language) + text[(close + 1)..];
        }

        return text;
    }

    /// <summary>The text of a key as the rules read it, whatever the player's language: no translation can change a rule.</summary>
    /// <returns>Empty for an unknown key.</returns>
    public string Neutral(string key, string sheet) => Column(key, sheet, Language.English.Column);

    public bool Has(string key, string sheet = DefaultSheet) => folder.Sheet(sheet)?.Has(key) ?? false;

    /// <summary>What a sheet notes beside a text, such as its speaker; empty when it notes nothing.</summary>
    public string Column(string key, string sheet, string column) => folder.Sheet(sheet)?.Find(key, column) ?? "";

    private static string Fill(string text, Language language, ReadOnlySpan<object?> parameters)
    {
        var open = text.IndexOf('{', StringComparison.Ordinal);
        if (open < 0)
            return text;
        var filled = new StringBuilder(text.Length + 16);
        var copied = 0;
        while (open >= 0)
        {
            var close = text.IndexOf('}', open);
            if (close < 0)
                break;
            // Anything else in braces is ordinary text.
            var inside = text.AsSpan(open + 1, close - open - 1);
            var forms = inside.IndexOf('|');
            if (int.TryParse(forms < 0 ? inside : inside[..forms], out var index) && index >= 0 && index < parameters.Length)
            {
                filled.Append(text, copied, open - copied);
                var value = forms < 0
                    ? Written(parameters[index], language)
                    : Counted(inside[(forms + 1)..].ToString().Split('|'), $"{parameters[index]}", language);
                // Turkish writes +%5.
                if (language == Language.Turkish && open > copied && text[open - 1] == '%' && Language.StartsWithSign(value))
                {
                    filled.Length--;
                    value = language.Percent(value!);
                }
                filled.Append(value);
                copied = close + 1;
            }
            open = text.IndexOf('{', open + 1);
        }
        return filled.Append(text, copied, text.Length - copied).ToString();
    }

    // Whole numbers have separators from a thousand on.
    private static string? Written(object? value, Language language) => value is IFormattable number
        ? number.ToString(value is int or long ? "#,0" : null, language.Numbers)
        : value?.ToString();

    // A number that is no whole one, such as "2-4" or "1.5", is many.
    private static string Counted(string[] forms, string number, Language language) =>
        forms[Math.Min(forms.Length - 1, int.TryParse(number, out var count) ? language.PluralForm(count) : forms.Length - 1)];
}
