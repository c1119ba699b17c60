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
        // One long rest takes less work than two short ones.
        var isLong = isStill && Rest(FrameMilliseconds * 2) is > 0 and var most && Sdl.WaitForEvent(IntPtr.Zero, most) == 0;
        if (!isLong && Rest(FrameMilliseconds) is > 0 and var rest)
            Sdl.Delay((uint)rest);
        _frame.Restart();
        return isLong ? 2 : 1;
    }

    private int Rest(int length) => (int)Math.Round(length - _frame.Elapsed.TotalMilliseconds);
}
