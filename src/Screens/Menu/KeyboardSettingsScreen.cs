/*
 * Lists the bindings of the keyboard or of the pad as rows and lets the player change them. Open
 * rebuilds all rows for one tab, and runs on each activation, change of tab and reset. SelectKey
 * remembers the event and opens a popup; the key or control pressed there goes to
 * InputManager.RebindKey. Take gets the event that lost its key from that call, saves the
 * bindings, and redraws and flashes the rows concerned. Rows are looked up by event name, and only
 * those of the open tab can be found.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>All keys at once, or all buttons of the pad. Choosing one asks for its successor.</summary>
public sealed class KeyboardSettingsScreen : GameScreen
{
    public static ScreenRow Row => new(
        "Panel-HotkeySettings", ScreenList.SettingsDepth, static () => [new KeyboardSettingsScreen()], PanelStates.HotkeySettings)
    {
        Pauses = true,
    };

    private const float Width = 576;
    private const float Height = 273;
    private const float Top = 64.5f;
    private const float Step = 24;
    private const int RowsAColumn = 8;

    /// <summary>
    /// The centres of the three columns. A category runs on into the next column after eight rows.
    /// Battle starts in the last one, so it has room for eight bindings, and General has room for
    /// sixteen before it would meet Battle.
    /// </summary>
    private static readonly float[] Columns = [-186, -5, 184];
    private static readonly Vector2 TabSize = new(99, 28);

    private readonly SceneObject _nest = new("Keys");
    private readonly List<KeyboardButton> _keys = [];
    private SimpleTab? _keyboardTab;
    private SimpleTab? _gamepadTab;
    private SimpleButton? _restoreDefaults;
    private PadBar? _padBar;
    private Label? _news;
    private bool _keyboard = true;
    /// <summary>
    /// The event chosen last. It is kept as a name and not as a row, because Open replaces the
    /// rows; after a reset to the defaults the focus can still find its place.
    /// </summary>
    private string? _selected;

    protected override int FirstFocus => Math.Max(0, _keys.FindIndex(row => row.Binding.Event == _selected));

    /// <summary>
    /// The key rows come first, so that an index into _keys, as FirstFocus returns it, is also the
    /// right index here. Union leaves out buttons that the base list repeats.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. _keys.Select(static row => row.Button).Union(base.FocusButtons())];

    public override void Wake()
    {
        Add(new Shade());
        _keyboardTab = AddTab("System_Keyboard", 0);
        _gamepadTab = AddTab("System_Gamepad", 1);
        var window = Add(new WindowFrame("System_Keys_Button", Width, Height, this, nameof(Close)) { Position = new(0, -23.5f) });
        window.Ribbon.Position += new Vector2(40, 0);
        window.Title.Position += new Vector2(40, 0);
        Object.Add(_nest);
        _news = Add(new Line("System_KeyHint") { MaxLines = 2, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(-270, -135), Size = new(340, 26) });
        _restoreDefaults = Add(new SimpleButton("System_RestoreDefaults", this, nameof(RestoreDefaults))
        {
            Look = ButtonLook.Brown, Size = new(174, 29), Position = new(Columns[2], -135),
        });
        _padBar = Add(new PadBar(new(280, 29)) { Position = new(132, -135) });
    }

    public override void OnControllerChange()
    {
        // The first hint carries the name of the other tab, the one that the tab buttons would
        // open. Open sets _keyboard before it calls this method.
        var usesPad = _padBar?.Show(
            ([InputEvents.TabLeft, InputEvents.TabRight], _keyboard ? "System_Gamepad" : "System_Keyboard"),
            ([InputEvents.Action3], "System_RestoreDefaults"));
        // With a pad the bar names the button for the defaults, so the clickable one goes and the
        // news line shrinks from 340 to 256 to make room. Before Wake there is no bar; the result
        // is then null and counts as no pad.
        _restoreDefaults?.Active = usesPad != true;
        _news?.Size = new(usesPad == true ? 256 : 340, 26);
        ControllerSelector.Instance.Reset();
    }

    public override void Activated()
    {
        base.Activated();
        // Forgets the choice of the last visit, so the focus starts at the first key.
        _selected = null;
        Open(keyboard: true);
    }

    public override void Close()
    {
        GoBack();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Action3:
                RestoreDefaults();
                return true;
            case InputEvents.TabLeft or InputEvents.TabRight:
                ChangeTab();
                return true;
            default:
                return base.PerformKey(evt);
        }
    }

    public void ChangeTab() => Open(!_keyboard);

    public void ShowTab(bool keyboard) => Open(keyboard);

    /// <summary>Asks for the new key of an event.</summary>
    public void SelectKey(string action)
    {
        // An event without a row on the open tab is passed over, and no question appears.
        if (Find(action) is not { } row)
            return;
        _selected = action;
        // The cap breathes until Answered calls Refresh, which brings back the old key if none was
        // chosen.
        row.Wait();
        var (texts, caption) = (Texts.Current, ActionToTranslation(action));
        var question = texts.Get(_keyboard ? "System_Rebind_Message" : "System_RebindPad_Message");
        // Just one of the two handlers is set, by the open tab, so a pad button cannot answer for
        // the keyboard or the other way round. There is no OK button, as the pressed key is itself
        // the answer.
        PopupWithQuestion.Show(new()
        {
            Title = caption,
            Message = $"{texts.Language.Sentences(question, caption)}\n{texts.Get("System_Rebind_Escape")}",
            OkButton = false,
            KeyPressed = _keyboard ? (key, _) => Take(InputManager.Instance.RebindKey(action, key)) : null,
            ControlPressed = _keyboard ? null : control => Take(InputManager.Instance.RebindKey(action, control)),
            Answered = _ => row.Refresh(),
        });
    }

    public void RestoreDefaults() => PopupQuestion.Show(new()
    {
        Title = Texts.Current.Get("System_RestoreDefaults"),
        Message = Texts.Current.Get("System_RestoreDefaultKeybindings"),
        IsCareful = true,
        Agreed = () =>
        {
            InputManager.Instance.ResetKeybindings();
            // A reset can change any binding, so the rows of the same tab are built anew instead
            // of being refreshed one by one.
            Open(_keyboard);
        },
    });

    /// <summary>What an event does, in the player's words.</summary>
    public static string ActionToTranslation(string eventName)
    {
        // Turns the event into a text key. Some keys are made from the event's name: the skills
        // use its last character, which has to be their number, and the scroll group drops its
        // spaces. An event not listed here gives an empty key and is shown under its own name.
        var key = eventName switch
        {
            InputEvents.Confirm => "Alert_Ok",
            InputEvents.Close => "Defeat_Close_Button",
            InputEvents.Action2 => "System_Use",
            InputEvents.Action3 => "System_Remove",
            InputEvents.Setting => "Menu_Settings_Button",
            InputEvents.Menu or InputEvents.MoveUp or InputEvents.MoveDown or InputEvents.MoveLeft or InputEvents.MoveRight
                or InputEvents.TabLeft or InputEvents.TabRight => $"Hotkey_{eventName}",
            InputEvents.ScrollUp or InputEvents.ScrollDown or InputEvents.ScrollLeft or InputEvents.ScrollRight
                or InputEvents.CharacterSheet => $"System_{eventName.Replace(" ", "", StringComparison.Ordinal)}",
            InputEvents.BattleAttack => "Battle_ToolTip_Attack",
            InputEvents.BattleConsumables => "Battle_ToolTip_Consumables",
            InputEvents.BattleShield => "Battle_ToolTip_Shield",
            InputEvents.BattleChicken => "Battle_ToolTip_Flee",
            InputEvents.BattleSkill1 or InputEvents.BattleSkill2 or InputEvents.BattleSkill3 or InputEvents.BattleSkill4 => $"Hotkey_Skill{eventName[^1]}",
            _ => "",
        };
        return key.Length > 0 ? Texts.Current.Get(key) : eventName;
    }

    private KeyboardButton? Find(string? action) => _keys.Find(row => row.Binding.Event == action);

    /// <param name="before">Whose key it was.</param>
    private void Take(string? before)
    {
        // RebindKey has already changed the binding when this runs; what is left is to save it and
        // to redraw.
        InputManager.Instance.SaveKeybinds();
        var chosen = Find(_selected);
        chosen?.Refresh();
        chosen?.Flash();
        // No row is found if nobody had the key, or if its former event is not on this tab. The
        // usual hint then replaces any older news.
        if (Find(before) is not { } loser)
        {
            _news?.Key = "System_KeyHint";
            return;
        }

        loser.Refresh();
        loser.Flash();
        // Read after the rebinding. If the loser has a key now, the two were swapped, and the news
        // names that key. If the name is empty it was left without one, and the text depends on
        // the tab.
        var now = KeyName.Of(loser.Binding);
        var news = now.Length > 0 ? "System_KeySwapped" : _keyboard ? "System_KeyTaken" : "System_KeyTakenOnPad";
        _news?.ShowText(news, ActionToTranslation(loser.Binding.Event), now);
    }

    private SimpleTab AddTab(string caption, int index)
    {
        var tab = Add(new SimpleTab(caption, this, nameof(ShowTab), index == 0) { SpritePrefix = SimpleTab.Card, Size = TabSize, KeepsColours = true });
        tab.Position = new(-211 + (index * 104), 119);
        return tab;
    }

    private void Open(bool keyboard)
    {
        // Set before the rest, because OnControllerChange at the end reads it for the name of the
        // other tab.
        _keyboard = keyboard;
        _keyboardTab?.IsSelected = keyboard;
        _gamepadTab?.IsSelected = !keyboard;
        _news?.Key = "System_KeyHint";
        // The rows and the list have to be emptied together; otherwise focus and Find would still
        // reach rows that are destroyed.
        _nest.DestroyAllChildren();
        _keys.Clear();
        if (keyboard)
        {
            AddCategory(InputCategory.General, 0);
            AddCategory(InputCategory.Battle, 2);
        }
        else
        {
            AddCategory(InputCategory.Controller, 0);
        }

        // Comes last, since it resets the selector, which has to find the new rows.
        OnControllerChange();
    }

    private void AddCategory(InputCategory category, int column)
    {
        // False sorts before true, so the directions come last. The sort is stable and keeps the
        // order within both groups.
        var inputs = InputManager.Instance.GetInputs(category).OrderBy(static binding => binding.IsDirection).ToList(); // those belong together
        var left = Columns[column] - 84;
        // The right edge of the last column used. Ten bindings from column 0 give (10 - 1) / 8 =
        // 1, so the line ends at -5 + 86 = 81. Eight give 0 and end at -100. Subtracting 1 keeps a
        // full column from counting as two.
        var right = Columns[column + ((inputs.Count - 1) / RowsAColumn)] + 86;
        var title = _nest.Add(new Line($"System_{category}") { FontSize = Skin.TitleText, Pivot = new(0, 0.5f), Position = new(left, 86) });
        // The line begins 11 after the printed title, so its length depends on the language. A
        // sprite is placed by its middle, hence the mean of start and right.
        var start = left + title.PrintedSize.X + 11;
        _nest.Add(new Sprite(Sprite.Plain, new Vector2(right - start, 1.2f)) { Colour = Colour.Hex("DCC193"), Position = new((start + right) / 2, 86) });
        for (var i = 0; i < inputs.Count; i++)
        {
            // Fills downwards first. Binding 9, counted from 0, is in the second column and second
            // row, at 64.5 - 24 = 40.5.
            var row = new KeyboardButton(inputs[i], this) { Position = new(Columns[column + (i / RowsAColumn)], Top - (i % RowsAColumn * Step)) };
            _nest.Add(row);
            _keys.Add(row);
        }
    }

    [Setup("keys")]
    private static void Show() => ScreenHelper.Instance.Trigger(PanelStates.HotkeySettings);

    [Setup("keys-pad")]
    private static void ShowPad()
    {
        Show();
        ScreenHelper.Instance.GetScreen<KeyboardSettingsScreen>()?.ChangeTab();
    }

    [Setup("keys-taken")]
    private static void ShowTaken()
    {
        Show();
        if (ScreenHelper.Instance.GetScreen<KeyboardSettingsScreen>() is not { } screen)
            return;
        // Take reads _selected, which SelectKey would have set. Here it is set by hand, so that
        // the news about a taken key can be shown without the popup.
        screen._selected = InputEvents.BattleAttack;
        screen.Take(InputManager.Instance.RebindKey(InputEvents.BattleAttack, Key.Digit3));
    }

    [Setup("keys-wanted")]
    private static void ShowWanted()
    {
        Show();
        ScreenHelper.Instance.GetScreen<KeyboardSettingsScreen>()?.SelectKey(InputEvents.BattleSkill2);
    }
}
