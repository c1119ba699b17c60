/*
 * Checks how TextLayout breaks, shortens, shrinks and aligns text, with a plain font whose widths
 * can be worked out by hand. The Layout helper sets size 10, and Wrapped adds a language and
 * returns the broken text. Several tests change a property after reading a result, so the layout
 * has to follow such changes.
 */
namespace FiveChairs.Stage.Tests;

/// <summary>The plain font's letters are half as wide as the font size, so with size 10 each takes 5.</summary>
public class TextLayoutTests
{
    /// <summary>
    /// Eight letters fit into 40, four into 20, where \"three\" has to be split. Tags take no
    /// width. In the last case \"one · two ·\" would just fill 55, yet the dot at the break is
    /// dropped.
    /// </summary>
    [Theory]
    [InlineData("one two three", 40, "one two\nthree")]
    [InlineData("one two three", 20, "one\ntwo\nthre\ne")]
    [InlineData("one [FF0000]two[-] three", 40, "one [FF0000]two[-]\nthree")]
    [InlineData("a\\nb", 40, "a\nb")]
    [InlineData("go [icon_gold] go", 35, "go [icon_gold]\ngo")]
    [InlineData("one · two · three", 55, "one · two\nthree")]
    public void Lines_break_between_words(string text, float width, string wrapped) =>
        Assert.Equal(wrapped, Wrapped(text, width, Language.English));

    /// <summary>
    /// In 90 there is room for 18 letters, just \"one two three four\", so \"four\" comes down to
    /// join \"go\". \"sevens\" is long enough to stand alone, a written line break is kept, and a
    /// line of one word has none to give.
    /// </summary>
    [Theory]
    [InlineData("one two three four go", 90, "one two three\nfour go")]
    [InlineData("one two three four go\nyes", 90, "one two three\nfour go\nyes")]
    [InlineData("one two three four sevens", 90, "one two three four\nsevens")]
    [InlineData("onetwothreefour go", 80, "onetwothreefour\ngo")]
    public void A_short_word_does_not_stay_alone_on_the_last_line(string text, float width, string wrapped) =>
        Assert.Equal(wrapped, Wrapped(text, width, Language.English));

    /// <summary>
    /// These letters are twice as wide, four to a line. A full stop may not begin a line and an
    /// opening bracket may not end one, so a neighbour or the bracket moves down. Numbers stay
    /// whole with their sign, and an icon stays with its number. Where no break is allowed, as
    /// among full stops, the width decides.
    /// </summary>
    [Theory]
    [InlineData("ああああああ", 40, "ああああ\nああ")]
    [InlineData("ああああ。あ", 40, "あああ\nあ。あ")]
    [InlineData("あああ「あ", 40, "あああ\n「あ")]
    [InlineData("あああ[FF0000]あ[-]。あ", 40, "あああ[FF0000]\nあ[-]。あ")]
    [InlineData("あああ100%", 40, "あああ\n100%")]
    [InlineData("あああ+10", 40, "あああ\n+10")]
    [InlineData("ああ1,000", 40, "ああ\n1,000")]
    [InlineData("あ[icon_gold] 1,000", 40, "あ\n[icon_gold] 1,000")]
    [InlineData("。。。。。。", 40, "。。。。\n。。")]
    public void Japanese_lines_neither_begin_nor_end_badly(string text, float width, string wrapped) =>
        Assert.Equal(wrapped, Wrapped(text, width, Language.Japanese));

    /// <summary>
    /// The break falls at the space, not inside a word as in Japanese. The lowering depends on the
    /// letters: \"a\" stays at 0 though the language is Korean.
    /// </summary>
    [Fact]
    public void Korean_words_stay_whole_and_sit_lower()
    {
        Assert.Equal("가나\n다라마", Wrapped("가나 다라마", 40, Language.Korean));
        Assert.Equal(1, new TextLayout(new PlainFont()) { Text = "가", Language = Language.Korean }.Pieces[0].Y);
        Assert.Equal(0, new TextLayout(new PlainFont()) { Text = "a", Language = Language.Korean }.Pieces[0].Y);
    }

    [Fact]
    public void Ellipsis_replaces_what_does_not_fit()
    {
        // A line is 12.5 high, so 25 holds two. The dots count towards the width: \"three...\" and
        // \"one t...\" are 8 letters, which fill 40, and the cut may fall inside a word.
        var layout = Layout("one two three four", 40, TextFit.Ellipsis);
        layout.Height = 25;

        Assert.Equal("one two\nthree...", layout.WrappedText);
        Assert.False(layout.Fits);

        layout.Text = "one two [FF0000]f[-]our";
        Assert.Equal("one two\n[FF0000]f[-]our", layout.WrappedText);
        Assert.True(layout.Fits);

        layout.MaxLines = 1;
        Assert.Equal("one t...", layout.WrappedText);
    }

    /// <summary>
    /// Twelve letters of half the font size fill 50 at size 50 / 6, about 8.3. At the smallest size
    /// shrinking stops, and the text is still not cut.
    /// </summary>
    [Fact]
    public void Shrinking_keeps_the_whole_text()
    {
        var layout = Layout("twelve chars", 50, TextFit.Shrink);
        layout.MaxLines = 1;

        Assert.Equal("twelve chars", layout.WrappedText);
        Assert.InRange(layout.PrintedFontSize, 8, 8.5f);
        Assert.InRange(layout.PrintedWidth, 45, 50.5f);

        layout.Text = "far too many letters for such a line";
        Assert.Equal(TextLayout.SmallestFontSize, layout.PrintedFontSize);
        Assert.Equal(layout.Text, layout.WrappedText);
    }

    [Fact]
    public void Pieces_are_aligned_and_links_found()
    {
        // Without a width, lines are aligned within the widest: \"ab\" is 10 of 20 wide and starts
        // at 5.
        var layout = Layout("ab\n[url=https://x.y]cdef[/url]", 0, TextFit.Free);
        layout.Align = TextAlign.Centre;

        Assert.Equal((20, 25), (layout.PrintedWidth, layout.PrintedHeight));
        Assert.Equal([(5, 0), (0, 12.5f)], layout.Pieces.Select(piece => (piece.X, piece.Y)));
        // The link covers x from 0 to below 20 on the second line, which starts at 12.5; y 12 is
        // still the first line.
        Assert.Equal("https://x.y", layout.UrlAt(19, 13));
        Assert.Null(layout.UrlAt(19, 12));
        Assert.Null(layout.UrlAt(20, 13));

        layout.Fit = TextFit.GrowHeight;
        layout.Width = 100;
        layout.Align = TextAlign.Right;
        Assert.Equal([90, 80], layout.Pieces.Select(piece => piece.X));
    }

    [Fact]
    public void An_unchanged_text_costs_nothing()
    {
        var layout = Layout("one two three", 40, TextFit.GrowHeight);
        // Reading Pieces does the layout before the count starts. The count is for this thread, so
        // tests on other threads don't disturb it.
        Assert.NotEmpty(layout.Pieces);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 100; frame++)
        {
            layout.Text = "one two three";
            _ = layout.Pieces.Count + layout.PrintedHeight;
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private static TextLayout Layout(string text, float width, TextFit fit) =>
        new(new PlainFont()) { Text = text, Width = width, FontSize = 10, Fit = fit };

    private static string Wrapped(string text, float width, Language language)
    {
        var layout = Layout(text, width, TextFit.GrowHeight);
        layout.Language = language;
        return layout.WrappedText;
    }
}
