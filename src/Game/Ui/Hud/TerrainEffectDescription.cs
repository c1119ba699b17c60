/*
 * Shows a title and a text in a framed box that is laid out once and refilled by Show, which also
 * activates it. It listens for keys while it is active. A click and the close event both end in
 * Close, which leaves the hiding to the manager.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A box that explains a terrain effect; Escape or a press closes it.</summary>
public sealed class TerrainEffectDescription : Component, IInputKeyListener
{
    private const float Width = 210;
    private const float Height = 86;

    private readonly TerrainEffectHud _manager;
    private readonly Label _title = Skin.Literal("", Skin.HeadingText);
    private readonly Label _text = Skin.Literal("", Skin.SmallText);

    public TerrainEffectDescription(TerrainEffectHud manager)
    {
        _manager = manager;
        // The frame lies at depth 40, and both labels at 41 so that they are drawn over it.
        Object.Attach(Skin.Frame(Skin.Page, Width, Height)).Depth = 40;
        Object.Attach(new HitBox()).Clicked += Close;
        Position = new Vector2(0, 70);
        (_title.Depth, _title.Position) = (41, new(0, 28));
        (_text.Depth, _text.Position, _text.Size, _text.Fit) = (41, new(0, -8), new(Width - 24, 52), TextFit.Shrink);
        Add(_title);
        Add(_text);
    }

    public override void Activated() => InputManager.RegisterListener(this);

    public override void Deactivated() => InputManager.UnregisterListener(this);

    public void Show(string title, string description)
    {
        (_title.Text, _text.Text) = (title, description);
        Active = true;
    }

    public void OnKeyPress(string evt, bool pressed)
    {
        if (evt != InputEvents.Close)
            return;
        Close();
        MediaLibrary.PlayTapSound();
    }

    private void Close()
    {
        // The manager's method is a toggle, so it is called only while the box is active.
        if (Active)
            _manager.ToggleDescriptionContainer();
    }
}
