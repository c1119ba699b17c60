using System.Text;

namespace FiveChairs.Stage;

/// <summary>Breaks a text into lines that fit a region: between words, and at any character once East Asian ones occur.</summary>
public class WordWrap(IFont font)
{
    private const char FirstEastern = '\u3000';
    private const string Ellipsis = "...";

    public float RegionWidth { get; set; }

    public float RegionHeight { get; set; }

    public float FontScale { get; set; } = 1;

    public float FinalLineHeight { get; set; }

    /// <summary>Extra room after each letter.</summary>
    public float FinalSpacingX { get; set; }

    /// <summary>0 for as many as the region is high.</summary>
    public int MaxLines { get; set; }

    /// <summary>Whether words stay whole even in East Asian letters, as in Korean.</summary>
    public bool KeepsWords { get; set; }

    public bool ReadsMarkup { get; set; } = true;

    /// <summary>Fills in the line feeds, and drops what the region can't hold.</summary>
    /// <returns>Whether all of the text fits without splitting a word.</returns>
    public bool WrapText(string text, out string finalText, bool useEllipsis = false)
    {
        finalText = "";
        if (RegionWidth < 1 || RegionHeight < 1 || FinalLineHeight < 1)
            return false;
        var height = MaxLines > 0 ? Math.Min(RegionHeight, FinalLineHeight * MaxLines) : RegionHeight;
        var lastLine = (int)MathF.Floor(Math.Min(MaxLines > 0 ? MaxLines : 1000000, height / FinalLineHeight) + 0.01f);
        if (lastLine == 0)
            return false;
        if (text.Length == 0)
            text = " ";

        var output = new StringBuilder(text.Length + 8);
        var ellipsisWidth = 3 * ((font.Advance('.', '.') * FontScale) + FinalSpacingX);
        var (start, line, remaining) = (0, 1, RegionWidth);
        var (lineIsEmpty, fits, eastern, previous) = (true, true, false, '\0');
        // Where an ellipsis would still fit: in the text, and what the output held then.
        var (cut, lineStart, lineOutput) = (-1, 0, 0);
        var offset = 0;

        for (; offset < text.Length; offset++)
        {
            var character = text[offset];
            eastern |= character >= FirstEastern && !KeepsWords;
            if (character == '\n')
            {
                if (line == lastLine)
                    break;
                output.Append(text, start, offset - start + 1);
                BeginLine(offset + 1);
                continue;
            }

            if (ReadsMarkup && Markup.TagAt(text, offset) is > 0 and var tag)
            {
                offset += tag - 1;
                continue;
            }

            var icon = IconAt(text, offset);
            var width = WidthOf(icon, character, previous);
            if (width == 0 && !IsSpace(character))
                continue;
            width += FinalSpacingX;
            if (remaining >= ellipsisWidth)
                cut = offset;
            remaining -= width;

            if (IsSpace(character) && !eastern && start < offset)
            {
                // A space that would stick out of the last line stays away.
                var ends = line == lastLine && remaining <= 0 ? offset : offset + 1;
                output.Append(text, start, ends - start);
                lineIsEmpty = false;
                start = offset + 1;
            }

            if (MathF.Round(remaining) >= 0)
            {
                previous = icon is null ? character : '\0';
                offset += icon is null ? 0 : icon.Length + 1;
                continue;
            }

            if (!lineIsEmpty && line < lastLine)
            {
                EndLine(output);
                BeginLine(start);
                offset = start - 1;
                continue;
            }

            if (useEllipsis && line == lastLine && cut > 0 && ellipsisWidth < RegionWidth)
            {
                output.Length = lineOutput;
                output.Append(text, lineStart, cut - lineStart);
                finalText = output.ToString().TrimEnd(' ') + Ellipsis;
                return false;
            }

            if (icon is null)
            {
                offset = FindWordWrapOffset(text, start, offset);
                character = text[offset];
                icon = IconAt(text, offset);
                width = WidthOf(icon, character, '\0') + FinalSpacingX;
            }
            if (offset > start)
                output.Append(text, start, offset - start);
            fits &= IsSpace(character) || eastern;
            if (line == lastLine)
            {
                finalText = output.ToString();
                return false;
            }

            EndLine(output);
            if (IsSpace(character))
            {
                BeginLine(offset + 1);
            }
            else
            {
                BeginLine(offset);
                remaining -= width;
                offset += icon is null ? 0 : icon.Length + 1;
            }
        }

        if (start < offset)
            output.Append(text, start, offset - start);
        finalText = output.ToString();
        return fits && offset >= text.Length;

        void BeginLine(int at)
        {
            (start, remaining, lineIsEmpty, previous) = (at, RegionWidth, true, '\0');
            (cut, lineStart, lineOutput) = (-1, at, output.Length);
            line++;
        }
    }

    /// <summary>The place at or before an overflowing character where the line may break.</summary>
    public virtual int FindWordWrapOffset(string text, int start, int offset) => offset;

    private string? IconAt(string text, int offset) => ReadsMarkup ? Markup.IconAt(text, offset) : null;

    private float WidthOf(string? icon, char character, char previous) =>
        (icon is null ? font.Advance(character, previous) : font.IconWidth(icon)) * FontScale;

    private static bool IsSpace(char character) => character is ' ' or '\u2009' or '\u200A' or '\u200B';

    private static void EndLine(StringBuilder output)
    {
        if (output.Length > 1 && output[^1] == ' ')
            output[^1] = '\n';
        else
            output.Append('\n');
    }
}
