/*
 * Builds one floating label from a FloaterInfo, whose text, ink and size are settled in the
 * constructor. From then on EachFrame derives scale, opacity and flash colour from one age,
 * counted in game time, and adds to the height step by step. At the end of its life the label
 * destroys itself.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A number or a word cut from card, which jumps out of a fighter, rises and fades.</summary>
public sealed class CombatLabel : Component
{
    private const float NumberSize = 17;
    private const float WordSize = 12;
    private const int LabelDepth = 105;
    private const float LifeSeconds = 1.25f;
    private const float FadeSeconds = 0.35f;
    private const float LeapSeconds = 0.14f;
    private const float RiseSpeed = 26; // units a second
    private const float ColourSeconds = 0.12f;

    private static readonly Colour[] Flashes = [Colour.Hex("C9443F"), Colour.Hex("C07C2E"), Colour.Hex("8759A4")];

    private readonly Label _label;
    private readonly bool _flashes;
    private float _age;

    public CombatLabel(FloaterInfo floater)
    {
        _flashes = floater.EnableColorTween;
        // Half of the modifier counts: a number with 0.5 is 17 * 1.25 = 21.25 high.
        _label = Add(Label.Of(floater.Text));
        (_label.Depth, _label.FontSize) = (LabelDepth, (floater.UseHalfBold ? NumberSize : WordSize) * (1 + (floater.SizeModifier / 2)));
        (_label.Colour, _label.Outline, _label.OutlineWidth) = (InkFor(floater.Color), Skin.Paper, 1.5f);
        Name = floater.Text;
    }

    /// <summary>The room it takes.</summary>
    public Vector2 Size => _label.PrintedSize;

    public override void EachFrame()
    {
        var seconds = Clock.Current.GameDelta;
        _age += seconds;
        if (_age >= LifeSeconds)
        {
            Destroy();
            return;
        }

        Position += new Vector2(0, RiseSpeed * seconds);
        _label.Scale = new(0.4f + (0.6f * Ease.BackOut.At(_age / LeapSeconds)));
        // The quotient stays above 1 until 0.9 seconds, hence the cap; at 1.075 seconds half the
        // opacity is left.
        _label.Alpha = Math.Min(1, (LifeSeconds - _age) / FadeSeconds);
        // A new colour comes every 0.12 seconds, in a circle. Each carries the label's opacity
        // along, or it would undo the fade.
        if (_flashes)
            _label.Colour = Flashes[(int)(_age / ColourSeconds) % Flashes.Length].WithAlpha(_label.Alpha);
    }

    // The rules speak of pure red, green and blue.
    private static Colour InkFor(Colour colour) => colour switch
    {
        { R: > 0.9f, G: < 0.5f } => Colour.Hex("C9443F"),
        { G: > 0.7f, R: < 0.5f } => Colour.Hex("4F7842"),
        { B: > 0.8f, R: < 0.5f } => Colour.Hex("4A5CA2"),
        _ => Skin.Ink,
    };
}
