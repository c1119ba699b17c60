using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad come up here from the screen below, and go back after one press.
public sealed partial class StatusBar : IFullInputListener
{
    public bool ListenerRegistered { get; private set; }

    /// <summary>Takes the focus of keys and pad, if there is anything to press.</summary>
    public void RegisterListener()
    {
        if (ListenerRegistered || !IsActiveInScene || ScreenHelper.Instance.StateObject.IsPopUp || !AllButtons.Any(static button => button.IsEnabled))
            return;
        ListenerRegistered = true;
        if (HasList && !_dropOpen)
            OpenDropDown();
        ControllerSelector.Instance.WaitingReset = true;
        InputManager.RegisterListener(this);
    }

    public void UnregisterListener()
    {
        if (!ListenerRegistered)
            return;
        ListenerRegistered = false;
        InputManager.UnregisterListener(this);
        if (_dropOpen)
            CloseDropDown();
    }

    public void OnKeyPress(string evt, bool pressed)
    {
        switch (evt)
        {
            case InputEvents.Confirm:
                ControllerSelector.Instance.Select();
                break;
            case InputEvents.Close or InputEvents.Menu:
                break;
            default:
                return;
        }

        UnregisterListener();
        MediaLibrary.PlayTapSound();
    }

    public void OnAxisMovement(string evt, Vector2 movement)
    {
        if (evt is not (InputEvents.LeftStick or InputEvents.RightStick))
            return; // arrows are as good as letters: nothing scrolls up here
        var focus = ControllerSelector.Instance;
        if (!focus.Initialized)
            focus.Init(useSelector: false, hoverOnSelect: true, 0, [.. AllButtons.Where(button => button is { IsEnabled: true, IsActiveInScene: true } && button != _dropDownButton)]);
        focus.Move(movement);
    }

    // Who plays with keys sees which one leads up here.
    private void ShowKey()
    {
        var isShown = !HasList && !ListenerRegistered && ControllerSelector.Instance.Initialized && !InputManager.UsesPad
            && SaveManager.Shared is not { ShowHotkeys: false } && _buttons.Exists(static button => button.IsEnabled);
        if (_key.Active == isShown)
            return;
        _key.Active = isShown;
        _key.Text = ShortKeyName.Of(InputManager.Instance.GetKey(InputEvents.Menu).Key);
    }

    // The mouse takes the focus down; the screen below must hear the keys again.
    private void LeaveToMouse()
    {
        if (ListenerRegistered && Devices.Current.Pointer is var pointer && (pointer.HasMoved || pointer.Buttons.IsPressed(PointerButton.Left)))
            UnregisterListener();
    }
}
