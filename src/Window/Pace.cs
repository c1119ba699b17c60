using System.Diagnostics;

namespace FiveChairs.Window;

/// <summary>Lets the processor rest between frames, where no screen sets the pace.</summary>
internal sealed class Pace
{
    // A little less than a screen's 16.7, so that the two never hinder each other.
    private const int FrameMilliseconds = 16;

    private readonly Stopwatch _frame = Stopwatch.StartNew();

    public void WaitForFrame()
    {
        var rest = FrameMilliseconds - _frame.Elapsed.TotalMilliseconds;
        if (rest >= 1)
            Sdl.Delay((uint)Math.Round(rest));
        _frame.Restart();
    }
}
