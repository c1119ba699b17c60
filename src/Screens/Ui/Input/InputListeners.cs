using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A component that takes the player's input while its panel lies on top.</summary>
public interface IInputListener;

public interface IInputKeyListener : IInputListener
{
    /// <param name="evt">One of <see cref="InputEvents"/>; each press comes once.</param>
    void OnKeyPress(string evt, bool pressed);

    /// <summary>The player took up, or put down, a gamepad: hints change.</summary>
    void OnControllerChange()
    {
    }
}

public interface IMovementAxisListener : IInputListener
{
    /// <param name="evt"><see cref="InputEvents.LeftStick"/> or <see cref="InputEvents.RightStick"/>.</param>
    /// <param name="movement">Points away from the pressed direction: up is (0, -1). Zero asks to show the focus.</param>
    void OnAxisMovement(string evt, Vector2 movement);
}

/// <summary>Hears every key while a binding is being chosen; the game's own keys rest meanwhile.</summary>
public interface IAnyKeyListener : IInputListener
{
    void OnAnyKeyPress(Key key);
}

/// <summary>What screens are.</summary>
public interface IFullInputListener : IInputKeyListener, IMovementAxisListener;
