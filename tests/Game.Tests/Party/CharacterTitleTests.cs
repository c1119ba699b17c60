/*
 * Checks how a member is presented: the layers of the head icon, the sprites on the back, the
 * title line and the Spanish names. Sprites are compared by name, joined by spaces in the order in
 * which they are stacked. The test of the backs needs just a scene with an atlas, while the others
 * start a game first.
 */
namespace FiveChairs.Game.Tests;

public sealed class CharacterTitleTests
{
    /// <summary>
    /// A race may lie under the person's face or over it, or add nothing. The Deepling comes first
    /// and changes the face to face-jock-deepling, the Whitebeard comes after it, and the Human
    /// leaves no layer.
    /// </summary>
    [Theory]
    [InlineData("Player-Goth", "Race-Elf", "race-face-elf-cream face-goth class-face-mage")]
    [InlineData("Player-Surfer", "Race-Human", "face-surfer class-face-mage")]
    [InlineData("Player-Jock", "Race-Deepling", "race-face-deepling face-jock-deepling class-face-mage")]
    [InlineData("Player-Jock", "Race-Whitebeard", "face-jock race-face-whitebeard class-face-mage")]
    public void Head_is_stacked_from_person_race_and_class(string person, string race, string layers)
    {
        using var game = new TestGame().StartGame();
        Assert.Equal(layers, string.Join(' ', HeadIcon.Layers(new() { CharacterName = person, RaceName = race, ClassName = "Mage" })));
    }

    [Fact]
    public void What_a_race_wears_lies_below_or_over_the_back_and_takes_the_colour_of_the_skin()
    {
        using var game = new TestGame();
        game.Scene.Provide(new Atlas([]));
        var race = new CharacterRace { RaceName = "Fairy", RaceBackBehindSprite = "wings", RaceBackFrontSprite = "antennae", MatchesSkin = true };
        Assert.Equal("wings-tan back-surfer antennae-tan", LayersOf(new() { BaseSpriteName = "surfer", Skin = "tan", CharacterRace = race }));
        // Without a skin there is no colour to add, so the names stay bare although MatchesSkin is
        // set.
        Assert.Equal("wings back-goth antennae", LayersOf(new() { BaseSpriteName = "goth", CharacterRace = race }));
        race.OverrideCharacterBackSprite = true;
        // The override adds the race's name in small letters to the back: back-goth becomes
        // back-goth-fairy.
        Assert.Equal("wings back-goth-fairy antennae", LayersOf(new() { BaseSpriteName = "goth", CharacterRace = race }));

        string LayersOf(PlayerCharacter member)
        {
            game.Scene.Root.Add(member);
            Assert.StartsWith("back-", member.Sprite?.Picture);
            // Children without a sprite, or whose picture doesn't end in "-fill", drop out. The
            // ending's five characters are cut off, so "wings-tan-fill" counts as "wings-tan".
            return string.Join(' ', member.Object.Children.Select(static layer => layer.Find<Sprite>()?.Picture ?? "").Where(static picture => picture.EndsWith("-fill", StringComparison.Ordinal)).Select(static picture => picture[..^5]));
        }
    }

    /// <summary>
    /// Parts are given up from the end, and one "..." stands for whatever is gone. The name stays
    /// even at a width of 1.
    /// </summary>
    [Theory]
    [InlineData(1000, "hero, race, Mage")]
    [InlineData(165, "hero, race, ...")]
    [InlineData(1, "hero, ...")]
    public void Title_line_keeps_what_there_is_room_for(float width, string line)
    {
        using var game = new TestGame().StartWithParty();
        var window = game.Scene.Root.Add(new Panel()).Add(new WindowFrame("", 400, 200));
        var bar = window.Add(new CharacterTitlebar(window, new PlayerStash(), nameof(PlayerStash.PreviousPlayer), nameof(PlayerStash.NextPlayer)) { ClampWidth = width });
        bar.UpdateTitlebar(new PlayerCharacter { Name = "hero", CharacterRace = new() { RaceName = "race" }, CharacterClass = new() { Name = "Mage" } });
        Assert.Equal(line, bar.NameLine.Replace(Texts.Missing, "", StringComparison.Ordinal));
    }

    /// <summary>
    /// Race and class are the same in both rows, so the endings in -a and -o can come from the
    /// person alone.
    /// </summary>
    [Theory]
    [InlineData("Player-Goth", "Elfa Maga")]
    [InlineData("Player-Jock", "Elfo Mago")]
    public void People_and_class_agree_with_the_person(string name, string title)
    {
        using var game = new TestGame().StartWithParty();
        Texts.Current.Language = Language.Spanish;
        var library = GameLibrary.Instance;
        var person = library.GetPlayerByName(name);
        Assert.Equal(title, $"{library.GetRaceByName("Race-Elf")?.NameOf(person)} {library.FindClass("Class-Mage")?.NameOf(person)}");
    }
}
