using System.Globalization;
using System.Text.RegularExpressions;

namespace FiveChairs.Stage;

/// <summary>What a translation must keep of its English text. The same rules stand in tools/translate.</summary>
public static partial class TranslationRules
{
    private const char FirstWide = '\u2E80';
    private const int EveryMonster = 16; // a boar stands where a skeleton guard does

    /// <summary>Whether players read it: not tags, numbers, and the headings that only name a list of lines.</summary>
    public static bool NeedsWords(string key, string english) =>
        !NeverShown().IsMatch(key) && Plural().Replace(Mark().Replace(english, ""), "").Any(char.IsLetter);

    /// <summary>All that must occur just as often: {0}, [item], [icon_gold], colours, line breaks.</summary>
    public static string Marks(string text) => text.AsSpan().IndexOfAny('{', '[', '\\') < 0
        ? ""
        : string.Join(' ', Mark().Matches(text).Select(static match => match.Value).Order(StringComparer.Ordinal));

    /// <summary>What is wrong with words that follow a number, as in "{0|day|days}", or a named one: "{Duration|turn|turns}".</summary>
    public static string? PluralProblem(Language language, string english, string text)
    {
        foreach (Match match in Plural().Matches(text))
        {
            var forms = match.Groups[2].Value.Split('|').Length;
            if (forms != language.PluralForms)
                return string.Create(CultureInfo.InvariantCulture, $"\"{match.Value}\" has {forms} forms, must have {language.PluralForms}");
            var counted = match.Groups[1].Value;
            if (!english.Contains("{" + counted, StringComparison.Ordinal) && !english.Contains($"[{counted}]", StringComparison.Ordinal))
                return $"\"{match.Value}\" counts what en doesn't have";
        }

        return null;
    }

    /// <summary>In letters; East Asian ones are twice as wide.</summary>
    public static int Width(string text)
    {
        var longest = Plural().Replace(text, static match => match.Groups[2].Value.Split('|').MaxBy(static form => form.Length) ?? "");
        return Mark().Replace(longest, "").Sum(static letter => letter >= FirstWide ? 2 : 1);
    }

    /// <summary>How wide a translation may be. Screens are tried out with <see cref="Language.Longest"/>.</summary>
    public static int Room(string key, string english) =>
        Math.Max((int)(Width(english) * 1.4f) + 6, key.StartsWith("Monster_Name_", StringComparison.Ordinal) ? EveryMonster : 0);

    [GeneratedRegex(@"\{\d+\}|\[[^\[\]\s][^\[\]]*\]|\\n")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\{([\w:]+)\|([^{}]*)\}")]
    private static partial Regex Plural();

    [GeneratedRegex(@"(_Reward|_Attributes|_Endroom|_Battle(Start|HalfHP|QuarterHP)|(?<!^Quest_Type)(?<!^Quest_Description)_Option)$|^DungeonEvent_\d+$")]
    private static partial Regex NeverShown();
}
