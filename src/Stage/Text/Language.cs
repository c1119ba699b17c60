using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>A language that the game speaks.</summary>
/// <param name="Code">Code name, as reports carry it; its lower-case form heads the column in the text sheets.</param>
/// <param name="Name">The name that the player's choice is stored under.</param>
public sealed record Language(string Code, string Name)
{
    public static readonly Language English = new("EN", "English");
    public static readonly Language French = new("FR", "French");
    public static readonly Language Spanish = new("ES", "Spanish");
    public static readonly Language Italian = new("IT", "Italian");
    public static readonly Language German = new("DE", "German");
    public static readonly Language Russian = new("RU", "Russian");
    public static readonly Language Portuguese = new("PT_BR", "Portuguese_Brazil");
    public static readonly Language Chinese = new("ZH_CN", "China");
    public static readonly Language Japanese = new("JA", "Japan");
    public static readonly Language Turkish = new("TR", "Turkey");
    public static readonly Language Korean = new("KO", "Korean");

    public static readonly IReadOnlyList<Language> All =
        [English, French, Spanish, Italian, German, Russian, Portuguese, Chinese, Japanese, Turkish, Korean];

    /// <summary>English, but each text is 40 % longer. What fits in it fits in every language.</summary>
    public static readonly Language Longest = new("LONGEST", "Longest");

    public string Column { get; } = Code.ToLowerInvariant();

    /// <summary>How numbers are written: 1,000.5 in English, 1.000,5 in German, 1 000,5 in French.</summary>
    public NumberFormatInfo Numbers { get; } = Code switch
    {
        "DE" or "ES" or "IT" or "PT_BR" or "TR" => new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," },
        "FR" or "RU" => new() { NumberGroupSeparator = "\u00A0", NumberDecimalSeparator = "," }, // no line breaks there
        _ => NumberFormatInfo.InvariantInfo,
    };

    /// <summary>How a day is written. Only English has its months' names.</summary>
    public string Day(DateTime day) => day.ToString(
        Code switch
        {
            "DE" or "RU" or "TR" => "dd.MM.yyyy",
            "FR" or "ES" or "IT" or "PT_BR" => "dd/MM/yyyy",
            "ZH_CN" or "JA" => "yyyy年M月d日",
            "KO" => "yyyy년 M월 d일",
            _ => "d MMMM",
        },
        CultureInfo.InvariantCulture);

    /// <summary>Between the things of a list.</summary>
    public string Comma { get; } = Code is "JA" or "ZH_CN" ? "、" : ", ";

    /// <summary>Between the parts of a sentence. Only Chinese has another comma for lists.</summary>
    public string Pause { get; } = Code switch { "JA" => "、", "ZH_CN" => "，", _ => ", " };

    /// <summary>Ends a sentence that has been put together.</summary>
    public string Stop { get; } = Code is "JA" or "ZH_CN" ? "。" : ".";

    /// <summary>What is added to a text in brackets. Japanese and Chinese ones are wide, and leave no gap.</summary>
    public string Aside(string text) => Code is "JA" or "ZH_CN" ? $"（{text}）" : $" ({text})";

    /// <summary>Several sentences in a row; Japanese and Chinese leave no gap after a full stop.</summary>
    public string Sentences(params ReadOnlySpan<string> sentences) => string.Join(Code is "JA" or "ZH_CN" ? "" : " ", sentences);

    /// <summary>In how many forms things are counted, as in "{0} {0|day|days}".</summary>
    public int PluralForms => Code switch
    {
        "RU" => 3,
        "ZH_CN" or "JA" or "KO" => 1,
        _ => 2,
    };

    /// <summary>The language stored under a name; English for any other name.</summary>
    public static Language Named(string? name) => All.FirstOrDefault(language => language.Name == name) ?? English;

    /// <summary>The first of these codes that the game speaks, such as "de" or "pt"; English when it speaks none.</summary>
    public static Language FirstSpoken(IEnumerable<string> codes) =>
        codes.Select(static code => All.FirstOrDefault(language => language.Column.Split('_')[0].Equals(code, StringComparison.OrdinalIgnoreCase)))
            .FirstOrDefault(static language => language is not null) ?? English;

    /// <summary>Which of the forms a number takes.</summary>
    public int PluralForm(int number) => (Code, Math.Abs(number)) switch
    {
        ("ZH_CN" or "JA" or "KO", _) => 0,
        ("RU", var n) => (n % 10, n % 100) switch
        {
            (1, not 11) => 0,
            (2 or 3 or 4, not (12 or 13 or 14)) => 1,
            _ => 2,
        },
        ("FR" or "PT_BR", 0) => 0,
        (_, var n) => n == 1 ? 0 : 1,
    };

    /// <summary>All in capitals. Turkish has an i with a dot and one without, in both sizes.</summary>
    public string Capitals(string text) =>
        (this == Turkish ? text.Replace('i', 'İ').Replace('ı', 'I') : text).ToUpperInvariant();

    /// <summary>A title after a comma: "Goth, Elf" in English, "Gothique, elfe" in French.</summary>
    public string AfterComma(string title) => Code is "ES" or "FR" or "IT" or "PT_BR" or "RU" && title.Length > 0
        ? char.ToLowerInvariant(title[0]) + title[1..]
        : title;

    /// <summary>A number, with or without a sign, as so many of a hundred: +5%, but +5 % in French and German, and +%5 in Turkish.</summary>
    public string Percent(string number) => Code switch
    {
        "FR" or "DE" => number + "\u00A0%", // no line breaks there
        "TR" => StartsWithSign(number) ? $"{number[0]}%{number[1..]}" : "%" + number,
        _ => number + "%",
    };

    internal static bool StartsWithSign(string? number) => number is ['+' or '-' or '−', ..];

    public override string ToString() => Code;
}
