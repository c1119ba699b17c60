namespace FiveChairs.Screens;

/// <summary>Plays with the letters of the label beside it, and leaves the text whole when it goes.</summary>
public abstract class LetterEffect : Component, IOnLanguageChange
{
    private bool _hasText;

    /// <summary>The label's own text, tags included.</summary>
    protected string FullText { get; private set; } = "";

    private Label Label => field ??= Get<Label>();

    public override void Activated()
    {
        FullText = Label.Text;
        _hasText = true;
    }

    public override void Deactivated() => Restore();

    public void OnLanguageChange()
    {
        if (!_hasText || Label.Key.Length == 0)
            return;
        Restore();
        FullText = Label.Text;
    }

    protected void Show(string text) => Label.Text = text;

    // A text from a sheet goes on following the language.
    private void Restore()
    {
        if (Label.Key.Length > 0)
            Label.Key = Label.Key;
        else
            Label.Text = FullText;
    }
}
