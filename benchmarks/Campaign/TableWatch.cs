/*
 * Compares the screens, the clock, the input and the shared save with rules that should hold, and
 * writes a broken rule to the console once it has lasted too long. Look states the rules, and its
 * nested Never does the timing. One instance has to be asked again and again, because _since keeps
 * when each fault began and _told what was already written.
 */
namespace FiveChairs.Evenings;

/// <summary>What holds at the table whatever is pressed, and whenever. Some of it may last a moment, while screens change.</summary>
internal sealed class TableWatch
{
    private const float MomentSeconds = 0.5f;
    private const float LongestSceneSeconds = 40;

    /// <summary>
    /// Keyed by the fault's words, so two rules with the same words would share one start time.
    /// </summary>
    private readonly Dictionary<string, double> _since = [];
    private readonly HashSet<string> _told = [];

    /// <summary>Tells of each fault once.</summary>
    public void Look()
    {
        if (ScreenHelper.Current is not { } screens || SaveManager.Current is not { IsReady: true, SharedSave: var saved })
            return;
        var state = screens.StateObject;
        Never(screens.HasQuestion && !screens.IsAsking, "a question is open, and the game goes on");
        Never(!screens.HasQuestion && screens.IsAsking, "the game waits for an answer, and nobody asks");
        Never(Clock.Current.Scale == 0 && !state.Row.Pauses, "the game stands still, and nothing holds it");
        Never(!InputManager.InputEnabled, "nothing can be pressed", LongestSceneSeconds);
        Never(state.Row is { Panel: { } panel, ShowsItself: false, MayOpen: null } && !screens.IsPanelActive(panel), "a screen is open that can't be seen");
        Never(saved.Gold < 0 || saved.HardCurrency < 0, "the party has less than nothing");

        void Never(bool holds, string fault, float longest = MomentSeconds)
        {
            // With half a second allowed, a fault first seen at 10.0 s stays silent until 10.5 s.
            // One look without it drops the start, and the time begins anew. Under another
            // StateEnum the same fault is told again.
            if (!holds)
                _since.Remove(fault);
            else if (_since.TryAdd(fault, Clock.Current.Real) || Clock.Current.Real - _since[fault] < longest)
                return;
            else if (_told.Add($"{fault} {state.StateEnum}"))
                Console.WriteLine($"Fault: {fault}, in {state.StateEnum} after {screens.RealPreviousPanelState}, at {Clock.Current.Real:0} s");
        }
    }
}
