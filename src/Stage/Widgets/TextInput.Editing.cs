/*
 * Turns keys, typed letters and the clipboard into changes of the text, caret and selection.
 * EachFrame passes the keys that went down to Press, then calls Repeat for held keys and TakeTyped
 * for letters. Deleting, pasting and typing end in Insert, moves of the caret in GoTo. The
 * selection lies between _anchor and Caret, in either order, and is empty when they are equal.
 */
namespace FiveChairs.Stage;

// Here: what keys do to the text.
public sealed partial class TextInput
{
    private const float FirstRepeatSeconds = 0.4f;
    private const float RepeatSeconds = 0.04f;

    private static readonly Key[] RepeatedKeys = [Key.Backspace, Key.Delete, Key.Left, Key.Right];

    private static bool IsCommand(Switches<Key> keys) =>
        keys.IsHeld(Key.LeftControl) || keys.IsHeld(Key.RightControl) || keys.IsHeld(Key.LeftCommand) || keys.IsHeld(Key.RightCommand);

    private void Press(Key key)
    {
        var devices = Devices.Current;
        // The repeated keys share one time, so pressing one of them also holds back another that
        // is already down.
        if (Array.IndexOf(RepeatedKeys, key) >= 0)
            _repeatAt = Scene.Current.Clock.Real + FirstRepeatSeconds;
        switch (key)
        {
            case Key.Enter or Key.PadEnter:
                TakeTyped(); // quick fingers press it in the same frame as the last letter
                // Writing ends before the event, so a handler may call Write and the field keeps
                // the keyboard.
                StopWriting();
                Submitted?.Invoke(Text);
                break;
            case Key.Escape:
                TakeTyped();
                StopWriting();
                if (Text.Length == 0)
                    GivenUp?.Invoke();
                break;
            case Key.A when IsCommand(devices.Keys):
                (_anchor, Caret) = (0, Text.Length);
                Show();
                break;
            case Key.C or Key.X when IsCommand(devices.Keys):
                if (Selection.Length == 0)
                    break;
                devices.Clipboard.Text = Selection;
                if (key == Key.X)
                    Insert("");
                break;
            case Key.V when IsCommand(devices.Keys):
                Insert(devices.Clipboard.Text);
                break;
            default:
                Edit(key);
                break;
        }
    }

    private void Repeat(Switches<Key> keys)
    {
        if (Scene.Current.Clock.Real < _repeatAt)
            return;
        // Counted from now, not from when it was due, so a slow frame gives one repeat and not a
        // burst.
        _repeatAt = Scene.Current.Clock.Real + RepeatSeconds;
        foreach (var key in RepeatedKeys)
        {
            if (keys.IsHeld(key) && !keys.IsPressed(key))
                Edit(key);
        }
    }

    private void Edit(Key key)
    {
        switch (key)
        {
            case Key.Backspace or Key.Delete:
                // With nothing selected, the letter beside the caret is selected first, and Insert
                // removes it. At the edge of the text Next returns the caret's own place, so
                // nothing goes.
                if (Selection.Length == 0)
                    _anchor = Next(Caret, key == Key.Delete ? 1 : -1);
                Insert("");
                break;
            case Key.Left:
                GoTo(Next(Caret, -1));
                break;
            case Key.Right:
                GoTo(Next(Caret, 1));
                break;
            case Key.Home:
                GoTo(0);
                break;
            case Key.End:
                GoTo(Text.Length);
                break;
        }
    }

    private void TakeTyped()
    {
        var devices = Devices.Current;
        if (devices.Typed.Length > 0 && !IsCommand(devices.Keys))
            Insert(devices.Typed);
    }

    // Letters outside of the basic plane take two characters.
    private int Next(int from, int way)
    {
        var to = Math.Clamp(from + way, 0, Text.Length);
        // A step that would land inside a pair goes one further: with a pair at 1 and 2, a step
        // right from 1 gives 2, then 3.
        return to > 0 && to < Text.Length && char.IsSurrogatePair(Text[to - 1], Text[to]) ? to + way : to;
    }

    private void GoTo(int place)
    {
        Caret = place;
        var keys = Devices.Current.Keys;
        if (!keys.IsHeld(Key.LeftShift) && !keys.IsHeld(Key.RightShift))
            _anchor = place;
        Show();
    }

    /// <summary>Puts text in place of the selection, as much as there is room for.</summary>
    private void Insert(string added)
    {
        added = string.Concat(added.Where(letter => !char.IsControl(letter) && Accepts?.Invoke(letter) != false));
        var (from, to) = (Math.Min(Caret, _anchor), Math.Max(Caret, _anchor));
        // The selection makes room too: with 24 allowed, 23 written and 3 of them selected, 4 fit.
        var room = Math.Max(0, MaxLength - (Text.Length - (to - from)));
        if (added.Length > room)
            added = added[..(room > 0 && char.IsHighSurrogate(added[room - 1]) ? room - 1 : room)];
        var (text, behind) = (Text[..from] + added + Text[to..], Text.Length - to);
        Caret = _anchor = from;
        Text = Tidy?.Invoke(text) ?? text;
        // Counted from the end, as Tidy may change the length. Show follows because the setter
        // returns early when the text is the same.
        Caret = _anchor = Math.Max(0, Text.Length - behind);
        Show();
    }
}
