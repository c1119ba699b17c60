/*
 * Turns a share of time into a share of the way, by which tweens blend start and end. At settles
 * both ends before it looks at the ease, so even ExpoIn, whose formula gives about 0.001 at 0,
 * starts at exactly 0. In between, the Back eases and Spring leave 0 to 1, which the blending must
 * bear.
 */
namespace FiveChairs.Stage;

/// <summary>How a movement starts and ends. Content names them too.</summary>
public enum Ease
{
    /// <summary>
    /// Has no case of its own in At; the default one returns t.
    /// </summary>
    Linear,
    SineIn,
    SineOut,
    SineInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    ExpoIn,
    ExpoOut,
    CircularIn,
    CircularOut,
    BackIn,
    BackOut,
    BounceOut,
    /// <summary>
    /// Overshoots early: about 1.05 at t = 0.5.
    /// </summary>
    Spring,
}

public static class Eases
{
    /// <summary>
    /// At this value BackIn dips to about -0.1, near t = 0.42.
    /// </summary>
    private const float Overshoot = 1.70158f;

    /// <summary>The share of the way that is done at this share of the time.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        _ when t <= 0 => 0,
        _ when t >= 1 => 1,
        Ease.SineIn => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.SineOut => MathF.Sin(t * MathF.PI / 2),
        Ease.SineInOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.CubicIn => t * t * t,
        Ease.CubicOut => 1 - Cube(1 - t),
        Ease.CubicInOut => t < 0.5f ? 4 * Cube(t) : 1 - (4 * Cube(1 - t)),
        Ease.ExpoIn => MathF.Pow(2, 10 * (t - 1)),
        Ease.ExpoOut => 1 - MathF.Pow(2, -10 * t),
        Ease.CircularIn => 1 - MathF.Sqrt(1 - (t * t)),
        Ease.CircularOut => MathF.Sqrt(1 - ((1 - t) * (1 - t))),
        Ease.BackIn => t * t * (((Overshoot + 1) * t) - Overshoot),
        Ease.BackOut => 1 + ((t - 1) * (t - 1) * (((Overshoot + 1) * (t - 1)) + Overshoot)),
        Ease.BounceOut => Bounce(t),
        Ease.Spring => ((MathF.Sin(t * MathF.PI * (0.2f + (2.5f * Cube(t)))) * MathF.Pow(1 - t, 2.2f)) + t) * (1 + (1.2f * (1 - t))),
        _ => t,
    };

    private static float Cube(float x) => x * x * x;

    private static float Bounce(float t)
    {
        // This is 2.75 squared, so the first arc reaches 1 at t = 1 / 2.75. The later ones sink to
        // 0.75, 0.9375 and 0.984375 and meet at 1, without a jump.
        const float strength = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => strength * t * t,
            < 2 / 2.75f => (strength * Square(t - (1.5f / 2.75f))) + 0.75f,
            < 2.5f / 2.75f => (strength * Square(t - (2.25f / 2.75f))) + 0.9375f,
            _ => (strength * Square(t - (2.625f / 2.75f))) + 0.984375f,
        };
    }

    private static float Square(float x) => x * x;
}
