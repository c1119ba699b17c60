/*
 * Shows a picture above a message, with one button or none. Show opens the dialog through Open,
 * and Build fills it once the dialog wakes.
 */
namespace FiveChairs.Screens;

/// <summary>Tells the player something; one button.</summary>
public sealed class PopupAlert : Popup
{
    private const float Width = 230;
    private const float LargeWidth = 300;
    private const string UsualSign = "skill-speech";

    /// <summary>
    /// The same object that the base keeps as plain Options, held here by its own type to reach the
    /// sprite names and the button.
    /// </summary>
    private readonly AlertOptions _options;

    private PopupAlert(AlertOptions options)
        : base(options) => _options = options;

    public static PopupAlert Show(AlertOptions options) => Open(new PopupAlert(options), options.LargePanel ? "Panel-AlertLarger" : "Panel-Alert");

    protected override void Build()
    {
        var width = _options.LargePanel ? LargeWidth : Width;
        // Added and resized before LayOut, which measures the buttons to find the window's size.
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, "Alert_Ok").ResizeToFit(10);
        var picture = _options.ItemSpriteName.Length > 0 ? _options.ItemSpriteName
            : _options.AlertSpriteName.Length > 0 ? _options.AlertSpriteName : UsualSign;
        // Leaves 22 on either side of the text: 230 - 44 = 186 wide.
        LayOut(_options.Title, width, new Sprite(picture) { Name = "Picture" }, Paragraph(_options.Message, width - 44));
    }

    [Setup("alert")]
    private static void ShowOne() => Show(new()
    {
        Title = Texts.Current.Get("Mall_Store_Error_Title"),
        Message = Texts.Current.Get("Mall_Store_Error_Connection"),
    });
}
