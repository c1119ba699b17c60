namespace FiveChairs.Game;

/// <summary>A window with its title and a way out, for a screen that has no own look yet.</summary>
public sealed class PlainScreen(string title) : GameScreen
{
    private const float Width = 260;
    private const float Height = 170;

    public override void Wake()
    {
        var window = Add(new WindowFrame("", Width, Height, this, nameof(Close)));
        window.Title.Text = title;
        window.Activated(); // the ribbon fits the title
        var news = window.Add(Skin.Text("Screen_NotReady"));
        (news.Size, news.Fit, news.Position) = (new(Width - 40, 40), TextFit.Shrink, new(0, 18));
        window.Add(new SimpleButton("Defeat_Close_Button", this, nameof(Close)) { Position = new(0, -38) });
    }

    public override void Close()
    {
        // Going back from a pop-up changes no panels, so it hides itself.
        var isPopUp = ScreenHelper.Instance.StateObject.OwnPanel == Object.Name;
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        if (isPopUp)
            Active = false;
    }
}
