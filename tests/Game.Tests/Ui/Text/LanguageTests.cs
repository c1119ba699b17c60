/*
 * Checks captions, dates, fonts and the question about using an item in several languages. The
 * constructor writes a small CSV file to a temporary folder and provides Texts read from it to the
 * scene of the game. The test runner makes a new instance of the class for each test, so folder,
 * game and language are not shared, and Dispose removes them afterwards.
 */
namespace FiveChairs.Game.Tests;

public sealed class LanguageTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("languages").FullName;
    private readonly Texts _texts;

    public LanguageTests()
    {
        File.WriteAllText(Path.Combine(_folder, "Interface.csv"), "key,en,ja\nClose,Close,閉じる\nUseItem_Confirm_Title,Use it?\nUseItem_Confirm,Use {0}?\n");
        _texts = _game.Scene.Provide(new Texts(new TextFolder(_folder)));
    }

    [Fact]
    public void A_localised_caption_keeps_its_additions_in_every_language()
    {
        var label = new Label();
        var caption = label.Object.Attach(new LabelLocalization("Close") { BeforeAddition = "[icon_gamepad_b] ", AfterAddition = "!" });
        _game.Scene.Root.Add(label);
        _game.Frame();
        Assert.Equal("[icon_gamepad_b] Close!", label.Text);

        _texts.Language = Language.Japanese;
        // The caption is told directly, so the test doesn't depend on who announces a new
        // language.
        caption.OnLanguageChange();
        Assert.Equal("[icon_gamepad_b] 閉じる!", label.Text);
    }

    /// <summary>
    /// Day 3 and month 5 differ, so a swapped order would show.
    /// </summary>
    [Theory]
    [InlineData("English", "3 May")]
    [InlineData("German", "03.05.2026")]
    [InlineData("French", "03/05/2026")]
    [InlineData("Japan", "2026年5月3日")]
    public void Each_language_writes_a_day_in_its_own_way(string language, string day) => Assert.Equal(day, Language.Named(language).Day(new(2026, 5, 3)));

    [Fact]
    public void Fonts_follow_the_language()
    {
        var file = Path.Combine(_folder, "languages.json");
        File.WriteAllText(file, "[{\"language\": \"English\", \"fonts\": [\"A\"]}, "
            + "{\"language\": \"Japan\", \"fonts\": [\"B\"]}]");
        var support = _game.Scene.Provide(new LanguageSupport(file));
        var changes = 0;
        support.FontsChanged += () => changes++;
        LanguageSupport.ChangeFont("Japan");
        Assert.Equal(["B"], support.Fonts);
        // Turkey has no entry, so the fonts go from B back to A, the ones listed for English; that
        // is the second change counted below.
        LanguageSupport.ChangeFont("Turkey");
        Assert.Equal(["A"], support.Fonts);
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Without_its_file_fonts_stay_as_they_are()
    {
        _game.Expected.Add("can't be read");
        // No LanguageSupport has been provided by this test yet, and the call must still pass
        // without an exception.
        LanguageSupport.ChangeFont("Japan");
        var support = _game.Scene.Provide(new LanguageSupport(Path.Combine(_folder, "none.json")));
        LanguageSupport.ChangeFont("Japan");
        Assert.Empty(support.Fonts);
    }

    [Fact]
    public void The_question_names_the_item()
    {
        LanguageHelper.QuestionUseItem("Tea", out _, out var question);
        // The name is put into {0} together with the markup around it.
        Assert.Equal("Use [449944]Tea[-]?", question);
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, true);
    }
}
