/*
 * Draws a key cap with either a name or an arrow sign on it. Show sets the face, the content and
 * the width for a binding, and Wait empties the cap and lets it breathe until the next Show. The
 * breathing has no end of its own, so each Wait needs a Show after it, also when no new key was
 * chosen.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A key as it lies on the table, as wide as what stands on it. Waiting for another one it is gold, empty and breathes.</summary>
public sealed class KeyCap : Component
{
    private const string Usual = "keycap";
    private const string Wanted = "keycap_wanted";
    private const float Height = 19;
    private const float NarrowestWidth = 24;
    private const float Margin = 18;
    private const float SignSize = 11;
    private const float BreathSeconds = 0.5f;

    private readonly Sprite _face = Skin.Frame(Usual, NarrowestWidth, Height);
    private readonly Line _name = new() { Position = new(0, 1.5f), Depth = 1 };
    private readonly Sprite _sign = new(Sprite.Empty, new Vector2(SignSize)) { Depth = 1, Position = new(0, 1.5f) };
    private Routine? _breath;

    public KeyCap()
    {
        Object.Attach(_face);
        Add(_name);
        Add(_sign);
    }

    public float Width => _face.Size.X;

    public void Show(InputKey binding)
    {
        // The routine stops first, or it would start another tween. Then the running tween stops,
        // and only then is the scale reset, which may be anywhere between 1 and 1.1.
        _breath?.Stop();
        Object.StopTweens();
        Scale = Vector2.One;
        _face.Picture = Usual;
        _sign.Picture = binding.Type == InputType.Keyboard ? SignOf(binding.Key) : Sprite.Empty;
        // Sign and name exclude each other: the four arrow keys get a sign and no text, everything
        // else its name.
        _name.Text = _sign.Picture == Sprite.Empty ? KeyName.Of(binding) : "";
        _name.FontSize = binding.Type == InputType.Gamepad ? Skin.TitleText : Skin.BodyText;
        // Measured last, because text and font size decide the printed width. A name 10 wide gives
        // 10 + 18 = 28, and one 4 wide gives 22 and so the minimum of 24. A pad button gets no
        // margin.
        _face.Size = new(Math.Max(NarrowestWidth, _name.PrintedSize.X + (binding.Type == InputType.Gamepad ? 0 : Margin)), Height);
    }

    /// <summary>
    /// The width stays that of the key shown before, so the row around the cap need not be laid out
    /// again.
    /// </summary>
    public void Wait()
    {
        (_name.Text, _sign.Picture, _face.Picture) = ("", Sprite.Empty, Wanted);
        _breath = Run(Breathe());
    }

    private static string SignOf(Key key) => key switch
    {
        Key.Up => "key_up",
        Key.Down => "key_down",
        Key.Left => "key_left",
        Key.Right => "key_right",
        _ => Sprite.Empty,
    };

    private IEnumerator<Wait> Breathe()
    {
        while (true)
        {
            Object.ScaleTo(new(1.1f), BreathSeconds, Ease.SineInOut, realTime: true);
            // Stage.Wait is spelled out because the method Wait of this class hides the type's
            // short name.
            yield return Stage.Wait.RealSeconds(BreathSeconds);
            Object.ScaleTo(Vector2.One, BreathSeconds, Ease.SineInOut, realTime: true);
            yield return Stage.Wait.RealSeconds(BreathSeconds);
        }
    }
}
