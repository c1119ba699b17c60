/*
 * Builds the settings window and keeps its captions in step with the values in force. Wake makes
 * the controls, Activated loads the current values into them at each opening, and the handlers of
 * the sliders pass a new value on and call Refresh, which reads the captions from where the values
 * are kept, not from the sliders. Activated also notes the volumes, so that Close can have them
 * compared for a remark. The ways to most other screens lead through GoTo, which closes this one
 * first. Buttons name their methods, some of which are in the language part of the class.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The settings: volumes, language, full screen, and the ways to the other settings. The game stands still meanwhile.</summary>
public sealed partial class SystemScreen : GameScreen, IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-System", ScreenList.SettingsDepth, static () => [new SystemScreen()], PanelStates.Settings)
    {
        IsPopUp = true,
        Pauses = true,
    };

    private const float Width = 380;
    private const float Height = 226;
    private const float Column = 88;
    private const float RowDistance = 30;

    private static readonly Vector2 RowButton = new(150, 26);

    private Slider? _musicSlider;
    private Slider? _soundSlider;
    private Slider? _notchSlider;
    private Label? _musicLevel;
    private Label? _sfxLevel;
    private Label? _notchLevel;
    private Sprite? _currentLang;
    private SimpleButton? _language;
    /// <summary>
    /// Set when the languages are opened, read by FirstFocus to find the language button again, and
    /// cleared by Activated.
    /// </summary>
    private bool _isBackFromLanguages;
    private SimpleButton? _immersion;
    private SimpleButton? _exitButton;
    private PadBar? _padBar;
    /// <summary>
    /// Without a campaign it is enabled. With one, the previous panel must be DungeonMasterMenu or
    /// Dungeon, and MasterManager available.
    /// </summary>
    private SimpleButton? _creditsButton;
    private SimpleButton? _playerId;
    private SimpleButton? _fonts;
    private float _openingSound;
    private float _openingMusic;
    private bool _isLeft; // for one of its own screens, which open it anew

    private static SaveData.General Save => SaveManager.Instance.SharedSave;

    protected override bool IsReturnedTo => _isLeft;

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Menu_Settings_Button", Width, Height, this, nameof(Close)));
        (_sfxLevel, _soundSlider) = AddSlider(window, 73, OnChangeSound);
        (_musicLevel, _musicSlider) = AddSlider(window, 43, OnChangeMusic);
        _language = AddButton(window, "System_Language", nameof(OpenLanguageSelection), new(-Column, 12), ButtonLook.Blue);
        _currentLang = _language.Add(new Sprite("settings_flag_english") { Name = "Flag", Position = new(-58, 1) });
        if (_language.Label is { } label)
            (label.Size, label.Position) = (new(106, 18), new(14, 1));
        _immersion = AddButton(window, "System_Fullscreen", nameof(ImmersionToggle), new(-Column, 12 - RowDistance), ButtonLook.Blue);
        // Refresh looks this sprite up by the name "Check"; under another name its picture would
        // no longer change, and nothing would report it.
        _immersion.Add(new Sprite(Skin.CheckOff, new Vector2(16, 16)) { Name = "Check", Position = new(-58, 1) });
        (_notchLevel, _notchSlider) = AddSlider(window, -47, OnChangeNotch);

        // The lowest row of the left column, at -18 - 60 = -78. The pad bar shares the place,
        // since OnControllerChange shows only one of the two.
        _exitButton = AddButton(window, "System_SaveAndQuit_Button", nameof(SaveAndQuit), new(-Column, -18 - (2 * RowDistance)), ButtonLook.Red);
        _padBar = window.Add(new PadBar(RowButton) { Position = _exitButton.Position });
        AddEntries(window);
    }

    /// <summary>
    /// With a campaign, quitting is offered by the pad bar or, if that reports no pad, by the
    /// button. Without one the bar gets an empty list and the button is hidden.
    /// </summary>
    public override void OnControllerChange()
    {
        var hasCampaign = GameManager.Instance.IsCampaignLoaded;
        var usesPad = _padBar?.Show(hasCampaign ? [([InputEvents.Action2], "System_SaveAndQuit_Button")] : []);
        _exitButton?.Active = hasCampaign && usesPad != true;
        ControllerSelector.Instance.Reset();
    }

    public override void Activated()
    {
        // Comes before the two flags are cleared, so that IsReturnedTo and FirstFocus still give
        // their old answers while it runs.
        base.Activated();
        _isBackFromLanguages = false;
        _isLeft = false;
        Helper.PauseGame(true);
        (_openingSound, _openingMusic) = (Save.SoundVolume, Save.MusicVolume);
        _soundSlider?.Value = _openingSound;
        _musicSlider?.Value = _openingMusic;
        _notchSlider?.Value = StatusBar.CurrentRelativeYOffset;
        // They take the table away, and anywhere else something may be about to go on there.
        _creditsButton?.IsEnabled = !GameManager.Instance.IsCampaignLoaded
            || (ScreenHelper.Instance.PreviousPanelState is PanelStates.DungeonMasterMenu or PanelStates.Dungeon && MasterManager.Instance is { IsAvailable: true });
        // Needed even if no slider has moved: OnChangeSound returns early on an equal value, and
        // the captions would stay without text.
        Refresh();
    }

    /// <summary>Hidden, it only reads its captions anew.</summary>
    public void OnLanguageChange() => Refresh();

    /// <summary>
    /// Action2 counts as handled even without a campaign, when it does nothing, and so does not
    /// reach the base class.
    /// </summary>
    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Action2)
            return base.PerformKey(evt);
        if (GameManager.Instance.IsCampaignLoaded)
            SaveAndQuit();
        return true;
    }

    public void OnChangeSound(float value)
    {
        // An equal value must not play the hit sound, which is there to let the player hear a
        // change.
        if (value == Save.SoundVolume)
            return;
        Save.SoundVolume = value;
        MediaLibrary.PlayCharacterHitSound();
        Refresh();
    }

    /// <summary>
    /// Refresh and Comment read Save.MusicVolume, so both rely on SetMusicVolume to bring it up to
    /// date.
    /// </summary>
    public void OnChangeMusic(float value)
    {
        MediaLibrary.SetMusicVolume(value);
        Refresh();
    }

    public void OnChangeNotch(float value)
    {
        StatusBar.CurrentRelativeYOffset = value;
        Refresh();
    }

    public override void Close()
    {
        // GoTo closes the screen too, so the remark also comes on the way to another screen.
        // Activated notes the volumes anew afterwards, and the same change is not remarked on
        // twice.
        Comment();
        ControllerSelector.Instance.Close(exit: false);
        GoBack();
        Active = false;
    }

    public void ScreenSettings() => GoTo(PanelStates.ScreenSettings);

    public void HotkeySettings() => GoTo(PanelStates.HotkeySettings);

    public void HudSettings() => GoTo(PanelStates.HudSettings);

    public void ShareFolder()
    {
        // GoTo closes the settings, so the folder screen has to know that it should open them
        // again when it closes.
        ScreenHelper.Instance.GetScreen<SharedFolderScreen>()?.ReturnsToSettings = true;
        GoTo(PanelStates.SharedFolder);
    }

    public void OpenCheats() => GoTo(PanelStates.Cheats);

    public void OpenCredits() => GoTo(PanelStates.Credits);

    /// <summary>The player's number, for whoever is asked for it.</summary>
    public void CopyToClipboard()
    {
        Devices.Current.Clipboard.Text = BackendManager.Current?.Authentication.UserId ?? "";
        // Green tells that the number was copied, and lasts until the next Refresh makes the
        // button brown again.
        _playerId?.Look = ButtonLook.Green;
    }

    public void SaveAndQuit() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: false, yes =>
    {
        if (yes)
            Close();
    });

    /// <summary>Full screen, with nothing else in sight.</summary>
    public void ImmersionToggle()
    {
        ToggleFullScreen();
        Refresh();
    }

    /// <summary>The same from anywhere.</summary>
    public static void ToggleFullScreen()
    {
        var window = Devices.Current.Window;
        // WindowMemory.Restore reads this to bring full screen back. It is worked out before the
        // request, after which IsFullScreen may already have turned.
        SaveManager.Shared?.UseImmersionMode = !window.IsFullScreen;
        window.RequestSize(window.Width, window.Height, !window.IsFullScreen);
    }

    /// <summary>
    /// Finds the screen by looking upwards from the window, so the window must have been added to
    /// the screen before its first button.
    /// </summary>
    private static SimpleButton AddButton(WindowFrame window, string caption, string method, Vector2 place, string look) =>
        window.Add(new SimpleButton(caption, window.Object.FindAbove<SystemScreen>(), method) { Look = look, Size = RowButton, Position = place });

    /// <summary>
    /// For y = 73 the caption reaches from 74.5 to 88.5 and the bar from 65.5 to 72.5: 2 apart,
    /// while the next caption, for y = 43, ends 7 below the bar. The caption stays empty until
    /// Refresh writes it.
    /// </summary>
    private static (Label Level, Slider Slider) AddSlider(WindowFrame window, float y, Action<float> changed)
    {
        // Closer to its own slider than to the one above, and between the places where the thumb ends.
        var level = window.Add(new Line { Position = new(-Column, y + 8.5f), Size = new(120, 14) });
        var slider = window.Add(new Slider(new(140, 7), Skin.SliderBack, Skin.SliderFill, Skin.SliderThumb) { Position = new(-Column, y - 4) });
        SliderFocus.AddTo(slider);
        slider.Changed += changed;
        return (level, slider);
    }

    // The ways to other screens and pages. More of them are lower.
    private void AddEntries(WindowFrame window)
    {
        // The order here is the order from top to bottom. Six entries are always there; web links,
        // cheats and fonts depend on the settings and on Cheats, which makes twelve at most.
        List<(string Caption, string Method)> entries =
        [
            ("System_Display_Button", nameof(ScreenSettings)),
            ("System_Keys_Button", nameof(HotkeySettings)),
            ("System_Hud_Button", nameof(HudSettings)),
            ("System_Folder_Button", nameof(ShareFolder)),
            ("System_Credits_Button", nameof(OpenCredits)),
            .. WebLinks.Where(static link => Settings.Current.Has(link.Setting)).Select(static link => (link.Caption, link.Method)),
            .. Cheats.AreOffered ? [("Cheats_Title", nameof(OpenCheats))] : Array.Empty<(string, string)>(),
            ("player_id", nameof(CopyToClipboard)),
            // Last: not every language has it.
            .. Settings.Current.Has(FontsPage) ? [("System_Fonts_Button", nameof(FontsButtonPressed))] : Array.Empty<(string, string)>(),
        ];
        // Six entries are 178 / 6 = 29.7 apart and keep their height of 26. Twelve are 14.8 apart
        // and shrink to 13.8, so that a gap of 1 remains.
        var step = Math.Min(RowDistance, 178f / entries.Count);
        for (var i = 0; i < entries.Count; i++)
        {
            var (caption, method) = entries[i];
            var button = AddButton(window, caption, method, new(Column, 72 - (i * step)), ButtonLook.Brown);
            button.Size = RowButton with { Y = Math.Min(RowButton.Y, step - 1) };
            // These three are kept because Activated or Refresh changes them later. An entry that
            // is not offered leaves its field null.
            if (method == nameof(OpenCredits))
                _creditsButton = button;
            else if (method == nameof(CopyToClipboard))
                _playerId = button;
            else if (method == nameof(FontsButtonPressed))
                _fonts = button;
        }
    }

    /// <summary>
    /// The mark is set before the other screen opens and holds until the next Activated, so
    /// IsReturnedTo is true in between.
    /// </summary>
    private void GoTo(PanelStates state)
    {
        Close();
        _isLeft = true;
        ScreenHelper.Instance.Trigger(state);
    }

    private void Refresh()
    {
        if (_language is null)
            return; // never shown yet
        var texts = Texts.Current;
        _sfxLevel?.Text = texts.Get("System_Audio", parameters: Percent(Save.SoundVolume));
        _musicLevel?.Text = texts.Get("System_Music", parameters: Percent(Save.MusicVolume));
        _notchLevel?.Text = texts.Get("System_Notch", parameters: Percent(StatusBar.CurrentRelativeYOffset));
        _playerId?.Active = BackendManager.Current is { Authentication.IsAuthenticated: true };
        _playerId?.Text = texts.Language.Sentences(texts.Get("player_id"), $"{BackendManager.Current?.Authentication.UserId}");
        _playerId?.Look = ButtonLook.Brown;
        _fonts?.Active = LanguageSupport.Instance is { Fonts.Count: > 0 };
        _language.Text = texts.Get("System_Language", parameters: texts.Get($"Language_{texts.Language.Name}"));
        _currentLang?.Picture = FlagOf(texts.Language);
        _immersion?.Object.Child("Check")?.Get<Sprite>().Picture = Devices.Current.Window.IsFullScreen ? Skin.CheckOn : Skin.CheckOff;

        // 0.756 becomes "[5A8956]76": a whole number behind the colour.
        static string Percent(float share) => $"[5A8956]{share * 100:0}";
    }

    // The game master has an opinion on volumes.
    private void Comment()
    {
        var (music, sound) = (Save.MusicVolume, Save.SoundVolume);
        // The first match wins, so a change of music hides one of sound, and silence is asked for
        // before a mere decrease. From 0.5 to 0 gives OffMusic, from 0.5 to 0.2 DecreaseMusic.
        // Only the volumes at opening and closing count: a slider moved and put back brings no
        // remark.
        ChatCategory? category =
            music > _openingMusic ? ChatCategory.IncreaseMusic
            : music < _openingMusic && music == 0 ? ChatCategory.OffMusic
            : music < _openingMusic ? ChatCategory.DecreaseMusic
            : sound > _openingSound ? ChatCategory.IncreaseAudio
            : sound < _openingSound && sound == 0 ? ChatCategory.OffAudio
            : sound < _openingSound ? ChatCategory.DecreaseAudio
            : null;
        if (category is { } remark)
            ChatManager.Instance?.RandomChat(remark, 1);
    }

    /// <summary>While a campaign is played, there is something to leave.</summary>
    [Setup("settings-table")]
    private static void ShowAtTable() => BagSetups.Show(PanelStates.Settings);

    [Setup("settings")]
    private static void Show()
    {
        SaveManager.Instance.Ledger.PlayerId = "F1FEC4A1125D"; // the same in each picture
        // Not awaited, so the screen may open before the update has ended.
        _ = BackendManager.Current?.Update();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
    }
}
