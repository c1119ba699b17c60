namespace FiveChairs.Screens;

/// <summary>Tells of something good. Whatever closes it is a yes, and the player can act again.</summary>
public class PopupReward : Popup
{
    private const float Width = 260;

    private readonly RewardOptions _options;

    protected PopupReward(RewardOptions options)
        : base(options) => _options = options;

    protected static float TextWidth => Width - 44;

    public static PopupReward Show(RewardOptions options) => Open(new PopupReward(options), "Panel-Reward");

    public override void ButtonPressed(bool ok)
    {
        base.ButtonPressed(true);
        InputManager.EnableInput(true);
    }

    protected override void Build()
    {
        if (_options.OkButton)
            AddButton(true, _options.OkButtonText, "Alert_Ok");
        LayOut(_options.Title, Width, [Paragraph(_options.Message, TextWidth), .. ExtraRows()]);
    }

    /// <summary>What stands below the message.</summary>
    protected virtual IEnumerable<Widget> ExtraRows() => [];
}
