/*
 * Keeps the bindings of keyboard and pad in one list, and carries that list to and from the shared
 * save. RebindKey changes entries in place and only in memory; SaveKeybinds writes them, and
 * ResetKeybindings calls it by itself. LoadKeybinds puts the saved entries first and fills the
 * gaps from CreateKeybindsList.
 */
namespace FiveChairs.Game;

public sealed partial class InputManager
{
    private List<InputKey> _inputKeys = CreateKeybindsList();

    /// <summary>
    /// Makes new objects on each call, because rebinding changes them in place. The order counts:
    /// GetKey takes the first match, so in this list MoveUp gives W and not the pad's Up.
    /// </summary>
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
        Battle(Key.Digit5, InputEvents.BattleConsumables),
        Battle(Key.Digit6, InputEvents.BattleShield),
        Battle(Key.Digit7, InputEvents.BattleChicken),
        Battle(Key.Digit8, InputEvents.BattleSkill4),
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

    /// <summary>Gives the event this key and takes it from any other.</summary>
    public void RebindKey(string selected, Key key)
    {
        // The key is first taken from every keyboard binding, whatever its category, so that it
        // can't stand for two events. Giving F to Confirm leaves Action3 with Key.None, and Space
        // with no event.
        foreach (var binding in _inputKeys)
        {
            if (binding.Type == InputType.Keyboard && binding.Key == key)
                binding.Key = Key.None;
        }

        // Only the first keyboard binding of the event gets the key; the search must check the
        // type because pad bindings can carry the same event.
        _inputKeys.Find(b => b.Type == InputType.Keyboard && b.Event == selected)?.Key = key;
    }

    public void RebindKey(string selected, PadControl control)
    {
        // The same in two steps for the pad. Keyboard bindings of the event keep their keys, since
        // both steps look at gamepad bindings only.
        foreach (var binding in _inputKeys)
        {
            if (binding.Type == InputType.Gamepad && binding.ControllerInput == control)
                binding.ControllerInput = PadControl.None;
        }

        _inputKeys.Find(b => b.Type == InputType.Gamepad && b.Event == selected)?.ControllerInput = control;
    }

    public void ResetKeybindings()
    {
        // A fresh list replaces the old one, so bindings that were handed out earlier no longer
        // belong to the manager.
        _inputKeys = CreateKeybindsList();
        SaveKeybinds();
    }

    /// <summary>Takes the saved bindings, and the usual ones for whatever was never saved.</summary>
    public void LoadKeybinds()
    {
        // Without a save this stays empty and the usual bindings fill it. Saved entries of another
        // type, or with no event, are passed over.
        List<InputKey> keys = [];
        foreach (var saved in SaveManager.Shared?.Hotkeys ?? [])
        {
            if (saved is { Type: (int)InputType.Keyboard, Event: { } key })
                keys.Add(new((Key)saved.Key, saved.Hold, (InputCategory)saved.Category, key));
            else if (saved is { Type: (int)InputType.Gamepad, Event: { } control })
                keys.Add(new((PadControl)saved.ControllerInput, saved.Hold, control));
        }

        // Compares category, type and event but not the key. A saved binding with Key.None
        // therefore counts as present, and an event whose key was taken away doesn't get its usual
        // key back on loading.
        keys.AddRange(CreateKeybindsList().Where(usual =>
            !keys.Exists(k => k.Category == usual.Category && k.Type == usual.Type && k.Event == usual.Event)));
        _inputKeys = keys;
    }

    /// <summary>Copies the bindings into the shared save.</summary>
    public void SaveKeybinds()
    {
        // With no save ready nothing is written, and the bindings stay as they are in memory.
        if (SaveManager.Current is not { IsReady: true } saves)
            return;
        // Enums are stored as their numbers and cast back by LoadKeybinds, so renumbering their
        // members would change what existing saves mean.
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

    /// <summary>
    /// The category is part of the match in LoadKeybinds: a usual binding moved to another category
    /// would be added beside its saved one.
    /// </summary>
    private static InputKey General(Key key, string evt) => new(key, false, InputCategory.General, evt);

    private static InputKey Battle(Key key, string evt) => new(key, false, InputCategory.Battle, evt);
}
