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
        var error = Assert.Throws<ArgumentException>(() => Launch.Read(new Settings().AddArguments([argument])));
        Assert.Contains(right, error.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Set_up_has_fixed_chance_and_a_plain_start_has_not()
    {
        var setUp = Launch.Read(new Settings().AddArguments(["--scene", "menu", "--picture", "menu.png", "--size", "640x360", "--language", "PT_BR"]));
        Assert.Equal(("menu", "menu.png", 640, 360, Language.Portuguese), (setUp.Scene, setUp.Picture, setUp.Width, setUp.Height, setUp.Language));
        Assert.True(setUp.HasFixedChance);
        Assert.False(Launch.Read(new Settings()).HasFixedChance);
    }
}
