/*
 * Shows a message and hands the key it hears, with the category from the options, to a callback.
 * The dialog is then answered with yes; the close event answers no and leaves the callback out.
 */
namespace FiveChairs.Game;

/// <summary>Waits for the key of a new binding; only Escape calls it off.</summary>
public sealed class PopupWithQuestion : Popup, IAnyKeyListener
{
    private const float Width = 230;

    private readonly OptionsWithCallback _options;

    private PopupWithQuestion(OptionsWithCallback options)
        : base(options) => _options = options;

    public static PopupWithQuestion Show(OptionsWithCallback options) => Open(new PopupWithQuestion(options), "Panel-AlertKeyPress");

    public override void OnKeyPress(string evt, bool pressed)
    {
        if (evt != InputEvents.Close)
            return;
        ButtonPressed(false);
        MediaLibrary.PlayTapSound();
    }

    public void OnAnyKeyPress(Key key)
    {
        // With no callback a key is ignored and the dialog isn't answered.
        if (_options.KeyPressed is not { } heard)
            return;
        // The callback runs before the answer, so the key has been dealt with when the dialog gets
        // its result.
        heard(key, _options.Category);
        ButtonPressed(true);
    }

    protected override void Build()
    {
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, "Alert_Ok");
        LayOut(_options.Title, Width, Paragraph(_options.Message, Width - 44));
    }
}
