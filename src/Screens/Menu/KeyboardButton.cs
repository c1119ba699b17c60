/*
 * Shows one event as a row, with its words on the left and its key cap on the right. A click hands
 * the event's name to KeyboardSettingsScreen.SelectKey, which calls Wait on the row, and Refresh
 * once the question is answered. After a rebinding the screen also calls Flash on the rows
 * concerned.
 */
namespace FiveChairs.Screens;

/// <summary>What one key does, and the key; a click asks for another one.</summary>
public sealed class KeyboardButton : Component
{
    private const float Width = 172.5f;
    private const float Height = 21.5f;
    private const float Margin = 9;
    private const float FlashSeconds = 0.35f;

    private readonly Sprite _face;
    private readonly Line _action;
    private readonly KeyCap _primary;

    public KeyboardButton(InputKey binding, KeyboardSettingsScreen screen)
    {
        Binding = binding;
        Name = binding.Event;
        _face = Object.Attach(Skin.Frame(Skin.Row, Width, Height));
        Object.Attach(new HitBox());
        _action = Add(new Line
        {
            Text = KeyboardSettingsScreen.ActionToTranslation(binding.Event),
            Pivot = new(0, 0.5f), Position = new((-Width / 2) + Margin, 0),
        });
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Button.SetClickDelegate(nameof(KeyboardSettingsScreen.SelectKey), screen, binding.Event);
        Button.SetMouseOverEnterDelegate(nameof(Light), this, true);
        Button.SetMouseOverLeftDelegate(nameof(Light), this, false);
        _primary = Add(new KeyCap());
        Refresh();
    }

    /// <summary>
    /// Stays the same for the life of the row; the screen finds the row by its event, and Refresh
    /// reads the key from it again.
    /// </summary>
    public InputKey Binding { get; }

    public SimpleButton Button { get; }

    public void Light(bool isLit) => _face.Picture = isLit ? Skin.RowSelected : Skin.Row;

    /// <summary>Shows the key that it has now.</summary>
    public void Refresh()
    {
        // Comes first, since it sets the width that the next two lines use. A cap 24 wide is
        // centred at (172.5 - 24) / 2 = 74.25 and ends flush with the frame. The caption gets
        // 136.5, which leaves a gap of 3 before the cap.
        _primary.Show(Binding);
        _primary.Position = new((Width - _primary.Width) / 2, 1);
        // Longer words take the free room before the key.
        _action.Size = new(Width - _primary.Width - Margin - 3, Height - 4);
    }

    public void Wait() => _primary.Wait();

    public void Flash() => Run(FlashOnce());

    private IEnumerator<Wait> FlashOnce()
    {
        Light(true);
        _primary.Object.PunchScale(new(0.2f), FlashSeconds, realTime: true);
        yield return Stage.Wait.RealSeconds(FlashSeconds);
        // Does not just switch the light off: the row may be the selected one by now and has to
        // stay lit then.
        Light(ControllerSelector.Instance.CurrentSelection == Button);
    }
}
