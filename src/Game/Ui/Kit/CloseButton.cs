/*
 * Gives a button its fixed look and draws the cross as a child sprite; target and method name go
 * to the base button.
 */
namespace FiveChairs.Game;

/// <summary>The red cross at a window's corner.</summary>
public sealed class CloseButton : SimpleButton
{
    public CloseButton(Component target, string methodName)
        : base("", target, methodName)
    {
        Name = "Close button";
        Look = ButtonLook.Red;
        Size = Skin.SquareButton;
        Add(new Sprite(Skin.Cross, new(12, 12)) { Name = "Cross", Position = new(0, 1.5f), Brightness = 1 });
    }
}
