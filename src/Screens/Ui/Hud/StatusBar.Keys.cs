using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad come up here from the screen below, and go back after one press.
public sealed partial class StatusBar : IFullInputListener
{
    private const float NameHeight = 17;
    private const float NameMargin = 14;

    private readonly Sprite _nameCard = Skin.Frame(Skin.Tooltip, 0, NameHeight);
    private readonly Label _name = new Line { Depth = 4 }.OnPicture();

    private bool _isKeyOfPad;

    public bool ListenerRegistered { get; private set; }

    // What lies above it, or has to be closed first, keeps the keys.
    private static bool IsOutOfReach => Blackness.HidesAll
        || ScreenHelper.Instance.StateObject is { IsPopUp: true } or { Row.Depth: > ScreenList.StatusBarDepth };

    /// <summary>Takes the focus of keys and pad, if there is anything to press.</summary>
    public void RegisterListener()
    {
        if (ListenerRegistered || !IsActiveInScene || IsOutOfReach || !AllButtons.Any(static button => button.IsEnabled))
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

    /// <summary>The key for the settings: it works wherever anything up here does, also over a book.</summary>
    public void PressSettings()
    {
        if (!IsActiveInScene || !InputManager.InputEnabled || Blackness.HidesAll || !_buttons.Exists(static button => button.IsEnabled))
            return;
        UnregisterListener();
        OpenSystem();
        MediaLibrary.PlayTapSound();
    }

    public void OnAxisMovement(string evt, Vector2 movement)
    {
        if (evt is not (InputEvents.LeftStick or InputEvents.RightStick))
            return; // arrows are as good as letters: nothing scrolls up here
        var focus = ControllerSelector.Instance;
        if (!focus.Initialized)
        {
            var buttons = AllButtons.Where(button => button is { IsEnabled: true, IsActiveInScene: true } && button != _dropDownButton);
            focus.Init(useSelector: false, hoverOnSelect: true, 0, [.. buttons]);
        }

        focus.Move(movement);
    }

    // Who plays with keys sees which one leads up here.
    private void ShowKey()
    {
        var isShown = !HasList && !ListenerRegistered && !IsOutOfReach && ControllerSelector.Instance.IsSeen
            && (InputManager.UsesPad || SaveManager.Shared is not { ShowHotkeys: false }) && _buttons.Exists(static button => button.IsEnabled);
        if (_key.Active == isShown && _isKeyOfPad == InputManager.UsesPad)
            return;
        (_key.Active, _isKeyOfPad) = (isShown, InputManager.UsesPad);
        _key.Text = _isKeyOfPad ? InputManager.PadSign(InputEvents.Menu) : KeyName.Of(InputManager.Instance.GetKey(InputEvents.Menu).Key);
    }

    // Pictures alone don't tell where they lead, and no mouse rests on them.
    private void ShowName()
    {
        var focused = ListenerRegistered ? ControllerSelector.Instance.CurrentSelection : null;
        var (title, text) = focused?.Find<Hint>()?.Words ?? default;
        var name = title is { Length: > 0 } ? title : text ?? "";
        _nameCard.Active = name.Length > 0;
        if (!_nameCard.Active || focused is null)
            return;
        _name.Text = name;
        _nameCard.Size = new(_name.PrintedSize.X + NameMargin, NameHeight);
        var place = focused.Object.ScenePosition - Object.ScenePosition;
        var room = ((Devices.Current.Window.CanvasSize.X - _nameCard.Size.X) / 2) - 4;
        _nameCard.Position = HasList
            ? new(place.X - ((_nameCard.Size.X + (ButtonStep * ListScale)) / 2) - NameMargin, place.Y)
            : new(Math.Clamp(place.X, -room, room), -(Height + NameHeight) / 2 - 4);
    }

    // The mouse takes the focus down, and so does the black; the screen below must hear the keys again.
    private void LeaveFocus()
    {
        if (ListenerRegistered && Devices.Current.Pointer is var pointer
            && (pointer.HasMoved || pointer.Buttons.IsPressed(PointerButton.Left) || Blackness.HidesAll))
            UnregisterListener();
    }
}
