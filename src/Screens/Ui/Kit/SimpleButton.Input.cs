using System.Numerics;

namespace FiveChairs.Screens;

public partial class SimpleButton
{
    /// <summary>Until the second half of a double click, however slow.</summary>
    public const float SlowClickSeconds = 0.5f;

    private const float DoubleTapSeconds = 0.25f;
    private const float HopSeconds = 0.4f;
    private const float ReadSeconds = 0.7f;
    private const string PressedState = "-pressed";
    private const string HoverState = "-hover";

    private double _shownSince;
    private double _tapEnds;
    private string _tapped = "";
    private bool _pressing;
    private bool _tweening;
    private List<SceneObject>? _transforms;

    private string BaseLook
    {
        get
        {
            var look = Look;
            return look.EndsWith(PressedState, StringComparison.Ordinal) ? look[..^PressedState.Length]
                : look.EndsWith(HoverState, StringComparison.Ordinal) ? look[..^HoverState.Length]
                : look;
        }
    }

    /// <summary>
    /// What a click of the pointer does. The first of two quick clicks never waits for the second, and the second doesn't do what
    /// the button has only now come to say.
    /// </summary>
    public void Click()
    {
        if (!_enabled || IsHasty(SlowClickSeconds))
            return;
        var now = Clock.Current.Real; // dialogs pause game time
        if (now >= _tapEnds)
        {
            (_tapEnds, _tapped) = (now + DoubleTapSeconds, Text);
            HandleOnClick();
            return;
        }

        _tapEnds = 0;
        if (OnDoubleClick.Count > 0)
            HandleDoubleClick();
        else if (Text == _tapped)
            HandleOnClick();
    }

    /// <summary>The focus of keys or pad arrives or leaves.</summary>
    public void ControllerHighlight(bool state)
    {
        if (!HighlightOnMouseOver)
            return;
        ShowFocus(state);
        Run(!state ? OnMouseOverLeft : HoverAsClick ? OnClick : OnMouseOverEnter);
    }

    /// <summary>Keys or a pad press the button; whether it is enabled is for the caller to ask.</summary>
    public void ControllerClick()
    {
        _tapEnds = 0;
        if (IsHasty(ReadSeconds))
            return;
        if (OnClick.Count > 0)
            Run(OnClick);
        else
            Find<IControllerClick>()?.ControllerClick();
    }

    /// <summary>Gives a text field the keyboard.</summary>
    public void SelectUIInputField(TextInput input) => input.Write();

    /// <summary>Flips a toggle, unless it was pressed itself and has flipped already.</summary>
    public void UiToggle(Toggle toggle)
    {
        if (Devices.Current.Pointer.Selected != toggle.Box)
            toggle.Click();
    }

    protected virtual void HandleOnClick()
    {
        MediaLibrary.PlayTapSound();
        Run(OnClick);
    }

    protected virtual void HandleDoubleClick()
    {
        MediaLibrary.PlayTapSound();
        Run(OnDoubleClick);
    }

    /// <summary>Takes the focus look away.</summary>
    public virtual void ClearHover() => ShowFocus(false);

    /// <summary>The pointer came over it or left; that only shows.</summary>
    protected virtual void OnHover(bool isOver)
    {
        if (!_pressing)
            ShowState(isOver && _enabled ? HoverState : "");
    }

    /// <summary>Answers a press that does nothing.</summary>
    public void Hop()
    {
        Object.StopTweens();
        Scale = Vector2.One;
        Object.PunchScale(new(0.1f), HopSeconds, realTime: true);
    }

    private bool IsHasty(float seconds)
    {
        if (!NeedsCalm || !Devices.Current.IsBlindTap(_shownSince, seconds))
            return false;
        Hop();
        return true;
    }

    private void ShowFocus(bool state)
    {
        if (!KeepsColours)
            LabelHighlighter.SetHighlightState(Object, state);
        FocusFrame.Show(this, state);
    }

    private void OnPress(bool down)
    {
        if (!down)
        {
            EndPress();
            return;
        }

        if (!HighlightOnPress || !_enabled)
            return;
        FinishFade();
        if (_pressing)
            return;
        _pressing = true;
        ShowState(PressedState);
        _transforms ??= [Object, .. Object.Children];
        SpriteHighlighter.Highlight(_transforms, true);
    }

    private void OnPulled()
    {
        if (!_pressing || _transforms is null)
            return;
        _pressing = false;
        _tweening = true;
        ShowState("");
        SpriteHighlighter.TweenOut(_transforms, () => _tweening = false);
    }

    private void EndPress()
    {
        if (!_pressing || _transforms is null)
            return;
        _pressing = false;
        SpriteHighlighter.Highlight(_transforms, false);
        ShowState(Devices.Current.Pointer.Hovered == Collider && IsActiveInScene && _enabled ? HoverState : "");
    }

    private void FinishFade()
    {
        if (!_tweening || _transforms is null)
            return;
        SpriteHighlighter.ClearTweens(_transforms);
        _tweening = false;
    }

    // Some faces have pictures of their own for being pressed or pointed at.
    private void ShowState(string state)
    {
        var look = BaseLook;
        if (state.Length == 0 || Scene.Current.Find<Atlas>()?.Find(look + state) is not null)
            Look = look + state;
    }
}
