/*
 * Checks that Markup.Read splits tagged text into runs that carry their look, and that
 * Markup.Strip leaves just the words, with unknown tags kept as text.
 */
namespace FiveChairs.Stage.Tests;

public class MarkupTests
{
    [Fact]
    public void Tags_set_the_look_of_what_follows()
    {
        // Colours nest: the first [-] brings back the red of \"b\", the second leaves none. [80]
        // is hexadecimal, so alpha is 128 / 255. The icon is a run with empty text.
        var runs = Markup.Read("a[FF0000]b[b]c[/b][00FF0080]d[-]e[-]f[80]g[url=https://x.y]h[/url][icon_gold]");

        Assert.Equal(["a", "b", "c", "d", "e", "f", "g", "h", ""], runs.Select(run => run.Text));
        Assert.Null(runs[0].Colour);
        Assert.Equal(new Colour(1, 0, 0), runs[1].Colour);
        Assert.Equal(TextStyle.Bold, runs[2].Style);
        Assert.Equal(Colour.Hex("00FF0080"), runs[3].Colour);
        Assert.Equal(runs[1].Colour, runs[4].Colour);
        Assert.Null(runs[5].Colour);
        Assert.Equal(128 / 255f, runs[6].Alpha);
        Assert.Equal("https://x.y", runs[7].Url);
        Assert.Equal("icon_gold", runs[8].Icon);
        Assert.Null(runs[8].Url);
    }

    /// <summary>
    /// Taking [b] out of \"[[b]b]\" leaves another [b], which must go too.
    /// </summary>
    [Theory]
    [InlineData("[F0D209][icon_gold][000000]5[-]", "5")] // closes one of two
    [InlineData("[item] for [X] [Goblin] [", "[item] for [X] [Goblin] [")]
    [InlineData("[GG0000]x[/]", "[GG0000]x[/]")]
    [InlineData("x[-][/b][sub]2[/sub]", "x2")]
    [InlineData("a[url=never closed", "a")]
    [InlineData("[[b]b]bold?", "bold?")]
    [InlineData("[icon_ broken]", "[icon_ broken]")]
    public void Stripping_leaves_the_words(string text, string expected) => Assert.Equal(expected, Markup.Strip(text));
}
