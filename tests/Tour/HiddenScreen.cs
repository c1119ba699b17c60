using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace FiveChairs.Tour;

/// <summary>A screen of its own for the tour, which nobody sees and no other window disturbs.</summary>
public sealed class HiddenScreen : IDisposable
{
    private readonly Process _server;
    private readonly Process? _windowManager;
    private readonly string _memory = Directory.CreateTempSubdirectory("five-chairs-screen-").FullName;

    public HiddenScreen()
        : this(1280, 720, hasWindowManager: false)
    {
    }

    private HiddenScreen(int width, int height, bool hasWindowManager)
    {
        // It chooses a free number and tells it.
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp -fbdir {_memory}")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        }) ?? throw new InvalidOperationException("Xvfb doesn't start.");
        _server.ErrorDataReceived += static (_, _) => { };
        _server.BeginErrorReadLine();
        Display = $":{_server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("Xvfb ended at once; is another fault in its way?")}";
        if (hasWindowManager)
            _windowManager = Process.Start("evilwm", ["-display", Display, "-fn", "fixed"]); // the font that every server has
    }

    public string Display { get; }

    /// <summary>With a window manager, as players have: without one, no window can fill the screen.</summary>
    public static HiddenScreen Desktop(int width, int height) => new(width, height, hasWindowManager: true);

    /// <summary>Whether there is a picture down to the lower right corner. What nobody draws on has one colour.</summary>
    public bool IsFilled => LineOf(fromTop: false) is var line && line.AsSpan(line.Length * 7 / 8).ContainsAnyExcept(line[^1]);

    /// <summary>The upper left corner, as soon as there is a picture in it.</summary>
    public int[] WaitForCorner()
    {
        Assert.True(SpinWait.SpinUntil(() => Corner().AsSpan().ContainsAnyExcept(0), TimeSpan.FromMinutes(1)), "Nothing is drawn there.");
        return Corner(); // all of it

        int[] Corner() => LineOf(fromTop: true)[..100];
    }

    private int[] LineOf(bool fromTop)
    {
        // The format of xwd: a header of big-endian numbers, a table of colours, then the pixels.
        var file = File.ReadAllBytes(Path.Combine(_memory, "Xvfb_screen0"));
        var (width, height, lineBytes) = (Number(4), Number(5), Number(12));
        var pixels = file.AsSpan(Number(0) + (Number(19) * 12));
        return MemoryMarshal.Cast<byte, int>(pixels.Slice(fromTop ? 0 : (height - 1) * lineBytes, width * 4)).ToArray();

        int Number(int place) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(place * 4));
    }

    public void Dispose()
    {
        _windowManager?.Kill();
        _windowManager?.Dispose();
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
        Directory.Delete(_memory, recursive: true);
    }
}
