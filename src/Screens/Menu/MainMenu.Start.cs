namespace FiveChairs.Screens;

// What there may be to say when the menu opens. Most evenings that is nothing.
public sealed partial class MainMenu
{
    private const string DiamondsExplained = "diamond_popupShown";

    private readonly FocusWay _wayBack = new(); // from up there nothing is near
    private bool _isNoticed;
    private bool _isVersionChecked;
    private SimpleButton? _aboutDiamonds;

    /// <summary>Below 0 when the first is older, above 0 when it is newer. A part that one of them lacks counts less than any number.</summary>
    /// <returns>None when one of them is no version.</returns>
    public static int? CompareVersions(string version1, string version2)
    {
        var (parts1, parts2) = (version1.TrimEnd('.').Split('.'), version2.TrimEnd('.').Split('.'));
        for (var i = 0; i < Math.Max(parts1.Length, parts2.Length); i++)
        {
            if (i >= parts1.Length || i >= parts2.Length)
                return parts1.Length.CompareTo(parts2.Length);
            if (!int.TryParse(parts1[i], out var number1) || !int.TryParse(parts2[i], out var number2))
                return null;
            if (number1 != number2)
                return number1.CompareTo(number2);
        }

        return 0;
    }

    /// <summary>Tells about diamonds, once, to whoever asks.</summary>
    public void ShowDiamondPop()
    {
        Preferences.Current.Set(DiamondsExplained, 1);
        MarkDiamonds();
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Mall_Diamond_Plural_Button"),
            Message = Texts.Current.Get("Diamond_Popup_Message"),
            OkButtonText = Texts.Current.Get("GetGold_MoreInfo"),
            CancelButtonText = Texts.Current.Get("VersionNotification_Cancel"),
            Agreed = static () =>
            {
                ScreenHelper.Instance.GetScreen<PlayersHandbook>()?.OverrideWithPopup = 1;
                ScreenHelper.Instance.Trigger(PanelStates.Handbook);
            },
        });
    }

    /// <summary>Once the configuration is there: asks whoever plays an old version to get the new one.</summary>
    private IEnumerator<Wait> VersionCheck()
    {
        if (BackendManager.Current is not { Configuration: var configuration })
            yield break;
        yield return configuration.WaitForCompletion;
        _isVersionChecked = true;
        var versions = GameConfiguration.Current.LiveVersions;
        if (versions.AndroidUpdateLink.Length > 0 && IsOlderThan(versions.Android))
            AskForUpdate(versions.AndroidUpdateLink, isForced: IsOlderThan(versions.AndroidMinRunnable));

        // An empty one asks for nothing.
        static bool IsOlderThan(string version) => CompareVersions(VersionInfo.Number, version) < 0;
    }

    // Whoever sees a picture of the menu knows with whose numbers this game is played, and its player whether they can be read.
    private IEnumerator<Wait> TellOfRules()
    {
        if (BackendManager.Current is not { Configuration: var configuration, Items: var prices } backend)
            yield break;
        yield return Wait.Until(() => configuration.Complete || configuration.HasError);
        TellOfRules(backend);
        if (configuration.DataVersion == 0)
            yield break;
        yield return Wait.Until(() => prices.IsChecked || prices.HasError); // the menu doesn't wait for the game's things
        TellOfRules(backend);
    }

    private void TellOfRules(BackendManager backend)
    {
        var notes = "";
        if (backend.Configuration.DataVersion != 0)
            notes += $" ({Texts.Current.Get("Menu_OwnRules")})";
        if (backend.Mistakes.Length > 0)
            notes += $" ({Texts.Current.Get("Menu_RulesMistake")})";
        _version?.Text = notes.Length == 0 ? VersionInfo.Short : $"{VersionInfo.Full}[FBB060]{notes}";
    }

    // Whoever has to get it is asked until he leaves.
    private static void AskForUpdate(string link, bool isForced) => PopupQuestion.Show(new()
    {
        Title = Texts.Current.Get("VersionNotification_Title"),
        Message = Texts.Current.Get("VersionNotification_Message"),
        OkButtonText = Texts.Current.Get("VersionNotification_OK"),
        CancelButtonText = Texts.Current.Get("VersionNotification_Cancel"),
        CancelButton = !isForced,
        Answered = isAgreed =>
        {
            if (isAgreed)
                WebPages.Current.OpenUrl(link);
            if (isForced)
                AskForUpdate(link, isForced);
        },
    });

    private IEnumerator<Wait> LookForOtherThings()
    {
        yield return Wait.For(Run(Legal.GetConsent()));
        if (SaveManager.Instance is { IsReady: true } saves)
        {
            yield return Wait.For(saves.Run(saves.PrintDatapaths()));
        }

        yield return Wait.For(ShowNotice());
    }

    // Whoever has some for the first time finds a question mark beside them.
    private void MarkDiamonds(int gained = 0)
    {
        var isMarked = Preferences.Current.GetInt(DiamondsExplained) == 0 && SaveManager.Shared is { HardCurrency: > 0 };
        if (_aboutDiamonds?.Active == isMarked)
            return;
        _aboutDiamonds?.Active = isMarked;
        ControllerSelector.Instance.Reset();
    }

    /// <summary>Tells of the season, once, to whoever has played before.</summary>
    private IEnumerator<Wait> ShowNotice()
    {
        // Only at the start: whoever comes back from the table knows what day it is.
        if (_isNoticed)
            yield break;
        if (BackendManager.Current is { SeasonalEvents: var season })
            yield return season.WaitForCompletion;
        _isNoticed = true;
        if (!ISeasonalEvents.ChristmasActive || SaveManager.Instance is not { IsReady: true } saves || !saves.HasSaves()
            || saves.SharedSave.SeenNotices.Contains(WinterEventScreen.Notice) || ScreenHelper.Instance.CurrentPanelState != PanelStates.MainMenu)
            yield break;
        MasterManager.Instance?.ChristmasEvent();
    }
}
