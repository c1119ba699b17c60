using System.Diagnostics;
using System.Globalization;

namespace FiveChairs.Window;

/// <summary>
/// Measures a running program for the benchmarks and prints "name value" lines at its end. Frames are counted, not seconds, so
/// that a busy machine sees the same as a quiet one.
/// </summary>
internal sealed class Meter(float seconds)
{
    /// <summary>What passes in the game with each frame.</summary>
    public const float FrameSeconds = 1 / 60f;

    // Code is compiled and pictures are loaded in the first moments.
    private const float WarmUpSeconds = 3;

    private readonly Stopwatch _time = new();
    private readonly Stopwatch _frame = new();
    private readonly List<double> _lengths = new((int)(seconds / FrameSeconds) + 1); // at once: measuring takes no room that counts
    private readonly Process _process = Process.GetCurrentProcess();
    private double _firstPicture;
    private double _firstPictureWork;
    private long _bytesBefore;
    private TimeSpan _workBefore;
    private int _coldFrames;
    private int _frames;
    private int _fitting;
    private int _pictures;

    public bool IsOver => _frames >= seconds / FrameSeconds;

    /// <param name="fitting">A long frame, while nothing moved, counts for as many as would have fitted into it.</param>
    public void FrameBegins(int fitting = 1)
    {
        _frame.Restart();
        _fitting = fitting;
        if (_bytesBefore > 0 || _firstPicture == 0 || (_coldFrames += fitting) < WarmUpSeconds / FrameSeconds)
            return;
        _time.Start();
        _workBefore = _process.TotalProcessorTime;
        _bytesBefore = GC.GetAllocatedBytesForCurrentThread();
    }

    public void FrameEnds(bool drawn)
    {
        if (drawn && _firstPicture == 0)
        {
            _firstPicture = (TimeProvider.System.GetLocalNow().DateTime - _process.StartTime).TotalMilliseconds;
            _process.Refresh();
            _firstPictureWork = _process.TotalProcessorTime.TotalMilliseconds;
        }
        if (_bytesBefore == 0)
            return;
        _frames += _fitting;
        _pictures += drawn ? 1 : 0;
        _lengths.Add(_frame.Elapsed.TotalMilliseconds);
    }

    public void Print()
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread() - _bytesBefore;
        var passed = _time.Elapsed.TotalSeconds;
        _process.Refresh();
        _lengths.Sort();
        Line("first-picture-ms", _firstPicture);
        Line("first-picture-work-ms", _firstPictureWork);
        Line("frames-a-second", _frames / passed);
        Line("pictures-a-second", _pictures / passed);
        Line("frame-ms", _lengths[_lengths.Count / 2]);
        Line("slow-frame-ms", _lengths[_lengths.Count * 99 / 100]);
        Line("bytes-a-frame", (double)bytes / _lengths.Count);
        Line("processor-percent", (_process.TotalProcessorTime - _workBefore).TotalSeconds / passed * 100);
        Line("memory-mb", _process.WorkingSet64 / 1e6);
    }

    private static void Line(string name, double value) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.##}"));
}
