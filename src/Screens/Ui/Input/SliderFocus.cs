using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>On a slider: gives it the focus, and lets sideways movements change its value.</summary>
public sealed class SliderFocus : Component, ITakesMovement
{
    private const float Step = 0.01f;

    public static void AddTo(Slider slider)
    {
        slider.Object.Attach(new SimpleButton { HighlightOnPress = false });
        slider.Object.Attach(new SliderFocus());
    }

    public bool TryMove(Vector2 pressed)
    {
        var way = Helper.AxisCompareTo(Vector2.UnitX, pressed) ? 1 : Helper.AxisCompareTo(-Vector2.UnitX, pressed) ? -1 : 0;
        var slider = Get<Slider>();
        var before = slider.Value;
        slider.Value += way * Step;
        // At its end a new press leads on to the next button; one that is still held doesn't.
        return way != 0 && (slider.Value != before || InputManager.Instance.LastAxisMovement != default);
    }
}
