using System.Diagnostics;

namespace FiveChairs.Window;

/// <summary>Lets the processor rest between frames, where no screen sets the pace.</summary>
internal sealed class Pace
{
    // A little less than a screen's 16.7, so that the two never hinder each other.
    private const int FrameMilliseconds = 16;

    private readonly Stopwatch _frame = Stopwatch.StartNew();

    /// <param name="isStill">Nothing moves: the next frame can take twice as long, unless the player does something.</param>
    /// <returns>The number of frames that would have fitted into this one.</returns>
    public int WaitForFrame(bool isStill = false)
    {
        var rest = FrameMilliseconds - _frame.Elapsed.TotalMilliseconds;
        if (rest >= 1)
            Sdl.Delay((uint)Math.Round(rest));
        var isLong = isStill && Sdl.WaitForEvent(IntPtr.Zero, FrameMilliseconds) == 0;
        _frame.Restart();
        return isLong ? 2 : 1;
    }
}
