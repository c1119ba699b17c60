/*
 * Wraps each paragraph anew at ever smaller widths until its last line holds more than one short
 * word, as long as the number of lines stays the same.
 */
namespace FiveChairs.Stage;

// A short word left alone on a paragraph's last line gets company from the line above.
public sealed partial class TextLayout
{
    private const float NarrowestShare = 0.6f; // of the region's width
    private const float ShareStep = 0.05f;

    private void FillLastLines(string text)
    {
        var filled = string.Join('\n', text.Split('\n').Select(FillLastLine));
        // Paragraphs were wrapped one by one without limits, so the result only counts if it has
        // as many line feeds as the wrap that fitted.
        if (filled.Count('\n') == _wrapped.Count('\n'))
            _wrapped = filled;
    }

    private string FillLastLine(string paragraph)
    {
        Wrap(paragraph, Width, 0, 0, out var usual);
        if (!EndsLonely(usual))
            return usual;
        for (var share = 1 - ShareStep; share >= NarrowestShare; share -= ShareStep)
        {
            if (!Wrap(paragraph, Width * share, 0, 0, out var narrower) || narrower.Count('\n') != usual.Count('\n'))
                break;
            if (!EndsLonely(narrower))
                return narrower;
        }

        return usual;
    }

    private bool EndsLonely(string wrapped)
    {
        var lines = (ReadsMarkup ? Markup.Strip(wrapped) : wrapped).Split('\n');
        // Lonely means one word, under a third of the line above: 5 letters below 16 are (15 <
        // 16), below 15 not.
        return lines is [.., var above, var last] && !last.Trim().Contains(' ', StringComparison.Ordinal) && last.Trim().Length * 3 < above.Length;
    }
}
