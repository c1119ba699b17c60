/*
 * Checks how texts are looked up, filled in and translated. Given writes a CSV sheet into a
 * temporary folder and opens a Texts on it; tests of the parser alone hand their text straight to
 * a TextSheet. Lines from the static Log end up in _log by way of Note, so a test can also demand
 * that nothing was complained about. xunit makes a new instance for each case, so folder and log
 * start empty, and Dispose takes both away again.
 */
namespace FiveChairs.Stage.Tests;

public sealed class TextsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("texts").FullName;
    private readonly List<string> _log = [];

    public TextsTests() => Log.Written += Note;

    [Fact]
    public void Texts_come_in_the_chosen_language_and_else_in_English()
    {
        // Gold has only two cells under four columns. Cells left out at the end of a row count as
        // empty and log nothing.
        var texts = Given("Interface", "key,en,de,Speaker\nYes,Yes,Ja,Mira\nGold,{0} gold for {1}\n");
        var changes = 0;
        texts.LanguageChanged += () => changes++;

        Assert.Equal("Yes", texts.Get("Yes"));
        texts.Language = Language.German;
        // Choosing the same language again must not raise the event, so the count stays at 1.
        texts.Language = Language.German;

        Assert.Equal(1, changes);
        Assert.Equal("Ja", texts.Get("Yes", "Interface"));
        // German has no cell for Gold, so the English one is used. A value is put in as it is: the
        // "{2}" that replaces {0} isn't read as a mark again.
        Assert.Equal("{2} gold for x", texts.Get("Gold", Texts.DefaultSheet, "{2}", "x"));
        // With a single value, {1} has nothing to stand for it and stays. The number keeps its
        // point although German is chosen.
        Assert.Equal("1.5 gold for {1}", texts.Get("Gold", Texts.DefaultSheet, 1.5f));
        Assert.Equal("Mira", texts.Column("Yes", "Interface", "Speaker"));
        // Unlike Get, Column doesn't fall back to English: an empty cell gives "".
        Assert.Equal("", texts.Column("Gold", "Interface", "Speaker"));
        Assert.Empty(_log);
    }

    /// <summary>
    /// Codes are tried in order and in either case: "nl" is passed over, "FR" matches. An empty
    /// string splits into one empty code, which matches nothing and so ends in English.
    /// </summary>
    [Theory]
    [InlineData("de en", "German")]
    [InlineData("nl FR", "French")] // the first that the game speaks
    [InlineData("pt", "Portuguese_Brazil")]
    [InlineData("C", "English")]
    [InlineData("", "English")]
    public void The_game_speaks_as_the_system_does(string codes, string name) => Assert.Equal(name, Language.FirstSpoken(codes.Split(' ')).Name);

    [Fact]
    public void Turkish_writes_the_percent_sign_before_the_number_and_after_its_own_sign()
    {
        var texts = Given("Interface", "key,en,tr\nGold,{0}% gold,%{0} altın\n");

        Assert.Equal("+5% gold", texts.Get("Gold", parameters: "+5"));
        Assert.Equal("+5%", texts.Language.Percent("+5"));
        texts.Language = Language.Turkish;

        Assert.Equal("%5 altın", texts.Get("Gold", parameters: 5));
        // The value brings its own sign, which has to move in front of the percent sign: %{0} with
        // "+5" gives "+%5", not "%+5".
        Assert.Equal("+%5 altın", texts.Get("Gold", parameters: "+5"));
        Assert.Equal("%5", texts.Language.Percent("5"));
        // This is the true minus sign, U+2212, not the hyphen of the keyboard; it counts as a
        // sign, too.
        Assert.Equal("−%5", texts.Language.Percent("−5"));
    }

    [Fact]
    public void French_and_German_leave_a_space_before_the_percent_sign()
    {
        // The space is U+00A0, which keeps number and sign on one line.
        Assert.Equal("+5\u00A0%", Language.French.Percent("+5"));
        Assert.Equal("5\u00A0%", Language.German.Percent("5"));
    }

    [Fact]
    public void Only_some_languages_write_a_title_after_a_comma_in_small_letters()
    {
        Assert.Equal("эльф", Language.Russian.AfterComma("Эльф"));
        Assert.Equal("", Language.Russian.AfterComma(""));
        Assert.Equal("Elf", Language.German.AfterComma("Elf"));
    }

    [Fact]
    public void A_missing_key_is_marked_and_told_once_and_a_missing_sheet_is_empty()
    {
        var texts = Given("Interface", "key,en\nQuest_1,Go\nEmpty,\n");

        Assert.True(texts.Has("Quest_1"));
        Assert.False(texts.Has("quest_1"));
        Assert.True(Texts.IsMissing(texts.Get("Quest_2")));
        // The key is there and only its English cell is empty, so the answer is "" and not the
        // mark for a missing key.
        Assert.Equal("", texts.Get("Empty"));
        Assert.Equal("", texts.Get("Quest_1", "Nowhere"));
        Assert.Equal("", texts.Get("Quest_1", "../Interface"));
        Assert.True(Texts.IsMissing(texts.Get("Quest_2")));
        // One line for two requests of Quest_2. The empty cell, the unknown sheet and the name
        // that leads out of the folder add none.
        Assert.Equal(["content/texts/Interface lacks \"Quest_2\""], _log);
    }

    [Fact]
    public void Quoted_cells_hold_commas_quotes_and_line_breaks()
    {
        // Several things at once: a byte order mark before the header, Windows line ends, a blank
        // line between rows, and a last row without a line end.
        var texts = Given("Interface", "\uFEFFkey,en,de\r\nA,\"One, \"\"two\"\"\nthree\",\"\"\r\n\r\nB,last,letzte");

        Assert.Equal("One, \"two\"\nthree", texts.Get("A"));
        texts.Language = Language.German;
        Assert.Equal("letzte", texts.Get("B"));
        Assert.Empty(_log);
    }

    [Theory]
    [InlineData("key,en\nA,1\nA,2\n", 3, "second time")]
    [InlineData("key,en\nA,\"x\ny\"\nB,1,2\n", 4, "3 cells for 2 columns")]
    [InlineData("key,en\n,lost\n", 2, "no key")]
    [InlineData("key,en\nA,\"say \"hi\"\"\nB,1\n", 2, "written twice")]
    [InlineData("key,en\nA,\"open\nB,1\n", 2, "never closed")]
    [InlineData("name,en\n", 1, "must begin with")]
    [InlineData("", 1, "must begin with")]
    public void A_mistake_is_named_with_its_line(string csv, int line, string message)
    {
        // Single also demands that one mistake doesn't bring others after it.
        var problem = Assert.Single(new TextSheet("Interface.csv", csv).Problems);
        Assert.Equal(line, problem.Line);
        Assert.Contains(message, problem.ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void Translations_keep_every_mark_in_any_order()
    {
        // A passes: German has the same marks in another order, and French is empty, thus not
        // translated yet. B fails twice: German lacks the icon, French has {1} for {0}. Messages
        // list the marks sorted, not as the cell has them.
        var sheet = new TextSheet("x", "key,en,de,fr\nA,\"{0}\nof [item]\",[item] von {0},\nB,{0}[icon_gold],{0} Gold,{1}[icon_gold]\n");
        Assert.Equal(
            ["x:4: \"B\" has \"[icon_gold] {1}\" for fr, must have \"[icon_gold] {0}\" as in en", "x:4: \"B\" has \"{0}\" for de, must have \"[icon_gold] {0}\" as in en"],
            sheet.TranslationProblems().Select(static problem => problem.ToString()));
    }

    /// <summary>
    /// French takes the singular for 0. Russian goes by the last digits: 21 and 1001 like 1, 3 with
    /// the second form, 12 with the third.
    /// </summary>
    [Theory]
    [InlineData("EN", 1, "1 day")]
    [InlineData("EN", 0, "0 days")]
    [InlineData("FR", 0, "0 jour")]
    [InlineData("RU", 1, "1 день")]
    [InlineData("RU", 3, "3 дня")]
    [InlineData("RU", 12, "12 дней")]
    [InlineData("RU", 21, "21 день")]
    [InlineData("RU", 1001, "1\u00A0001 день")]
    [InlineData("EN", 12000, "12,000 days")]
    [InlineData("JA", 2, "2日")]
    [InlineData("DE", 1, "1 day")] // English counts in its own way where German is missing
    public void Words_follow_the_number_that_they_count(string code, int number, string expected)
    {
        var texts = Given("Interface", "key,en,fr,ru,ja,de\nDays,{0} {0|day|days},{0} {0|jour|jours},{0} {0|день|дня|дней},{0}日,\n");
        texts.Language = Language.All.Single(language => language.Code == code);
        Assert.Equal(expected, texts.Get("Days", parameters: number));
        // Neutral gives the English cell with its marks untouched, whatever language is chosen.
        Assert.Equal("{0} {0|day|days}", texts.Neutral("Days", "Interface"));
    }

    /// <summary>
    /// Only the choice between words is settled here. [Duration] and [Heal] stay in the text to be
    /// replaced later.
    /// </summary>
    [Theory]
    [InlineData("1", "[Duration] turno, [Heal] puntos")]
    [InlineData("3", "[Duration] turnos, [Heal] puntos")]
    public void Words_follow_a_value_that_is_put_in_by_name(string value, string expected) =>
        Assert.Equal(expected, Given("Interface", "key,en\n").WithCounted("[Duration] {Duration|turno|turnos}, [Heal] puntos", "Duration", value));

    /// <summary>
    /// Turkish has two letters here: i becomes İ, and ı becomes I.
    /// </summary>
    [Theory]
    [InlineData("TR", "DİKKAT ISI")]
    [InlineData("EN", "DIKKAT ıSı")] // it doesn't know the letter
    public void Capitals_follow_the_language(string code, string expected) =>
        Assert.Equal(expected, Language.All.Single(language => language.Code == code).Capitals("dikkat ısı"));

    [Fact]
    public void A_language_is_checked_line_by_line()
    {
        // A to D each break one rule: no Russian, 21 letters for 3, two plural forms where Russian
        // needs three, a letter that the function below refuses. The last two rows must not be
        // reported: one has nothing but marks, the other is longer than the English but still
        // allowed.
        Given("Interface", "key,en,ru\nA,Yes,\nB,Yes,Разумеется непременно\nC,{0|day|days},{0|день|дней}\nD,Ok,Ок\nE_Reward,[Gold][3],\nMonster_Name_Boar,Boar,Дивный зверь\n");
        var check = new TranslationCheck(new TextFolder(_folder), Language.Russian, static letter => letter != 'к');

        Assert.Equal(["A"], Keys(check.Missing));
        Assert.Equal(["B"], Keys(check.TooLong));
        Assert.Equal(["C"], Keys(check.WrongPlurals));
        Assert.Equal(["D"], Keys(check.StrangeLetters));
        Assert.Empty(check.Errors); // as long as lines are missing

        // The key is the first thing in quotes in each message.
        static IEnumerable<string> Keys(List<ContentProblem> problems) => problems.Select(static problem => problem.Message.Split('"')[1]);
    }

    [Fact]
    public void The_test_language_is_longer_and_keeps_marks()
    {
        var texts = Given("Interface", "key,en\nA,[icon_gold]An unusually long caption for {0}\n");
        var english = texts.Get("A", parameters: "x").Length;
        texts.Language = Language.Longest;
        var longest = texts.Get("A", parameters: "x");
        Assert.StartsWith("[icon_gold]", longest, StringComparison.Ordinal);
        // Without the mark, the English caption has 31 characters, so 9 to 13 more are about 30 to
        // 40 percent.
        Assert.InRange(longest.Length - english, 9, 13);
    }

    [Fact]
    public void The_interface_speaks_every_language()
    {
        // Here() gives the path of this source file as it was when compiled, so the sheet is read
        // from the source tree, three folders up.
        var file = Path.Combine(Path.GetDirectoryName(Here())!, "../../../content/texts/Interface.csv"); // a file's path has a folder
        var sheet = new TextSheet("Interface.csv", File.ReadAllText(file));
        Assert.Empty(sheet.Problems);
        Assert.Empty(sheet.TranslationProblems());
        Assert.All(Language.All, language => Assert.NotEqual("", sheet.Find("Menu_NewGame_Button", language.Column)));

        static string Here([System.Runtime.CompilerServices.CallerFilePath] string path = "") => path;
    }

    [Fact]
    public void A_language_is_read_when_it_is_first_spoken_even_if_the_file_has_changed_or_gone()
    {
        var csv = "key,en,de,fr\nA,\"say \"\"a\"\"\",\"sag \"\"a\"\"\",dis a\nB,b,be,bé\n";
        // The function reads the variable anew on each call, so changing csv below is like
        // changing the file.
        var sheet = new TextSheet("x", () => csv ?? throw new FileNotFoundException());
        csv = "key,en,de,fr\nNew,n,neu,nouveau\nB,b,bee\nA,a,\"sag \"\"a\"\"\",\n";
        // "bee" instead of "be" shows that German is read only now, and by key, as the rows have
        // changed places.
        Assert.Equal(("sag \"a\"", "bee"), (sheet.Find("A", "de"), sheet.Find("B", "de")));
        csv = null;
        // French was never asked for before the file went, so it is empty and nothing is thrown.
        // English and German stay as they were first read.
        Assert.Equal(("", "say \"a\"", "bee"), (sheet.Find("B", "fr"), sheet.Find("A", "en"), sheet.Find("B", "de")));
    }

    [Fact]
    public void A_row_after_an_open_quote_is_still_read() =>
        Assert.Equal("1", new TextSheet("x", "key,en\nA,\"open\nB,1\n").Find("B", "en"));

    public void Dispose()
    {
        Log.Written -= Note;
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_sheet_goes_on_in_the_files_of_its_folder()
    {
        // Files in a folder named like the sheet add their rows to it, each with a header of its
        // own. Of the two rows for Ok, the one in Interface.csv wins and the other is logged.
        Directory.CreateDirectory(Path.Combine(_folder, "Interface"));
        File.WriteAllText(Path.Combine(_folder, "Interface", "Map.csv"), "key,en,speaker\nMap_Title,The map,Master\nOk,Twice,\n");
        var texts = Given("Interface", "key,en\nOk,Fine\n");

        Assert.Equal("The map", texts.Get("Map_Title"));
        Assert.Equal("Master", texts.Column("Map_Title", "Interface", "speaker"));
        Assert.Equal("Fine", texts.Get("Ok"));
        Assert.Contains(_log, static line => line.Contains("\"Ok\" stands in another file"));
    }

    private void Note(LogLevel level, string line) => _log.Add(line);

    private Texts Given(string sheet, string csv)
    {
        File.WriteAllText(Path.Combine(_folder, sheet + ".csv"), csv);
        return new Texts(new TextFolder(_folder));
    }
}
