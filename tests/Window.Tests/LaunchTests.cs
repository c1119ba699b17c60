/*
 * Checks how start options are gathered from settings.json and the command line, and how
 * Launch.Read turns them into values or refuses them.
 */
namespace FiveChairs.Window.Tests;

public class LaunchTests
{
    [Theory]
    [InlineData("--size=1280", "1280x720")]
    [InlineData("--size=100x50", "160x90")]
    [InlineData("--seconds=soon", "number")]
    [InlineData("--seconds=-1", "0 to 36000")]
    [InlineData("--language=xx", "pt_br")]
    public void Value_that_cannot_be_used_is_refused_with_what_can(string argument, string right)
    {
        // The message has to name something usable: a width of 1280 without a height is answered
        // with 1280x720, and -1 seconds with the range allowed.
        var error = Assert.Throws<ArgumentException>(() => Launch.Read(new Settings().AddArguments([argument])));
        Assert.Contains(right, error.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Only_whoever_starts_the_game_names_files_that_it_writes_or_moves()
    {
        var folder = Directory.CreateTempSubdirectory("five-chairs-launch-").FullName;
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{ "size": "640x360", "Picture": "letter.odt", "earlier-saves": "/home/mira" }""");
        // The size may come from the file. The picture and the earlier saves may not, even when
        // spelled with a capital or a hyphen.
        var settings = Launch.Gather(folder, []);
        Assert.Equal(("640x360", false, false), (settings.GetText("size"), settings.Has("picture"), settings.Has("earlierSaves")));
        Assert.Equal("menu.png", Launch.Gather(folder, ["--picture", "menu.png"]).GetText("picture"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Set_up_has_fixed_chance_and_a_plain_start_has_not()
    {
        // Values may follow their names as arguments of their own, and the language is found
        // whatever its case.
        var setUp = Launch.Read(new Settings().AddArguments(["--scene", "menu", "--picture", "menu.png", "--size", "640x360", "--language", "PT_BR"]));
        Assert.Equal(("menu", "menu.png", 640, 360, Language.Portuguese), (setUp.Scene, setUp.Picture, setUp.Width, setUp.Height, setUp.Language));
        Assert.True(setUp.HasFixedChance);
        Assert.False(Launch.Read(new Settings()).HasFixedChance);
    }
}
