namespace FiveChairs.Screens;

/// <summary>A button that stays selected. Letting go of the others of its group is the screen's work.</summary>
public sealed class SimpleTab : SimpleButton
{
    /// <summary>Of tabs of card: the chosen one is lighter, and tells it without colours.</summary>
    public const string Card = "tab_";

    public SimpleTab()
    {
    }

    public SimpleTab(string captionKey, Component? target = null, string methodName = "", params object[] arguments)
        : base(captionKey, target, methodName, arguments) => Look = SpritePrefix + "unselected";

    public string SpritePrefix { get; set; } = "shop_title_center_";

    /// <summary>Doesn't change while the tab is disabled.</summary>
    public bool IsSelected
    {
        get;
        set
        {
            if (!IsEnabled)
                return;
            field = value;
            Look = SpritePrefix + (value ? "selected" : "unselected");
            if (SpritePrefix == Card && Label is { } caption)
                (caption.Colour, caption.Outline) = (value ? Skin.Ink : Skin.Paper, value ? null : Skin.Outline);
        }
    }

    protected override void HandleOnClick()
    {
        IsSelected = true;
        base.HandleOnClick();
    }
}
