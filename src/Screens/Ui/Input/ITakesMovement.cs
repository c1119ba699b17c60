using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Beside a button that uses movements itself while it has the focus, such as a slider's sideways ones.</summary>
public interface ITakesMovement
{
    /// <param name="pressed">The pressed direction; up is (0, 1).</param>
    /// <returns>False to let the focus move on.</returns>
    bool TryMove(Vector2 pressed);
}

/// <summary>Says which button the focus reaches from this one, where the nearest isn't the right one.</summary>
public sealed class FocusWay : Component
{
    public SimpleButton? Up { get; set; }

    public SimpleButton? Down { get; set; }

    public SimpleButton? Left { get; set; }

    public SimpleButton? Right { get; set; }

    /// <summary>That of this button, which gets one if it has none.</summary>
    public static FocusWay From(SimpleButton button) => button.Find<FocusWay>() ?? button.Object.Attach(new FocusWay());

    public SimpleButton? To(Vector2 pressed)
    {
        if (pressed == default)
            return null;
        return Up is not null && Helper.AxisCompareTo(Vector2.UnitY, pressed) ? Up
            : Down is not null && Helper.AxisCompareTo(-Vector2.UnitY, pressed) ? Down
            : Left is not null && Helper.AxisCompareTo(-Vector2.UnitX, pressed) ? Left
            : Right is not null && Helper.AxisCompareTo(Vector2.UnitX, pressed) ? Right
            : null;
    }
}
