namespace FiveChairs.Screens;

/// <summary>Asks which of several ways to take, or none.</summary>
public sealed class PopupWays : Popup
{
    private const float Width = 340;
    private const float EachFurther = 104; // a button and its gap
    private const int FewWays = 2;

    private readonly WaysOptions _options;

    protected override int FirstFocus => _options.Focused < 0 ? _options.Ways.Count : _options.Focused;

    private PopupWays(WaysOptions options)
        : base(options) => _options = options;

    public static PopupWays Show(WaysOptions options) => Open(new PopupWays(options), "Panel-Ways");

    /// <param name="number">The first is 1.</param>
    public void WayPressed(int number)
    {
        ButtonPressed(true);
        _options.Ways[number - 1].Take();
    }

    protected override void Build()
    {
        var width = Width + (EachFurther * Math.Max(0, _options.Ways.Count - FewWays));
        foreach (var (index, way) in _options.Ways.Index())
            AddButton(new SimpleButton("", this, nameof(WayPressed), index + 1) { Name = $"Button-{index + 1}", Look = way.Look }, way.Caption);
        AddButton(false, "", "VersionNotification_Cancel");
        LayOut(_options.Title, width, Paragraph(_options.Message, width - 44));
    }
}
