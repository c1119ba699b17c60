using System.Numerics;

namespace FiveChairs.Game;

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
        Get<Slider>().Value += way * Step;
        return way != 0;
    }
}
