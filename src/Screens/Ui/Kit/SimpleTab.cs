namespace FiveChairs.Screens;

/// <summary>A button that stays selected. Letting go of the others of its group is the screen's work.</summary>
public sealed class SimpleTab : SimpleButton
{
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
        }
    }

    protected override void HandleOnClick()
    {
        IsSelected = true;
        base.HandleOnClick();
    }
}
