/*
 * Checks the real content folder, and that the texts and pictures named in the game's source
 * exist. The first test leaves the work to GameCheck; the second reads the source line by line,
 * takes names from it with two regular expressions and looks them up in the default text sheet and
 * among the drawn pictures.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public partial class ContentTests
{
    [Fact]
    public void All_content_keeps_its_rules()
    {
        using var game = new TestGame();
        Assert.Empty(GameCheck.Run(TestGame.ContentFolder, DrawnPictures.Has));
        // With no picture found the check must complain, which proves that the empty result above
        // isn't due to pictures being ignored.
        Assert.Contains("content/skills", GameCheck.Run(TestGame.ContentFolder, static _ => false)[0].ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void Texts_and_pictures_that_code_names_exist()
    {
        var texts = new TextFolder(Path.Combine(TestGame.ContentFolder, "texts"));
        var code = Path.Combine(TestGame.ContentFolder, "../src/Game");
        Assert.Empty(
            from file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.Contains("///", StringComparison.Ordinal)
            from name in Names(line)
            select $"{Path.GetRelativePath(code, file)}: {name}");

        IEnumerable<string> Names(string line) =>
        [
            .. Text().Matches(line).Select(static match => match.Groups[1].Value).Where(key => texts.Sheet(Texts.DefaultSheet)?.Has(key) != true),
            .. Picture().Matches(line).Select(static match => match.Groups[1].Value).Where(static picture => picture != Sprite.Plain && !DrawnPictures.Has(picture)),
        ];
    }

    /// <summary>
    /// Finds a key only if it is written out on the same line as the call and followed by one of
    /// the listed endings, so keys for other sheets and composed keys go unchecked.
    /// Texts.Current.Get("MonsterManual_Unknown") yields MonsterManual_Unknown.
    /// </summary>
    [GeneratedRegex("""(?:Texts\.Current\.Get|new VovSimpleButton|new WindowFrame|Skin\.Text)\("(\w+)"(?:\)|, this|, Texts\.DefaultSheet|, parameters:)""")]
    private static partial Regex Text();

    [GeneratedRegex("""(?:new Sprite\(|Picture = )"([\w-]+)"[,;)]""")]
    private static partial Regex Picture();
}
