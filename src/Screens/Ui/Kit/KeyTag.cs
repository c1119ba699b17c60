using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The key that does the same as the button on whose corner this lies. A bare number would seem to be an amount, so it lies on a key.</summary>
public sealed class KeyTag : Component
{
    private const float Height = 12;
    private const float Margin = 6;

    private readonly Sprite _cap = Skin.Frame("keycap-small", Height, Height);
    private readonly Label _name = new() { Name = "Key", IsStandIn = true, FontSize = Skin.SmallText, Colour = Skin.Ink, Position = new(0, 1.2f) };

    /// <param name="depth">Of the key; its name lies above it.</param>
    public KeyTag(int depth)
    {
        (_cap.Depth, _name.Depth) = (depth, depth + 1);
        Object.Attach(_cap);
        Add(_name);
        Active = false;
    }

    public float Alpha { set => _cap.Alpha = _name.Alpha = value; }

    /// <summary>Who plays with a pad, or wants to see no keys, sees none.</summary>
    /// <param name="corner">The button's lower right one, or where else the key's shall be.</param>
    public void Show(string evt, Vector2 corner)
    {
        var hasKeys = !InputManager.UsesPad && SaveManager.Shared is not { ShowHotkeys: false };
        _name.Text = hasKeys ? KeyName.Of(InputManager.Instance.GetKey(evt).Key) : "";
        Active = _name.Text.Length > 0;
        _cap.Size = new(Math.Max(Height - 1, _name.PrintedSize.X + Margin), Height);
        Position = corner + new Vector2(-_cap.Size.X, Height) / 2;
    }
}
