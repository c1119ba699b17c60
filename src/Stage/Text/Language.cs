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

    public string Column { get; } = Code.ToLowerInvariant();

    /// <summary>The language stored under a name; English for any other name.</summary>
    public static Language Named(string? name) => All.FirstOrDefault(language => language.Name == name) ?? English;

    public override string ToString() => Code;
}
