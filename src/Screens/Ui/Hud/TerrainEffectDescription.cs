using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A box that explains a terrain effect; Escape or a press closes it.</summary>
public sealed class TerrainEffectDescription : Component, IInputKeyListener
{
    private const float Width = 126;
    private const float Height = 74;
    private const float Margin = 9;

    // Beside the signs, where no monster stands.
    private const float FromSide = 34;
    private const float FromTop = 32;

    // The press that opened it may still be going on.
    private const float SecondsOfPress = 0.3f;

    private readonly TerrainEffectHud _manager;
    private double _opened;
    private readonly Line _title = new()
    {
        FontSize = Skin.HeadingText,
        Position = new(0, (Height / 2) - 13), Size = new(Width - (2 * Margin), 14), Depth = 41,
    };
    private readonly Line _text = new()
    {
        FontSize = Skin.SmallText, MaxLines = 0,
        Position = new(0, -7), Size = new(Width - (2 * Margin), Height - 30), Depth = 41,
    };

    public TerrainEffectDescription(TerrainEffectHud manager)
    {
        _manager = manager;
        Object.Attach(Skin.Frame(Skin.Page, Width, Height)).Depth = 40;
        Object.Attach(new HitBox()).Clicked += Close;
        Add(_title);
        Add(_text);
        Add(new Sprite("mark-next", new(9)) { Name = "More", Position = new((Width / 2) - 9, (-Height / 2) + 7), Depth = 41 }); // as on words to be read
    }

    public override void Activated()
    {
        InputManager.RegisterListener(this);
        Position = (Devices.Current.Window.CanvasSize / 2) - new Vector2(FromSide + (Width / 2), FromTop + (Height / 2));
    }

    public override void Deactivated() => InputManager.UnregisterListener(this);

    /// <summary>A press anywhere, or the next turn, means that it was read.</summary>
    public override void EachFrame()
    {
        var pointer = Devices.Current.Pointer;
        if (Clock.Current.Real > _opened && pointer.Buttons.IsPressed(PointerButton.Left) && !Contains(pointer.Position)
            && !_manager.TerrainEffectIcons.Exists(icon => icon.Collider == pointer.Pressed)) // its click comes yet
            Close();
    }

    /// <summary>What is shown already is closed.</summary>
    public void Show(string title, string description)
    {
        if (Active && _title.Text == title && Clock.Current.Real > _opened)
        {
            Close();
            return;
        }

        (_title.Text, _text.Text) = (title, description);
        _opened = Clock.Current.Real + SecondsOfPress;
        Active = true;
    }

    public void OnKeyPress(string evt, bool pressed)
    {
        if (evt is not (InputEvents.Close or InputEvents.Confirm))
            return;
        Close();
        MediaLibrary.PlayTapSound();
    }

    private bool Contains(Vector2 point) => Get<HitBox>().Contains(point);

    private void Close()
    {
        if (Active)
            _manager.ToggleDescriptionContainer();
    }
}
