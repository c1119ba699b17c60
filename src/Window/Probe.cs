using System.Collections.Concurrent;
using System.Numerics;
using FiveChairs.Screens;
using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>
/// Answers another program that plays this one with real keys and clicks. It asks by lines on the standard input:
/// "screen" for the screen that is open, or "busy" while it takes no input, "where name" for the pixel to click on, "picture file" for what a player sees;
/// "pad Action1" presses a button of a pad.
/// </summary>
internal sealed class Probe
{
    private readonly ConcurrentQueue<string> _questions = [];

    public Probe()
    {
        new Thread(Listen) { IsBackground = true, Name = "probe" }.Start();

        void Listen()
        {
            while (Console.ReadLine() is { } line)
                _questions.Enqueue(line);
        }
    }

    /// <summary>Answers what was asked since the last frame.</summary>
    /// <returns>The file for a picture, if one is wanted; it is answered when it is saved.</returns>
    public string? Answer(WindowState window)
    {
        while (_questions.TryDequeue(out var question))
        {
            switch (question.Split(' ', 2))
            {
                case ["screen"]:
                    Say(InputManager.InputEnabled ? $"{ScreenHelper.Instance.CurrentPanelState}" : "busy");
                    break;
                case ["where", var name]:
                    Say(Find(name) is { } place ? PixelOf(place, window) : "nowhere");
                    break;
                case ["pad", var control] when Enum.TryParse<PadControl>(control, out var button):
                    Devices.Current.PushPad(0, button, true);
                    Devices.Current.PushPad(0, button, false);
                    Say("pressed");
                    break;
                case ["picture", var file]:
                    return file;
                default:
                    Say($"unknown: {question}");
                    break;
            }
        }
        return null;
    }

    public static void Say(string answer)
    {
        Console.WriteLine(answer);
        Console.Out.Flush();
    }

    private static string PixelOf(Vector2 place, WindowState window)
    {
        var (x, y) = ((window.Width / 2f) + (place.X * window.PixelsPerUnit), (window.Height / 2f) - (place.Y * window.PixelsPerUnit));
        return $"{(int)x} {(int)y}";
    }

    // On the highest panel that has a thing of this name.
    private static Vector2? Find(string name)
    {
        var panels = Panels.Current.All;
        for (var i = panels.Count - 1; i >= 0; i--)
        {
            if (panels[i].Object.FindNamed(name, hiddenToo: false) is { } found)
                return found.Find<Widget>() is { } widget ? found.ToScene(widget.Bounds.Centre) : found.ScenePosition;
        }
        return null;
    }
}
