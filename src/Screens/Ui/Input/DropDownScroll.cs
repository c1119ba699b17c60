/*
 * Fills a scroll view with one clickable row per name and writes the chosen name into a label
 * owned by the caller. Populate makes the rows; Show starts listening for input and Hide stops it,
 * so the two belong in pairs. Keys and pad go through the shared ControllerSelector, which is set
 * up over the rows at the first movement.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A long list of names to choose one from, for keys and pad as well: the focus stays in the middle of the view.</summary>
public sealed class DropDownScroll : Component, IFullInputListener
{
    private const float ItemHeight = 18;
    private const float SecondsFromEndToEnd = 2;

    private readonly Label _labelToSet;
    private readonly ScrollView _scrollView;
    private bool _firstView = true;

    /// <param name="labelToSet">Shows the chosen name.</param>
    public DropDownScroll(Vector2 size, Label labelToSet)
    {
        _labelToSet = labelToSet;
        Object.Attach(Skin.Frame(Skin.Inset, size.X, size.Y));
        _scrollView = Add(new ScrollView(size - new Vector2(8)));
    }

    public void Populate(IEnumerable<string> names)
    {
        // Rows go downwards: three names lie at 0, -18 and -36. Each call starts at 0 again and
        // removes no earlier rows, so fill a list once.
        var y = 0f;
        foreach (var name in names)
        {
            var row = _scrollView.Content.Add(new ListRow(_scrollView.ViewSize.X, height: ItemHeight) { Name = name, Position = new(0, y) });
            row.Caption.Text = name;
            row.Button.SetClickDelegate(nameof(SelectItem), this, name);
            row.Button.SetMouseOverEnterDelegate(nameof(Highlight), this, y);
            y -= ItemHeight;
        }
    }

    public void Show()
    {
        Active = true;
        InputManager.RegisterListener(this);
        // Later openings keep the place the list was scrolled to.
        if (_firstView)
            _scrollView.Reset();
        _firstView = false;
    }

    public void Hide()
    {
        InputManager.UnregisterListener(this);
        Active = false;
    }

    public void Highlight(float y) => WidgetTools.CenterScrollViewOnLocalPos(_scrollView, new(0, y));

    public void SelectItem(string name)
    {
        _labelToSet.Text = name;
        Hide();
    }

    public void OnKeyPress(string evt, bool pressed)
    {
        if (evt == InputEvents.Close)
            Hide();
        else if (evt == InputEvents.Confirm)
            ControllerSelector.Instance.Select();
        else
            return;
        MediaLibrary.PlayTapSound();
    }

    public void OnAxisMovement(string evt, Vector2 movement)
    {
        if (evt != InputEvents.LeftStick)
            return;
        var selector = ControllerSelector.Instance;
        if (!selector.Initialized)
        {
            List<SimpleButton> buttons = [.. _scrollView.Content.AllBelow<SimpleButton>(hiddenToo: false)];
            // Init puts sound and interval back to their defaults, so both are set after it. Forty
            // rows give 2 / 40 = 0.05 seconds a step; an empty list counts as one.
            selector.Init(useSelector: false, hoverOnSelect: true, 0, buttons);
            (selector.PlaySound, selector.MoveInterval) = (false, SecondsFromEndToEnd / Math.Max(1, buttons.Count));
        }

        // Right after Init this only shows the focus on the first row; the next movement leaves
        // it.
        selector.Move(movement);
    }
}
