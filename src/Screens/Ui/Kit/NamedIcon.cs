namespace FiveChairs.Screens;

/// <summary>An icon with a plate beside it that names it when it arrives. It starts invisible.</summary>
public abstract class NamedIcon : Component
{
    private readonly Sprite _icon;
    private readonly Sprite _plate;

    /// <param name="look">The picture of the plate.</param>
    protected NamedIcon(Sprite icon, Label name, string look, float plateHeight, float margin, float gap)
    {
        (_icon, NameLabel) = (Object.Attach(icon), name);
        var width = name.PrintedSize.X + margin;
        _plate = Add(Skin.Frame(look, width, plateHeight));
        _plate.Position = new(((icon.Size.X + width) / 2) + gap, 0);
        _plate.Add(name);
        foreach (var widget in (Widget[])[_icon, _plate, name])
            widget.Alpha = 0;
    }

    /// <summary>Where it must stand for its plate to be in the middle.</summary>
    public float CenterOffset => -_plate.Position.X;

    protected Label NameLabel { get; }

    public void FadeIcon(float alpha, float seconds) => _icon.AlphaTo(alpha, seconds);

    public void FadeBackground(float alpha, float seconds)
    {
        _plate.AlphaTo(alpha, seconds);
        NameLabel.AlphaTo(alpha, seconds);
    }

    public void FadeAll(float alpha, float seconds)
    {
        FadeIcon(alpha, seconds);
        FadeBackground(alpha, seconds);
    }
}
