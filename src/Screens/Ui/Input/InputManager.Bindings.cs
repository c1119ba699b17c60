namespace FiveChairs.Screens;

public sealed partial class InputManager
{
    private List<InputKey> _inputKeys = CreateKeybindsList();

    public static List<InputKey> CreateKeybindsList() =>
    [
        General(Key.Escape, InputEvents.Close),
        General(Key.Space, InputEvents.Confirm),
        General(Key.LeftShift, InputEvents.Action2),
        General(Key.F, InputEvents.Action3),
        General(Key.F1, InputEvents.Menu),
        General(Key.W, InputEvents.MoveUp),
        General(Key.A, InputEvents.MoveLeft),
        General(Key.S, InputEvents.MoveDown),
        General(Key.D, InputEvents.MoveRight),
        General(Key.Q, InputEvents.TabLeft),
        General(Key.E, InputEvents.TabRight),
        General(Key.Up, InputEvents.ScrollUp),
        General(Key.Left, InputEvents.ScrollLeft),
        General(Key.Down, InputEvents.ScrollDown),
        General(Key.Right, InputEvents.ScrollRight),
        General(Key.C, InputEvents.CharacterSheet),
        Battle(Key.Digit1, InputEvents.BattleAttack),
        Battle(Key.Digit2, InputEvents.BattleSkill1),
        Battle(Key.Digit3, InputEvents.BattleSkill2),
        Battle(Key.Digit4, InputEvents.BattleSkill3),
        Battle(Key.R, InputEvents.BattleSkill4), // below 4 and 5: the numbers rise from button to button, whoever's turn it is
        Battle(Key.Digit5, InputEvents.BattleConsumables),
        Battle(Key.Digit6, InputEvents.BattleShield),
        Battle(Key.Digit7, InputEvents.BattleChicken),
        new(PadControl.Up, false, InputEvents.MoveUp),
        new(PadControl.Left, false, InputEvents.MoveLeft),
        new(PadControl.Down, false, InputEvents.MoveDown),
        new(PadControl.Right, false, InputEvents.MoveRight),
        new(PadControl.Action1, false, InputEvents.Confirm),
        new(PadControl.Action2, false, InputEvents.Close),
        new(PadControl.Action3, false, InputEvents.Action2),
        new(PadControl.Action4, false, InputEvents.Action3),
        new(PadControl.Back, false, InputEvents.Menu),
        new(PadControl.Start, false, InputEvents.Setting),
        new(PadControl.LeftBumper, false, InputEvents.TabLeft),
        new(PadControl.RightBumper, false, InputEvents.TabRight),
        new(PadControl.RightTrigger, false, InputEvents.CharacterSheet),
    ];

    /// <summary>The bindings of a category; all of them for <see cref="InputCategory.Undefined"/>.</summary>
    public IReadOnlyList<InputKey> GetInputs(InputCategory category) =>
        category == InputCategory.Undefined ? _inputKeys : _inputKeys.FindAll(b => b.Category == category);

    /// <summary>The first binding of an event; an empty one when it has none.</summary>
    public InputKey GetKey(string evt) =>
        _inputKeys.Find(b => b.Event == evt) ?? new InputKey(Key.None, false, InputCategory.Undefined, evt);

    /// <summary>The pad's control for an event.</summary>
    public PadControl GetControl(string evt) =>
        _inputKeys.Find(b => b.Type == InputType.Gamepad && b.Event == evt)?.ControllerInput ?? PadControl.None;

    /// <summary>The picture of the pad's button for an event, as labels show it.</summary>
    public static string PadSign(string evt) => evt.Length > 0 ? KeyName.Of(Instance.GetControl(evt)) : "";

    /// <summary>Gives the event this key and takes it from any other.</summary>
    /// <returns>The event that had the key until now; null when nobody did.</returns>
    public string? RebindKey(string selected, Key key) => Rebind(InputType.Keyboard, selected, (int)key);

    public string? RebindKey(string selected, PadControl control) => Rebind(InputType.Gamepad, selected, (int)control);

    public void ResetKeybindings()
    {
        _inputKeys = CreateKeybindsList();
        SaveKeybinds();
    }

    /// <summary>Takes the saved bindings, and the usual ones for whatever was never saved or can't be used.</summary>
    public void LoadKeybinds()
    {
        var usual = CreateKeybindsList();
        List<InputKey> keys = [];
        foreach (var saved in SaveManager.Shared?.Hotkeys ?? [])
        {
            if (usual.Find(k => (int)k.Type == saved.Type && k.Event == saved.Event) is { } known && known.TryTake(saved) && !keys.Exists(known.Clashes))
            {
                usual.Remove(known);
                keys.Add(known);
            }
            else
            {
                Log.Warning($"The saved key for \"{saved.Event}\" can't be used; it has its usual one again");
            }
        }

        foreach (var other in CreateKeybindsList().Where(k => !keys.Exists(k.IsSameEvent)))
        {
            // The player's own choice goes before a usual key.
            if (keys.Exists(other.Clashes))
                other.Code = 0;
            keys.Add(other);
        }

        _inputKeys = keys;
        KeepPadUsable();
    }

    /// <summary>Copies the bindings into the shared save.</summary>
    public void SaveKeybinds()
    {
        if (SaveManager.Current is not { IsReady: true } saves)
            return;
        saves.SharedSave.Hotkeys = _inputKeys.ConvertAll(static k => new SaveData.General.InputKey
        {
            Type = (int)k.Type,
            Key = (int)k.Key,
            ControllerInput = (int)k.ControllerInput,
            Event = k.Event,
            Hold = k.Hold,
            Category = (int)k.Category,
        });
    }

    private string? Rebind(InputType type, string selected, int code)
    {
        if (_inputKeys.Find(b => b.Type == type && b.Event == selected) is not { } chosen)
            return null;
        var before = _inputKeys.Find(b => b.Type == type && b.Code == code && b != chosen);
        before?.Code = 0;
        chosen.Code = code;
        KeepPadUsable();
        return before?.Event;
    }

    // Enter, Escape and the mouse always serve. A pad has only its buttons: those for OK and back can change, but not get lost.
    private void KeepPadUsable()
    {
        var pad = _inputKeys.FindAll(static b => b.Type == InputType.Gamepad);
        foreach (var lost in pad.Where(static b => b is { Event: InputEvents.Confirm or InputEvents.Close, Code: 0 }))
            lost.Code = CreateKeybindsList().First(usual => usual.Type == InputType.Gamepad && !pad.Exists(b => b.Code == usual.Code)).Code;
    }

    private static InputKey General(Key key, string evt) => new(key, false, InputCategory.General, evt);

    private static InputKey Battle(Key key, string evt) => new(key, false, InputCategory.Battle, evt);
}
