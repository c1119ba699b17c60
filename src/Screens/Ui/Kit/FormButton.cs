using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Beside the cross of a window that can be wide or small: changes to the other form.</summary>
public sealed class FormButton : SimpleButton
{
    private static readonly Vector2 Beside = new(-Skin.SquareButton.X - 4, 0);

    private readonly CloseButton _closer;

    public FormButton(CloseButton closer, Component target, string methodName, bool isWide)
        : base("", target, methodName)
    {
        _closer = closer;
        (Name, Look, Size) = ("Button-Form", ButtonLook.Brown, Skin.SquareButton);
        Add(new Sprite(isWide ? "icon_smaller" : "icon_larger", new(15, 15)) { Name = "Sign", Position = new(0, 1.5f), Depth = 1 });
        Object.Attach(new Hint(() => ("", Texts.Current.Get(isWide ? "Window_Smaller" : "Window_Larger"))));
    }

    // The cross goes out of the way of a lowered status bar.
    public override void LateFrame() => Position = _closer.Position + Beside;
}
