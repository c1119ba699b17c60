/*
 * Lets a Robot play until the scene's clock reaches the launch's seconds, then exits. Meanwhile
 * each FrameEnded of the scene draws through ShowFrame.
 */
using System.Globalization;
using FiveChairs.Screens;

namespace FiveChairs.Window;

// Hours of play in minutes, to see what they leave in memory.
internal sealed partial class PlayWindow
{
    private const double SecondsBetweenLines = 300;

    private void PlayEvening()
    {
        var nextLine = 0d;
        _scene.FrameEnded += ShowFrame;
        try
        {
            new Robot(_scene, new(["Knight", "Cleric", "Mage", "Hunter", "Warrior"])).PlayUntil(() => _scene.Clock.Real >= _launch.Seconds);
        }
        finally
        {
            _scene.FrameEnded -= ShowFrame;
        }

        Exit();

        void ShowFrame()
        {
            PrepareWhatComes();
            _speaker?.Update();
            if (BeginDraw())
            {
                Draw(new());
                EndDraw();
            }

            if (_scene.Clock.Real < nextLine)
                return;
            // Counts on from the mark, not from now, so a late frame doesn't shift later lines: 0,
            // 300, 600.
            nextLine += SecondsBetweenLines;
            // Passing false forces no collection, so the heap figure can include garbage.
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"minute {_scene.Clock.Real / 60:0} heap-mb {GC.GetTotalMemory(false) / 1e6:0} memory-mb {Environment.WorkingSet / 1e6:0}"));
        }
    }
}
