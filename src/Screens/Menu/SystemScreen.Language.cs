namespace FiveChairs.Screens;

public sealed partial class SystemScreen
{
    private static readonly (string Caption, string Method, string Setting)[] WebLinks =
    [
        ("System_Support_Button", nameof(SupportButtonPressed), "supportPage"),
        ("System_Terms_Button", nameof(EulaButtonPressed), "termsPage"),
        ("System_Privacy_Button", nameof(PrivacyButtonPressed), "privacyPage"),
        ("System_DataSafety_Button", nameof(DataSafetyButtonPressed), "dataSafetyPage"),
    ];

    // Whoever made letters that the game's own typeface lacks may want to be named.
    private const string FontsPage = "fontsPage";

    /// <summary>Tells every component in the scene that its texts are in another language now, hidden ones too.</summary>
    public static void NotifyLanguageChanged()
    {
        foreach (var listener in Scene.Current.Root.AllBelow<IOnLanguageChange>().ToList())
            listener.OnLanguageChange();
        Scene.Current.AtEndOfFrame(static () => ScreenHelper.Current?.ShowAnew()); // the question is closed by then
    }

    // Whoever comes back from the languages finds the focus where it was.
    protected override int FirstFocus => _isBackFromLanguages ? Math.Max(0, FocusButtons().ToList().IndexOf(_language!)) : 0; // the screen is built

    public void OpenLanguageSelection()
    {
        _isBackFromLanguages = true;
        LanguageChoice.Show(this);
    }

    /// <summary>Asks, then changes to the language of this name.</summary>
    /// <param name="agreed">Called after a yes.</param>
    public void LanguageButtonPressed(string lang, Action? agreed = null)
    {
        var language = Language.Named(lang);
        if (language == Texts.Current.Language)
            return;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("System_ChangeLang_Title"),
            Message = Texts.Current.Get("System_ChangeLang")
                .Replace("[Language]", Texts.Current.Language.Sentences("", $"[559911]{Texts.Current.Get($"Language_{lang}")}[-]"), StringComparison.Ordinal),
            Agreed = () =>
            {
                agreed?.Invoke();
                Choose(language);
            },
        });
    }

    /// <summary>Whoever helps learns at once which game it is, and whose.</summary>
    public void SupportButtonPressed()
    {
        var page = Settings.Current.GetText("supportPage");
        var player = BackendManager.Current?.Authentication is { IsAuthenticated: true, UserId: { } id } ? $"&playerId={Uri.EscapeDataString(id)}" : "";
        WebPages.Current.OpenUrl($"{page}{(page.Contains('?') ? '&' : '?')}product=five-chairs{player}");
    }

    public void EulaButtonPressed() => OpenPage("termsPage");

    public void PrivacyButtonPressed() => OpenPage("privacyPage");

    public void DataSafetyButtonPressed() => OpenPage("dataSafetyPage");

    public void FontsButtonPressed() => OpenPage(FontsPage);

    internal static string FlagOf(Language language) => "settings_flag_" + language.Name switch
    {
        "Portuguese_Brazil" => "brazilian",
        "China" => "chinese",
        "Japan" => "japanese",
        var name => name.ToLowerInvariant(),
    };

    private static void OpenPage(string setting) => WebPages.Current.OpenUrl(Settings.Current.GetText(setting));

    private static void Choose(Language language)
    {
        Texts.Current.Language = language;
        StatsCenter.LanguageSet(language == Language.Chinese ? "ZH_CN" : language == Language.Portuguese ? "pt" : language.Column);
        Save.LanguagePreference = language.Name;
    }
}
