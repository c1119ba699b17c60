using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A dialog over the current screen. It holds the game while it is open and is answered with yes or no, by a button, a key or
/// a press beside it. Derived dialogs fill the window; their static <c>Show</c> opens them.
/// </summary>
public abstract partial class Popup : GameScreen, IDialog
{
    private const float OpenSeconds = 0.12f;
    private const float HasteSeconds = 0.4f; // the second half of a double click
    private const float Gap = 8;
    private const float ButtonGap = 12;
    private const float TallestWindow = 312; // with its ribbon as high as the canvas

    private readonly Options _options;
    private readonly List<(SimpleButton Button, string Caption, string Event)> _buttons = [];
    private bool _answered;

    protected Popup(Options options) => _options = options;

    /// <summary>Done when the dialog is answered: <c>yield return Wait.For(popup.Result)</c>, then read its data.</summary>
    public AsyncValue<bool> Result { get; } = new();

    /// <summary>The window that the dialog fills.</summary>
    protected WindowFrame? Window { get; private set; }

    /// <summary>Where something would be lost, "no" has the focus.</summary>
    protected override int FirstFocus => HasNoFirst ? _buttons.Count - 1 : 0;

    /// <summary>Someone still has to answer it.</summary>
    public bool IsOpen => !_answered && IsActiveInScene;

    private bool HasMovedFocus => ControllerSelector.Instance.CurrentIndex is >= 0 and var index && index != FirstFocus;

    private bool HasNoFirst => _options.IsCareful || _options.StartsWithNo;

    public override void Wake()
    {
        Add(new Shade(_options.DarkenBackground)).Get<HitBox>().Clicked += BackgroundPressed;
        Build();
    }

    public override void Activated()
    {
        base.Activated();
        Devices.Current.Writing?.StopWriting(); // its keys are the dialog's now
        // The focus shows in every dialog, also after a click had hidden it.
        ControllerSelector.Instance.WaitingReset = true;
        Window?.Scale = new(0.92f);
        Window?.Object.ScaleTo(Vector2.One, OpenSeconds, Ease.BackOut, realTime: true);
    }

    /// <summary>Answers: true for OK and yes, false for cancel and no. Only a dialog that stays open can be answered again.</summary>
    public virtual void ButtonPressed(bool ok)
    {
        if (ok && _options.IsCareful && Clock.Current.Real - Opened < HasteSeconds)
            return; // nobody can have read what would be lost
        if (!GoAway())
            return;
        Result.Set(ok);
        _options.Answered?.Invoke(ok);
        if (ok)
            _options.Agreed?.Invoke();
    }

    private bool GoAway()
    {
        if (_answered && _options.DestroySelf)
            return false;
        _answered = true;
        if (_options.DestroySelf)
            Destroy();
        // One may have opened another, and both share the state.
        if (ScreenHelper.Instance is { IsAsking: true, HasQuestion: false } screens)
            screens.Trigger(PanelStates.Back);
        return true;
    }

    public void Cancel()
    {
        if (!_options.NeedsAnswer)
            ButtonPressed(false);
        else if (GoAway())
            Result.Set(false);
    }

    public override void Close() => Cancel();

