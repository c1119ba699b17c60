using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A text that rises, fades and is gone.</summary>
public sealed class EffectLabel : Component
{
    private const int LabelDepth = 105;
    private const float FadeSeconds = 1;
    private const float FadePower = 10;
    private const float Slowness = 0.6f;
    private const float ColoursPerSecond = 6;

    private static readonly Colour[] Colours = [Colour.Hex("FFE384"), Colour.Hex("F28A3B"), Colour.Hex("FFF7E2")];

    private readonly Label _label;
    private float _age;

    public EffectLabel(string text, bool large, Colour? colour)
    {
        _label = Add(Label.Of(text).OnPicture());
        _label.Depth = LabelDepth;
        _label.FontSize = large ? Skin.TitleText : Skin.HeadingText;
        _label.Colour = colour ?? _label.Colour;
    }

    /// <summary>World units a second, before air holds it back.</summary>
    public Vector2 Velocity { get; set; }

    public float Lifetime { get; set; } = 1.5f;

    /// <summary>For hits that deserve a second look.</summary>
    public bool HasChangingColours { get; set; }

    public override void EachFrame()
    {
        _age += Clock.Current.GameDelta;
        if (_age >= Lifetime)
        {
            Destroy();
            return;
        }

        Position += Velocity * Slowness * Units.World * Clock.Current.GameDelta;
        if (HasChangingColours)
            _label.Colour = Colours[(int)(_age * ColoursPerSecond) % Colours.Length];
        // It can be read for long, and then goes quickly.
        var faded = _age - Math.Max(0, Lifetime - FadeSeconds);
        _label.Alpha = faded <= 0 ? 1 : 1 - MathF.Pow(2, FadePower * ((faded / FadeSeconds) - 1));
    }
}
