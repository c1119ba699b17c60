using System.Globalization;
using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>How the program was started.</summary>
/// <param name="Scene">The set-up to open in place of the main menu; dice and clock are then the same each time.</param>
/// <param name="Picture">The file to save a picture to before the program ends by itself.</param>
/// <param name="Measures">Whether to end by itself and tell how fast it ran.</param>
/// <param name="IsProbed">Whether another program plays this one: see <see cref="Probe"/>.</param>
/// <param name="Seconds">How long the scene plays before that.</param>
internal sealed record Launch(string? Scene, string? Picture, bool Measures, bool IsProbed, float Seconds, int Width, int Height, Language? Language)
{
    public const string Usage = """
        play                            starts the game
             --earlier-saves <folder>   moves the saves of an earlier installation here
             --cheats                   adds a page to the settings that bends the rules, to try things out
        play --check                    lists what is wrong in the content, and how far each language is
        play --check <language>         names every line that this language lacks, or that wants work
        play --sound <name> --to <file.wav>
                                        writes a piece of music or an effect to a file
        play --scene <name>             opens one set-up with fixed dice and clock; an unknown name lists them all
             --picture <file.png>       saves what a player sees, then ends
             --measure                  tells how fast it runs, then ends
             --log <topics>             writes only what is about these: battle, dungeon, travel
             --seconds <n>              plays that long before that (1)
             --size <width>x<height>    of the window (1280x720)
             --language <code>          such as de, ja or pt_br; longest is English, but 40 % longer
        """;

    public bool HasFixedChance => Scene is not null || Picture is not null || Measures;

    /// <summary>
    /// What the player's own settings file, the variables and the command line say. Somebody else may have written that file, so it
    /// doesn't choose where the game writes, nor what it moves.
    /// </summary>
    public static Settings Gather(string data, IReadOnlyList<string> arguments) =>
        new Settings().AddFile(Path.Combine(data, "settings.json")).Without("picture", "earlierSaves").AddVariables().AddArguments(arguments);

    /// <summary>Reads the command line; a value that can't be used is an <see cref="ArgumentException"/> that tells what can.</summary>
    public static Launch Read(Settings settings)
    {
        var size = settings.GetText("size", "1280x720");
        if (size.Split('x') is not [var w, var h] || !int.TryParse(w, out var width) || !int.TryParse(h, out var height) || width < 160 || height < 90)
            throw new ArgumentException($"--size is \"{size}\"; it must be like 1280x720, and at least 160x90");
        var seconds = settings.GetText("seconds", "1");
        if (!float.TryParse(seconds, CultureInfo.InvariantCulture, out var length) || length is not (>= 0 and <= 36000))
            throw new ArgumentException($"--seconds is \"{seconds}\"; it must be a number from 0 to 36000");
        var language = Text("language") is { } code ? LanguageOf(code) : null;
        return new(Text("scene"), Text("picture"), settings.GetBool("measure"), settings.GetBool("probe"), length, width, height, language);

        string? Text(string name) => settings.GetText(name) is { Length: > 0 } text ? text : null;
    }

    internal static Language LanguageOf(string code)
    {
        List<Language> spoken = [.. Language.All, Language.Longest];
        return spoken.Find(language => string.Equals(language.Code, code, StringComparison.OrdinalIgnoreCase))
            ?? throw new ArgumentException($"--language is \"{code}\"; the game speaks {string.Join(", ", spoken.Select(language => language.Column))}");
    }
}
