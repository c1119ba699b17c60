using System.ComponentModel;
using System.Diagnostics;

namespace FiveChairs.Stage;

/// <summary>Opens web pages in the player's browser, and nothing but web pages: addresses also come from labels and from outside.</summary>
public sealed class WebPages
{
    public static WebPages Current => Scene.Current.Service<WebPages>();

    /// <summary>Hands an address to the system; tests take it instead.</summary>
    public Action<Uri> Browser { get; init; } = Start;

    /// <returns>False for anything but an absolute http or https address, and where there is no browser.</returns>
    public bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url.Trim(), UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning($"\"{url}\" isn't opened; only addresses with http:// or https:// are");
            return false;
        }
        try
        {
            Browser(page);
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning($"{page} can't be shown: {error.Message}");
            return false;
        }
    }

    private static void Start(Uri page)
    {
        using var browser = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
    }
}
