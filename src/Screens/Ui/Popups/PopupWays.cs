namespace FiveChairs.Screens;

/// <summary>Asks which way to take, or none.</summary>
public sealed class PopupWays : Popup
{
    private const float Width = 340;

    private readonly WaysOptions _options;

    private PopupWays(WaysOptions options)
        : base(options) => _options = options;

    public static PopupWays Show(WaysOptions options) => Open(new PopupWays(options), "Panel-Ways");

    /// <param name="number">The first is 1.</param>
    public void WayPressed(int number)
    {
        ButtonPressed(true);
        _options.Ways[number - 1].Take();
    }

    // None of them is the usual answer: without a focus the key only shows it.
    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Confirm || ControllerSelector.Instance.CurrentSelection is not null)
            return base.PerformKey(evt);
        PressFocused();
        return true;
    }

    protected override void Build()
    {
        foreach (var (index, way) in _options.Ways.Index())
            AddButton(new SimpleButton("", this, nameof(WayPressed), index + 1) { Name = $"Button-{index + 1}", Look = way.Look }, way.Caption);
        AddButton(false, "", "VersionNotification_Cancel");
        LayOut(_options.Title, Width, Paragraph(_options.Message, Width - 44));
    }
}
