namespace FiveChairs.Screens;

// What there may be to say when the menu opens. Most evenings that is nothing.
public sealed partial class MainMenu
{
    private const float DiamondSeconds = 2;

    private bool _isNoticed;

    /// <summary>Tells about diamonds, to whoever has some for the first time.</summary>
    public IEnumerator<Wait> ShowDiamondPop()
    {
        const string shown = "diamond_popupShown";
        if (Preferences.Current.GetInt(shown) != 0 || SaveManager.Shared is not { HardCurrency: > 0 })
            yield break;
        yield return Wait.Seconds(DiamondSeconds);
        if (ScreenHelper.Instance.CurrentPanelState != PanelStates.MainMenu)
            yield break;
        Preferences.Current.Set(shown, 1);
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Mall_Diamond_Plural_Button"),
            Message = Texts.Current.Get("Diamond_Popup_Message"),
            OkButtonText = Texts.Current.Get("GetGold_MoreInfo"),
            CancelButtonText = Texts.Current.Get("VersionNotification_Cancel"),
            Agreed = static () =>
            {
                ScreenHelper.Instance.GetScreen<PlayersHandbook>("Panel-PlayersHandbook")?.OverrideWithPopup = 1;
                ScreenHelper.Instance.Trigger(PanelStates.Handbook);
            },
        });
    }

    private IEnumerator<Wait> LookForOtherThings()
    {
        yield return Wait.For(Run(Legal.GetConsent()));
        if (SaveManager.Instance is { IsReady: true } saves)
        {
            var before = saves.SharedSave;
            yield return Wait.For(saves.Run(saves.PrintDatapaths()));
            if (saves.SharedSave != before)
            {
                _ = BackendManager.Current?.Update();
                LastEvening.Current?.Refresh();
                OrganizeButtons();
            }
        }

        if (!ShowNotice())
            yield return Wait.For(Run(ShowDiamondPop()));
    }

    /// <summary>Tells of the season, once, to whoever has played before.</summary>
    private bool ShowNotice()
    {
        // Only at the start: whoever comes back from the table knows what day it is.
        if (_isNoticed)
            return false;
        _isNoticed = true;
        if (!ISeasonalEvents.ChristmasActive || SaveManager.Instance is not { IsReady: true } saves || !saves.HasSaves()
            || saves.SharedSave.SeenNotices.Contains(WinterEventScreen.Notice) || ScreenHelper.Instance.CurrentPanelState != PanelStates.MainMenu)
            return false;
        MasterManager.Instance?.ChristmasEvent();
        return true;
    }
}
