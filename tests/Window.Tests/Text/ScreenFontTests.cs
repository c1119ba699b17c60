/*
 * Checks for each language that the fonts have the letters its texts use, so a translation with a
 * letter they lack fails here.
 */
using System.Runtime.CompilerServices;

namespace FiveChairs.Window.Tests;

public sealed class ScreenFontTests
{
    private static readonly string Content = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../../../content")); // a source file has a folder

    [Fact]
    public void The_games_own_fonts_have_every_letter_of_every_language()
    {
        // Letters are looked up in the font files, so an empty set of pictures is enough.
        var font = new ScreenFont(new([]), Path.Combine(Content, "fonts"));
        var texts = new TextFolder(Path.Combine(Content, "texts"));
        Assert.All(Language.All, language => Assert.Empty(new TranslationCheck(texts, language, font.Has).StrangeLetters));
    }

    /// <summary>
    /// The compiler fills in this source file's path, from which Content goes three folders up.
    /// </summary>
    private static string Here([CallerFilePath] string file = "") => file;
}
