namespace FiveChairs.Screens;

/// <summary>A value over time, drawn smoothly through its points, which stand in the order of their times.</summary>
public sealed record AnimationCurve(params IReadOnlyList<(float Time, float Value)> Points)
{
    /// <summary>Before the first and after the last point their values hold.</summary>
    public float At(float time)
    {
        if (Points is not [var first, .., var last])
            return Points is [var only] ? only.Value : 0;
        if (time <= first.Time)
            return first.Value;
        if (time >= last.Time)
            return last.Value;
        var next = 1;
        while (Points[next].Time < time)
            next++;
        var (from, to) = (Points[next - 1], Points[next]);
        return from.Value + ((to.Value - from.Value) * Ease.SineInOut.At((time - from.Time) / (to.Time - from.Time)));
    }
}
