namespace FiveChairs.Screens;

/// <summary>The fonts of the language that is shown.</summary>
public sealed class LanguageSupport(string file)
{
    private FontGroup[]? _languageFonts;

    public static LanguageSupport? Instance => Scene.Current.Find<LanguageSupport>();

    /// <summary>Whoever draws letters takes them from <see cref="Fonts"/> anew.</summary>
    public event Action? FontsChanged;

    /// <summary>Font files to look in, the best first, for letters that the game's own typeface lacks.</summary>
    public IReadOnlyList<string> Fonts => Current?.Fonts ?? [];

    private FontGroup? Current { get; set; }

    private FontGroup[] LanguageFonts
    {
        get
        {
            if (_languageFonts is not null)
                return _languageFonts;
            var problems = new List<ContentProblem>();
            _languageFonts = [.. JsonFiles.Read<FontGroup>(file, problems)];
            problems.ForEach(problem => Log.Error(problem.ToString()));
            return _languageFonts;
        }
    }

    /// <summary>Takes the group of a language name, or the first group for one that has none.</summary>
    public static void ChangeFont(string language) => Instance?.Change(language);

    private void Change(string language)
    {
        var group = LanguageFonts.FirstOrDefault(group => group.Language == language) ?? LanguageFonts.FirstOrDefault();
        if (group is null || group == Current)
            return;
        Current = group;
        FontsChanged?.Invoke();
    }
}