    public virtual void BackgroundPressed()
    {
        if (_options.AcceptBackgroundClicks && !IsUnread)
            Cancel();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm when IsUnread && !HasMovedFocus:
                return false; // it was meant for what lies below
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection is not null:
                Opened = 0; // who moved the focus to "yes" means it
                ControllerSelector.Instance.Select();
                return true;
            case InputEvents.Confirm when !_options.LargePanel && !HasNoFirst:
                ButtonPressed(true);
                return true;
            case InputEvents.Confirm or InputEvents.Close:
                if (!_options.LargePanel)
                    Cancel();
                return true;
            default:
                return false;
        }
    }

    public override void OnControllerChange()
    {
        foreach (var (button, caption, evt) in _buttons)
            button.Text = InputManager.UsesPad ? $"{InputManager.PadSign(evt)} {caption}".Trim() : caption;
    }

    /// <summary>Makes the dialog's window.</summary>
    protected abstract void Build();

    protected override IReadOnlyList<SimpleButton> FocusButtons() => _buttons.ConvertAll(static b => b.Button);

    /// <summary>A button that answers; the one for "no" comes last. An empty caption takes the usual text.</summary>
    protected SimpleButton AddButton(bool ok, string caption, string usualKey)
    {
        var button = new SimpleButton("", this, nameof(ButtonPressed), ok)
        {
            Name = ok ? "Button-Ok" : "Button-Cancel",
            Look = !ok || !_options.IsAffordable ? ButtonLook.Brown : _options.IsCareful ? ButtonLook.Red : ButtonLook.Green,
        };
        var key = ok ? InputEvents.Confirm : InputEvents.Close;
        var hasKey = ok ? !HasNoFirst : !_options.NeedsAnswer;
        AddButton(button, caption.Length > 0 ? caption : Texts.Current.Get(usualKey), hasKey ? key : "");
        return button;
    }

    protected void AddButton(SimpleButton button, string caption, string evt = "")
    {
        _buttons.Add((button, caption, evt));
        button.Text = caption;
    }

    /// <summary>Wrapped text for <see cref="LayOut"/>.</summary>
    protected static Label Paragraph(string text, float width, float size = Skin.BodyText) =>
        new Line { Text = text, FontSize = size, MaxLines = 0, Size = new(width, 0), Fit = TextFit.GrowHeight };

    /// <summary>Stacks widgets in a window as high as they need, with the buttons in a row below.</summary>
    protected void LayOut(string title, float width, params IReadOnlyList<Widget> rows)
    {
        const float top = 28;
        const float bottom = 18;
        var buttonHeight = _buttons.Count > 0 ? Skin.Button.Y + Gap : 0;
        var height = Math.Max(96, top + rows.Sum(static r => r.Size.Y + Gap) + buttonHeight + bottom);
        if (height > TallestWindow && rows.OfType<Label>().MaxBy(static label => label.Size.Y) is { } longest)
        {
            rows = [.. rows.Select(row => row == longest ? Scrolling(longest, longest.Size.Y - (height - TallestWindow)) : row)];
            height = TallestWindow;
        }

        var ofButtons = _buttons.Sum(static b => b.Button.Size.X + ButtonGap) - ButtonGap;
        Window = Add(new WindowFrame("", Math.Max(width, ofButtons + (2 * ButtonGap)), height));
        Window.Title.Text = title;
        Window.Activated(); // the ribbon fits the title

        var y = (height / 2) - top;
        foreach (var row in rows)
        {
            Window.Add(row).Position = new(0, y - (row.Size.Y / 2));
            y -= row.Size.Y + Gap;
        }

        var x = -ofButtons / 2;
        foreach (var (button, _, _) in _buttons)
        {
            Window.Add(button).Position = new(x + (button.Size.X / 2), (-height / 2) + bottom + (Skin.Button.Y / 2));
            x += button.Size.X + ButtonGap;
        }
    }

    private static Sprite Scrolling(Label text, float height)
    {
        const float barRoom = 14;
        var place = new Sprite(Sprite.Empty, text.Size with { Y = height }) { Name = "Long text" };
        var view = place.Add(new ScrollView(place.Size));
        text.Size = text.Size with { X = text.Size.X - barRoom };
        view.Content.Add(text).Position = new(-barRoom / 2, 0);
        view.Reset();
        view.Add(new ScrollBar(view));
        return place;
    }

    /// <summary>Opens a dialog on top of everything.</summary>
    protected static T Open<T>(T popup, string name)
        where T : Popup
    {
        // It holds the game, and with it whatever ends the black: below that nobody would ever find it.
        var usual = Blackness.HidesAll ? ScreenList.LoadingDepth : ScreenList.PopupDepth;
        var panel = new Panel { Depth = popup._options.OverrideDepth ?? usual };
        ScreenHelper.Instance.Object.Add(new SceneObject(name, panel, popup));
        ScreenHelper.Instance.Trigger(PanelStates.Popup);
        return popup;
    }
}
