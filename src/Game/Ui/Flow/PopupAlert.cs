/*
 * Show opens the alert under the panel name "Panel-Alert", and Build turns the options into an
 * optional button and a column of rows. The constructor is private, so Show is the way in from
 * outside.
 */
namespace FiveChairs.Game;

/// <summary>Tells the player something; one button.</summary>
public sealed class PopupAlert : Popup
{
    private const float Width = 230;
    private const float LargeWidth = 300;

    private readonly AlertOptions _options;

    private PopupAlert(AlertOptions options)
        : base(options) => _options = options;

    public static PopupAlert Show(AlertOptions options) => Open(new PopupAlert(options), "Panel-Alert");

    protected override void Build()
    {
        var width = _options.LargePanel ? LargeWidth : Width;
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, "Alert_Ok").ResizeToFit(10);
        // An item's picture wins over the alert's own; with neither name set, the message stands
        // alone.
        var picture = _options.ItemSpriteName.Length > 0 ? _options.ItemSpriteName : _options.AlertSpriteName;
        List<Widget> rows = [Paragraph(_options.Message, width - 44)];
        if (picture.Length > 0)
            rows.Insert(0, new Sprite(picture) { Name = "Picture" });
        Lay(_options.Title, width, rows);
    }
}
