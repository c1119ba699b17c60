using System.Buffers;
using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>
/// Reads the tags in a label's text: [RRGGBB], [RRGGBBAA], [AA] (opacity), [-] (last colour ends), [b] [i] [u] [s] [c]
/// [sub] [sup] and their closings, [url=address]...[/url], and inline icons such as [icon_gold].
/// Tags may stay open; a bracket that begins none of these is ordinary text.
/// </summary>
public sealed class Markup
{
    private static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789abcdefABCDEF");
    private static readonly string[] IconPrefixes = ["icon_", "shop_currency_"];

    private readonly List<Colour> _colours = [];
    private float _alpha = 1;
    private TextStyle _style;
    private string? _url;

    /// <summary>Splits a text at its tags.</summary>
    public static List<TextRun> Read(string text)
    {
        var runs = new List<TextRun>();
        var state = new Markup();
        var start = 0;
        var index = 0;
        while (index < text.Length)
        {
            var tag = index;
            if (IconAt(text, index) is { } icon)
            {
                state.Add(runs, text[start..tag]);
                index += icon.Length + 2;
                state.Add(runs, "", icon);
                start = index;
            }
            else if (TagAt(text, index) is > 0 and var length)
            {
                state.Add(runs, text[start..tag]);
                index += length;
                state.Apply(text.AsSpan(tag, length));
                start = index;
            }
            else
            {
                index++;
            }
        }
        state.Add(runs, text[start..]);
        return runs;
    }

    /// <summary>The bare words, for texts that come from outside or go where no tags are read.</summary>
    public static string Strip(string text)
    {
        while (true)
        {
            var bare = string.Concat(Read(text).Select(run => run.Text));
            // Taking one tag away may leave another: [[b]b].
            if (bare.Length == text.Length)
                return bare;
            text = bare;
        }
    }

    /// <summary>Turns a written \n into a line break, as sheets and scripts use it.</summary>
    public static string BreakLines(string text) => text.Replace("\\n", "\n", StringComparison.Ordinal);

    /// <summary>The sprite name of the inline icon at a place, or null.</summary>
    public static string? IconAt(string text, int index)
    {
        if (text[index] != '[')
            return null;
        var rest = text.AsSpan(index + 1);
        foreach (var prefix in IconPrefixes)
        {
            if (!rest.StartsWith(prefix, StringComparison.Ordinal))
                continue;
            var end = rest.IndexOfAny(']', '[', ' ');
            return end > 0 && rest[end] == ']' ? rest[..end].ToString() : null;
        }
        return null;
    }

    /// <summary>How many characters the tag at a place takes; 0 when there is none.</summary>
    public static int TagAt(string text, int index)
    {
        if (text[index] != '[')
            return 0;
        var rest = text.AsSpan(index + 1);
        var end = rest.IndexOf(']');
        if (rest.StartsWith("url=", StringComparison.Ordinal))
            return end < 0 ? text.Length - index : end + 2;
        if (end <= 0)
            return 0;
        var tag = rest[..end];
        var known = tag is "-"
            or "b" or "B" or "i" or "I" or "u" or "U" or "s" or "S" or "c" or "C"
            or "/b" or "/B" or "/i" or "/I" or "/u" or "/U" or "/s" or "/S" or "/c" or "/C"
            or "sub" or "SUB" or "sup" or "SUP" or "/sub" or "/SUB" or "/sup" or "/SUP" or "/url" or "/URL"
            || (tag.Length is 2 or 6 or 8 && !tag.ContainsAnyExcept(HexDigits));
        return known ? end + 2 : 0;
    }

    /// <summary>How many characters the letter, icon or tag at a place takes: for texts that come bit by bit.</summary>
    public static int UnitAt(string text, int index)
    {
        if (text[index] != '[')
            return 1;
        return IconAt(text, index) is { } icon ? icon.Length + 2 : Math.Max(1, TagAt(text, index));
    }

    private void Add(List<TextRun> runs, string text, string? icon = null)
    {
        if (text.Length == 0 && icon is null)
            return;
        runs.Add(new TextRun(text)
        {
            Colour = _colours.Count > 0 ? _colours[^1] : null,
            Alpha = _alpha,
            Style = _style,
            Url = _url,
            Icon = icon,
        });
    }

    private void Apply(ReadOnlySpan<char> tag)
    {
        var name = tag.TrimStart('[').TrimEnd(']');
        if (name.StartsWith("url=", StringComparison.Ordinal))
        {
            _url = name[4..].ToString();
            return;
        }
        if (name is "/url" or "/URL")
        {
            _url = null;
            return;
        }
        if (name is "-")
        {
            if (_colours.Count > 0)
                _colours.RemoveAt(_colours.Count - 1);
            return;
        }

        var closes = name[0] == '/';
        var style = (closes ? name[1..] : name) switch
        {
            "b" or "B" => TextStyle.Bold,
            "i" or "I" => TextStyle.Italic,
            "u" or "U" => TextStyle.Underline,
            "s" or "S" => TextStyle.Strike,
            "c" or "C" => TextStyle.Untinted,
            "sub" or "SUB" => TextStyle.Sub,
            "sup" or "SUP" => TextStyle.Sup,
            _ => TextStyle.None,
        };
        if (style != TextStyle.None)
        {
            // A text is either lowered or raised.
            if (style is TextStyle.Sub or TextStyle.Sup)
                _style &= ~(TextStyle.Sub | TextStyle.Sup);
            _style = closes ? _style & ~style : _style | style;
        }
        else if (name.Length == 2)
        {
            _alpha = int.Parse(name, NumberStyles.HexNumber) / 255f;
        }
        else
        {
            var colour = Colour.Hex(name.ToString());
            _colours.Add(name.Length == 8 || _colours.Count == 0 ? colour : colour.WithAlpha(_colours[^1].A));
        }
    }
}
