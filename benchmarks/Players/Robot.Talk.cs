/*
 * Deals with popups, chat choices and the page that leads on to the next chat. Each step returns
 * false when what it needs isn't on the screen. Otherwise it puts new text into the diary and
 * returns whether its press succeeded.
 */
namespace FiveChairs.Players;

// Questions, answers and talk.
public sealed partial class Robot
{
    // Titles of questions.
    private readonly HashSet<string> _known = [];

    private int _answers;

    // Leaving a screen may ask whether to leave the evening.
    private bool _onlyLeft;

    /// <summary>Whoever pressed something means it.</summary>
    private bool AnswerQuestion()
    {
        if (_scene.Root.AllBelow<Popup>(hiddenToo: false).LastOrDefault() is not { } popup)
            return false;
        var text = string.Join(" | ", popup.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText));
        // Only the first label is the key: a popup with a known title but other text is noted, yet
        // not read into the diary again.
        if (_known.Add(text.Split(" | ")[0]))
            Diary.Read(text); // the next time a glance is enough
        Note($"read: {text}");
        var buttons = popup.Object.AllBelow<SimpleButton>(hiddenToo: false).ToList();
        if (_habits.Listens && Press(buttons.Find(IsForListening)))
            return true;
        // Keeps the last resort below, the first button left, from being one for listening.
        buttons.RemoveAll(IsForListening);
        // Travel sets the flag, and the menu's Escape then leads here; it is cleared before the
        // press, so it counts for one question.
        if (_isFinished && IsLeaving)
        {
            _isFinished = false;
            return Press(buttons.Find(static button => button.Name == "Button-Ok"));
        }

        return (!_onlyLeft && !IsLeaving && Press(buttons.Find(static button => button.Name == "Button-Ok")))
            || (popup is PopupWays && Press(buttons.Find(static button => button.Name is "Button-1" or "Button-2")))
            || Press(buttons.Find(static button => button.Name is "Button-Cancel" or "Button-3"))
            || Press(buttons.FirstOrDefault());
    }

    private static bool IsForListening(SimpleButton button) => button.Text.Contains("[icon_listen]", StringComparison.Ordinal);

    // One after the other: what failed isn't tried again at once.
    private bool ChooseAnswer()
    {
        if (Seen<ChatBalloonOption>() is not { Rows: { Count: > 0 } rows } answers)
            return false;
        while (!answers.IsListening)
            Wait(FrameSeconds);
        foreach (var row in rows)
            Diary.Read(row.Object.FindBelow<Label>()?.PlainText ?? "");
        // The count runs on across questions: at 4 with three rows, 4 % 3 picks the second.
        return Press(rows[_answers++ % rows.Count].Button);
    }

    private bool ReadOn()
    {
        if (_scene.Root.Child(GoToNextChat.PanelName) is not { IsActiveInScene: true } page)
            return false;
        if (ChatBalloon.Shown is { IsWriting: true } balloon)
            Diary.Read(balloon.ShownOptions.Text);
        return Press(page.FindBelow<HitBox>(), thinks: false);
    }
}
