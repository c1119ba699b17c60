using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>How an object moves, turns and swells over a duration. The curves run from 0 to 1; a part without any stays alone.</summary>
public sealed record AnimateTransformCurves(float Time, bool Loop = false)
{
    public AxisAnimations? Position { get; init; }

    /// <summary>Degrees, in X.</summary>
    public AxisAnimations? Rotation { get; init; }

    public AxisAnimations? Scale { get; init; }
}

/// <summary>Curves for one part of a pose: added to what it was when the animation began, or in its place when absolute.</summary>
public sealed record AxisAnimations(AnimationCurve? X = null, AnimationCurve? Y = null, bool Absolute = false)
{
    public Vector2 At(Vector2 from, float time) => new(Axis(X, from.X, time), Axis(Y, from.Y, time));

    private float Axis(AnimationCurve? curve, float from, float time) =>
        curve is null ? from : curve.At(time) + (Absolute ? 0 : from);
}
