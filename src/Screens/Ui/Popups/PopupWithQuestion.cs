namespace FiveChairs.Screens;

/// <summary>Waits for the key or pad button of a new binding. Escape calls it off, and so does a pad that isn't asked for.</summary>
public sealed class PopupWithQuestion : Popup, IAnyKeyListener
{
    private const float Width = 230;

    private readonly OptionsWithCallback _options;

    private PopupWithQuestion(OptionsWithCallback options)
        : base(options) => _options = options;

    public static PopupWithQuestion Show(OptionsWithCallback options) => Open(new PopupWithQuestion(options), "Panel-AlertKeyPress");

    public override void Activated()
    {
        base.Activated();
        Run(ListenToPad());
    }

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Close)
            return false;
        ButtonPressed(false);
        return true;
    }

    public void OnAnyKeyPress(Key key)
    {
        if (_options.KeyPressed is not { } heard)
            return;
        heard(key, _options.Category);
        ButtonPressed(true);
    }

    protected override void Build()
    {
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, "Alert_Ok");
        LayOut(_options.Title, Width, Paragraph(_options.Message, Width - 44));
    }

    private IEnumerator<Wait> ListenToPad()
    {
        // The press that opened the question doesn't answer it.
        do
            yield return Wait.NextFrame;
        while (Devices.Current.ActivePad is not { Controls.WentDown.Count: > 0 });
        _options.ControlPressed?.Invoke(Devices.Current.ActivePad.Controls.WentDown[0]);
        ButtonPressed(_options.ControlPressed is not null);
    }
}
