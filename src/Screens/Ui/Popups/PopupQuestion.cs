/*
 * Builds a popup from its options: a message, an optional subtitle above it and up to two buttons.
 * Show is the way in, and Build makes the label that Message later writes to. Subclasses add rows
 * under the message through ExtraRows.
 */
namespace FiveChairs.Screens;

/// <summary>Asks for yes or no.</summary>
public class PopupQuestion : Popup
{
    private const float Width = 250;
    private const float LargeWidth = 320;

    private readonly QuestionOptions _options;
    private Label? _message;

    protected PopupQuestion(QuestionOptions options)
        : base(options) => _options = options;

    /// <summary>May change while the question is open, as a countdown does.</summary>
    public string Message { set => _message?.Text = value; }

    public static PopupQuestion Show(QuestionOptions options) => Open(new PopupQuestion(options), "Panel-Question");

    protected override void Build()
    {
        var width = _options.LargePanel ? LargeWidth : Width;
        // Beside a cancel button this one falls back on the key for yes, alone on the one for an
        // alert.
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, _options.CancelButton ? "Question_Yes" : "Alert_Ok");
        if (_options.CancelButton)
            AddButton(false, _options.CancelButtonText, "Question_No");
        // Before this label exists, setting Message does nothing.
        _message = Paragraph(_options.Message, width - 44);
        List<Widget> rows = [_message, .. ExtraRows(width - 44)];
        if (_options.Subtitle.Length > 0)
            rows.Insert(0, Paragraph(_options.Subtitle, width - 44, Skin.HeadingText));
        LayOut(_options.Title, width, rows);
    }

    /// <summary>What stands below the message.</summary>
    protected virtual IEnumerable<Widget> ExtraRows(float width) => [];
}
