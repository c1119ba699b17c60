using System.Buffers;

namespace FiveChairs.Stage;

/// <summary>
/// Japanese manners at the ends of lines: none begins with a closing bracket, a small kana or a full stop,
/// none ends with an opening bracket, and numbers stay whole, with the icon of what they count.
/// </summary>
public sealed class JapaneseWordWrap(IFont font) : WordWrap(font)
{
    private const char IconMark = '\uFFFC';

    private static readonly SearchValues<char> NotFirstOnLine = SearchValues.Create(
        ")]\uFF5D\u3015\u3009\u300B\u300D\u300F\u3011\u3019\u3017\u301F'\"\uFF60\u00BB" // closing brackets and quotes
        + "\u30FD\u30FE\u30FC" // iteration and long-sound marks
        + "\u30A1\u30A3\u30A5\u30A7\u30A9\u30C3\u30E3\u30E5\u30E7\u30EE\u30F5\u30F6" // small katakana
        + "\u3041\u3043\u3045\u3047\u3049\u3063\u3083\u3085\u3087\u308E\u3095\u3096" // small hiragana
        + "\u31F0\u31F1\u31F2\u31F3\u31F4\u31F5\u31F6\u31F7\u31F8\u31F9\u31FA\u31FB\u31FC\u31FD\u31FE\u31FF"
        + "\u3005\u303B" // iteration marks
        + "\u2010\u30A0\u2013\u301C" // hyphens and dashes
        + "\uFF1F\uFF01!\u203C\u2047\u2048\u2049" // question and exclamation marks
        + "\u30FB\u3001:;,\u3002." // middle dot, commas, colons, full stops
        + "\uFF0C\uFF1A\uFF1B\uFF09\u201D\u2019\u2026\u2014"); // the same in Chinese, with ellipsis and long dash

    private static readonly SearchValues<char> NotLastOnLine = SearchValues.Create(
        "([\uFF5B\u3014\u3008\u300A\u300C\u300E\u3010\u3018\u3016\u301D'\"\uFF5F\u00AB\uFF08\u201C\u2018");

    public static bool IsActive(Language language) => language == Language.Japanese;

    public static bool CanStartLine(char character) => !NotFirstOnLine.Contains(character);

    public static bool CanEndLine(char character) => !NotLastOnLine.Contains(character);

    public override int FindWordWrapOffset(string text, int start, int offset)
    {
        var places = PrintedPlaces(text, start, offset);
        for (var i = places.Count - 1; i > 0; i--)
        {
            var (last, next) = (Printed(text, places[i - 1]), Printed(text, places[i]));
            var before = i > 1 ? Printed(text, places[i - 2]) : '\0';
            if (CanStartLine(next) && CanEndLine(last) && !SplitsNumber(before, last, next))
                return places[i];
        }
        return offset;
    }

    // Tags print nothing: no line breaks inside one, and the letters around it are neighbours.
    private static List<int> PrintedPlaces(string text, int start, int offset)
    {
        var places = new List<int>();
        for (var at = start; at <= offset; at++)
        {
            if (Markup.TagAt(text, at) is > 0 and var tag)
            {
                at += tag - 1;
                continue;
            }
            places.Add(at);
            if (Markup.IconAt(text, at) is { } icon)
                at += icon.Length + 1;
        }
        return places;
    }

    private static char Printed(string text, int at) => Markup.IconAt(text, at) is null ? text[at] : IconMark;

    private static bool SplitsNumber(char before, char last, char next) =>
        (next is '%' or '\uFF05' && char.IsAsciiDigit(last))
        || (next == ' ' && last == IconMark)
        || (char.IsAsciiDigit(next) && (char.IsAsciiDigit(last) || last is '+' or '-' or '\uFF0B' or IconMark
            || (last is ',' or '.' && char.IsAsciiDigit(before))
            || (last == ' ' && before == IconMark)));
}
