/*
 * Keeps one frame sprite as a child of each button that has had the focus: made the first time,
 * then hidden, shown and refitted.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The frame around what keys and pad would press now.</summary>
public static class FocusFrame
{
    /// <summary>What stands higher is read over it.</summary>
    public const int Depth = 1000;

    private const string FrameName = "Focus";
    private const float Margin = 4;

    public static void Show(SimpleButton button, bool isFocused)
    {
        var frame = button.Object.Child(FrameName);
        if (!isFocused)
        {
            frame?.Active = false;
            return;
        }

        // A shape without bounds falls back to the collider; with neither, the frame is 8 by 8,
        // just its margins.
        var bounds = button.Find<FocusShape>()?.Bounds ?? button.Collider?.Bounds ?? default;
        var size = bounds.Size + new Vector2(2 * Margin);
        if (frame is null)
            frame = button.Add(new Sprite(Skin.Focus) { Name = FrameName, Fill = SpriteFill.Sliced, Depth = Depth }).Object;
        frame.Get<Sprite>().Size = size;
        frame.Position = bounds.Centre;
        frame.Active = true;
    }
}
