/*
 * Opens a run of buttons from a place in the scene and binds each to methods of a target by name.
 * Create makes an empty menu; Populate fills it and stores the target and method names, which
 * UpdateList needs later to bind buttons again. Both go through AddNewButton and UpdateButton,
 * which rely on a button's index in the list being its entry's index. A click that misses the
 * buttons lands on the blocker and runs the callback; the menu doesn't close itself.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A menu of buttons that opens below a tab. A click beside it cancels.</summary>
public sealed class DropDownMenu : Component
{
    private readonly List<NewPlayerDropdownButton> _buttons = [];
    private readonly Vector2 _pivot;
    private readonly Vector2 _globalPos;
    private readonly Vector2 _buttonOffset;
    private readonly Action _callback;
    private readonly ClickListener _inputBlocker;
    private IReadOnlyList<PlayerDropDownHelper> _currentHelpers = [];
    private Component? _buttonTarget;
    private string _buttonDelegate = "";
    private string _buttonHighlightDelegate = "";
    private string _buttonRemoveHighlightDelegate = "";

    private DropDownMenu(Vector2 pivot, Vector2 globalPos, Vector2 buttonOffset, Action callback)
    {
        (_pivot, _globalPos, _buttonOffset, _callback) = (pivot, globalPos, buttonOffset, callback);
        // Its depth of -1 puts it behind the buttons, whose depths are raised by at least 1, so it
        // gets just the clicks beside them.
        var blocker = Add(new HitBox(new(10000, 10000)) { Name = "blocker", Depth = -1 });
        _inputBlocker = blocker.Object.Attach(new ClickListener());
    }

    public IReadOnlyList<SimpleButton> Buttons => [.. _buttons.Select(entry => entry.Button)];

    /// <summary>The entries begin one offset from a place of the scene.</summary>
    public static DropDownMenu Create(string name, Vector2 pivot, Vector2 globalPos, Vector2 buttonOffset, int panelDepth, Action callback)
    {
        var menu = new DropDownMenu(pivot, globalPos, buttonOffset, callback) { Name = name };
        menu.Object.Attach(new Panel { Depth = panelDepth });
        return menu;
    }

    /// <summary>Makes a button for each entry; its handlers are methods of the target and get the entry's value.</summary>
    public void Populate(
        IReadOnlyList<PlayerDropDownHelper> entries, string clickMethod, string enterMethod, string leaveMethod, Component target)
    {
        _buttons.Clear();
        _currentHelpers = entries;
        (_buttonDelegate, _buttonHighlightDelegate, _buttonRemoveHighlightDelegate, _buttonTarget) = (clickMethod, enterMethod, leaveMethod, target);
        // Until this is set the blocker has no handler, and a click on it does nothing.
        _inputBlocker.OnClick = Cancel;
        for (var i = 0; i < entries.Count; i++)
            AddNewButton(i, entries[i]);
    }

    /// <summary>Whether the entries are others; their order doesn't count.</summary>
    public bool NeedsUpdate(IReadOnlyList<PlayerDropDownHelper> entries) =>
        entries.Count != _currentHelpers.Count || entries.Any(entry => !_currentHelpers.Contains(entry));

    public void UpdateList(IReadOnlyList<PlayerDropDownHelper> entries)
    {
        // Entries that have merely changed places count as the same, so the buttons then keep
        // their old order.
        if (!NeedsUpdate(entries))
            return;
        _currentHelpers = entries;
        // Surplus buttons go from the end, so the rest keep their index. With five buttons and
        // three entries, the last two are destroyed and the first three get new contents.
        while (_buttons.Count > entries.Count)
        {
            var last = _buttons[^1];
            _buttons.RemoveAt(_buttons.Count - 1);
            last.Active = false;
            last.Destroy();
        }
        for (var i = 0; i < entries.Count; i++)
        {
            if (i < _buttons.Count)
                UpdateButton(i, entries[i]);
            else
                AddNewButton(i, entries[i]);
        }
    }

    public void Clear()
    {
        foreach (var button in _buttons)
            button.Destroy();
        _buttons.Clear();
    }

    private void AddNewButton(int index, PlayerDropDownHelper entry)
    {
        var button = Add(new NewPlayerDropdownButton(MathF.Abs(_buttonOffset.Y)));
        // It must be in the list before UpdateButton runs, which looks it up by index.
        _buttons.Add(button);
        button.Object.ScenePosition = _globalPos;
        // Counting from one leaves the starting place free. With an offset of (0, -20), the first
        // button lies 20 below it and the third 60.
        button.Position += _buttonOffset * (index + 1);
        WidgetTools.RaiseDepths(button.Object, index + 1);
        UpdateButton(index, entry);
    }

    private void UpdateButton(int index, PlayerDropDownHelper entry)
    {
        var button = _buttons[index].Button;
        _buttons[index].UpdateButton(_pivot, entry);
        if (_buttonTarget is not { } target)
            return;
        // A reused button must be bound again, because the value of its former entry went into the
        // old handlers.
        button.SetClickDelegate(_buttonDelegate, target, entry.Value);
        button.SetMouseOverEnterDelegate(_buttonHighlightDelegate, target, entry.Value);
        button.SetMouseOverLeftDelegate(_buttonRemoveHighlightDelegate, target);
    }

    private void Cancel(SceneObject blocker)
    {
        _callback();
        MediaLibrary.PlayTapSound();
    }
}
