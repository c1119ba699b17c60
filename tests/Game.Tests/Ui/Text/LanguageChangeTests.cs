/*
 * Checks that a change of language reaches the texts that are already on the screen, and that
 * German titles suit a female character. Setups.Open brings up a named scene, the language is set
 * on Texts.Current or through the settings, and the visible labels are then read from the scene
 * tree. The comparison of whole scenes rests on Read, which plays the same steps in a new game for
 * each pair of languages.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public class LanguageChangeTests
{
    [Theory]
    [InlineData("sheet")]
    [InlineData("stash-doll")]
    [InlineData("workshop")]
    [InlineData("mall-furniture")]
    [InlineData("search")]
    [InlineData("creation")]
    [InlineData("map")]
    [InlineData("dungeon")]
    [InlineData("quest-panel")]
    [InlineData("slots")]
    [InlineData("talk-player")]
    [InlineData("quest-choice")]
    public void What_is_in_sight_is_in_the_new_language_at_once(string scene)
    {
        // Three readings of the same scene are compared: English throughout, changed to French
        // while open, and French throughout. A text found in both of the first two is left over
        // from English, unless the third has it too because French writes it the same way.
        var before = Read(scene, Language.English, Language.English);
        var changed = Read(scene, Language.English, Language.French); // it has a word of its own for nearly everything
        var french = Read(scene, Language.French, Language.French);
        Assert.Empty(changed.Intersect(before).Except(french));
    }

    [Theory]
    [InlineData("magazine-article", "Is Your Door a Mimic?", "Ist deine Tür ein Mimik?")]
    [InlineData("dragon", "Red Dragon", "Roter Drache")] // after its first words
    public void What_stays_open_meanwhile_changes_its_language(string scene, string before, string after)
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open(scene);
        game.Advance(6);
        // Both texts are looked for each time, so the old one must go as well as the new one come.
        Assert.Equal((true, false), (IsShown(before), IsShown(after)));
        Texts.Current.Language = Language.German;
        game.Advance(0.1f);
        Assert.Equal((false, true), (IsShown(before), IsShown(after)));

        bool IsShown(string text) => game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(label => label.PlainText == text);
    }

    [Fact]
    public void Whoever_changes_the_language_finds_his_place_again()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open("mall-furniture");
        game.Advance(2);
        game.Press("Button-System");
        game.Press("System_Language");
        game.Press("Language_German");
        game.Press("Button-Ok");
        game.Advance(0.2f);
        Assert.Equal((Language.German, PanelStates.Settings), (Texts.Current.Language, ScreenHelper.Instance.CurrentPanelState));
        // The first Escape leaves the settings for the mall, still on its furniture tab; the
        // second must leave the mall too, so the change of language may not have put a second mall
        // on the way back.
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal(MallTab.Furniture, ScreenHelper.Instance.GetScreen<MallScreen>()!.CurrentSubState); // every game has one
        game.Strike(Key.Escape);
        Assert.NotEqual(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
    }

    // Some languages have a word of its own for a woman of each people and class.
    [Theory]
    [InlineData("creation-question")]
    [InlineData("sheet")]
    [InlineData("sheet-wide")]
    [InlineData("tavern")]
    public void Nobody_takes_a_woman_for_a_man(string scene)
    {
        using var game = new TestGame().RollFreely().StartGame();
        Texts.Current.Language = Language.German;
        var library = GameLibrary.Instance;
        var women = library.PlayerTypes.ConvertAll(static person => (PlayerCharacter)person);
        // With all player types made women, a male title that differs from the female one is wrong
        // wherever it is seen.
        women.ForEach(static woman => woman.IsFemaleCharacter = true);
        Setups.Open(scene);
        game.Advance(3);
        IEnumerable<(string Man, string Woman)> titles =
        [
            .. library.PlayerClasses.Select(type => (type.TranslatedClassName, type.NameOf(women[0]))),
            .. library.PlayerRaces.Select(people => (people.TranslatedRaceName, people.NameOf(women[0]))),
        ];
        var read = game.Scene.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText)
            .Concat(game.Scene.Root.AllBelow<Hint>(hiddenToo: false).Select(static hint => hint.Words.Title));
        // Texts are split into words, so a title is also found within a sentence. Pairs with the
        // same word for both are left out, since that word is right for a woman too.
        Assert.Empty(read.SelectMany(static text => Regex.Split(text, @"\W+")).Intersect(titles.Where(static title => title.Man != title.Woman).Select(static title => title.Man)));
    }

    /// <summary>
    /// Opens the scene in the first language, changes to the second with the settings open, and
    /// returns the visible texts. If both are the same the change does nothing, but the steps stay
    /// equal, so the results can be compared. Texts without a letter, such as bare numbers, are
    /// dropped because they would look the same in both languages.
    /// </summary>
    private static List<string> Read(string scene, Language first, Language then)
    {
        using var game = new TestGame().RollFreely().StartGame();
        Texts.Current.Language = first;
        game.Frame();
        Setups.Open(scene);
        game.Advance(3);
        game.Press("Button-System");
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
        Texts.Current.Language = then;
        game.Advance(0.1f);
        return [.. game.Scene.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).Where(static text => text.Any(char.IsLetter))];
    }
}
