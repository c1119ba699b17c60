using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sits on a button's label: the caption grows up to a width, then wraps, and the button's face follows it.</summary>
public sealed class ResizingButtonLabel(float maxWidth = 140) : Component, IOnLanguageChange
{
    private static readonly Vector2 Margin = new(16, 12);

    private Vector2 _fitted;

    public override void Activated() => CheckLabelWidth();

    /// <summary>The caption changed.</summary>
    public void CheckLabelWidth()
    {
        var label = Get<Label>();
        (label.Fit, label.Size) = (TextFit.Free, default);
        if (label.PrintedSize.X > maxWidth)
            (label.Fit, label.Size) = (TextFit.GrowHeight, new(maxWidth, 0));
        FitButton(label);
    }

    public void OnLanguageChange() => CheckLabelWidth();

    public override void LateFrame()
    {
        var label = Get<Label>();
        if (label.Size != _fitted)
            CheckLabelWidth();
    }

    private void FitButton(Label label)
    {
        _fitted = label.Size;
        if (Object.Parent?.Find<Sprite>() is { } face)
            face.Size = _fitted + Margin;
    }
}
