using System.Diagnostics;

namespace FiveChairs.Tour;

/// <summary>A screen of its own for the tour, which nobody sees and no other window disturbs.</summary>
public sealed class HiddenScreen : IDisposable
{
    private readonly Process _server;

    public HiddenScreen()
    {
        // It chooses a free number and tells it.
        _server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x720x24 -nolisten tcp")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        }) ?? throw new InvalidOperationException("Xvfb doesn't start.");
        _server.ErrorDataReceived += static (_, _) => { };
        _server.BeginErrorReadLine();
        Display = $":{_server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("Xvfb ended at once; is another fault in its way?")}";
    }

    public string Display { get; }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }
}
