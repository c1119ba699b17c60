using System.Diagnostics;

namespace FiveChairs.Stage.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;
    private readonly List<string> _log = [];

    public StorageTests() => Log.Written += Note;

    private string PreferencesFile => Path.Combine(_folder, "data", "preferences.json");

    [Fact]
    public void Preferences_last_once_they_are_flushed()
    {
        var first = new Preferences(PreferencesFile);
        first.Set("notch", 0.1f);
        first.Set("shown", 1);
        first.Set("name", "Mira \"the Quick\"");
        Assert.False(new Preferences(PreferencesFile).Has("notch"));
        first.Flush();

        var second = new Preferences(PreferencesFile) { WritesAtOnce = true };
        Assert.Equal((0.1f, 1), (second.GetFloat("notch"), second.GetInt("shown")));
        Assert.Equal("Mira \"the Quick\"", second.GetText("name"));
        second.Remove("shown");

        Assert.False(new Preferences(PreferencesFile).Has("shown"));
        Assert.Equal([PreferencesFile], Directory.GetFiles(Path.GetDirectoryName(PreferencesFile)!)); // the folder exists by now
        Assert.Empty(_log);
        Assert.Equal((7, 7), (second.GetInt("name", 7), second.GetInt("name", 7)));
        Assert.Contains("\"name\"", Assert.Single(_log), StringComparison.Ordinal); // told once
    }

    [Theory]
    [InlineData("{\n\"notch\": 0.5,\n\"shown\" 1 }", ":3:")]
    [InlineData("[1]", "names and values")]
    [InlineData("{\n\"a\": [1]}", ":2: \"a\" is [1]")]
    [InlineData("{\"a\": 1} x", ":1:")]
    [InlineData("", "is empty")]
    public void Broken_preferences_are_kept_aside(string content, string reason)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PreferencesFile)!); // a file in a folder
        File.WriteAllText(PreferencesFile, content);

        var preferences = new Preferences(PreferencesFile);
        preferences.Set("notch", 1);
        preferences.Flush();

        Assert.Contains(reason, Assert.Single(_log), StringComparison.Ordinal);
        Assert.Equal(content, File.ReadAllText(PreferencesFile + ".broken"));
        Assert.Equal(1, new Preferences(PreferencesFile).GetInt("notch"));
    }

    [Fact]
    public void Preferences_of_absurd_size_are_kept_aside_unread()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PreferencesFile)!); // a file in a folder
        File.WriteAllText(PreferencesFile, $$"""{ "name": "{{new string('9', 2_000_000)}}" }""");
        Assert.False(new Preferences(PreferencesFile).Has("name"));
        Assert.Contains("far too many", Assert.Single(_log), StringComparison.Ordinal);
    }

    /// <summary>A link can lead anywhere: to a pipe, which keeps whoever opens it waiting, or to a device without an end.</summary>
    [Fact]
    public async Task Behind_a_link_is_read_what_a_file_may_have()
    {
        if (OperatingSystem.IsWindows())
            return;
        var pipe = Path.Combine(_folder, "pipe");
        using (var program = Process.Start("mkfifo", [pipe]))
            await program.WaitForExitAsync(TestContext.Current.CancellationToken);
        File.WriteAllText(Path.Combine(_folder, "small"), "abc");
        File.WriteAllText(Path.Combine(_folder, "large"), "abcdefgh");
        File.CreateSymbolicLink(Path.Combine(_folder, "near"), "small");
        var reading = Task.Run(() => string.Join(' ', new[] { pipe, "/dev/zero", "small", "large", "near" }.Select(ReadLinked)), TestContext.Current.CancellationToken);
        Assert.Equal("0 0 3 - 3", await reading.WaitAsync(TimeSpan.FromSeconds(5), TestContext.Current.CancellationToken));

        string ReadLinked(string target)
        {
            var link = Path.Combine(_folder, "link");
            File.Delete(link);
            File.CreateSymbolicLink(link, target);
            return $"{AtomicFile.Read(link, most: 5)?.Length.ToString() ?? "-"}";
        }
    }

    [Fact]
    public void Preferences_that_nobody_may_open_are_kept_aside()
    {
        var preferences = new Preferences(PreferencesFile) { WritesAtOnce = true };
        preferences.Set("notch", 1);
        using (new FileStream(PreferencesFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            new Preferences(PreferencesFile) { WritesAtOnce = true }.Set("shown", 1);

        Assert.Contains("is kept as", Assert.Single(_log), StringComparison.Ordinal);
        Assert.Equal(1, new Preferences(PreferencesFile + ".broken").GetInt("notch"));
    }

    [Fact]
    public void Preferences_that_cannot_be_written_do_not_end_the_game()
    {
        File.WriteAllText(Path.Combine(_folder, "data"), "a file where the folder should be");
        var preferences = new Preferences(PreferencesFile) { WritesAtOnce = true };
        preferences.Set("notch", 1);

        Assert.Equal(1, preferences.GetInt("notch"));
        Assert.Contains("can't be written", Assert.Single(_log), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(" -7 ", -7, -7f, null)]
    [InlineData("1.5", null, 1.5f, null)]
    [InlineData("1,5", null, null, null)] // not fifteen
    [InlineData("1e99", null, null, null)]
    [InlineData("1", 1, 1f, true)]
    [InlineData(" On", null, null, true)]
    [InlineData("FALSE ", null, null, false)]
    [InlineData("yes", null, null, null)]
    [InlineData(null, null, null, null)]
    public void Numbers_and_flags_are_read_the_same_in_every_country(string? text, int? whole, float? number, bool? flag)
    {
        Assert.Equal(whole, ParseUtility.TryParseInt(text, out var i) ? i : null);
        Assert.Equal(number, ParseUtility.TryParseFloat(text, out var f) ? f : null);
        Assert.Equal(flag, ParseUtility.TryParseBool(text, out var b) ? b : null);
    }

    [Fact]
    public void Later_settings_win()
    {
        var file = Path.Combine(_folder, "settings.json");
        File.WriteAllText(file, "{ /* ours */ \"webSupport\": \"https://a.b\", \"cheats\": true, \"volume\": 0.5, \"size\": \"big\" }");

        var settings = new Settings()
            .AddFile(file)
            .AddFile(Path.Combine(_folder, "none.json"))
            .AddVariables(new Dictionary<string, string> { ["FIVE_CHAIRS_WEB_SUPPORT"] = "https://c.d", ["CHEATS"] = "false" })
            .AddArguments(["scene", "--volume=0.25", "--scene", "battle", "--quick"]);

        Assert.Equal("https://c.d", settings.GetText("webSupport"));
        Assert.Equal((true, "0.25", true), (settings.GetBool("cheats"), settings.GetText("volume"), settings.GetBool("quick")));
        Assert.Equal("battle", settings.GetText("scene"));
        Assert.Empty(_log);

        Assert.False(settings.GetBool("size"));
        Assert.DoesNotContain("big", Assert.Single(_log), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("example.org", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void Only_web_pages_are_opened(string url, bool opens)
    {
        var opened = new List<Uri>();
        Assert.Equal(opens, new WebPages { Browser = opened.Add }.OpenUrl(url));
        Assert.Equal(opens ? 1 : 0, opened.Count);
    }

    [Fact]
    public void The_data_folder_can_be_chosen()
    {
        Assert.Equal(_folder, DataFolder.Find(name => name == DataFolder.Variable ? _folder : null));
        if (OperatingSystem.IsLinux())
        {
            Assert.Equal("/data/five-chairs", DataFolder.Find(name => name == "XDG_DATA_HOME" ? "/data" : null));
            Assert.EndsWith("/.local/share/five-chairs", DataFolder.Find(name => name == "XDG_DATA_HOME" ? "data" : null), StringComparison.Ordinal);
        }
    }

    public void Dispose()
    {
        Log.Written -= Note;
        Directory.Delete(_folder, true);
    }

    private void Note(LogLevel level, string line) => _log.Add(line);
}
