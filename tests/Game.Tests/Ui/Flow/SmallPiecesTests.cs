/*
 * Checks small pieces of the interface: who holds the loading panel, when a tooltip comes and
 * goes, which layers make up a head, and how a title line is shortened. The loading and tooltip
 * tests change the screen midway, because the one must outlast that and the other must not. The
 * head's layers are worked out without any game.
 */
namespace FiveChairs.Game.Tests;

public class SmallPiecesTests
{
    [Fact]
    public void Loading_shows_until_the_last_lets_go()
    {
        using var game = new TestGame().StartGame();
        var (a, b) = (new object(), new object());
        LoadingIndicator.Enable(a);
        // Enabling again with the same owner adds nothing, so one release is enough for a.
        LoadingIndicator.Enable(a);
        LoadingIndicator.Enable(b);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        LoadingIndicator.Release(a);
        Assert.True(ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
        LoadingIndicator.Release(b);
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
    }

    [Fact]
    public void Tooltip_shows_after_a_rest_and_goes_with_the_screen()
    {
        using var game = new TestGame().StartGame();
        game.Advance(0.1f);
        Devices.Current.MovePointer(new(200, 100));
        Devices.Current.MovePointer(new(250, 100)); // takes the focus away
        game.Frame();
        var box = game.Scene.Root.FindBelow<ToolTip>()!.Object.FindNamed(Skin.Tooltip)!;
        ToolTip.ShowToolTip("Title", "Text");
        game.Frame();
        Assert.False(box.Active);
        game.Advance(1);
        Assert.True(box.Active);
        // The change of screen hides the box before any frame, and the further second shows that
        // it doesn't come back.
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        Assert.False(box.Active);
        game.Advance(1);
        Assert.False(box.Active);
    }

    /// <summary>
    /// Order counts: the elf's and the deepling's race layer comes before the face, the
    /// whitebeard's after it, and the human has none. The jock's face also has a variant for
    /// deeplings.
    /// </summary>
    [Theory]
    [InlineData("Player-Goth", "Race-Elf", "race-face-elf-cream face-goth class-face-mage")]
    [InlineData("Player-Surfer", "Race-Human", "face-surfer class-face-mage")]
    [InlineData("Player-Jock", "Race-Deepling", "race-face-deepling face-jock-deepling class-face-mage")]
    [InlineData("Player-Jock", "Race-Whitebeard", "face-jock race-face-whitebeard class-face-mage")]
    public void Head_is_stacked_from_person_race_and_class(string person, string race, string layers) =>
        Assert.Equal(layers, string.Join(' ', HeadIcon.Layers(new() { CharacterName = person, RaceName = race, ClassName = "Mage" })));

    [Theory]
    [InlineData(1000, "hero, race, Mage")]
    [InlineData(136, "hero, race, ...")]
    [InlineData(1, "hero, ...")]
    public void Title_line_keeps_what_there_is_room_for(float width, string line)
    {
        using var game = new TestGame().StartGame();
        var bar = game.Scene.Root.Add(new Panel()).Add(new CharacterTitlebar { ClampWidth = width });
        bar.UpdateTitlebar(new PlayerCharacter { Name = "hero", CharacterRace = new() { RaceName = "race" }, CharacterClass = new() { Name = "Mage" } });
        // Names without a text carry the mark Texts.Missing, which is taken out before comparing.
        // Even at width 1 the name itself is kept.
        Assert.Equal(line, bar.NameLine.Replace(Texts.Missing, "", StringComparison.Ordinal));
    }
}
