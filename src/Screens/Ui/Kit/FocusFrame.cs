using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The frame around what keys and pad would press now.</summary>
public static class FocusFrame
{
    /// <summary>What stands higher is read over it.</summary>
    public const int Depth = 1000;

    private const string FrameName = "Focus";
    private const string PaperName = "Focus paper";
    private const float Margin = 4;

    // The button's colour still shows around it.
    private static readonly Vector2 PaperInset = new(6, 7);

    public static void Show(SimpleButton button, bool isFocused)
    {
        var frame = button.Object.Child(FrameName);
        if (!isFocused)
        {
            frame?.Active = false;
            return;
        }

        var bounds = button.Find<FocusShape>()?.Bounds ?? button.Collider?.Bounds ?? default;
        var size = bounds.Size + new Vector2(2 * Margin);
        if (frame is null)
            frame = button.Add(new Sprite(Skin.Focus) { Name = FrameName, Fill = SpriteFill.Sliced, Depth = Depth }).Object;
        frame.Get<Sprite>().Size = size;
        frame.Position = bounds.Centre;
        frame.Active = true;
    }

    /// <summary>Lays paper on a coloured button, for its caption to stand on.</summary>
    /// <returns>Whether there is any below the caption.</returns>
    public static bool ShowPaper(SimpleButton button, bool isFocused)
    {
        var paper = button.Object.Child(PaperName);
        if (!isFocused || button.ButtonSprite is not { } face || !ButtonLook.IsColoured(face.Picture))
        {
            paper?.Active = false;
            return false;
        }

        paper ??= button.Add(Skin.Frame(Skin.Row, 0, 0)).Object;
        (paper.Name, paper.Active, paper.Order, paper.Position) = (PaperName, true, 0, new(0, 0.5f)); // the face's lower edge is its side
        var sprite = paper.Get<Sprite>();
        (sprite.Depth, sprite.Size) = (face.Depth, face.Size - PaperInset);
        return true;
    }
}
