using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sits on a label in front of a plate or a button's face, which follows it. The label grows up to a width, then wraps.</summary>
/// <param name="margin">What the face is larger by.</param>
public sealed class ResizingButtonLabel(Vector2 margin, float maxWidth = 140) : Component
{
    private Vector2 _fitted;

    public override void Activated() => CheckLabelWidth();

    public override void LateFrame()
    {
        if (Get<Label>().Size != _fitted)
            CheckLabelWidth();
    }

    private void CheckLabelWidth()
    {
        var label = Get<Label>();
        (label.Fit, label.Size) = (TextFit.Free, default);
        if (label.PrintedSize.X > maxWidth)
            (label.Fit, label.Size) = (TextFit.GrowHeight, new(maxWidth, 0));
        _fitted = label.Size;
        Object.Parent?.Find<Sprite>()?.Size = _fitted + margin;
    }
}
