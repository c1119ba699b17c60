/*
 * Feeds damaged font files to Typeface and expects a lookup to return null, not throw.
 */
namespace FiveChairs.Window.Tests;

public sealed class TypefaceTests
{
    [Theory]
    [InlineData("no font at all")]
    [InlineData("OTTO\0\x9")]
    [InlineData("OTTO\0\x1\0\0\0\0\0\0cmap\0\0\0\0\0\0\xFF\0\0\0\0\xFF")]
    public void A_broken_font_has_no_letters(string content)
    {
        var file = Path.GetTempFileName();
        // One byte per char: \xFF stays one byte, where UTF-8 would write two.
        File.WriteAllBytes(file, [.. content.Select(static letter => (byte)letter)]);
        Assert.Null(new Typeface(file).Find('A'));
        File.Delete(file);
    }
}
